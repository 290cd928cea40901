using Game.DayPlay.Hooks;
using Game.DayPlay.Import;
using Game.Shell;

namespace Game.Cutscenes.Days.Bespoke;

/// <summary>The steps of days 12 to 27, which do more than the later days' pattern.</summary>
/// <param name="day">As the conversation counts; the numbers in the class names lag behind.</param>
public abstract class BespokeDayHandler(int day) : CutSceneEventHandler
{
    public override string ConversationTitle => DialogueContract.TitleOfDay(day);

    /// <summary>
    /// Until day 20 a handler wakes as the base does; from then on it only hides its scene, and clips name their director.
    /// </summary>
    private bool WakesAsBase => day <= 20;

    /// <summary>Starts the day in its own scene.</summary>
    protected void Open(string clip, int entry)
    {
        base.StartDay();
        HideButtonElipsis();
        LoadStats();
        ShowStats();
        Stage(clip);
        ContinueAt(entry);
        ShowButtonElipsis();
    }

    /// <summary>Starts the day while the hero wakes at home. Without a meeting, the walking street follows.</summary>
    protected void WakeUp(int entry, Action? meeting)
    {
        base.StartDay();

        // The home screen, or the last time through, may have left it showing.
        HideContent();
        HideButtonElipsis();
        LoadStats();
        ShowStats();
        ContinueAt(entry);
        PlayScreen.ShowSharedCamera(true);
        if (meeting is not null)
        {
            AfterWakeUp(meeting);
        }

        ScriptRegistry.Current.dayCompleteHandler.PlayWakeUp();
    }

    /// <summary>Cuts to the day's own scene, also from a wake-up that a quick reader has left behind.</summary>
    protected void Meet(string clip)
    {
        PlayScreen.ShowHomeSet(false);
        PlayScreen.ShowSharedCamera(false);
        levelCamera.SetActive(true);
        Stage(clip);
    }

    protected void FadeAndMeet(string clip)
    {
        PlayScreen.Fade();
        Meet(clip);
    }

    protected void ShowAt(int entry) => ShowAt(day, entry);

    protected void ShowAt(int inDay, int entry)
    {
        ShowContent();
        ContinueInDay(inDay, entry);
    }

    protected void GoToWarehouse(int inDay)
    {
        const int WarehouseEntry = 52;
        FadeAndMeet("5_Warehouse-12");
        ContinueInDay(inDay, WarehouseEntry);
    }

    protected void Ride(int ride)
    {
        StartRide(ride);
        PlayScreen.ShowSharedCamera(true);
    }

    protected void ArriveAt(int entry)
    {
        DelivaryMinigameEvents(DelivaryMinigameStatus.Complete);
        PlayScreen.Fade();
        PlayScreen.ShowSharedCamera(false);
        ShowContent();
        SetCameraHalfScreen();
        ContinueAt(entry);
    }

    protected override void OnWake()
    {
        if (WakesAsBase)
        {
            base.OnWake();
        }
        else
        {
            HideContent();
        }
    }

    protected override void OnFirstFrame()
    {
        if (WakesAsBase)
        {
            HideContent();
        }
    }
}

/// <summary>A day on which the player chooses between the scooter and the bike.</summary>
public abstract class VehicleDayHandler(int day) : BespokeDayHandler(day)
{
    [ContentHook]
    public void SaveSelectedVehicle(int typeIndex) => SceneEvents_SO.StoreVehicle(typeIndex);

    [ContentHook]
    public void ByeBike(int amount) => SceneEvents_SO.ChargeDiamondsForSceneEvent(amount, nameof(ByeBike));
}
