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
    public static RenderQuality Of(bool isSoftware, bool isLagging) => (isSoftware, isLagging ? 0 : Screen.QualityLevel) switch
    {
        (true, 1) => new(4, 450_000f, 120f, 600f),
        (true, _) => new(0, 450_000f, 200f, 400f),
        (false, 0) => new(2, 1_200_000f, 160f, 0f),
        _ => new(4, float.PositiveInfinity, 90f, 0f),
    };
}

/// <summary>Notices a machine that stays below 30 frames a second. Single hitches, such as a scene that loads, don't count.</summary>
internal sealed class LagWatch
{
    private const int SlowFramesToLag = 60;

    private int _slowFrames;

    /// <summary>Once true it stays so; going back and forth would flicker.</summary>
    public bool IsLagging => _slowFrames >= SlowFramesToLag;

    public void Count(float frameSeconds)
    {
        var isSlow = frameSeconds > 1f / 29f && Screen.FrameCap is <= 0 or > 30;
        _slowFrames = IsLagging ? _slowFrames : Math.Max(0, _slowFrames + (isSlow ? 1 : -1));
    }
}
