/*
 * Turns the wheels by the distance that the model has really moved since the last late frame, so
 * they need no speed from outside.
 */
namespace Game.Minigames.Rides.Looks;

/// <summary>Rolls the model's parts named "Wheel…" over the ground that it covers.</summary>
public sealed class Wheels : Component
{
    private (Placement Wheel, Quaternion AtRest)[] _wheels = [];
    private Vector3 _before;
    private float _rolled;

    protected override void OnWake() => _wheels =
        [.. Placement.Children
            .Where(part => part.Name.StartsWith("Wheel", StringComparison.Ordinal))
            .Select(wheel => (wheel, wheel.LocalRotation))];

    protected override void OnEnabled()
    {
        _before = Placement.Position;
        _rolled = 0f;
    }

    protected override void OnLateFrame()
    {
        // Only movement along the model's own front counts: sideways adds nothing, and backwards
        // turns the wheels back.
        _rolled += Vector3.Dot(Placement.Position - _before, Placement.Forward);
        _before = Placement.Position;
        // Length over radius gives radians: 1.57 m on a radius of 0.5 m is half a turn. Starting
        // from the rest pose each time keeps errors from adding up.
        foreach (var (wheel, rest) in _wheels)
        {
            // An axle's height is its wheel's radius.
            wheel.LocalRotation =
                Quaternion.Concatenate(rest, Quaternion.CreateFromAxisAngle(Vector3.UnitX, _rolled / wheel.LocalPosition.Y));
        }
    }
}
