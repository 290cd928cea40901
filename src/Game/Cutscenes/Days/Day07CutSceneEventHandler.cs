using Game.Analytics;
using Game.Shell;

namespace Game.Cutscenes.Days;

/// <summary>Day 9: Razor's shelf. It can be lost.</summary>
public sealed class Day07CutSceneEventHandler : CutSceneEventHandler
{
    private const int OfficeEntry = 43;
    private const int HospitalEntry = 61;

    /// <summary>The level under which reports have always counted this loss.</summary>
    private const int ReportedLevel = 8;

    public override string ConversationTitle => "DAY09";

    public override void StartDay()
    {
        base.StartDay();
        LoadStats();
        ShowStats();
        Stage("1-Day-7_Start");
        ContinueAt(OfficeEntry);
        AssignRestartButtonEvents();
    }

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart(HomeClip);
    }

    [ContentHook]
    public void EnterHospital()
    {
        Stage("3_Reach-hospital");
        ContinueAt(HospitalEntry);
    }

    [ContentHook]
    public void ShowGameOverScreen()
    {
        GameOverTexts.Show("stole");
        AnalyticsEvents.instance.OnLevelEndFail(ReportedLevel);
    }

    [ContentHook]
    public void AssignRestartButtonEvents() => TakeRestartButton();

    /// <summary>A second way to start again, for content to bind. It reports the loss for the current day.</summary>
    [ContentHook]
    public void Restart()
    {
        AnalyticsEvents.instance.OnLevelEndFail(GetDay());
        ScriptRegistry.Panel(CutscenePanels.GameOver).Hide();
        PlayScreen.Chat.ClearPrevousDayTextUIElements();
        StartDay();
    }

    [ContentHook]
    public void EndDay() => ShowDayCompleteScreen();

    protected override void OnFirstFrame() => HideContent();
}
