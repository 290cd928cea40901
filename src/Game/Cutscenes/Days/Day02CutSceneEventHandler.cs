/*
 * Runs day 2 through hooks that stage a clip and mostly set the conversation's entry as well.
 * StartDay opens the morning and ties PlayStartDelivery to the end of the delivery ride.
 * StartDeliveryMinigame starts that ride, after which the day goes on at the green door.
 */
namespace Game.Cutscenes.Days;

/// <summary>Day 2: the pawn shop and the first delivery.</summary>
public sealed class Day02CutSceneEventHandler : CutSceneEventHandler
{
    private const int MorningEntry = 43;
    private const int GreenDoorEntry = 76;
    /// <summary>
    /// Entries are ids, not an order: coming home is 65, though the green door before it is 76.
    /// </summary>
    private const int HomeEntry = 65;
    private const int DeliveryRide = 1;

    public override string ConversationTitle => "DAY02";

    public override void StartDay()
    {
        base.StartDay();
        PlayWakeupCutscene();
        // Must name the ride that StartDeliveryMinigame starts, or PlayStartDelivery would not
        // follow it.
        AfterRide(DeliveryRide, PlayStartDelivery);
    }

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart(HomeClip);
    }

    [ContentHook]
    public void PlayWakeupCutscene()
    {
        LoadStats();
        EnableSelectedCharacter();
        ShowStats();
        Stage("1-day2-Start");
        ContinueAt(MorningEntry);
    }

    [ContentHook]
    public void PlayPawnShop() => Stage("2-Pawn-offer");

    [ContentHook]
    public void StartDeliveryMinigame() => StartRide(DeliveryRide);

    [ContentHook]
    public void PlayStartDelivery()
    {
        DelivaryMinigameEvents(DelivaryMinigameStatus.Complete);
        PlayScreen.Fade();
        Stage("5-Final_Delivery");
        ContinueAt(GreenDoorEntry);
    }

    [ContentHook]
    public void PlayReturnHome()
    {
        Stage("6-Return home");
        ContinueAt(HomeEntry);
    }

    protected override void OnFirstFrame()
    {
        HideContent();
        ShowMainCamera();
    }
}
