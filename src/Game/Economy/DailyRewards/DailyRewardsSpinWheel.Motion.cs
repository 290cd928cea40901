/*
 * Animates the spin page in real time, from the entrance through the waiting pulses to the ticks
 * and the landing. PlayIntro places the parts at their starts and runs one chain that ends in
 * StartIdle; the spin routine then calls TickPointer and PlayTick, and the landing calls
 * PlayLanded. The entrance moves parts back to the places CacheLayout has read, so that reading
 * must come before anything moves. KillTweens clears what still runs, before an entrance and on
 * closing.
 */
using Game.Base.Sound;

namespace Game.Economy.DailyRewards;

// The wheel's entrance, its idling, its ticks and its landing. Every part rests at scale 1.
public sealed partial class DailyRewardsSpinWheel
{
    public required OpacityGroup pageGroup;
    public required Placement wheelRim;
    public required UiRect titlePlate;
    public required Placement spinsPill;
    public required Placement hub;
    public required UiRect wheelPointer;
    public required Picture glow;
    public required Placement dayPill;
    public required Placement divider;
    public required Placement footer;
    public string tickSound = "click";
    public float tickSoundMinInterval = 0.05f;
    public float pointerTickAngle = 14f;

    private bool layoutCached;
    private Vector2 platePos;
    private Vector2 spinPos;
    private Vector2 pointerPos;
    private float glowAlpha;
    private Tween? intro;
    private Tween? buttonPulse;
    private Tween? glowPulse;
    private double lastTickSoundTime = -1;

    /// <summary>
    /// Reads the places once only: a later reading could catch a part halfway through a tween and
    /// take that for its resting place.
    /// </summary>
    private void CacheLayout()
    {
        if (layoutCached)
        {
            return;
        }

        layoutCached = true;
        platePos = titlePlate.AnchoredPosition;
        spinPos = spinButton.Rect.AnchoredPosition;
        pointerPos = wheelPointer.AnchoredPosition;
        glowAlpha = glow.Alpha;
    }

    private void PlayIntro()
    {
        // The order matters: KillTweens writes the cached glowAlpha back, and tweens still running
        // would pull at the parts once TakeStartingPlaces has set them.
        CacheLayout();
        KillTweens();
        TakeStartingPlaces();
        // The first numbers are start times in seconds, so the parts overlap. The last three end
        // together at 1.35 (0.85 + 0.5, 1 + 0.35, 1.05 + 0.3), and only then does StartIdle free
        // the button; the wheel has reached 0° by 0.95.
        intro = Tweens.Chain()
            .At(0f, pageGroup.TweenOpacity(1f, 0.25f))
            .At(0.05f, titlePlate.TweenAnchoredPosition(platePos, 0.55f).Ease(Ease.OutBack, 1.3f))
            .At(0.15f, glow.Placement.TweenScale(1f, 0.8f).Ease(Ease.OutCubic))
            .At(0.15f, wheel.TweenScale(1f, 0.7f).Ease(Ease.OutBack, 1.2f))
            .At(0.15f, wheelRim.TweenScale(1f, 0.7f).Ease(Ease.OutBack, 1.2f))
            .At(0.15f, wheel.TweenLocalRotation(Vector3.Zero, 0.8f).Ease(Ease.OutCubic))
            .At(0.3f, spinsPill.TweenScale(1f, 0.35f).Ease(Ease.OutBack))
            .At(0.7f, hub.TweenScale(1f, 0.35f).Ease(Ease.OutBack, 2f))
            .At(0.75f, () => wheelPointer.Owner.SetActive(true))
            .At(0.75f, wheelPointer.TweenAnchoredPosition(pointerPos, 0.45f).Ease(Ease.OutBounce))
            .At(0.8f, dayPill.TweenScale(1f, 0.35f).Ease(Ease.OutBack))
            .At(0.85f, spinButton.Rect.TweenAnchoredPosition(spinPos, 0.5f).Ease(Ease.Linear))
            .At(1f, divider.TweenScale(1f, 0.35f))
            .At(1.05f, footer.TweenScale(1f, 0.3f).Ease(Ease.OutBack))
            .Clock(ClockKind.Real)
            .LiveWith(page)
            .OnComplete(StartIdle);
    }

