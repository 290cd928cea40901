namespace Engine.Rendering;

/// <summary>Puts its object on a mark when it wakes. A camera put on a place's camera mark also takes that mark's lens.</summary>
public sealed class StandAt : Component
{
    public Placement? Spot { get; set; }

    /// <summary>In the mark's axes.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>About y, in degrees, on top of the mark's own turn.</summary>
    public float Turn { get; set; }

    public void MoveTo(Placement mark)
    {
        Placement.SetPose(mark.Position + mark.Rotation.Turn(Offset), Rotations.Euler(0f, Turn, 0f) * mark.Rotation);
        if (mark.Owner.Get<VirtualCamera>() is { } lens && Owner.Get<Camera>() is { } camera)
        {
            camera.FieldOfView = lens.FieldOfView;
            camera.FramedAspect = lens.FramedAspect;
        }
    }

    protected internal override void OnWake()
    {
        if (Spot != null)
        {
            MoveTo(Spot);
        }
    }
}
