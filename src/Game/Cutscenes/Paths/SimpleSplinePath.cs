/*
 * Keeps a curve whose length table is rebuilt only after a change: each edit made through its
 * methods sets a flag, which the base class collects through TakeRebuild at its next length or
 * position query.
 */
namespace Dovik.PathFollowing;

/// <summary>A fixed path through control points. Whoever changes its fields directly calls <see cref="ForceRebuild"/>.</summary>
public sealed class SimpleSplinePath() : SplinePath<SimpleSplinePath.ControlPoint>(samples: 20)
{
    private bool _dirty = true;

    public void SetPointLocal(int i, Vector3 position)
    {
        points[i].position = position;
        ForceRebuild();
    }

    public void InsertPointAtEnd(Vector3 position, Vector3 inTangent, Vector3 outTangent)
    {
        points.Add(new ControlPoint { position = position, inTangent = inTangent, outTangent = outTangent });
        ForceRebuild();
    }

    /// <summary>
    /// The handles are offsets in the path's own space, so the curve runs through the new point
    /// along the path's X.
    /// </summary>
    public void AddPointWorld(Vector3 position) => InsertPointAtEnd(Placement.PointFromWorld(position), -Vector3.UnitX, Vector3.UnitX);

    public Vector3 GetControlPointWorld(int i) => Placement.PointToWorld(points[i].position);

    public void ForceRebuild() => _dirty = true;

    protected override void OnWake() => ForceRebuild();

    protected override void OnPointsChanged() => ForceRebuild();

    protected override void OnHandlesChanged() => ForceRebuild();

    protected override bool TakeRebuild()
    {
        // Taking the flag clears it, so several edits in a row cost one rebuild.
        var wasDirty = _dirty;
        _dirty = false;
        return wasDirty;
    }

    public sealed class ControlPoint : PathPoint;
}
