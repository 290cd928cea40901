namespace Simulation.Companion;

internal static class Likelihood
{
    private const float Doubt = 0.01f;

    /// <summary>From the sum of all signs, any number, to a likelihood between 0 and 1.</summary>
    public static float Of(float signs) => 1f / (1f + MathF.Exp(-signs));

    /// <summary>The reverse; what's certain counts a great deal, but isn't beyond all doubt.</summary>
    public static float SignsOf(float likelihood)
    {
        likelihood = Math.Clamp(likelihood, 0f, 1f);
        return MathF.Log((likelihood + Doubt) / (1f + Doubt - likelihood));
    }
}
