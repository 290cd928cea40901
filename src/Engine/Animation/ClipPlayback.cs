namespace Engine.Animation;

public enum ClipWrap
{
    /// <summary>Stops at its end.</summary>
    Once,

    Loop,

    /// <summary>Keeps its last pose.</summary>
    Hold,

    BackAndForth,
}

/// <summary>One clip of a <see cref="ClipPlayer"/>. All of it may be written at any time.</summary>
public sealed class ClipPlayback(AnimationClip clip)
{
    public AnimationClip Clip { get; } = clip;

    public bool IsPlaying { get; set; }

    public float Weight { get; set; }

    /// <summary>In seconds, not wrapped.</summary>
    public float Time { get; set; }

    public float Speed { get; set; } = 1f;

    public ClipWrap Wrap { get; set; } = clip.Loops ? ClipWrap.Loop : ClipWrap.Once;

    /// <summary>Weight gained a second; negative while it fades out.</summary>
    internal float Fade { get; set; }

    internal float ClipTime => Clip.Length == 0f ? 0f : Wrap switch
    {
        ClipWrap.Loop => Maths.Repeat(Time, Clip.Length),
        ClipWrap.BackAndForth => Clip.Length - MathF.Abs(Maths.Repeat(Time, 2f * Clip.Length) - Clip.Length),
        _ => Math.Clamp(Time, 0f, Clip.Length),
    };

    public void Stop()
    {
        IsPlaying = false;
        Weight = 0f;
        Time = 0f;
        Fade = 0f;
    }

    /// <summary>Moves time and weight on, and collects the events that the shown time has passed, in that order.</summary>
    internal void Advance(float delta, List<string> methods)
    {
        var before = Time;
        Time += delta * Speed;
        Weight = Maths.Clamp01(Weight + (Fade * delta));
        Fade = Fade > 0f && Weight == 1f ? 0f : Fade;
        if (Time == before)
        {
            return;
        }

        var (first, last) = Wrap is ClipWrap.Loop or ClipWrap.BackAndForth && Clip.Length > 0f
            ? (LapAt(Math.Min(before, Time)) - 1, LapAt(Math.Max(before, Time)))
            : (0, 0);
        for (var i = 0; i <= last - first; i++)
        {
            CollectEvents(Time > before ? first + i : last - i, before, methods);
        }
    }

    private int LapAt(float time) => (int)MathF.Floor(time / Clip.Length);

    private void CollectEvents(int lap, float before, List<string> methods)
    {
        var isForward = Time > before;
        var isWayBack = Wrap == ClipWrap.BackAndForth && lap % 2 != 0;
        for (var i = 0; i < Clip.Events.Count; i++)
        {
            var (time, method) = Clip.Events[isForward != isWayBack ? i : Clip.Events.Count - 1 - i];
            var moment = (lap * Clip.Length) + (isWayBack ? Clip.Length - time : time);
            var isPassed = isForward ? before < moment && moment <= Time : Time <= moment && moment < before;
            var opensThePlay = isForward && lap == 0 && before == 0f && time == 0f;

            // Both ways meet at a turning point; its events are raised on the way out, and not a second time on the way back.
            var isTurningPoint = isWayBack && (time == 0f || time == Clip.Length);
            if (opensThePlay || (isPassed && !isTurningPoint))
            {
                methods.Add(method);
            }
        }
    }
}
