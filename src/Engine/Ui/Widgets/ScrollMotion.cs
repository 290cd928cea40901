namespace Engine.Ui.Widgets;

/// <summary>Scrolling along one axis: dragging with give at the ends, gliding on, eased wheel turns, springing back.</summary>
internal sealed class ScrollMotion
{
    // The share of its speed that a glide has left after a second.
    private const float GlideLeft = 0.05f;
    private const float EaseRate = 16f;
    private const float RestSpeed = 12f;

    private float _dragged;
    private float _draggedBefore;
    private float _wheelLeft;
    private bool _isStretched;

    /// <summary>Canvas units a second.</summary>
    public float Velocity { get; set; }

    public bool IsDragged { get; private set; }

    public void Stop()
    {
        Velocity = 0f;
        _wheelLeft = 0f;
        _isStretched = false;
    }

    public void Grab(float offset)
    {
        IsDragged = true;
        _dragged = offset;
        _draggedBefore = offset;
    }

    public void Drag(float distance) => _dragged += distance;

    public void LetGo(bool glides)
    {
        IsDragged = false;
        Velocity = glides ? Velocity : 0f;
    }

    public void Turn(float distance)
    {
        Velocity = 0f;
        _wheelLeft += distance;
    }

    /// <summary>
    /// The offset after so many seconds. It rests between the two bounds, and may be pulled up to <paramref name="give"/> past them.
    /// </summary>
    public float Advance(float offset, float low, float high, float give, float seconds)
    {
        if (IsDragged)
        {
            Velocity = seconds > 0f ? float.Lerp(Velocity, (_dragged - _draggedBefore) / seconds, Maths.Clamp01(seconds * 20f)) : Velocity;
            _draggedBefore = _dragged;
            var within = Math.Clamp(_dragged, low, high);
            var beyond = _dragged - within;
            _isStretched = give > 0f && beyond != 0f;
            return _isStretched ? within + (give * beyond / (MathF.Abs(beyond) + (give * 2f))) : within;
        }

        var ease = 1f - MathF.Exp(-EaseRate * seconds);
        var rest = Math.Clamp(offset, low, high);
        if (_isStretched && MathF.Abs(offset - rest) > 0.5f)
        {
            Velocity = 0f;
            _wheelLeft = 0f;
            return Math.Clamp(float.Lerp(offset, rest, ease), low - give, high + give);
        }

        var turned = MathF.Abs(_wheelLeft) < 0.5f ? _wheelLeft : _wheelLeft * ease;

        // Summed over the whole time, which may be hours in which the window was away.
        var left = MathF.Pow(GlideLeft, seconds);
        var moved = rest + turned + (Velocity * (left - 1f) / MathF.Log(GlideLeft));
        var kept = Math.Clamp(moved, low, high);
        _isStretched = false;
        _wheelLeft -= turned;
        Velocity = MathF.Abs(Velocity) < RestSpeed ? 0f : Velocity * left;
        if (kept != moved)
        {
            Stop();
        }

        return kept;
    }
}
