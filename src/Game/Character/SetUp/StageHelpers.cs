namespace Game.Character.SetUp;

/// <summary>Takes a 3D set that comes with a screen out of the canvas, whose units are pixels, and stands it at the world's origin.</summary>
public sealed class StandsInWorld : Component
{
    protected override void OnFirstFrame() => Placement.SetParent(null);
}

/// <summary>Keeps someone facing the same way while what he stands on turns.</summary>
public sealed class KeepsHeading : Component
{
    /// <summary>Degrees about the upright; 180 faces the audience.</summary>
    public float heading = 180f;

    protected override void OnLateFrame() => Placement.Euler = new Vector3(0f, heading, 0f);
}

/// <summary>Marks the objects that stand for the chosen hero. It does nothing by itself.</summary>
public sealed class ToggleSelectedCharacter : Component;
