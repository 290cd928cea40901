/*
 * Turns a window of samples into band amplitudes by summing each band's product with a rotating
 * unit vector. It costs bands times samples, so it suits short windows.
 */
namespace Engine.Sound;

internal static class Spectrum
{
    /// <summary>A plain Fourier transform: for 64 bands it is as quick as a clever one.</summary>
    public static void Measure(ReadOnlySpan<float> samples, Span<float> bands)
    {
        var count = samples.Length;
        Span<float> windowed = stackalloc float[count];
        Span<Vector2> turns = stackalloc Vector2[count];
        for (var i = 0; i < count; i++)
        {
            // Fades the ends to 0.08 to limit leakage between bands.
            windowed[i] = samples[i] * (0.54f - (0.46f * MathF.Cos(MathF.Tau * i / (count - 1))));
            turns[i] = new Vector2(MathF.Cos(MathF.Tau * i / count), MathF.Sin(MathF.Tau * i / count));
        }

        for (var band = 0; band < bands.Length; band++)
        {
            var sum = Vector2.Zero;
            for (var i = 0; i < count; i++)
            {
                // The angle repeats every count steps, so one table serves all bands: with 128
                // samples, band 3 at i = 50 uses entry 150 % 128 = 22.
                sum += turns[band * i % count] * windowed[i];
            }

            bands[band] = sum.Length() * 2f / count;
        }
    }
}
