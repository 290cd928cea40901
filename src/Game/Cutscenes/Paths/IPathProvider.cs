namespace Dovik.PathFollowing;

/// <summary>What a follower needs of a path. Distances and points are in the path's own space.</summary>
public interface IPathProvider
{
    /// <summary>Places the path in the world.</summary>
    Placement PathTransform { get; }

    float GetLength();

    /// <summary>
    /// The point so far along the path, and the unit direction of travel there. The distance is clamped, on a closed path too.
    /// </summary>
    Vector3 EvaluatePositionAtDistance(float distance, out Vector3 tangent);
}
