using Engine.Storage;

namespace Kestrum.WebConfigurator;

/// <summary>Whether this device asks for the diffs that are meant for testers only.</summary>
public sealed class TesterModeController
{
    public const string TesterModePrefKey = "remoteConfigTesterMode";

    public bool IsTesterModeEnabled
    {
        get => Preferences.GetInt(TesterModePrefKey) == 1;
        set => Preferences.SetInt(TesterModePrefKey, value ? 1 : 0);
    }
}
