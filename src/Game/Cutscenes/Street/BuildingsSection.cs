namespace Buildings;

/// <summary>The root of one kind of stretch of the walking street.</summary>
public class BuildingsSection : Component
{
    /// <summary>Where the hero starts when this section is the first.</summary>
    public required Placement startPosition;

    /// <summary>The far end, where the next section's root goes.</summary>
    public required Placement attachementPoint;

    /// <summary>The street that took it from its pool.</summary>
    [NotAuthored]
    public WalkingSimulator? spawner;
}
