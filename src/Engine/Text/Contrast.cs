namespace Engine.Text;

/// <summary>The rule that keeps coloured words readable on whatever they stand on.</summary>
internal static class Contrast
{
    /// <summary>How far a plate reaches beyond its word on each side.</summary>
    public const float PlatePadding = 8;

    private const float Readable = 4.5f;

    /// <summary>A plate must raise the contrast by this factor to be worth its clutter.</summary>
    private const float WorthIt = 1.2f;

    /// <summary>The plate that a word of this colour needs, if any.</summary>
    public static Colour? PlateFor(Colour word, Colour backdrop)
    {
        var plate = BestPlate(word);
        return Ratio(word, backdrop) < Readable && Ratio(word, plate) > Ratio(word, backdrop) * WorthIt ? plate : null;
    }

    public static Colour BestPlate(Colour word)
    {
        var (dark, light) = (Typography.Current.DarkPlate, Typography.Current.LightPlate);
        return Ratio(word, dark) >= Ratio(word, light) ? dark : light;
    }

    /// <summary>From 1 (the same brightness) to 21 (black on white).</summary>
    public static float Ratio(Colour a, Colour b)
    {
        var (first, second) = (Luminance(a) + 0.05f, Luminance(b) + 0.05f);
        return Math.Max(first, second) / Math.Min(first, second);
    }

    private static float Luminance(Colour colour) => Vector4.Dot(colour.ToLinear(), new Vector4(0.2126f, 0.7152f, 0.0722f, 0));
}
