using Game.Shell;

namespace Game.Cutscenes.Days;

/// <summary>What days 3 and 4 share: the shared wake-up, the walking street to the warehouse, and a package to take across town.</summary>
public abstract class WarehouseErrandDayHandler : CutSceneEventHandler
{
    private const int WarehouseEntry = 162;
    private const int RoadDay = 3;
    private const int RoadEntry = 147;

    /// <summary>The value of the dialogue's day variable at which <see cref="CheckDay"/> pauses.</summary>
    protected abstract int Day { get; }

    [ContentHook]
    public void CheckDay()
    {
        if (DialogueDay == Day)
        {
            PauseCutscene();
        }
    }

    [ContentHook]
    public void StartWalkingSim()
    {
        PlayScreen.ShowHomeSet(false);
        ScriptRegistry.Current.walkingSimulator.Initialize();
        Manager.ShowNextDialogueEntry();
    }

    [ContentHook]
    public void VisitWareHouse()
    {
        ScriptRegistry.Current.walkingSimulator.Exit();
        Stage("3-Warehouse");
    }

    [ContentHook]
    public void VisitWareHouseEditor() => ContinueAt(WarehouseEntry);

    [ContentHook]
    public void TakePackage() => Stage("4-Give_Package");

    [ContentHook]
    public void StartCycling()
    {
        EnableSelectedCharacter();
        Stage("5-on the road");
        ContinueInDay(RoadDay, RoadEntry);
    }

    /// <summary>Content may call it; these days unlock nothing.</summary>
    [ContentHook]
    public void UnlockCostumes() { }

    protected override void OnFirstFrame() => HideContent();

    protected override void OnDisabled() => ScriptRegistry.Instance?.walkingSimulator.OnInitialized -= StartWalkingSim;
}
