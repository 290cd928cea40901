namespace Engine.Tweening;

/// <summary>Moves its object along a smooth curve at a speed that code may change every frame, facing the way it goes.</summary>
public sealed class PathMover : Component
{
    private SmoothPath? _path;
    private float _fraction;

    /// <summary>The points that the curve passes, in the parent's space.</summary>
    public Vector3[] Points
    {
        get;
        set => (field, _path) = (value, null);
    } = [];

    public bool Follow { get; set; } = true;

    /// <summary>Metres a second.</summary>
    public float Speed { get; set; }

    /// <summary>Otherwise it starts again from the beginning.</summary>
    public bool StopAtEnd { get; set; } = true;

    /// <summary>It faces the point this many metres ahead, which rounds its turns.</summary>
    public float LookAhead { get; set; } = 1f;

    /// <summary>From 0 to 1; setting it puts the object there and raises nothing.</summary>
    public float Fraction
    {
        get => _fraction;
        set
        {
            _fraction = Maths.Clamp01(value);
            if (IsAwake)
            {
                Place();
            }
        }
    }

    /// <summary>Raised each time it travels to the end, with the fraction reached.</summary>
    public BoundEvent<float> EndReached { get; } = new();

    public SmoothPath Path => _path ??= new SmoothPath(Points is [] ? [Placement.LocalPosition] : Points);

    protected internal override void OnWake() => Place();

    protected internal override void OnFrame()
    {
        if (!Follow || Speed == 0f || Path.Length == 0f)
        {
            return;
        }

        var before = _fraction;
        var reached = _fraction + (Speed * GameClock.Delta / Path.Length);
        Fraction = StopAtEnd ? reached : Maths.Repeat(reached, 1f);
        if (reached >= 1f && before < 1f)
        {
            EndReached.Invoke(1f);
        }
    }

    private void Place()
    {
        if (Path.Length > 0f)
        {
            Placement.SetLocal(Path.At(_fraction), Rotations.Look(Path.Heading(_fraction, LookAhead / Path.Length)), Placement.LocalScale);
        }
    }
}
