namespace Engine.Tweening;

/// <summary>Makes and kills tweens. The typed forms are extension methods named <c>Tween…</c> on what they move.</summary>
public static class Tweens
{
    public static Tween Value(Func<float> read, Action<float> write, float end, float seconds, object? target = null) =>
        Of(target, seconds, read, (start, t) => write(float.Lerp(start, end, t)));

    /// <summary>Whole numbers, rounded half to even.</summary>
    public static Tween Count(Func<int> read, Action<int> write, int end, float seconds, object? target = null) =>
        Of(target, seconds, read, (start, t) => write(Maths.Round(double.Lerp(start, end, t))));

    public static Tween Value(Func<Vector2> read, Action<Vector2> write, Vector2 end, float seconds, object? target = null) =>
        Of(target, seconds, read, (start, t) => write(Vector2.Lerp(start, end, t)));

    public static Tween Value(Func<Vector3> read, Action<Vector3> write, Vector3 end, float seconds, object? target = null) =>
        Of(target, seconds, read, (start, t) => write(Vector3.Lerp(start, end, t)));

    public static Tween Value(Func<Colour> read, Action<Colour> write, Colour end, float seconds, object? target = null) =>
        Of(target, seconds, read, (start, t) => write(Colour.Lerp(start, end, t)));

    public static Tween Value(Func<Rect> read, Action<Rect> write, Rect end, float seconds, object? target = null) =>
        Of(target, seconds, read, (start, t) => write(Rect.Lerp(start, end, t)));

    /// <summary>A number between two fixed ends.</summary>
    public static Tween Between(float from, float to, float seconds, Action<float> write, object? target = null) =>
        Value(() => from, write, to, seconds, target);

    /// <summary>
    /// The form behind all others. <paramref name="show"/> gets what <paramref name="begin"/> read and the eased progress,
    /// which passes 1 in an overshoot and in incremental loops.
    /// </summary>
    public static Tween Of<T>(object? target, float seconds, Func<T> begin, Action<T, float> show) =>
        new Custom<T>(target, seconds, begin, show);

    /// <summary>A delayed call that can be killed like any tween.</summary>
    public static Tween After(float seconds, Action action, ClockKind clock = ClockKind.Game) =>
        Between(0f, 1f, seconds, static _ => { }).Clock(clock).OnComplete(action);

    public static TweenChain Chain() => new();

    /// <summary>Writes more and more of a text, evenly. A tag is never cut, takes no time, and is closed in what is written.</summary>
    public static Tween TypeOut(Action<string> write, string text, float seconds, object? target = null) =>
        Of(target, seconds, () => new TypedText(text, write), static (typed, t) => typed.Show(t)).Ease(Ease.Linear);

    /// <summary>Kills the tweens with this target or id and says how many there were. Parts of a chain go only with their chain.</summary>
    public static int Kill(object? targetOrId)
    {
        var found = Find(targetOrId);
        found.ForEach(static tween => tween.Kill());
        return found.Count;
    }

    /// <summary>Takes the tweens with this target or id to their ends.</summary>
    public static void Complete(object? targetOrId) => Find(targetOrId).ForEach(static tween => tween.Complete());

    public static bool IsTweening(object? targetOrId) => Find(targetOrId).Exists(static tween => tween.IsPlaying);

    private static List<Tween> Find(object? handle) => handle is null ? [] : Session.State<TweenRunner>().Find(handle);

    private sealed class Custom<T>(object? target, float seconds, Func<T> begin, Action<T, float> show) : Tween(target, seconds)
    {
        private T _start = default!; // Begin comes before every Show.

        private protected override void Begin() => _start = begin();

        private protected override void Show(float progress, int loop) =>
            show(_start, LoopKind == Loop.Incremental ? progress + loop : progress);
    }
}
