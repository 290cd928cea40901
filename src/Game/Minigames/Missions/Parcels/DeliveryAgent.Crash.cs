/*
 * Plays out a collision with traffic, from the fall to riding on. KillPlayer raises the dying flag
 * and the crash count, then starts a routine and a screen flash that run side by side. The routine
 * swaps the vehicle for a dummy, waits, swaps back, moves the courier back along his path and
 * lowers the flag last. MissionHud reads the flag to hide its button, and MissionResult reads the
 * count for a star.
 */
using System.Collections;
using Game.Base.Sound;
using Game.Minigames.Missions.Courier;

namespace Game.Minigames.Missions.Parcels;

// A crash costs no mission: he lies for a moment, and goes on from a little further back.
public sealed partial class DeliveryAgent
{
    private const string FallTrigger = "Fall";
    private const string StopTrigger = "Stop";
    /// <summary>
    /// A share of the whole path's duration, not of the part already covered.
    /// </summary>
    private const float SetBackShare = 0.05f;
    private const float FlashHolds = 0.5f;

    public Animator? dummyAnimator;
    public PlayerDeliveryController? playerDeliveryController;

    /// <summary>The vehicle, where there is no <see cref="GetSetVehicleVisual"/>.</summary>
    public SceneObject? mainVisual;

    /// <summary>Shown during a crash.</summary>
    public required SceneObject dummyRagdollParent;

    /// <summary>Seconds that a crash lasts.</summary>
    public float duration = 1.5f;

    public Picture? deathImage;
    public float fadeDuration = 1f;
    public SetVehicleVisual? GetSetVehicleVisual;
    public BoundEvent onCrash = new();

    public bool dying { get; private set; }

    /// <summary>Into traffic and into people.</summary>
    public int Crashes { get; private set; }

    public void KillPlayer()
    {
        // Further contacts while he lies there belong to the same crash: they neither count nor
        // restart the routine.
        if (dying)
        {
            return;
        }

        dying = true;
        Crashes++;
        playerDeliveryController = playerDeliveryController.Alive() ?? Owner.Require<PlayerDeliveryController>();
        StartRoutine(PlayDeathWithRagdoll(playerDeliveryController));
        PlayDeathFade();
        playerDeliveryController.OnMovementButtonUp();
        SoundManager.Instance?.PlaySFX("crash");
        onCrash.Invoke();
    }

    private static void Trigger(PlayerDeliveryController courier, string trigger)
    {
        // Rider and vehicle have separate animators and get the same trigger, so that they change
        // state together; either may be missing.
        courier.currentPlayerModel.animator.Alive()?.SetTrigger(trigger);
        courier.mainVehicleAnimator.Alive()?.SetTrigger(trigger);
    }

    private IEnumerator PlayDeathWithRagdoll(PlayerDeliveryController courier)
    {
        GetSetVehicleVisual.Alive()?.GetMainVisual().Alive()?.SetActive(false);
        Trigger(courier, FallTrigger);
        dummyRagdollParent.SetActive(true);
        dummyAnimator.Alive()?.SetTrigger(FallTrigger);
        yield return Wait.Seconds(duration);

        dummyRagdollParent.SetActive(false);
        Trigger(courier, StopTrigger);
        (GetSetVehicleVisual == null ? mainVisual : GetSetVehicleVisual.GetMainVisual()).Alive()?.SetActive(true);
        if (courier.movementTween is { } pavementTween)
        {
            // With a FullDuration of 60 and half of it elapsed, he goes to 60 * 0.45 = 27. At a
            // share of 0.03 the difference is negative, and Max holds him at the start.
            pavementTween.GoTo(pavementTween.FullDuration * MathF.Max(pavementTween.ElapsedShare - SetBackShare, 0f));
            VirtualCamera.Live?.CatchUp();
        }

        // Comes after the move back, so that a contact before then can't start a second crash.
        dying = false;
    }

    private void PlayDeathFade()
    {
        if (deathImage.Alive() is not { } flash)
        {
            return;
        }

        // By default the flash takes 1 + 0.5 + 1 = 2.5 seconds and the crash 1.5, so another crash
        // can come while it still runs. Without this, two chains would write the same opacity.
        Tweens.Kill(this);
        flash.Colour = flash.Colour.WithAlpha(0f);
        flash.Owner.SetActive(true);
        Tweens.Chain()
            .Then(flash.TweenOpacity(1f, fadeDuration).Ease(Ease.InOutSine))
            .Gap(FlashHolds)
            .Then(flash.TweenOpacity(0f, fadeDuration).Ease(Ease.InOutSine))
            .Call(() => flash.Owner.SetActive(false))
            .Id(this)
            .LiveWith(this);
    }
}