    private void TakeStartingPlaces()
    {
        var button = spinButton.Rect;
        pageGroup.Opacity = 0f;
        titlePlate.AnchoredPosition = platePos + new Vector2(0f, 380f);
        wheelPointer.AnchoredPosition = pointerPos + new Vector2(0f, 160f);
        wheelPointer.Owner.SetActive(false);
        // Lowered by the parent's height plus its own, so 200 and 80 give 280; without a live
        // parent only its own height counts.
        button.AnchoredPosition = spinPos - new Vector2(0f, (button.Parent.Alive()?.Size.Y ?? 0f) + button.Size.Y);
        spinButton.Interactable = false;
        wheel.LocalScale = wheelRim.LocalScale = new Vector3(0.35f);
        wheel.LocalEuler = new Vector3(0f, 0f, 160f);
        // Clears any tilt left by a tick or a landing punch, which KillTweens stops without
        // turning the part back.
        hub.LocalRotation = wheelPointer.Placement.LocalRotation = Quaternion.Identity;
        glow.Placement.LocalScale = new Vector3(0.4f);
        spinsPill.LocalScale = hub.LocalScale = dayPill.LocalScale = footer.LocalScale = Vector3.Zero;
        divider.LocalScale = new Vector3(0f, 1f, 1f);
    }

    private void StartIdle()
    {
        spinButton.Interactable = !spinning && !landed;
        buttonPulse = Pulse(spinButton.Placement.TweenScale(1.05f, 0.7f));
        // A glow resting at 0.5 swells to 0.8; one at 0.7 would reach 1.12 and is held at 1.
        glowPulse = Pulse(glow.TweenOpacity(Math.Min(1f, 1.6f * glowAlpha), 1.2f));

        static Tween Pulse(Tween tween) => tween.Ease(Ease.InOutSine).Loops(Tween.Forever, Loop.BackAndForth).Clock(ClockKind.Real);
    }

    private void StopButtonPulse()
    {
        buttonPulse?.Kill();
        spinButton.Placement.LocalScale = Vector3.One;
    }

    private void KillTweens()
    {
        intro?.Kill();
        glowPulse?.Kill();
        StopButtonPulse();
        // Ticks and landing punches keep no handle, so they are found by the part they move.
        Array.ForEach([wheelPointer.Placement, wheel, wheelRim, hub, dayPill], static part => Tweens.Kill(part));
        glow.Alpha = glowAlpha;
    }

    /// <summary>
    /// Killing the last flick first lets a tick that comes within its 0.12 seconds start again from
    /// the full angle, with no second tween turning the pointer.
    /// </summary>
    private void TickPointer()
    {
        Tweens.Kill(wheelPointer.Placement);
        wheelPointer.Placement.LocalEuler = new Vector3(0f, 0f, pointerTickAngle);
        wheelPointer.Placement.TweenLocalRotation(Vector3.Zero, 0.12f).Clock(ClockKind.Real);
    }

    /// <summary>
    /// With eight slices and the default six turns in 4.5 seconds, the wheel starts near 1920° a
    /// second, about 43 slices, while an interval of 0.05 allows at most 20 sounds.
    /// </summary>
    private void PlayTick()
    {
        if (GameClock.RealNow - lastTickSoundTime >= tickSoundMinInterval)
        {
            lastTickSoundTime = GameClock.RealNow;
            SoundManager.Instance?.PlaySFX(tickSound);
        }
    }

    private void PlayLanded()
    {
        wheel.PunchScale(new Vector3(0.04f), 0.4f, vibrato: 6, elasticity: 0.5f).Clock(ClockKind.Real);
        wheelRim.PunchScale(new Vector3(0.04f), 0.4f, vibrato: 6, elasticity: 0.5f).Clock(ClockKind.Real);
        dayPill.PunchScale(new Vector3(0.12f), 0.45f, vibrato: 7, elasticity: 0.6f).Clock(ClockKind.Real);
        hub.PunchRotation(new Vector3(0f, 0f, 20f), 0.5f, vibrato: 8, elasticity: 0.6f).Clock(ClockKind.Real);
        SoundManager.Instance?.PlaySFX("wheelWin");
    }
}
