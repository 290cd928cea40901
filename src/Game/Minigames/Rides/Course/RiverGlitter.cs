/*
 * Scatters additive ripples over the water, handing them to the soft quad batch while the
 * component is enabled. No ripple is stored: its place, size and twinkle follow from its index
 * along the route. So ripples stay put while the window of 320 indices moves on with the rider.
 */
namespace Game.Minigames.Rides.Course;

/// <summary>Ripples on the water beside the route, brightest towards the sun.</summary>
public sealed class RiverGlitter : CoursePart, ISoftQuadSource
{
    private const float Spacing = 0.22f;
    private const int Count = 320;
    private const float GoldenRatio = 0.618034f;

    /// <summary>The metres to the right of the route between which the water lies.</summary>
    public Vector2 banks;

    public float height;
    public Colour colour = Colour.White;

    public int Layer => Owner.Layer;

    public void AddQuads(SoftQuadBatch batch)
    {
        var first = (int)(Course.rider.Distance / Spacing);
        var sun = SceneSettings.Current.SunDirection.Direction();
        // The window reaches 320 * 0.22, about 70 m, past the rider, and its last 60 ripples fade
        // out so that new ones don't pop up.
        for (var i = first; i < first + Count; i++)
        {
            // Squaring this share below crowds the ripples towards banks.X: 0.5 lands a quarter of
            // the way across.
            var across = i * GoldenRatio % 1f;
            var place =
                Course.Placement.PointToWorld(Course.route.At(i * Spacing).Beside(float.Lerp(banks.X, banks.Y, across * across), height));
            var sunward = MathF.Pow(MathF.Max(0f, Vector3.Dot((place - Course.rider.Placement.Position).Direction(), sun)), 24f);
            var twinkle = 0.55f + (0.45f * MathF.Sin(((float)GameClock.Now * 2.4f) + (i * i % 97)));
            var strength = (0.22f + sunward) * twinkle * MathF.Min(1f, (first + Count - i) / 60f);
            batch.AddOriented(
                place, Vector3.UnitX * (0.8f + (i * 7 % 5 * 0.3f)), Vector3.UnitZ * 0.24f, colour.WithAlpha(strength), additive: true);
        }
    }

    protected override void OnEnabled() => SoftQuads.Add(this);

    protected override void OnDisabled() => SoftQuads.Remove(this);
}
