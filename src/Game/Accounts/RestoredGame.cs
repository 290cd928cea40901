using Game.Accounts.Screens;
using Game.Base.Extensions;
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.Shell.Restart;

namespace Game.Accounts;

/// <summary>
/// Rebuilds the running game from restored keys by loading the main scene afresh. Whatever was open goes, and every screen reads the
/// save as it does at a start, so a feature needs no code of its own to be restored.
/// </summary>
internal static class RestoredGame
{
    /// <summary>Call it in the frame in which the keys were replaced.</summary>
    public static async Task ReloadScene()
    {
        var leaving = LevelManager.Current;
        SelectRestoredStory();

        // The old scene still holds the old game, and writes some of it down as it goes. The new one lifts the seal as it wakes.
        PlayerPrefsTracked.IsSealed = true;
        if (GameHost.IsQuitting)
        {
            return;
        }

        try
        {
            GameRestart.ForgetRememberedProgress();
            leaving.ShowLoadingScreen();
        }
        catch (Exception failure)
        {
            EngineLog.Error($"[Restore] Rebuilding the game from the restored save failed: {failure}");
        }

        GameRestart.Reload(GameRestart.MainScene);
        await Frames.Until(() => LevelManager.Instance is { isReady: true } runner && runner != leaving);
        LevelManager.StampAndPushSave();
    }

    private static void SelectRestoredStory()
    {
        var restored = SaveSummary.ResolveSaveRurav(PlayerPrefsTracked.ToDictionary());
        if (restored != RuravPlayerPrefs.SelectedRurav)
        {
            EngineLog.Info($"[Restore] Switching rurav {RuravPlayerPrefs.SelectedRurav} -> {restored}");
            PlayerPrefsTracked.SetString(SaveKey.SelectedRurav, restored.ToStringValue());
        }

        EngineLog.Info(Invariant($"Restored Day - {RuravPlayerPrefs.CurrentDay}"));
    }
}
