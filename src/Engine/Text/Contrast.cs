using SkiaSharp;

namespace Engine.Text;

/// <summary>The rule that keeps coloured words readable on whatever they stand on.</summary>
internal static class Contrast
{
    private const float Readable = 4.5f;
    private const int Steps = 20;

    /// <summary>The word's own colour where that can be read; else the nearest lighter or darker tone of it that can.</summary>
    public static Colour ToneOn(Colour word, Colour backdrop)
    {
        if (Ratio(word, backdrop) >= Readable)
        {
            return word;
        }

        var lightens = Ratio(Colour.White, backdrop) >= Ratio(Colour.Black, backdrop);
        new SKColorF(word.R, word.G, word.B).ToHsl(out var hue, out var saturation, out var lightness);
        var tone = word;
        for (var step = 1; step <= Steps && Ratio(tone, backdrop) < Readable; step++)
        {
            var next = SKColorF.FromHsl(hue, saturation, float.Lerp(lightness, lightens ? 100 : 0, (float)step / Steps));
            tone = new Colour(next.Red, next.Green, next.Blue, word.A);
        }

        return tone;
    }

    /// <summary>What a text of this colour most likely stands on.</summary>
    public static Colour LikelyBackdrop(Colour text)
    {
        var (dark, light) = (Typography.Current.DarkPage, Typography.Current.LightPage);
        return Ratio(text, dark) >= Ratio(text, light) ? dark : light;
    }

    /// <summary>From 1 (the same brightness) to 21 (black on white).</summary>
    public static float Ratio(Colour a, Colour b)
    {
        var (first, second) = (Luminance(a) + 0.05f, Luminance(b) + 0.05f);
        return Math.Max(first, second) / Math.Min(first, second);
    }

    private static float Luminance(Colour colour) => Vector4.Dot(colour.ToLinear(), new Vector4(0.2126f, 0.7152f, 0.0722f, 0));
}
