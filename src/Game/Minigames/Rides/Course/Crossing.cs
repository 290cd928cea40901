namespace Game.Minigames.Rides.Course;

/// <summary>A street that crosses a straight part of the route. Its lanes are its children.</summary>
public sealed class Crossing : Component
{
    /// <summary>How far it runs to each side.</summary>
    public const float Reach = 46f;

    public const float PavementWidth = 2f;

    /// <summary>From its middle to a kerb.</summary>
    public float halfWidth = 3f;

    public float At => Owner.Require<OnRoute>().at;
}
