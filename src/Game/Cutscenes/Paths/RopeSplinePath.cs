using System.ComponentModel.DataAnnotations;

namespace Dovik.PathFollowing;

/// <summary>A path whose points hang and swing like a rope. It keeps the segment lengths that it had when it was enabled.</summary>
public sealed class RopeSplinePath() : SplinePath<RopeSplinePath.RopePoint>(samples: 12)
{
    /// <summary>Smooths the curve through the moving points instead of using their stored handles.</summary>
    public bool autoTangentsDuringSimulation = true;

    /// <summary>Lower is tighter through each point.</summary>
    [Range(0.05, 1)]
    public float autoTangentStrength = 0.33f;

    /// <summary>In the path's own space.</summary>
    public Vector3 gravity = new(0f, -9.81f, 0f);

    /// <summary>The share of its last move that a free point keeps each step; 1 swings for ever.</summary>
    [Range(0.8, 1)]
    public float damping = 0.98f;

    /// <summary>More passes make a stiffer rope.</summary>
    [Range(1, 40)]
    public int iterations = 15;

    private readonly List<Vector3> _autoOutTangent = [];
    private float[]? _restLengths;
    private long _lastBuiltFrame = -1;

    public bool IsStatic(int i) => points[i].isStatic;

    public void SetStatic(int i, bool pinned)
    {
        points[i].isStatic = pinned;
        SetPointLocal(i, points[i].position);
    }

    public void SetPointLocal(int i, Vector3 position)
    {
        points[i].position = position;
        if (points[i].isStatic)
        {
            points[i].pinPosition = position;
        }
    }

    public void AddPointAtEnd(Vector3 position, bool pinned)
    {
        points.Add(new RopePoint { position = position, prevPosition = position, pinPosition = position, isStatic = pinned });
        OnPointsChanged();
    }

    /// <summary>Takes the present shape as the rope at rest.</summary>
    public void ResetSimulation() => _restLengths = MeasureAtRest();

    protected override void OnEnabled() => OnPointsChanged();

    protected override void OnPointsChanged() => _restLengths = null;

    protected override void OnFixedStep()
    {
        // Closing or opening the rope changes the number of segments without a notice.
        var restLengths = _restLengths = _restLengths?.Length == SegmentCount ? _restLengths : MeasureAtRest();
        if (points.Count < 2)
        {
            return;
        }

        Fall();
        for (var pass = 0; pass < iterations; pass++)
        {
            for (var i = 0; i < restLengths.Length; i++)
            {
                Tighten(points[i], points[(i + 1) % points.Count], restLengths[i]);
            }

            HoldPins();
        }
    }

    // Once a frame, so that all who ask in it get the same rope.
    protected override bool TakeRebuild()
    {
        if (_lastBuiltFrame == GameClock.FrameNumber)
        {
            return false;
        }

        _lastBuiltFrame = GameClock.FrameNumber;
        _autoOutTangent.Clear();
        for (int i = 0, count = points.Count; autoTangentsDuringSimulation && i < count; i++)
        {
            var (previous, next) = closed ? ((i - 1 + count) % count, (i + 1) % count) : (Math.Max(i - 1, 0), Math.Min(i + 1, count - 1));
            _autoOutTangent.Add((points[next].position - points[previous].position) * 0.5f * autoTangentStrength);
        }

        return true;
    }

    protected override (Vector3 In, Vector3 Out) HandlesOf(int i) =>
        _autoOutTangent.Count == points.Count ? (-_autoOutTangent[i], _autoOutTangent[i]) : base.HandlesOf(i);

    private static void Tighten(RopePoint a, RopePoint b, float restLength)
    {
        var between = b.position - a.position;
        var length = between.Length();
        if (length < 1e-6f)
        {
            return;
        }

        var correction = between * ((length - restLength) / length) * (a.isStatic || b.isStatic ? 1f : 0.5f);
        a.position += a.isStatic ? Vector3.Zero : correction;
        b.position -= b.isStatic ? Vector3.Zero : correction;
    }

    private float[] MeasureAtRest()
    {
        foreach (var point in points)
        {
            point.prevPosition = point.position;
            point.pinPosition = point.isStatic ? point.position : point.pinPosition;
        }

        return [.. Enumerable.Range(0, SegmentCount).Select(i =>
            Vector3.Distance(points[i].position, points[(i + 1) % points.Count].position))];
    }

    private void Fall()
    {
        foreach (var point in points)
        {
            if (!point.isStatic)
            {
                var move = ((point.position - point.prevPosition) * damping) + (gravity * GameClock.FixedStep * GameClock.FixedStep);
                point.prevPosition = point.position;
                point.position += move;
            }
        }
    }

    private void HoldPins()
    {
        foreach (var point in points)
        {
            if (point.isStatic)
            {
                point.position = point.pinPosition = point.pinTo == null
                    ? point.pinPosition
                    : Placement.PointFromWorld(point.pinTo.Position);
            }
        }
    }

    public sealed class RopePoint : PathPoint
    {
        /// <summary>Pinned: the simulation doesn't move it.</summary>
        public bool isStatic;

        /// <summary>What a pinned point follows.</summary>
        public Placement? pinTo;

        internal Vector3 prevPosition;
        internal Vector3 pinPosition;
    }
}
