namespace Dovik.PathFollowing;

/// <summary>
/// Moves its object along a path. By default it sits still, for a timeline or a formation to drive its <see cref="Progress"/>.
/// </summary>
public sealed class PathFollower : Component
{
    /// <summary>Below this a length, rate or time counts as none.</summary>
    internal const float Tiny = 0.0001f;

    /// <summary>A component that is an <see cref="IPathProvider"/>: write "#Road:SimpleSplinePath".</summary>
    public Component? pathSource;

    /// <summary>From 0 at <see cref="startOffset"/> to 1 at <see cref="endOffset"/>.</summary>
    public float Progress;

    /// <summary>Progress advances by itself only while this is set and the follower is playing.</summary>
    public bool autoPlay;

    public bool playOnAwake = true;

    /// <summary>Path units a second.</summary>
    public float speed = 5f;

    public PlaybackMode mode = PlaybackMode.Loop;
    public bool reverse;
    public float startOffset;
    public float endOffset = 1f;

    public bool faceDirection = true;
    public ForwardAxis forwardAxis = ForwardAxis.Z;
    public UpAxisMode upAxisMode = UpAxisMode.WorldUp;
    public Placement? customUpTransform;

    /// <summary>The time constant of turning, in seconds; 0 turns at once.</summary>
    public float rotationSmoothness;

    /// <summary>Faces the point this far ahead instead of along the tangent.</summary>
    public float lookAheadDistance;

    public Vector3 rotationOffsetEuler;

    /// <summary>Whether <see cref="positionOffset"/> turns with the parent.</summary>
    public FollowSpace space = FollowSpace.World;

    public Vector3 positionOffset;
    public FollowUpdateMode updateMode = FollowUpdateMode.Update;

    /// <summary>For tools that show a scene's paths to its author. The game never draws one.</summary>
    public bool drawGizmos = true;

    public BoundEvent OnStart = new();
    public BoundEvent OnEnd = new();
    public BoundEvent OnLoop = new();
    public BoundEvent OnReverse = new();
    public BoundEvent OnPingPong = new();
    public BoundEvent<float> OnProgressChanged = new();

    private int _pingPongDir = 1;
    private float _lastProgress = -1f;

    public IPathProvider? Provider { get; private set; }

    public bool isPlaying { get; private set; }

    public float CurrentDistance { get; private set; }

    public float CurrentPathLength { get; private set; }

    public Vector3 CurrentWorldPosition { get; private set; }

    public Vector3 CurrentWorldTangent { get; private set; }

    /// <summary>None until the object was first placed.</summary>
    public Placement? CurrentPathTransform { get; private set; }

    public void Play()
    {
        isPlaying = autoPlay = true;
        if (Progress <= 0f)
        {
            OnStart.Invoke();
        }
    }

    public void Pause() => isPlaying = false;

    public void Stop()
    {
        isPlaying = false;
        Progress = 0f;
    }

    public void Restart()
    {
        Progress = 0f;
        _pingPongDir = 1;
        isPlaying = true;
        autoPlay = true;
    }

    public void Reverse()
    {
        reverse = !reverse;
        OnReverse.Invoke();
    }

    public void SetProgress(float value) => Progress = Maths.Clamp01(value);

    public void SetSpeed(float value) => speed = value;

    public void SetAutoPlay(bool value) => autoPlay = value;

    public void SetPathSource(Component? source)
    {
        pathSource = source;
        ResolveProvider();
    }

    protected override void OnWake()
    {
        ResolveProvider();
        isPlaying |= playOnAwake;
    }

    protected override void OnFixedStep() => Tick(FollowUpdateMode.FixedUpdate, GameClock.FixedStep);

    protected override void OnFrame() => Tick(FollowUpdateMode.Update, GameClock.Delta);

    protected override void OnLateFrame() => Tick(FollowUpdateMode.LateUpdate, GameClock.Delta);

    private void ResolveProvider()
    {
        Provider = pathSource.Alive() as IPathProvider;
        if (pathSource != null && Provider is null)
        {
            EngineLog.Warning($"[PathFollower] '{pathSource.Name}' does not implement IPathProvider.");
        }
    }

    private void Tick(FollowUpdateMode step, float delta)
    {
        if (step != updateMode)
        {
            return;
        }

        if (Provider is null)
        {
            ResolveProvider();
        }

        if (Provider is not { } path)
        {
            return;
        }

        if (autoPlay && isPlaying && delta > 0f)
        {
            Advance(speed * delta / Math.Max(path.GetLength(), Tiny));
        }

        if (!Maths.Approximately(Progress, _lastProgress))
        {
            Place(path);
            OnProgressChanged.Invoke(Progress);
            _lastProgress = Progress;
        }
    }

    private void Advance(float share)
    {
        Progress += mode == PlaybackMode.PingPong ? share * _pingPongDir : share;
        switch (mode)
        {
            case PlaybackMode.Once when Progress >= 1f:
                isPlaying = false;
                Progress = 1f;
                OnEnd.Invoke();
                break;
            case PlaybackMode.Loop when Progress >= 1f:
                Progress %= 1f;
                OnLoop.Invoke();
                break;
            case PlaybackMode.PingPong when Progress is >= 1f or <= 0f:
                (Progress, _pingPongDir) = Progress >= 1f ? (1f, -1) : (0f, 1);
                OnPingPong.Invoke();
                break;
        }
    }

    private void Place(IPathProvider path)
    {
        var frame = CurrentPathTransform = path.PathTransform;
        CurrentPathLength = path.GetLength();
        CurrentDistance = Maths.Lerp(startOffset, endOffset, reverse ? 1f - Progress : Progress) * CurrentPathLength;

        var point = frame.PointToWorld(path.EvaluatePositionAtDistance(CurrentDistance, out var tangent));
        var offset = space == FollowSpace.Local && Placement.Parent != null
            ? Placement.Parent.Rotation.Turn(positionOffset)
            : positionOffset;
        CurrentWorldTangent = tangent.LengthSquared() < 1e-8f ? frame.Forward : frame.Rotation.Turn(tangent);
        Placement.Position = CurrentWorldPosition = point + offset;
        if (faceDirection)
        {
            Turn(path);
        }
    }

    private void Turn(IPathProvider path)
    {
        var direction = CurrentWorldTangent;
        if (CurrentPathLength > 0f && lookAheadDistance > Tiny)
        {
            var ahead = path.PathTransform.PointToWorld(path.EvaluatePositionAtDistance(CurrentDistance + lookAheadDistance, out _));
            direction = Vector3.DistanceSquared(ahead, CurrentWorldPosition) > 1e-8f ? ahead - CurrentWorldPosition : direction;
        }

        var remap = forwardAxis switch
        {
            ForwardAxis.X => Rotations.Euler(0f, -90f, 0f),
            ForwardAxis.Y => Rotations.Euler(90f, 0f, 0f),
            _ => Quaternion.Identity,
        };

        // Looking along a direction already makes the world's up perpendicular to it, which is all that SplineUp asks.
        var up = upAxisMode == UpAxisMode.CustomTransform && customUpTransform != null ? customUpTransform.Up : Vector3.UnitY;
        var target = Rotations.Look(direction, up) * remap * Rotations.Euler(rotationOffsetEuler);
        Placement.Rotation = rotationSmoothness <= Tiny
            ? target
            : Quaternion.Slerp(Placement.Rotation, target, 1f - MathF.Exp(-GameClock.Delta / rotationSmoothness));
    }
}
