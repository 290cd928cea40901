namespace Engine.Rendering;

/// <summary>Keeps its camera on the live <see cref="VirtualCamera"/>, and eases from one to the next. The first shot is a cut.</summary>
[RunOrder(VirtualCamera.Order + 1)]
[Needs(typeof(Camera))]
public sealed class CameraDirector : Component
{
    private Shot _from;
    private float _seconds;
    private float _elapsed;

    /// <summary>For shots that name no time of their own.</summary>
    public float BlendSeconds { get; set; } = 1f;

    public ClockKind Clock { get; set; }

    /// <summary>The shot that the camera shows or is on its way to.</summary>
    [NotAuthored]
    public VirtualCamera? Current { get; private set; }

    public bool IsBlending => _elapsed < _seconds;

    protected internal override void OnEnabled()
    {
        Current = null;
        _seconds = 0f;
    }

    protected internal override void OnLateFrame()
    {
        if (VirtualCamera.Live is not { } live)
        {
            Current = null;
            _seconds = 0f;
            return;
        }

        var camera = Owner.Require<Camera>();
        if (!ReferenceEquals(live, Current))
        {
            _from = new Shot(Placement.Position, Placement.Rotation, camera.FieldOfView, camera.FramedAspect);
            _seconds = Current is null ? 0f : live.AskedBlend ?? (live.BlendSeconds < 0f ? BlendSeconds : live.BlendSeconds);
            Current = live;
            _elapsed = 0f;
        }

        live.AskedBlend = null;
        _elapsed += GameClock.DeltaOf(Clock);
        var shot = new Shot(live.Placement.Position, live.Placement.Rotation, live.FieldOfView, live.FramedAspect);
        shot = IsBlending ? _from.Towards(shot, Maths.SmoothStep(_elapsed / _seconds)) : shot;
        Placement.SetPose(shot.Position, shot.Rotation);
        camera.FieldOfView = shot.FieldOfView;
        camera.FramedAspect = shot.FramedAspect;
    }

    private readonly record struct Shot(Vector3 Position, Quaternion Rotation, float FieldOfView, float FramedAspect)
    {
        public Shot Towards(Shot other, float t) => new(
            Vector3.Lerp(Position, other.Position, t),
            Quaternion.Slerp(Rotation, other.Rotation, t),
            float.Lerp(FieldOfView, other.FieldOfView, t),
            float.Lerp(FramedAspect, other.FramedAspect, t));
    }
}
