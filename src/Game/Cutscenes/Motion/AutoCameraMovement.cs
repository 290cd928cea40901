namespace Game.Cutscenes.Motion;

/// <summary>Trails somebody in a side view, keeping its own depth.</summary>
public sealed class AutoCameraMovement : Component
{
    public Placement? player;

    /// <summary>The share of the remaining way that each physics step covers.</summary>
    public float smoothSpeed = 0.125f;

    public Vector2 offset;
    public bool followVertical;
    public bool followHorizontal = true;

    protected override void OnFixedStep()
    {
        if (player == null)
        {
            return;
        }

        var own = Placement.Position;
        var followed = player.Position + new Vector3(offset, 0f);
        var desiredPosition = new Vector3(followHorizontal ? followed.X : own.X, followVertical ? followed.Y : own.Y, own.Z);
        Placement.Position = Vector3.Lerp(own, desiredPosition, Maths.Clamp01(smoothSpeed));
    }
}
