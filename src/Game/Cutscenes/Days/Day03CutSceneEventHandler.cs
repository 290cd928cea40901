using Game.DayPlay.Import;
using Game.Shell;

namespace Game.Cutscenes.Days;

/// <summary>Day 3: the office without a desk, the street, the first errand for Razor.</summary>
public sealed class Day03CutSceneEventHandler : WarehouseErrandDayHandler
{
    private const int MorningEntry = 129;
    private const int GateEntry = 200;
    private const int DuskEntry = 157;
    private const int HomeEntry = 202;
    private const float StreetEllipsisSeconds = 1f;

    public override string ConversationTitle => "DAY03";

    protected override int Day => 3;

    public override void StartDay()
    {
        base.StartDay();
        PlayScreen.ShowSharedCamera(true);
        PlayWakeupCutscene();
    }

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart(HomeClip);
    }

    /// <summary>
    /// A second way in, for documents to bind: it wakes the hero with the day's own clip. That clip's camera, director and bed are in
    /// the content root, so the shared set stays away.
    /// </summary>
    public void StartDay3()
    {
        base.StartDay();
        LoadStats();
        ShowStats();
        if (!Dialogue.IsActive)
        {
            Dialogue.Start(ConversationTitle);
        }

        Dialogue.Variables.Set(DialogueContract.DayVariable, Day);
        Stage("wakeUp");
        ContinueAt(MorningEntry);
    }

    [ContentHook]
    public void PlayWakeupCutscene()
    {
        LoadStats();
        SaveStats();
        ShowStats();
        EnableSelectedCharacter();
        ShowButtonElipsis();
        ScriptRegistry.Current.dayCompleteHandler.PlayWakeUp();
        HideContent();
        ContinueAt(MorningEntry);
        ShowButtonElipsis();
        AfterWakeUp(EnterOfficeArea);
    }

    [ContentHook]
    public void EnterOfficeArea()
    {
        PlayScreen.Fade();
        Stage("1-Day3.1_Start");
        ShowButtonElipsis();
    }

    [ContentHook]
    public void StreetWalk()
    {
        Tweens.After(StreetEllipsisSeconds, HideButtonElipsis, ClockKind.Real).LiveWith(this);
        ShowStats();
        EnableSelectedCharacter();
        HideContent();
        StartWalkingSim();
    }

    [ContentHook]
    public void StartWareHouse() => ShowAndContinueAt(GateEntry);

    [ContentHook]
    public void ReturnToWarehouse() => ShowAndContinueAt(DuskEntry);

    [ContentHook]
    public void ReturnToHOME() => ShowAndContinueAt(HomeEntry);

    /// <summary>Content may call it; <see cref="WarehouseErrandDayHandler.VisitWareHouse"/> ends the street.</summary>
    [ContentHook]
    public void EndStreetWalk() { }

    public void TestUnlockCostumes() => UnlockCostumes();

    private void ShowAndContinueAt(int entryId)
    {
        ShowContent();
        ContinueAt(entryId);
    }
}
