namespace Dovik.PathFollowing;

public enum PlaybackMode
{
    Once = 0,
    Loop = 1,
    PingPong = 2,
}

/// <summary>The model's axis that points along the direction of travel.</summary>
public enum ForwardAxis
{
    X = 0,
    Y = 1,
    Z = 2,
}

public enum UpAxisMode
{
    WorldUp = 0,

    /// <summary>The world's up, made perpendicular to the direction of travel.</summary>
    SplineUp = 1,
    CustomTransform = 2,
}

public enum FollowUpdateMode
{
    Update = 0,
    FixedUpdate = 1,
    LateUpdate = 2,
}

public enum FollowSpace
{
    World = 0,
    Local = 1,
}

public enum WheelRollAxis
{
    X = 0,
    Y = 1,
    Z = 2,
}

public enum PrefabSelectionMode
{
    Sequential = 0,
    Random = 1,
}
