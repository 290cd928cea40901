namespace Game.Cutscenes.Motion;

/// <summary>Turns towards the main camera as far as a side view needs, keeping its tilt.</summary>
public sealed class FaceMainCamera : Component
{
    // Headings run from 0 to 360, so all of the far side ends at the upper limit.
    private const float LeastYaw = 45f;
    private const float MostYaw = 125f;

    /// <summary>Faces away instead.</summary>
    public bool invert;

    private float _initialXRotation;

    protected override void OnFirstFrame() => _initialXRotation = Placement.Euler.X;

    protected override void OnFrame()
    {
        if (Cameras.Main is { } camera)
        {
            var towards = camera.Placement.Position - Placement.Position;
            var angles = Rotations.Look(invert ? -towards : towards).ToEuler();
            Placement.Rotation = Rotations.Euler(_initialXRotation, Math.Clamp(angles.Y, LeastYaw, MostYaw), angles.Z);
        }
    }
}
