namespace Engine.Tweening;

/// <summary>Swings around a value that die away and end exactly where they began.</summary>
public static class Wobble
{
    /// <summary>
    /// Out by <paramref name="punch"/> and back. Vibrato is swings a second; elasticity, how far they cross to the other side.
    /// </summary>
    public static Tween Punch(
        object? target, Func<Vector3> read, Action<Vector3> write, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1f) =>
        Swing(target, read, write, seconds, vibrato, swing => swing % 2 == 0 ? punch : punch * -Maths.Clamp01(elasticity));

    /// <summary>Jolts in changing directions, at most <paramref name="strength"/> far on each axis.</summary>
    public static Tween Shake(object? target, Func<Vector3> read, Action<Vector3> write, Vector3 strength, float seconds, int vibrato = 10)
    {
        var angle = Chance.Range(0f, MathF.Tau);
        return Swing(target, read, write, seconds, vibrato, swing =>
        {
            angle += MathF.PI + Chance.Range(-1.2f, 1.2f);
            return strength * new Vector3(MathF.Cos(angle), MathF.Sin(angle), Chance.Range(0.5f, 1f) * (swing % 2 == 0 ? 1f : -1f));
        });
    }

    private static Tween Swing(
        object? target, Func<Vector3> read, Action<Vector3> write, float seconds, int vibrato, Func<int, Vector3> reach)
    {
        var swings = Math.Max(2, (int)(vibrato * seconds));
        var offsets = new Vector3[swings + 1];
        for (var i = 0; i < swings - 1; i++)
        {
            offsets[i + 1] = reach(i) * (1f - ((float)i / swings));
        }

        return Tweens.Of(target, seconds, read, (start, t) =>
        {
            // The root makes the first swings quick and the last ones slow.
            var at = MathF.Sqrt(Maths.Clamp01(t)) * swings;
            var swing = Math.Min((int)at, swings - 1);
            write(start + Vector3.Lerp(offsets[swing], offsets[swing + 1], Ease.InOutSine.At(at - swing)));
        }).Ease(Ease.Linear);
    }
}
