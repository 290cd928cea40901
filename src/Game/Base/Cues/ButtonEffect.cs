using Game.Base.Sound;

namespace NewButtonEffect;

/// <summary>
/// Shrinks and darkens an object while it is pressed, in real time. The kit's buttons show a press by themselves; this is for
/// whatever else can be pressed, or where another object than the pressed one is to show it.
/// </summary>
public sealed class ButtonEffect : Component, IPressHandler, IClickHandler
{
    /// <summary>Within this squared distance of its resting look, the object is put back to it and left alone.</summary>
    private const float Settled = 0.000001f;

    /// <summary>None: this object.</summary>
    public SceneObject? effectTarget;

    /// <summary>None: the target's.</summary>
    public Graphic? targetGraphic;

    public float scaleDownAmount = 0.9f;
    public float scaleSpeed = 80f;

    /// <summary>Replaces the graphic's colour.</summary>
    public Colour pressedColor = new(0.8f, 0.8f, 0.8f);

    public float colorSpeed = 12f;

    /// <summary>What the graphic returns to: its colour when this woke, until whoever gives it another says so here.</summary>
    [NotAuthored]
    public Colour originalColor { get; set; }

    private Vector3 originalScale;
    private bool pressed;

    // None while at rest. Kept apart from the object's own values, so that a tween on them can't drag the press along.
    private Vector3? drivenScale;
    private Colour? drivenColor;

    private Placement targetTransform => (effectTarget.Alive() ?? Owner).Placement;

    public void OnPointerDown(PointerEvent press)
    {
        pressed = true;
        drivenScale ??= targetTransform.LocalScale;
        drivenColor ??= targetGraphic.Alive()?.Colour;
    }

    public void OnPointerUp(PointerEvent press) => pressed = false;

    public void OnPointerClick(PointerEvent press) => HapticManager.MediumHapticTouch();

    protected override void OnWake()
    {
        originalScale = targetTransform.LocalScale;
        targetGraphic = targetGraphic.Alive() ?? targetTransform.Owner.Get<Graphic>();
        originalColor = targetGraphic.Alive()?.Colour ?? Colour.White;
    }

    protected override void OnLateFrame() =>
        Drive(Maths.Clamp01(GameClock.RealDelta * scaleSpeed), Maths.Clamp01(GameClock.RealDelta * colorSpeed));

    protected override void OnDisabled()
    {
        pressed = false;
        Drive(1f, 1f);
    }

    private static Vector4 Channels(Colour colour) => new(colour.R, colour.G, colour.B, colour.A);

    private void Drive(float scaleStep, float colourStep)
    {
        if (drivenScale is { } scale)
        {
            scale = Vector3.Lerp(scale, originalScale * (pressed ? scaleDownAmount : 1f), scaleStep);
            drivenScale = pressed || Vector3.DistanceSquared(scale, originalScale) >= Settled ? scale : null;
            targetTransform.LocalScale = drivenScale ?? originalScale;
        }

        if (drivenColor is { } colour)
        {
            colour = Colour.Lerp(colour, pressed ? pressedColor : originalColor, colourStep);
            drivenColor = pressed || Vector4.DistanceSquared(Channels(colour), Channels(originalColor)) >= Settled ? colour : null;
            targetGraphic.Alive()?.Colour = drivenColor ?? originalColor;
        }
    }
}
