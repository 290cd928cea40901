namespace Kestrum;

public enum PermissionStatus
{
    Granted = 0,
    Denied = 1,
}

/// <summary>The player's answer for one runtime permission.</summary>
public sealed record NativePermission(string Name, PermissionStatus Status);

public sealed class FacebookLoginResult
{
    public string? accessToken;
}

/// <summary>A push message as plug-ins hand it over.</summary>
public sealed class Push
{
    public string? text;
    public Dictionary<string, string> additionalData = [];
    public DateTime when;
    public string? type;
}
