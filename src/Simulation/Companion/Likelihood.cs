namespace Simulation.Companion;

internal static class Likelihood
{
    /// <summary>From the sum of all signs, any number, to a likelihood between 0 and 1.</summary>
    public static float Of(float signs) => 1f / (1f + MathF.Exp(-signs));
}
