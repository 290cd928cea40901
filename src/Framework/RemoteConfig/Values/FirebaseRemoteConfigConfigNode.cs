using Engine.Storage;
using Kestrum.Config;

namespace Kestrum.Firebase;

public enum RemoteConfigEditorMode
{
    Disabled = 0,
    UseAndroidConfiguration = 1,
    UseWebglConfiguration = 2,
    UseIosConfiguration = 3,
}

public sealed class FirebaseRemoteConfigConfigNode : ConfigNode
{
    public const string ConfigKey = "core_firebaseRemoteConfig";
    public const string DefaultNodeFileName = "Firebase Remote Config Config Node";

    private const string OverrideSwitchKey = "firebaseRemoteConfig_override_enable";

    /// <summary>A fetch waits until the analytics consent is decided, either way. So does the boot.</summary>
    public bool delayFetchUntilConsent;

    /// <summary>The first fetch of a new version ignores the SDK's cache.</summary>
    public bool forceFetchAfterApplicationUpdate;

    // These four are for the editor and other platforms.
    public RemoteConfigEditorMode remoteConfigEditorMode;
    public string? appId;
    public string? apiKey;
    public string? projectId;

    /// <summary>The remote value that holds the patch of this configuration.</summary>
    public string? coreDiffKey = "CORE_CONFIG_DIFF";

    public bool useOverrideValues = true;

    /// <summary>Laid over the fetched values, for a tester who has switched that on.</summary>
    public OverrideKeyValuePair?[]? overrideValues = [];

    public static FirebaseRemoteConfigConfigNode Current => Core.Config.GetConfigNode<FirebaseRemoteConfigConfigNode>(ConfigKey) ?? new();

    public override string Key => ConfigKey;

    /// <summary>The tester's switch, kept on the device. It counts only where <see cref="useOverrideValues"/> allows it.</summary>
    public bool UseOverrideValues
    {
        get => useOverrideValues && Preferences.GetInt(OverrideSwitchKey, -1) == 1;
        set
        {
            Preferences.SetInt(OverrideSwitchKey, value ? 1 : 0);
            Log.InfoFormat("[FirebaseRemoteConfig] remembering override flag {0}", value);
            Preferences.Flush();
        }
    }
}

public sealed class OverrideKeyValuePair
{
    public bool enabled = true;
    public string? key = "";
    public string? value = "";

    public bool Enabled => enabled && !string.IsNullOrEmpty(key);

    public override string ToString() => $"{key}: {value}{(Enabled ? "" : " (Disabled)")}";
}
