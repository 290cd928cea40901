using Kestrum.Config;

namespace Kestrum.Facebook;

public sealed class FacebookConfigNode : ConfigNode, IPreBuildCheck
{
    public const string ConfigKey = "facebook";

    public string? appId;
    public string? displayName;

    /// <summary>Never log it.</summary>
    public string? clientToken;

    public bool initializeAutomatically = true;
    public bool cookie = true;
    public bool status = true;
    public bool xfbml;
    public bool enableContentProvider = true;

    public override string Key => ConfigKey;

    public void CheckBeforeBuild(Action<string> error, Action<string> warning)
    {
        if (string.IsNullOrEmpty(appId))
        {
            error("'appId' is missing. Please provide a valid Facebook App ID.");
        }

        if (string.IsNullOrEmpty(clientToken))
        {
            error("'clientToken' is missing. Please provide a valid Facebook Client Token.");
        }
    }
}
