using Engine.Collisions;
using Engine.Inputs;

namespace Game.Cutscenes.Motion;

public enum AutoWalkAxis
{
    X = 0,
    Y = 1,
    Z = 2,
}

/// <summary>A body that walks by itself or by the keys, and jumps.</summary>
[Needs(typeof(Body))]
public sealed class CharacterMovement3D : Component
{
    public float moveSpeed = 5f;

    /// <summary>The upward speed that a jump sets.</summary>
    public float jumpForce = 10f;

    public int maxJumps = 2;
    public bool autoWalk;
    public AutoWalkAxis walkAxis = AutoWalkAxis.Z;

    /// <summary>A mask of layers.</summary>
    public int groundLayer;

    /// <summary>The centre of the sphere that feels for the ground. Without it, the ground is never felt.</summary>
    public Placement? groundCheck;

    public float groundCheckRadius = 0.3f;

    private Body _rb = null!; // Set on waking.
    private int _remainingJumps;
    private Vector3 _movementDirection;

    private bool IsGrounded => groundCheck != null && Physics.OverlapsAny(groundCheck.Position, groundCheckRadius, groundLayer);

    protected override void OnWake() => _rb = Owner.Require<Body>();

    protected override void OnFirstFrame() => _remainingJumps = maxJumps;

    protected override void OnFrame()
    {
        _remainingJumps = IsGrounded ? maxJumps : _remainingJumps;
        _movementDirection = autoWalk
            ? walkAxis switch { AutoWalkAxis.X => Vector3.UnitX, AutoWalkAxis.Y => Vector3.UnitY, _ => Vector3.UnitZ }
            : new Vector3(Input.Axis("Horizontal"), 0f, Input.Axis("Vertical")).Direction();
        if (Input.ButtonDown("Jump") && _remainingJumps > 0)
        {
            _rb.Velocity = _rb.Velocity with { Y = jumpForce };
            _remainingJumps--;
        }
    }

    protected override void OnFixedStep() => _rb.MoveTo(Placement.Position + (_movementDirection * moveSpeed * GameClock.FixedStep));
}
