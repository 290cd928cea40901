namespace Engine.Numerics;

/// <summary>Smooth gradient noise, for things that should tremble without jumping.</summary>
public static class Noise
{
    /// <summary>About 0 to 1, with a swell every unit or so; the same place always gives the same value.</summary>
    public static float At(float x, float y)
    {
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (u, v) = (x - column, y - row);
        var lower = float.Lerp(Slope(column, row, u, v), Slope(column + 1, row, u - 1f, v), Maths.SmoothStep(u));
        var upper = float.Lerp(Slope(column, row + 1, u, v - 1f), Slope(column + 1, row + 1, u - 1f, v - 1f), Maths.SmoothStep(u));
        return 0.5f + (float.Lerp(lower, upper, Maths.SmoothStep(v)) * MathF.Sqrt(0.5f));
    }

    // Each corner of the grid leans in a direction that a hash of its place picks.
    private static float Slope(int column, int row, float dx, float dy)
    {
        var hash = ((uint)column * 0x9E3779B1u) ^ ((uint)row * 0x85EBCA77u);
        hash = (hash ^ (hash >> 15)) * 0xC2B2AE3Du;
        var (sin, cos) = MathF.SinCos((hash >> 16) * (MathF.Tau / 65536f));
        return (cos * dx) + (sin * dy);
    }
}
