using Engine.Hosting;

namespace Engine.Rendering.Drawing;

/// <summary>What the 3D picture may cost.</summary>
/// <param name="Samples">For each pixel, against jagged edges.</param>
/// <param name="MostPixels">A larger view is drawn at this size and stretched.</param>
/// <param name="FullDetailFrom">The pixels that a metre must cover for a mesh to be drawn instead of its light twin.</param>
internal readonly record struct RenderQuality(int Samples, float MostPixels, float FullDetailFrom)
{
    public static RenderQuality Of(GraphicsDevice device) => (device.IsSoftware, Screen.QualityLevel) switch
    {
        (true, _) => new(4, 450_000f, 110f),
        (false, 0) => new(2, 1_200_000f, 160f),
        _ => new(4, float.PositiveInfinity, 90f),
    };
}
