/*
 * Opens the dialogue titled DAY011 in the kitchen and wraps ride 3. StartDay registers
 * ArriveGarage for the end of the ride, PlayMiniGame starts it with the shared camera on, and
 * ArriveGarage turns that camera off and resumes at entry 89.
 */
namespace Game.Cutscenes.Days;

/// <summary>Day 11: the full kitchen, and the ride along the river to the garage.</summary>
public sealed class Day09CutSceneEventHandler : CutSceneEventHandler
{
    private const int KitchenEntry = 61;
    private const int GarageEntry = 89;
    private const int RiverRide = 3;

    public override string ConversationTitle => "DAY011";

    public override void StartDay()
    {
        base.StartDay();
        LoadStats();
        ShowStats();
        Stage("1-Day-9_Start");
        PlayScreen.Fade();
        ContinueAt(KitchenEntry);
        // Uses the same ride number as StartRide below; the two must change together.
        AfterRide(RiverRide, ArriveGarage);
    }

    [ContentHook]
    public void PlayMiniGame()
    {
        StartRide(RiverRide);
        PlayScreen.ShowSharedCamera(true);
    }

    [ContentHook]
    public void ArriveGarage()
    {
        DelivaryMinigameEvents(DelivaryMinigameStatus.Complete);
        PlayScreen.Fade();
        PlayScreen.ShowSharedCamera(false);
        Stage("4-Arrive at Garage");
        SetCameraHalfScreen();
        ContinueAt(GarageEntry);
    }

    protected override void OnFirstFrame() => HideContent();
}
