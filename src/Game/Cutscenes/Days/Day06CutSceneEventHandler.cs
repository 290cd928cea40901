/*
 * Plays the dialogue titled DAY07 in three scenes: the stand at entry 433, the warehouse at 74 and
 * the bar at 57. StartDay opens the first, and content hooks call up the others. Leaving the
 * warehouse only switches to a moment in another clip; the dialogue is not moved.
 */
namespace Game.Cutscenes.Days;

/// <summary>Day 7: the open box and the bar. Each of its clips names its director itself.</summary>
public sealed class Day06CutSceneEventHandler : CutSceneEventHandler
{
    private const int StandEntry = 433;
    private const int WarehouseEntry = 74;
    private const int BarEntry = 57;
    private const float InTheGateAt = 6.3f;

    public override string ConversationTitle => "DAY07";

    public override void StartDay()
    {
        base.StartDay();
        LoadStats();
        ShowStats();
        StartDayContent();
        EngineLog.Info("<b><color=red>Starting Day 6</color></b>");
    }

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart(HomeClip);
    }

    /// <summary>
    /// A hook as well as a step of StartDay, so content can stage the opening again without
    /// reloading the stats.
    /// </summary>
    [ContentHook]
    public void StartDayContent()
    {
        Stage("1-Day6-Start");
        ContinueAt(StandEntry);
        PlayScreen.Chat.ScrollToBottomSmooth();
    }

    [ContentHook]
    public void PlayWareHouse()
    {
        EngineLog.Info("Playing Warehouse Cutscene");
        ShowStats();
        Stage("2-Warehouse_day07");
        ContinueAt(WarehouseEntry);
    }

    [ContentHook]
    public void PlayExitWarehouse() => PlayClipFromTime("3-2-Hesitate", InTheGateAt, startPaused: false);

    [ContentHook]
    public void PlayBar()
    {
        Stage("4-Enter_Bar");
        ContinueAt(BarEntry);
    }

    protected override void OnWake() => HideContent();
}
