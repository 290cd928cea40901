/*
 * Turns a held pointer into a goal on the ground, steps and turns the walker towards it, and picks
 * an animation from whether he runs and whether the stack holds anything. OnFrame does this
 * through Goal and Pose. Disabling the component returns him to a standing pose, and YardShift
 * reads HasMoved to start its clock.
 */
using Engine.Inputs;
using Game.Minigames.Rides;

namespace Game.Minigames.Missions.Yard;

/// <summary>Runs to the place on the ground over which the finger is held.</summary>
public sealed class YardWalker : Component
{
    private const string Running = "root|M_Run";
    private const string RunningLoaded = "M_Getaway";
    private const string Standing = "root|M_Idle standing";
    private const string StandingLoaded = "root|M_Box_With_Idle";
    private const float NearEnough = 0.25f;
    private const float TurnSpeed = 900f;
    private const float FadeSeconds = 0.12f;

    private Animator? _body;

    public required Camera camera;

    /// <summary>His arms are up only while there is something on it.</summary>
    public required StackObjects stack;

    /// <summary>Where he may go, in his parent's x and z.</summary>
    public Rect ground;

    /// <summary>Metres a second.</summary>
    public float speed = 4.5f;

    public bool HasMoved { get; private set; }

    protected override void OnFrame()
    {
        // A pointer over the interface does not steer, nor does a frame in which no game time
        // passes.
        var isSteered = Input.PrimaryHeld && GameClock.Delta > 0f && !DetectClickOnUI.IsPointerOverUIElement();
        var way = isSteered ? Goal() - Placement.LocalPosition : Vector3.Zero;
        // The small dead zone keeps him from jittering around a goal that he has all but reached.
        var isRunning = way.Length() > NearEnough;
        if (isRunning)
        {
            HasMoved = true;
            // A step never passes the goal: at 4.5 m/s and a frame of 0.02 s it is at most 0.09 m.
            Placement.LocalPosition = Maths.MoveTowards(Placement.LocalPosition, Placement.LocalPosition + way, speed * GameClock.Delta);
            Placement.LocalRotation = Rotations.TurnTowards(Placement.LocalRotation, Rotations.Look(way), TurnSpeed * GameClock.Delta);
        }

        Pose(isRunning);
    }

    protected override void OnDisabled()
    {
        if (_body.Alive() != null)
        {
            Pose(isRunning: false);
        }
    }

    private Vector3 Goal()
    {
        var eye = camera.Placement.Position;
        var sight = camera.ScreenToWorld(new Vector3(Input.PointerPosition, 1f)) - eye;
        // The line of sight is stretched until it has dropped to his height. From 10 m above him,
        // a sight of (0, -0.5, 0.5) is multiplied by 20 and lands 10 m ahead. The lower bound of
        // 0.01 prevents division by zero or a reversed direction when the sight is level or points
        // upwards.
        var onGround = eye + (sight * (eye.Y - Placement.Position.Y) / MathF.Max(0.01f, -sight.Y));
        // The world offset is added to a local position, which relies on a parent that is neither
        // turned nor scaled.
        var hit = Placement.LocalPosition + (onGround - Placement.Position);
        // The rectangle's y holds the ground's z. Clamping sends him to the nearest edge when the
        // finger is outside.
        return new Vector3(Math.Clamp(hit.X, ground.Min.X, ground.Max.X), 0f, Math.Clamp(hit.Z, ground.Min.Y, ground.Max.Y));
    }

    private void Pose(bool isRunning)
    {
        var state = (isRunning, stack.currentStack > 0) switch
        {
            (true, true) => RunningLoaded,
            (true, false) => Running,
            (false, true) => StandingLoaded,
            _ => Standing,
        };
        _body = _body.Alive() ?? Owner.InChildren<Animator>();
        // Fading only on a change keeps a running clip from being restarted each frame.
        if (_body != null && _body.Current != state)
        {
            _body.FadeTo(state, FadeSeconds);
        }
    }
}
