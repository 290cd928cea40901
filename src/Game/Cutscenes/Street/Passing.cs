using Game.Shell;

namespace Buildings;

/// <summary>Something that the walking hero meets again and again: far enough behind him, it comes back as far ahead.</summary>
public sealed class Passing : Component
{
    private const float WheelRadius = 0.32f;

    /// <summary>Metres a second along x.</summary>
    public float speed;

    /// <summary>The stretch around the hero in which it stays. Both its ends must be out of sight.</summary>
    public float loop = 80f;

    private Placement[] _wheels = [];

    protected override void OnWake() =>
        _wheels = [.. Owner.Walk(inactive: true)
            .Where(part => part.Name.StartsWith("Wheel", StringComparison.Ordinal))
            .Select(part => part.Placement)];

    protected override void OnFrame()
    {
        var step = speed * GameClock.Delta;
        var rear = ScriptRegistry.Current.player.Placement.Position.X - (loop / 2f);
        Placement.Position = Placement.Position with { X = rear + Maths.Repeat(Placement.Position.X + step - rear, loop) };

        var roll = Rotations.About(Vector3.UnitX, float.RadiansToDegrees(MathF.Abs(step) / WheelRadius));
        foreach (var wheel in _wheels)
        {
            wheel.LocalRotation = Quaternion.Normalize(roll * wheel.LocalRotation);
        }
    }
}
