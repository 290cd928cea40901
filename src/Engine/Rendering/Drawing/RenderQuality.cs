using Engine.Hosting;

namespace Engine.Rendering.Drawing;

/// <summary>What the 3D picture may cost. Sizes on screen are the pixels that a metre covers.</summary>
/// <param name="Samples">For each pixel, against jagged edges.</param>
/// <param name="MostPixels">A larger view is drawn at this size and stretched.</param>
/// <param name="FullDetailFrom">Anything smaller is drawn as its light twin.</param>
/// <param name="FineLightFrom">People who are smaller, and all scenery unless this is 0, are lit at their vertices.</param>
internal readonly record struct RenderQuality(int Samples, float MostPixels, float FullDetailFrom, float FineLightFrom)
{
    // In software, light for each pixel costs more than all the rest, and four samples double what is left.
    public static RenderQuality Of(GraphicsDevice device) => (device.IsSoftware, Screen.QualityLevel) switch
    {
        (true, 1) when Environment.ProcessorCount >= 4 => new(4, 450_000f, 120f, 260f),
        (true, _) => new(0, 450_000f, 200f, 400f),
        (false, 0) => new(2, 1_200_000f, 160f, 0f),
        _ => new(4, float.PositiveInfinity, 90f, 0f),
    };
}
