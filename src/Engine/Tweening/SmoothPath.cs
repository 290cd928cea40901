namespace Engine.Tweening;

/// <summary>A Catmull-Rom curve through points, measured so that it can be travelled at an even speed.</summary>
public sealed class SmoothPath
{
    private const int SamplesPerSegment = 10;

    private readonly Vector3[] _points;
    private readonly float[] _distances;

    /// <summary>Needs at least one point. A point that repeats the one before it is left out.</summary>
    public SmoothPath(IEnumerable<Vector3> points)
    {
        Vector3[] given = [.. points];
        ArgumentOutOfRangeException.ThrowIfZero(given.Length, nameof(points));
        _points = [.. given.Where((point, i) => i == 0 || Vector3.DistanceSquared(point, given[i - 1]) > 1e-10f)];
        _distances = new float[((_points.Length - 1) * SamplesPerSegment) + 1];
        for (var i = 1; i < _distances.Length; i++)
        {
            _distances[i] = _distances[i - 1] + Vector3.Distance(AtSample(i - 1), AtSample(i));
        }
    }

    public float Length => _distances[^1];

    /// <summary>The point after a share of the length, from 0 to 1.</summary>
    public Vector3 At(float share)
    {
        var distance = Maths.Clamp01(share) * Length;
        var found = Array.BinarySearch(_distances, distance);
        return AtSample(found >= 0 ? found : ~found - 1 + Maths.InverseLerp(_distances[~found - 1], _distances[~found], distance));
    }

    /// <summary>The direction to the point a further share ahead; near the end, that of the last such stretch.</summary>
    public Vector3 Heading(float share, float lookAhead = 0.01f)
    {
        var from = Math.Clamp(share, 0f, 1f - Maths.Clamp01(lookAhead));
        return (At(from + lookAhead) - At(from)).Direction();
    }

    // Scaled to the segment that it shapes, so that a short segment beside a long one makes no loop.
    private static Vector3 Tangent(Vector3 before, Vector3 point, Vector3 after, float segmentLength) =>
        (after - before) * (segmentLength / (Vector3.Distance(before, point) + Vector3.Distance(point, after)));

    private Vector3 AtSample(float sample)
    {
        var segment = (int)(sample / SamplesPerSegment);
        if (segment >= _points.Length - 1)
        {
            return _points[^1];
        }

        var (from, to) = (_points[segment], _points[segment + 1]);
        var length = Vector3.Distance(from, to);
        var leaving = segment > 0 ? Tangent(_points[segment - 1], from, to, length) : to - from;
        var arriving = segment + 2 < _points.Length ? Tangent(from, to, _points[segment + 2], length) : to - from;
        var t = (sample / SamplesPerSegment) - segment;
        return Vector3.Lerp(from, to, Maths.SmoothStep(t)) + (t * (1f - t) * (((1f - t) * leaving) - (t * arriving)));
    }
}
