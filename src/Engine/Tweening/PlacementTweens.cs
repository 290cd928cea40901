namespace Engine.Tweening;

public enum RotateMode
{
    ShortestWay,

    /// <summary>Through the angles as they are given, so 720 is two turns.</summary>
    Beyond360,

    /// <summary>The angles are a turn about the axes of the world (of the parent, for a local rotation).</summary>
    AddAboutWorldAxes,

    /// <summary>The angles are a turn about the object's own axes.</summary>
    AddAboutLocalAxes,
}

/// <summary>Tweens of position, rotation and scale. Their target is the placement.</summary>
public static class PlacementTweens
{
    public static Tween TweenPosition(this Placement it, Vector3 end, float seconds) =>
        Tweens.Value(() => it.Position, value => it.Position = value, end, seconds, it);

    public static Tween TweenLocalX(this Placement it, float end, float seconds) =>
        Tweens.Value(() => it.LocalPosition.X, x => it.LocalPosition = it.LocalPosition with { X = x }, end, seconds, it);

    public static Tween TweenScale(this Placement it, Vector3 end, float seconds) =>
        Tweens.Value(() => it.LocalScale, value => it.LocalScale = value, end, seconds, it);

    public static Tween TweenScale(this Placement it, float end, float seconds) => it.TweenScale(new Vector3(end), seconds);

    public static Tween TweenRotation(this Placement it, Vector3 angles, float seconds, RotateMode mode = RotateMode.ShortestWay) =>
        Tweens.Of(it, seconds, () => it.Rotation, (start, t) => it.Rotation = Turned(start, angles, t, mode));

    public static Tween TweenLocalRotation(this Placement it, Vector3 angles, float seconds, RotateMode mode = RotateMode.ShortestWay) =>
        Tweens.Of(it, seconds, () => it.LocalRotation, (start, t) => it.LocalRotation = Turned(start, angles, t, mode));

    /// <summary>To a place in the world in arcs of the given height.</summary>
    public static Tween TweenJump(this Placement it, Vector3 end, float height, int jumps, float seconds) =>
        Tweens.Of(it, seconds, () => it.Position, (start, t) => it.Position = Hopped(start, end, height, jumps, t)).Ease(Ease.Linear);

    public static Tween TweenLocalJump(this Placement it, Vector3 end, float height, int jumps, float seconds) =>
        Tweens.Of(it, seconds, () => it.LocalPosition, (start, t) => it.LocalPosition = Hopped(start, end, height, jumps, t))
            .Ease(Ease.Linear);

    /// <summary>
    /// From where the object stands through points of the world. With <paramref name="lookAhead"/> (a share of the path, 0.01
    /// is usual) it faces the way it goes and never rolls.
    /// </summary>
    public static Tween TweenPath(this Placement it, IReadOnlyList<Vector3> points, float seconds, float? lookAhead = null) =>
        Tweens.Of(it, seconds, () => new SmoothPath(points.Prepend(it.Position)), (path, t) =>
        {
            it.Position = path.At(t);
            if (lookAhead is { } ahead && path.Heading(t, ahead) is var heading && heading != Vector3.Zero)
            {
                it.Rotation = Rotations.Look(heading);
            }
        });

    public static Tween PunchScale(this Placement it, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1f) =>
        Wobble.Punch(it, () => it.LocalScale, value => it.LocalScale = value, punch, seconds, vibrato, elasticity);

    public static Tween PunchRotation(this Placement it, Vector3 angles, float seconds, int vibrato = 10, float elasticity = 1f) =>
        Wobble.Punch(it, () => it.LocalEuler, value => it.LocalEuler = value, angles, seconds, vibrato, elasticity);

    public static Tween ShakePosition(this Placement it, Vector3 strength, float seconds, int vibrato = 10) =>
        Wobble.Shake(it, () => it.LocalPosition, value => it.LocalPosition = value, strength, seconds, vibrato);

    private static Vector3 Hopped(Vector3 start, Vector3 end, float height, int jumps, float t)
    {
        var hop = t * Math.Max(1, jumps) % 1f;
        return Vector3.Lerp(start, end, t) + (Vector3.UnitY * (height * 4f * hop * (1f - hop)));
    }

    private static Quaternion Turned(Quaternion start, Vector3 angles, float t, RotateMode mode) => mode switch
    {
        RotateMode.Beyond360 => Rotations.Euler(Vector3.Lerp(start.ToEuler(), angles, t)),
        RotateMode.AddAboutWorldAxes => Rotations.Euler(angles * t) * start,
        RotateMode.AddAboutLocalAxes => start * Rotations.Euler(angles * t),
        _ => Quaternion.Normalize(Quaternion.Slerp(start, Rotations.Euler(angles), t)),
    };
}
