using Game.Base.Saves;
using Game.Shell.Home;

namespace Game.Analytics;

/// <summary>The launch counter, and the steps of a new player's way to the first day.</summary>
public static class FirebaseEventClass
{
    private const string BootCountKey = "--boot_count--";

    public static int GetBootCount() => Preferences.GetInt(BootCountKey);

    [RunAtStart(StartStage.BeforeFirstScene)]
    public static void CountThisBoot()
    {
        Preferences.SetInt(BootCountKey, GetBootCount() + 1);
        Preferences.Flush();
        EngineLog.Info(Invariant($"[Analytics] boot_count for this launch: {GetBootCount()}"));
    }

    /// <summary>Says nothing once the intro has begun.</summary>
    public static void GameFlowFirebaseEvent(string stepName)
    {
        if (PlayerPrefsTracked.HasKey(HomeKeys.Intro))
        {
            return;
        }

        GAAnalyticsController.Firebase?.LogEvent("game_flow", new EventParameters { ["step_name"] = stepName });
        EngineLog.Info("Firebase event game_flow : " + stepName);
        GameAnalyticsController.Miscellaneous.NewDesignEvent("game_flow:" + stepName);
    }
}
