namespace Engine.Animation;

/// <summary>Turns a head towards a point on top of its clip, so that nods and shakes still show.</summary>
internal sealed class HeadTurn(Placement head)
{
    private const float Ease = 6f;
    private const float GivesUpBeyond = 125f;
    private const float EyesReach = 32f;
    private const float GlanceSteps = 8f;
    private static readonly Vector2 Limit = new(25f, 60f);

    private Vector2 _angles;
    private Quaternion _posed;
    private Quaternion? _written;

    public Vector3 Position => head.Position;

    /// <summary>What is left for the eyes: right and up, from -1 to 1. It moves in steps, as eyes do.</summary>
    public Vector2 Glance { get; private set; }

    public void Turn(Vector3? target, float strength, float delta)
    {
        var wanted = Vector2.Zero;
        Glance = Vector2.Zero;
        if (target is { } point && head.Parent is { } neck)
        {
            var way = Quaternion.Inverse(neck.Rotation).Turn(point - head.Position);
            var angles = Vector2.RadiansToDegrees(new Vector2(-MathF.Atan2(way.Y, float.Hypot(way.X, way.Z)), MathF.Atan2(way.X, way.Z)));
            if (MathF.Abs(angles.Y) <= GivesUpBeyond)
            {
                wanted = Vector2.Clamp(angles * strength, -Limit, Limit);
                var rest = Vector2.Clamp((angles - wanted) / EyesReach, -Vector2.One, Vector2.One);
                Glance = Vector2.Round(new Vector2(rest.Y, -rest.X) * GlanceSteps) / GlanceSteps;
            }
        }

        if (wanted == Vector2.Zero && _written is null)
        {
            return;
        }

        _angles = Vector2.Distance(_angles, wanted) < 0.05f ? wanted : Vector2.Lerp(_angles, wanted, 1f - MathF.Exp(-Ease * delta));

        // When no clip has posed the head since the last turn, turning it again would wind it round.
        _posed = head.LocalRotation == _written ? _posed : head.LocalRotation;
        head.LocalRotation = Rotations.Euler(_angles.X, _angles.Y, 0f) * _posed;
        _written = _angles == Vector2.Zero ? null : head.LocalRotation;
    }
}
