using Game.Base.Saves;
using Game.DayPlay.DayEnd;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Cutscenes.Days;

/// <summary>Day 6: the jam stand with the business lesson, and the alarm in the ward. It unlocks the bills.</summary>
public sealed class Day05CutSceneEventHandler : CutSceneEventHandler
{
    private const int KitchenEntry = 1;
    private const int WardEntry = 160;
    private const string BusinessLessonKey = "HAS_BUSINESS_FTUE";

    public override string ConversationTitle => "DAY06";

    public override void StartDay()
    {
        base.StartDay();
        LoadStats();
        EngineLog.Info("Day 6 started");
        ShowStats();
        Stage("1-Day5 start");
        PlayScreen.Fade();
        ContinueAt(KitchenEntry);
    }

    /// <summary>Goes on to the ward once the business lesson is done.</summary>
    [ContentHook]
    public void OpenBusinessFTUE()
    {
        if (PlayerPrefsTracked.GetInt(BusinessLessonKey, 0) == 1)
        {
            PlayICU();
        }
    }

    [ContentHook]
    public void PlayICU()
    {
        Stage("4-in ICU");
        PlayScreen.Fade();
        ContinueAt(WardEntry);
    }

    [ContentHook]
    public void CheckDay()
    {
        var home = ScriptRegistry.Current.homeScreenManager;
        home.GetButton(HomeButtonId.Dues).Alive()?.EnableButton();
        var unlocked = RuravPlayerPrefs.GetInt(HomeKeys.DuesUnlocked, 0);
        EngineLog.Info(Invariant($"DUES PRef :{unlocked}"));
        if (unlocked == 0)
        {
            home.UnlockButton(HomeButtonId.Dues);
        }
    }

    /// <summary>The business screen calls it when it closes on this day.</summary>
    [ContentHook]
    public void Close() => PlayClipFromStart("4-business running");

    [ContentHook]
    public void Replay() => ScriptRegistry.Panel(DayEndPanels.DayCompleted).Hide();

    /// <summary>Content may call it; the lesson unlocks the business.</summary>
    [ContentHook]
    public void UnlockBusiness() { }

    protected override void OnFirstFrame() => HideContent();
}
