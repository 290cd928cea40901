namespace Engine.Rendering;

/// <summary>
/// A shot that a <see cref="CameraDirector"/> can take. The enabled one with the highest priority is live; among equals,
/// the one enabled or made live last.
/// </summary>
[RunOrder(Order)]
public sealed class VirtualCamera : Component
{
    /// <summary>After everything that moves what a camera follows.</summary>
    internal const int Order = 5000;

    private bool _hasAimed;

    public static VirtualCamera? Live
    {
        get
        {
            VirtualCamera? live = null;
            foreach (var camera in Stage.Current.VirtualCameras)
            {
                live = !camera.IsMarked && (live is null || camera.Priority >= live.Priority) ? camera : live;
            }

            return live;
        }
    }

    public int Priority { get; set; } = 10;

    /// <inheritdoc cref="Camera.FieldOfView"/>
    public float FieldOfView { get; set; } = Camera.StageFieldOfView;

    /// <inheritdoc cref="Camera.FramedAspect"/>
    public float FramedAspect { get; set; } = Camera.StageAspect;

    /// <summary>The field of view with which a camera that is framed for the stage shows this shot's width.</summary>
    internal float FieldOfViewOnStage => FramedAspect is > 0f and < Camera.StageAspect
        ? 360f * float.AtanPi(float.TanPi(FieldOfView / 360f) * FramedAspect / Camera.StageAspect)
        : FieldOfView;

    /// <summary>What it travels with. None: it stays where its object is put.</summary>
    public Placement? Follow { get; set; }

    /// <summary>From <see cref="Follow"/> to the camera, in the world's axes unless <see cref="TurnsWithFollow"/>.</summary>
    public Vector3 FollowOffset { get; set; } = new(0f, 1.5f, -5.6f);

    public bool TurnsWithFollow { get; set; }

    public Placement? LookAt { get; set; }

    /// <summary>From <see cref="LookAt"/> to the point in the middle of the picture, in the world's axes.</summary>
    public Vector3 LookOffset { get; set; }

    /// <summary>The seconds in which it makes up about two thirds of its lag; 0 follows rigidly.</summary>
    public float Damping { get; set; }

    /// <summary>How long the change to this shot takes; 0 cuts. Negative: as long as the director says.</summary>
    public float BlendSeconds { get; set; } = -1f;

    /// <summary>What <see cref="MakeLive(float)"/> asked for, until a director has begun the change.</summary>
    internal float? AskedBlend { get; set; }

    /// <summary>Switches it on and puts it before all others, raising its priority to theirs if need be.</summary>
    public void MakeLive()
    {
        On = true;
        Owner.ActiveSelf = true;
        var all = Stage.Current.VirtualCameras;
        if (all.Remove(this))
        {
            Priority = Math.Max(Priority, Live?.Priority ?? Priority);
            all.Add(this);
        }
    }

    public void MakeLive(float blendSeconds)
    {
        AskedBlend = blendSeconds;
        MakeLive();
    }

    /// <summary>Takes its place at once in the next frame, for when what it follows has jumped.</summary>
    public void CatchUp() => _hasAimed = false;

    protected internal override void OnEnabled()
    {
        Stage.Current.VirtualCameras.Add(this);
        _hasAimed = false;
    }

    protected internal override void OnLateFrame()
    {
        var share = _hasAimed && Damping > 0f ? 1f - MathF.Exp(-GameClock.Delta / Damping) : 1f;
        _hasAimed = true;
        if (Follow != null)
        {
            var place = Follow.Position + (TurnsWithFollow ? Follow.Rotation.Turn(FollowOffset) : FollowOffset);
            Placement.Position = Vector3.Lerp(Placement.Position, place, share);
        }

        if (LookAt != null)
        {
            Placement.Rotation =
                Quaternion.Slerp(Placement.Rotation, Rotations.Look(LookAt.Position + LookOffset - Placement.Position), share);
        }
    }

    protected internal override void OnDisabled() => Stage.Current.VirtualCameras.Remove(this);
}
