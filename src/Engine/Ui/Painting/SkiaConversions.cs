/*
 * Carries colours, transforms and points over to Skia's types and conventions.
 */
using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>Between the engine's value types and the painter's.</summary>
public static class SkiaConversions
{
    public static SKColor ToSkia(this Colour colour) => new(colour.ToArgb());

    /// <summary>
    /// Transposed, because Matrix3x2 multiplies row vectors and Skia column vectors: M21, y's share
    /// in x, becomes SkewX.
    /// </summary>
    internal static SKMatrix ToSkia(this in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0f, 0f, 1f);

    internal static Vector2 Map(this in SKMatrix m, Vector2 point) =>
        new Vector2((m.ScaleX * point.X) + (m.SkewX * point.Y) + m.TransX, (m.SkewY * point.X) + (m.ScaleY * point.Y) + m.TransY)
        / ((m.Persp0 * point.X) + (m.Persp1 * point.Y) + m.Persp2);
}
