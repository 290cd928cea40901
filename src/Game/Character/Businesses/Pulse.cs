namespace Game.Character.Businesses;

/// <summary>How the older business screen draws the eye to what can be bought.</summary>
internal static class Pulse
{
    public static void Strongly(Placement target) => Start(target, 1.1f, 0.5f);

    public static void Gently(Placement target) => Start(target, 1.05f, 0.45f);

    public static void Stop(Placement? target)
    {
        if (target != null)
        {
            Tweens.Kill(target);
            target.LocalScale = Vector3.One;
        }
    }

    private static void Start(Placement target, float scale, float seconds)
    {
        Stop(target);
        target.TweenScale(scale, seconds).Loops(Tween.Forever, Loop.BackAndForth);
    }
}
