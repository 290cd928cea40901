namespace Game.Companion.Avatar;

/// <summary>Eyelids that close now and then.</summary>
/// <param name="firstWait">Seconds until the first blink.</param>
/// <param name="longestWait">Later blinks come after 2.2 seconds to this.</param>
internal sealed class Blink(float firstWait, float longestWait)
{
    private const float ShortestWait = 2.2f;
    private const float ClosedAt = 0.07f;
    private const float OpensAt = 0.12f;
    private const float OpenAt = 0.22f;

    private float _timer = firstWait;
    private float _phase = -1f;

    /// <summary>How far the lids are closed, from 0 to 1; none between blinks, when the shape is left alone.</summary>
    public float? Advance(float delta)
    {
        if (_phase < 0f)
        {
            _timer -= delta;
            if (_timer <= 0f)
            {
                _phase = 0f;
                _timer = Chance.Range(ShortestWait, longestWait);
            }

            return null;
        }

        _phase += delta;
        var closed = _phase < OpensAt ? Maths.InverseLerp(0f, ClosedAt, _phase) : Maths.InverseLerp(OpenAt, OpensAt, _phase);
        if (_phase >= OpenAt)
        {
            _phase = -1f;
        }

        return closed;
    }
}
