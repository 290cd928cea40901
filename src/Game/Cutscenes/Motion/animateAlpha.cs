namespace Game.Cutscenes.Motion;

/// <summary>Pulses a sprite's opacity between <see cref="alpha"/> and one more. Any tint is lost.</summary>
[Needs(typeof(SpriteRenderer))]
public sealed class animateAlpha : Component
{
    /// <summary>Radians a second.</summary>
    public float speed = 3f;

    public float alpha;

    private SpriteRenderer _spr = null!; // Set on waking.

    protected override void OnWake() => _spr = Owner.Require<SpriteRenderer>();

    protected override void OnFrame() => _spr.Colour = Colour.White.WithAlpha(alpha + MathF.Abs(MathF.Sin((float)GameClock.Now * speed)));
}
