namespace Game.Cutscenes.Motion;

/// <summary>Swings the model's parts named "Leg…" in step with the ground that it covers, diagonal pairs together.</summary>
public sealed class Trot : Component
{
    // Faster than this, in metres a second, it was put there.
    private const float FastestRun = 12f;
    private const float Ease = 12f;

    /// <summary>Metres for a step of each leg.</summary>
    public float stride = 0.55f;

    /// <summary>Degrees to either side.</summary>
    public float swing = 32f;

    private (Placement Part, float Sign)[] _legs = [];
    private Vector3 _before;
    private float _steps;
    private float _vigour;

    protected override void OnWake() => _legs =
    [
        .. from part in Placement.Children
           where part.Name.StartsWith("Leg", StringComparison.Ordinal)
           select (part, MathF.Sign(part.LocalPosition.X * part.LocalPosition.Z)),
    ];

    protected override void OnEnabled()
    {
        _before = Placement.Position;
        _vigour = 0f;
    }

    protected override void OnLateFrame()
    {
        var covered = Vector3.Distance(Placement.Position with { Y = _before.Y }, _before);
        _before = Placement.Position;
        var isWalking = covered > 0f && covered < FastestRun * GameClock.Delta;
        _steps += isWalking ? covered / stride : 0f;
        _vigour = float.Lerp(_vigour, isWalking ? 1f : 0f, 1f - MathF.Exp(-Ease * GameClock.Delta));
        foreach (var (part, sign) in _legs)
        {
            part.LocalRotation = Rotations.Euler(sign * swing * _vigour * MathF.Sin(_steps * MathF.Tau), 0f, 0f);
        }
    }
}
