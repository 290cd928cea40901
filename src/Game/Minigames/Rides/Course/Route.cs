using System.Globalization;

namespace Game.Minigames.Rides.Course;

/// <summary>A place on a route, and the way that the route runs there, in degrees from +z towards +x.</summary>
public readonly record struct RoutePose(Vector3 Position, float Heading)
{
    public Quaternion Rotation => Rotations.Euler(0f, Heading, 0f);

    /// <summary>Metres to the right, up and ahead.</summary>
    public Vector3 Beside(float right, float up = 0f, float ahead = 0f) => Position + Rotation.Turn(new Vector3(right, up, ahead));
}

/// <summary>
/// A level line of straights and arcs from the origin along +z, written "40, 24 90, 30": the metres of each leg, and the degrees by
/// which it turns right. Before its start and after its end it runs straight on.
/// </summary>
public sealed class Route(IReadOnlyList<(float Length, float Turn)> legs)
{
    public float Length { get; } = legs.Sum(leg => leg.Length);

    /// <summary>It ends where it began.</summary>
    public bool IsLoop => At(Length).Position.Length() < 1f;

    public static Route Parse(string text) => new([.. text.Split(',').Select(leg =>
        Array.ConvertAll(leg.Split(' ', StringSplitOptions.RemoveEmptyEntries), word =>
            float.Parse(word, CultureInfo.InvariantCulture)) switch
        {
            [> 0f and var length] => (length, 0f),
            [> 0f and var length, var turn] => (length, turn),
            _ => throw new FormatException($"\"{leg}\" is not a length, or a length and a turn like \"24 90\"."),
        })]);

    public RoutePose At(float distance)
    {
        var pose = default(RoutePose);
        for (var i = 0; i < legs.Count && distance > 0f; i++)
        {
            var (length, turn) = legs[i];
            var way = MathF.Min(distance, length);
            pose = Advance(pose, way, turn * way / length);
            distance -= way;
        }

        return Advance(pose, distance, 0f);
    }

    private static RoutePose Advance(RoutePose start, float way, float turn)
    {
        var half = float.DegreesToRadians(turn) / 2f;
        var chord = half == 0f ? way : way * MathF.Sin(half) / half;
        return new RoutePose((start with { Heading = start.Heading + (turn / 2f) }).Beside(0f, 0f, chord), start.Heading + turn);
    }
}
