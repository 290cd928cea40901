namespace Engine.Collisions;

/// <summary>Makes the colliders on and under its object take part in contacts. A free body flies and slides, but never turns.</summary>
public sealed class Body : Component
{
    /// <summary>A still body is moved only by its placement; a free one also by velocity, gravity and what it runs into.</summary>
    public bool IsFree { get; set; }

    public bool HasGravity { get; set; } = true;

    public float Mass { get; set; } = 1f;

    /// <summary>How much of the push against a surface is taken from the slide along it.</summary>
    public float Friction { get; set; } = 0.6f;

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>A still body takes no impulse.</summary>
    public void AddImpulse(Vector3 impulse) => Velocity += IsFree ? impulse / Mass : Vector3.Zero;

    public void MoveTo(Vector3 position) => Placement.Position = position;

    /// <summary>Moves out of an overlap and loses the speed that led into it.</summary>
    internal void PushOut(Vector3 normal, float depth)
    {
        Placement.Position += normal * depth;
        var approach = -Vector3.Dot(Velocity, normal);
        if (approach > 0f)
        {
            Velocity = Maths.MoveTowards(Velocity + (normal * approach), Vector3.Zero, approach * Friction);
        }
    }

    protected internal override void OnEnabled() => Owner.AllInChildren<Collider>().ForEach(static collider => collider.FindBody());

    protected internal override void OnFixedStep()
    {
        if (IsFree)
        {
            Velocity += HasGravity ? Physics.Gravity * GameClock.FixedStep : Vector3.Zero;
            Placement.Position += Velocity * GameClock.FixedStep;
        }
    }
}
