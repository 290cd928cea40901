/*
 * Stages the dialogue titled DAY05 as scenes in the ward, the warehouse, the bank and the flight
 * from it. StartDay opens the ward and says what follows the ride; content hooks then pick a clip,
 * or a moment in one, and some also move the dialogue to a matching entry. PlayDrivingMinigame
 * leaves for the ride, and GoOnAfterRide returns to the bank clip and asks for the next line.
 * CheckDay starts the delayed unlocking of the deliveries.
 */
using System.Collections;
using Game.Base.Panels;
using Game.Base.Sound;
using Game.Shell;

namespace Game.Cutscenes.Days;

/// <summary>Day 5: the bank, with a ride round the block. It unlocks the deliveries.</summary>
public sealed class Day04CutSceneEventHandler : CutSceneEventHandler
{
    private const int WardEntry = 257;
    private const int BriefingEntry = 266;
    private const int VanEntry = 306;
    private const int CounterEntry = 273;
    private const int AftermathEntry = 295;
    /// <summary>
    /// Given to both AfterRide and StartRide, so that the callback and the ride it waits for stay
    /// paired.
    /// </summary>
    private const int DrivingRide = 2;

    private const string BankClip = "4-Bank";
    /// <summary>
    /// One bank clip serves three scenes: PlayBank takes it from the top, the return from the ride
    /// enters at 7.466667 and the heist at 9.
    /// </summary>
    private const float BackFromRideAt = 7.466667f;
    private const float InsideBankAt = 9f;
    private const string EscapeClip = "7-Fire and runaway";
    private const float RunningAt = 11f;

    /// <summary>The screenplay holds the dialogue's day at this value until the deliveries are unlocked.</summary>
    private const int UnlockDay = 4;

    private const float UnlockDelay = 1f;

    public override string ConversationTitle => "DAY05";

    public override void StartDay()
    {
        base.StartDay();
        LoadStats();
        ShowStats();
        ScriptRegistry.Panel(PanelId.SoftMask).Hide();
        Stage("1-Day4 Start");
        ContinueAt(WardEntry);
        // Set up with the day, so the way back is known before PlayDrivingMinigame starts the
        // ride.
        AfterRide(DrivingRide, GoOnAfterRide);
    }

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart(HomeClip);
    }

    [ContentHook]
    public void PlayWareHouse()
    {
        Stage("3-warehouse");
        PlayScreen.Fade();
        ContinueAt(BriefingEntry);
    }

    [ContentHook]
    public void PlayBank()
    {
        Stage(BankClip);
        SetCameraHalfScreen();
        PlayScreen.Fade();
        ContinueAt(VanEntry);
    }

    [ContentHook]
    public void PlayDrivingMinigame()
    {
        StartRide(DrivingRide);
        PlayScreen.ShowSharedCamera(true);
    }

    /// <summary>After the ride, and after the driving mission's scene.</summary>
    [ContentHook]
    public void OnCompleteDrivingMinigame()
    {
        DelivaryMinigameEvents(DelivaryMinigameStatus.Complete);
        PlayScreen.Fade();
        // Undoes the switch made in PlayDrivingMinigame, before the bank clip takes over the
        // picture again.
        PlayScreen.ShowSharedCamera(false);
        StageFrom(BankClip, BackFromRideAt);
        SetCameraHalfScreen();
        PlayScreen.Chat.ToggleTextArea(false);
        ScriptRegistry.Current.homeScreenManager.homeScreenButtonParent.SetActive(false);
    }

    [ContentHook]
    public void PlayBankHeist()
    {
        StageFrom(BankClip, InsideBankAt);
        PlayScreen.Fade();
        ContinueAt(CounterEntry);
    }

    /// <summary>
    /// Without a sound manager the shot is skipped and the scene goes on.
    /// </summary>
    [ContentHook]
    public void PlayGunFx() => SoundManager.Instance?.PlaySFX("gunshot");

    [ContentHook]
    public void PlayFreeze() => Stage("5-2_Freeze");

    [ContentHook]
    public void PlayCop() => Stage("6-Cop forward");

    [ContentHook]
    public void PlayRunAway() => Stage(EscapeClip);

    [ContentHook]
    public void FinalWarhouse()
    {
        PlayRunAway();
        PlayScreen.Fade();
        ContinueAt(AftermathEntry);
    }

    /// <summary>
    /// Reaches the same entry 295 as FinalWarhouse, but joins the escape clip at 11 and does not
    /// fade.
    /// </summary>
    [ContentHook]
    public void RunAway()
    {
        StageFrom(EscapeClip, RunningAt);
        ContinueAt(AftermathEntry);
    }

    [ContentHook]
    public void CheckDay()
    {
        if (DialogueDay == UnlockDay)
        {
            StartRoutine(DeliveryFtue());
        }
    }

    public void TestUnlockDeliveries() => ScriptRegistry.Current.deliveryMinigameLoader.UnlockDeliveryMinigames();

    protected override void OnFirstFrame() => HideContent();

    private static IEnumerator DeliveryFtue()
    {
        // Read before the wait, so the log names the day on which the unlocking began, even if the
        // dialogue's day changes meanwhile.
        var day = DialogueDay;
        yield return Wait.Seconds(UnlockDelay);
        ScriptRegistry.Current.deliveryMinigameLoader.UnlockDeliveryMinigames();
        EngineLog.Info(Invariant($"<color=cyan>Day {day} XXXXX unlocked</color>"));
    }

    private void StageFrom(string clip, float time)
    {
        ShowContent();
        PlayClipFromTime(clip, time, startPaused: false);
    }

    // The line that sent the hero off is still the newest one.
    private void GoOnAfterRide()
    {
        // The bank has to be back on screen before the next line is shown, since that line plays
        // in it.
        OnCompleteDrivingMinigame();
        ShowNextDialogueEntry();
    }
}
