namespace Game.DayPlay.Stats;

/// <summary>Makes a counter hop a little for each icon that lands in it.</summary>
public sealed class CounterTick : Component
{
    public float swell = 1.12f;
    public float seconds = 0.2f;

    public void Tick()
    {
        Tweens.Kill(Placement);
        Placement.LocalScale = new Vector3(swell);
        Placement.TweenScale(1f, seconds).Clock(ClockKind.Real);
    }
}
