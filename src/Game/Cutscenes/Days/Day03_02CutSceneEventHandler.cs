/*
 * Runs the dialogue titled DAY04. The wake-up scene sends it to entry 224 and hands over to
 * MeetRazor; a content hook later brings the content back at entry 325 for the evening.
 */
using Game.Shell;

namespace Game.Cutscenes.Days;

/// <summary>Day 4: Razor's haircut and the second errand.</summary>
public sealed class Day03_02CutSceneEventHandler : WarehouseErrandDayHandler
{
    private const int MorningEntry = 224;
    private const int EveningEntry = 325;

    public override string ConversationTitle => "DAY04";

    protected override int Day => 4;

    public override void StartDay()
    {
        base.StartDay();
        PlayWakeupCutscene();
    }

    [ContentHook]
    public void PlayWakeupCutscene()
    {
        LoadStats();
        SaveStats();
        HideContent();
        EnableSelectedCharacter();
        ShowButtonElipsis();
        ContinueAt(MorningEntry);
        ShowStats();
        PlayScreen.ShowSharedCamera(true);
        // Handed over before PlayWakeUp is called below, so the follow-up is already in place when
        // the wake-up begins.
        AfterWakeUp(MeetRazor);
        ScriptRegistry.Current.dayCompleteHandler.PlayWakeUp();
    }

    [ContentHook]
    public void MeetRazor()
    {
        PlayScreen.Fade();
        Stage("1-Day3.2_start");
    }

    [ContentHook]
    public void ReturnToWarehouse()
    {
        ShowContent();
        ContinueAt(EveningEntry);
    }
}
