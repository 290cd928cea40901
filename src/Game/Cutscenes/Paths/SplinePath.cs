using System.ComponentModel.DataAnnotations;

namespace Dovik.PathFollowing;

/// <summary>A point of a path with its two handles, which are offsets from it.</summary>
public abstract class PathPoint
{
    public Vector3 position;
    public Vector3 inTangent = -Vector3.UnitX;
    public Vector3 outTangent = Vector3.UnitX;
}

/// <summary>A chain of cubic Bézier segments, measured by a table of chords so that it can be travelled at an even speed.</summary>
public abstract class SplinePath<TPoint>(int samples) : Component, IPathProvider where TPoint : PathPoint
{
    [Items]
    public List<TPoint> points = [];

    /// <summary>Adds a segment from the last point back to the first.</summary>
    public bool closed;

    /// <summary>Chords a segment; at least 2 are used.</summary>
    [Range(4, 64)]
    public int samplesPerSegment = samples;

    private readonly List<LutSample> _lut = [];

    public int PointCount => points.Count;

    public bool Closed => closed;

    public int SegmentCount => closed ? points.Count : Math.Max(points.Count - 1, 0);

    public Placement PathTransform => Placement;

    private float TotalLength => _lut.Count == 0 ? 0f : _lut[^1].Distance;

    public float GetLength()
    {
        Refresh();
        return TotalLength;
    }

    public Vector3 EvaluatePositionAtDistance(float distance, out Vector3 tangent)
    {
        Refresh();
        tangent = Vector3.UnitZ;
        if (points.Count < 2)
        {
            return points.Count == 0 ? Vector3.Zero : points[0].position;
        }

        var position = Evaluate(ParameterAt(distance), out var direction);
        if (direction.LengthSquared() > 1e-8f)
        {
            tangent = Vector3.Normalize(direction);
        }

        return position;
    }

    public Vector3 GetPointLocal(int i) => points[i].position;

    public Vector3 GetInTangentLocal(int i) => points[i].inTangent;

    public Vector3 GetOutTangentLocal(int i) => points[i].outTangent;

    public void SetInTangentLocal(int i, Vector3 handle) => SetHandles(i, handle, points[i].outTangent);

    public void SetOutTangentLocal(int i, Vector3 handle) => SetHandles(i, points[i].inTangent, handle);

    public void SetInTangentMirrored(int i, Vector3 handle) => SetHandles(i, handle, -handle);

    public void SetOutTangentMirrored(int i, Vector3 handle) => SetHandles(i, -handle, handle);

    /// <summary>An index outside the list does nothing.</summary>
    public void RemovePointAt(int i)
    {
        if (i >= 0 && i < points.Count)
        {
            points.RemoveAt(i);
            OnPointsChanged();
        }
    }

    /// <summary>Asked before each query: whether the table has to be built anew.</summary>
    protected abstract bool TakeRebuild();

    /// <summary>A point was added or removed.</summary>
    protected abstract void OnPointsChanged();

    protected virtual void OnHandlesChanged() { }

    /// <summary>The handles that shape the curve at a point.</summary>
    protected virtual (Vector3 In, Vector3 Out) HandlesOf(int i) => (points[i].inTangent, points[i].outTangent);

    private void SetHandles(int i, Vector3 before, Vector3 after)
    {
        points[i].inTangent = before;
        points[i].outTangent = after;
        OnHandlesChanged();
    }

    private void Refresh()
    {
        if (!TakeRebuild())
        {
            return;
        }

        _lut.Clear();
        _lut.Add(new LutSample(0f, 0f));
        if (points.Count < 2)
        {
            return;
        }

        var chords = SegmentCount * Math.Max(2, samplesPerSegment);
        var previous = Evaluate(0f, out _);
        for (var k = 1; k <= chords; k++)
        {
            var t = (float)k / chords;
            var point = Evaluate(t, out _);
            _lut.Add(new LutSample(TotalLength + Vector3.Distance(previous, point), t));
            previous = point;
        }
    }

    private float ParameterAt(float distance)
    {
        if (distance <= 0f || distance >= TotalLength)
        {
            return distance <= 0f ? 0f : _lut[^1].T;
        }

        var (low, high) = (0, _lut.Count - 1);
        while (low < high - 1)
        {
            var middle = (low + high) / 2;
            (low, high) = _lut[middle].Distance < distance ? (middle, high) : (low, middle);
        }

        var span = _lut[high].Distance - _lut[low].Distance;
        return Maths.Lerp(_lut[low].T, _lut[high].T, span > 1e-6f ? (distance - _lut[low].Distance) / span : 0f);
    }

    private Vector3 Evaluate(float t, out Vector3 direction)
    {
        var along = Maths.Clamp01(t) * SegmentCount;
        var from = Math.Min((int)along, SegmentCount - 1);
        var to = (from + 1) % points.Count;
        var u = along - from;
        var v = 1f - u;

        var (p0, p3) = (points[from].position, points[to].position);
        var (p1, p2) = (p0 + HandlesOf(from).Out, p3 + HandlesOf(to).In);
        direction = (3f * v * v * (p1 - p0)) + (6f * v * u * (p2 - p1)) + (3f * u * u * (p3 - p2));
        return (v * v * v * p0) + (3f * v * v * u * p1) + (3f * v * u * u * p2) + (u * u * u * p3);
    }

    /// <summary>How far from the start the chain is at a parameter from 0 to 1.</summary>
    private readonly record struct LutSample(float Distance, float T);
}
