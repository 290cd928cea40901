namespace Engine.Tweening;

/// <summary>
/// Tweens and calls on one time line, which is itself a tween. Fill it first, then give it its settings: its clock counts
/// for all its parts. A part whose target is destroyed drops out, and the chain goes on; when the chain ends, so do its parts.
/// </summary>
public sealed class TweenChain : Tween
{
    private const float BeforeStart = -1f;

    private readonly List<Part> _parts = [];
    private float _lastStart;
    private float _time = BeforeStart;
    private int _loop;

    internal TweenChain()
        : base(null, 0f) => Ease(Tweening.Ease.Linear);

    /// <summary>After everything so far.</summary>
    public TweenChain Then(Tween tween) => At(_lastStart = Duration, tween);

    /// <summary>Starting together with the last <see cref="Then"/>.</summary>
    public TweenChain Beside(Tween tween) => At(_lastStart, tween);

    public TweenChain At(float seconds, Tween tween)
    {
        if (float.IsInfinity(tween.FullDuration))
        {
            throw new ArgumentException("An endless tween can't be part of a chain; loop the chain instead.", nameof(tween));
        }

        tween.IsInChain = true;
        var start = seconds + tween.DelaySeconds;
        return Add(new Part(start, start + tween.FullDuration, tween, null));
    }

    public TweenChain At(float seconds, Action call) => Add(new Part(seconds, seconds, null, call));

    public TweenChain Gap(float seconds)
    {
        _lastStart = Duration;
        Duration += Math.Max(0f, seconds);
        return this;
    }

    /// <summary>After everything so far.</summary>
    public TweenChain Call(Action call) => At(_lastStart = Duration, call);

    private protected override void Begin()
    {
    }

    private protected override void Show(float progress, int loop)
    {
        for (; _loop < loop && IsAlive; _loop++)
        {
            Travel(RunsBackwards(_loop) ? 0f : Duration);
            if (!RunsBackwards(_loop + 1))
            {
                Travel(BeforeStart);
            }
        }

        _loop = loop;
        Travel(Maths.Clamp01(progress) * Duration);
    }

    private protected override void End()
    {
        for (var i = 0; i < _parts.Count; i++)
        {
            _parts[i].Tween?.Kill();
        }
    }

    private TweenChain Add(Part part)
    {
        _parts.Insert(_parts.FindLastIndex(other => other.Start <= part.Start) + 1, part);
        Duration = Math.Max(Duration, part.End);
        return this;
    }

    private void Travel(float to)
    {
        var from = _time;
        _time = to;
        var forward = to >= from;
        for (var i = 0; i < _parts.Count && IsAlive; i++)
        {
            // Going back, later parts are undone first, so that the earliest start value is the one left showing.
            var part = _parts[forward ? i : _parts.Count - 1 - i];
            if (part.Start > Math.Max(from, to) || part.End <= Math.Min(from, to))
            {
                continue;
            }

            part.Tween?.Seek(to >= part.End ? double.MaxValue : to - part.Start);
            if (forward && part.Call is { } call)
            {
                EngineLog.Guard(call);
            }
        }
    }

    private readonly record struct Part(float Start, float End, Tween? Tween, Action? Call);
}
