using Game.Analytics;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Shell.Home;

namespace Game.Shell.Restart;

/// <summary>Wipes all progress and starts the main scene afresh, at the home screen of the first day. It counts how often.</summary>
public sealed class ResetGame : Component
{
    private const string ResetCountKey = "RESET_COUNT";
    private const string CompletedKey = "COMPLETED";
    private const int DaysPerReset = 10;

    /// <summary>The long-lived objects to destroy before the reload.</summary>
    public string[] objectNames = [.. GameRestart.PersistentObjects];

    private bool _hasBegun;

    /// <summary>As it stood before this reset.</summary>
    public int resetCount { get; private set; }

    public int completed { get; private set; }

    /// <summary>A day as some reports count it: ten more for every start from the beginning.</summary>
    public static int CountedOn(int day) =>
        RuravPlayerPrefs.HasKey(CompletedKey) ? day + (DaysPerReset * RuravPlayerPrefs.GetInt(ResetCountKey)) : day;

    public void ResetAll()
    {
        if (_hasBegun)
        {
            return;
        }

        _hasBegun = true;
        ScriptRegistry.Panel(PanelId.LoadingBar).Show();
        resetCount = RuravPlayerPrefs.GetInt(ResetCountKey);
        completed = RuravPlayerPrefs.GetInt(CompletedKey);
        EngineLog.Info(Invariant($"<color=red>reset count {resetCount}</color>"));

        GameRestart.WipeProgress();
        RuravPlayerPrefs.SetInt(ResetCountKey, resetCount + 1);
        RuravPlayerPrefs.SetInt(HomeKeys.Initialized, 1);
        RuravPlayerPrefs.SetInt(CompletedKey, completed + 1);
        AnalyticsEvents.instance.RuravUniqueEvent("restartgame");
        GameRestart.Reload(GameRestart.MainScene, objectNames);
    }
}
