/*
 * Holds the overlay's settings as one configuration node and decides whether the overlay opens by
 * itself at the start. Code reads the groups of settings through the public fields or through
 * IConfigProvider, whose explicit members return the same objects, so a change made by one way is
 * seen by the other. UpdateRemoteConfigAsync may overwrite disableTesterGUI in memory, so
 * ShouldShowOnStart reflects the remote answer only once that task has completed.
 */
using Engine.Storage;
using Kestrum.Config;

namespace Kestrum.TesterGui;

public interface IConfigProvider
{
    DisplayConfiguration DisplayConfiguration { get; }

    FPSCounterSettings FPSCounterSettings { get; }

    GeneralConfiguration GeneralConfiguration { get; }

    LauncherConfiguration LauncherConfiguration { get; }

    ConsoleConfiguration ConsoleConfiguration { get; }

    FoldoutVisibility EnabledStatusConfiguration { get; }

    /// <summary>The same as <see cref="FPSCounterSettings"/>.</summary>
    FPSCounterSettings FpsCounterSettings { get; }
}

public sealed class TesterGUIConfigNode : ConfigNode, IConfigProvider
{
    public const string ConfigKey = "TesterGUIConfigNode";
    public const string VisibilityPrefsKey = "TesterGUIVisibilityKey";

    public GeneralConfiguration generalConfiguration = new();
    public LauncherConfiguration launcherConfiguration = new();
    public DisplayConfiguration displayConfiguration = new();
    public ConsoleConfiguration console = new();
    public FPSCounterSettings fpsCounterSettings = new();
    public FoldoutVisibility enabledStatusConfiguration = new();

    /// <summary>
    /// Null until the first check that is made with useFirebaseRemoteConfig on, then kept for later
    /// checks.
    /// </summary>
    private FirebaseRemoteEnableCheck? _firebaseChecker;

    /// <summary>The live node, which the service holds on to; the defaults when it can't be read.</summary>
    public static TesterGUIConfigNode Current => Core.Config.GetConfigNode<TesterGUIConfigNode>(ConfigKey) ?? new();

    public override string Key => ConfigKey;

    /// <summary>The overlay was open at the end of the last run, and that is to be remembered.</summary>
    public bool SavedState => generalConfiguration.rememberStateBetweenSessions && Preferences.GetInt(VisibilityPrefsKey) == 1;

    /// <summary>
    /// disableTesterGUI wins over both reasons to open: while it is set, neither showOnStartup nor
    /// a remembered 1 under VisibilityPrefsKey has an effect.
    /// </summary>
    public bool ShouldShowOnStart => !generalConfiguration.disableTesterGUI && (generalConfiguration.showOnStartup || SavedState);

    DisplayConfiguration IConfigProvider.DisplayConfiguration => displayConfiguration;

    FPSCounterSettings IConfigProvider.FPSCounterSettings => fpsCounterSettings;

    GeneralConfiguration IConfigProvider.GeneralConfiguration => generalConfiguration;

    LauncherConfiguration IConfigProvider.LauncherConfiguration => launcherConfiguration;

    ConsoleConfiguration IConfigProvider.ConsoleConfiguration => console;

    FoldoutVisibility IConfigProvider.EnabledStatusConfiguration => enabledStatusConfiguration;

    FPSCounterSettings IConfigProvider.FpsCounterSettings => fpsCounterSettings;

    /// <summary>Lets the remote switch overrule <see cref="GeneralConfiguration.disableTesterGUI"/> for this run.</summary>
    public async Task<RemoteFlagState> UpdateRemoteConfigAsync()
    {
        // With the remote switch off no checker is made, and the configured flag stands.
        if (!generalConfiguration.useFirebaseRemoteConfig)
        {
            return RemoteFlagState.Unspecified;
        }

        _firebaseChecker ??= new FirebaseRemoteEnableCheck();
        var state = await _firebaseChecker.CheckIfRemoteDisabled();
        // Unspecified leaves the flag alone. Another state replaces it in either direction:
        // Disabled sets it to true, and anything else sets it to false even where the
        // configuration had turned the overlay off.
        if (state != RemoteFlagState.Unspecified)
        {
            generalConfiguration.disableTesterGUI = state == RemoteFlagState.Disabled;
        }

        return state;
    }
}
