using System.Numerics;
using ContentBuild.Directing.Stock;
using Engine.Numerics;
using Engine.Rendering;
using Engine.Timelines.Tracks;

namespace ContentBuild.Directing.Filming;

/// <summary>Whom or what a shot should be on. Without subjects it is the place's view of that name.</summary>
internal sealed record Wish(IReadOnlyList<Staged> Subjects, ShotSize Size, string View = "")
{
    /// <summary>Equal for shots that a viewer would call the same.</summary>
    public string Key => $"{string.Join(' ', Subjects.Select(subject => subject.Name).Order(StringComparer.Ordinal))} {Size} {View}";

    /// <summary>The game's camera follows the heads of people; for anything else it is given its place.</summary>
    public bool Follows => Subjects.Count > 0 && Subjects.All(subject => subject is Person);
}

/// <summary>A wish that can be met, and from where.</summary>
internal sealed record Take(Wish Wish, View View, float Angle = 0f, float Rise = 0f);

/// <summary>
/// Walks round the subjects of a shot, and takes the place nearest to the natural one from which all are seen and little is in the way.
/// </summary>
internal sealed class Cameraman(Moment moment, Sight sight)
{
    private const float WidestAngle = 48f;
    private const float AngleStep = 8f;
    private const float ThreeQuarters = 24f;
    private const float ThingAngle = -8f;
    private const float HeadTurn = 0.55f;

    /// <summary>What a picture that is all clutter costs, in degrees off the natural angle.</summary>
    private const float ClutterCost = 220f;

    private static readonly float[] Lifts = [0f, 12f, 28f];

    /// <summary>Without a take, what was wrong from the natural place.</summary>
    public (Take? Take, string Fault) Find(Wish wish)
    {
        var (angle, rise) = Natural(wish);
        var tries =
            from step in Enumerable.Range(-12, 25)
            from lift in Lifts
            where Math.Abs(angle + (step * AngleStep)) <= WidestAngle
            let cost = Math.Abs(step * AngleStep) + (lift * 2f)
            orderby cost
            select (Angle: angle + (step * AngleStep), Rise: rise + lift, Cost: cost);

        Take? best = null;
        var lowest = float.MaxValue;
        string? firstFault = null;
        foreach (var attempt in tries.TakeWhile(attempt => attempt.Cost < lowest))
        {
            var view = ViewOf(wish, attempt.Angle, attempt.Rise);
            var fault = wish.Subjects.Select(subject => sight.FaultOf(subject, view) is { } why ? $"{subject.Name} {why}" : null)
                .FirstOrDefault(why => why is not null);
            firstFault ??= fault;
            var cost = fault is null ? attempt.Cost + (ClutterCost * sight.Clutter(view, wish.Subjects)) : float.MaxValue;
            if (cost < lowest)
            {
                best = new Take(wish, view, attempt.Angle, attempt.Rise);
                lowest = cost;
            }
        }

        return (best, firstFault ?? "");
    }

    /// <summary>
    /// One person is seen in three-quarter view, several from the front, and a thing from above, the more so the flatter it is.
    /// </summary>
    private (float Angle, float Rise) Natural(Wish wish) => wish.Subjects switch
    {
        [Person one] => (
            Math.Clamp(Maths.MoveTowards(Maths.DeltaAngle(HeadingOf(one), 180f), 0f, ThreeQuarters), -40f, 40f),
            one.Figure.Lies ? 35f : one.Figure.Stands ? 3f : 6f),
        [Prop { Presence.Carrier: (var carrier, { Front: { } front }) }] when moment.Find(carrier) is Person { Figure.Stands: true } => front,
        [Prop { Presence.Carrier: not null }] => (ThingAngle, 14f),
        [Prop flat] when flat.Size.Y < 0.2f * flat.Size.Length() => (ThingAngle, 42f),
        [Prop thing] => (ThingAngle, thing.Focus.Y > 1.3f ? 2f : 16f),
        _ => (0f, wish.Follows ? 4f : 10f),
    };

    /// <summary>Where a face points: the head goes part of the way to whatever it looks at.</summary>
    private float HeadingOf(Person one) => moment.Find(one.LooksAt) is { } watched
        ? one.Yaw + (HeadTurn * Math.Clamp(Maths.DeltaAngle(one.Yaw, YawOf(watched.Focus - one.Focus)), -80f, 80f))
        : one.Yaw;

    private static float YawOf(Vector3 way) => Rotations.Look(way with { Y = 0f }).ToEuler().Y;

    private static View ViewOf(Wish wish, float angle, float rise)
    {
        var fov = ShotFraming.LensOf(wish.Size);
        if (wish.Subjects is [Prop thing])
        {
            var room = wish.Size switch { <= ShotSize.Close => 1.6f, ShotSize.Medium => 2.6f, _ => 4f };
            var height = Math.Max(Math.Max(thing.Size.Y, Math.Max(thing.Size.X, thing.Size.Z) * 0.8f), 0.18f) * room;
            var turn = Rotations.Euler(rise, -angle, 0f);
            var middle = thing.Focus + turn.Turn(Vector3.UnitY * height * 0.11f);
            var distance = height / 2f / float.TanPi(Camera.StageFieldOfView / 360f);
            return new View(middle - turn.Turn(Vector3.UnitZ * distance), middle, Camera.StageFieldOfView);
        }

        var drop = Vector3.UnitY * (wish.Follows ? ShotFraming.Drop(wish.Size) : 0f);
        Vector3[] points = [.. wish.Subjects.Select(one => one.Focus - drop)];
        var (eye, aim) = ShotFraming.Of(points, wish.Size, angle, rise, fov);
        var headroom = Vector3.UnitY * (wish.Follows ? 0f : 0.15f);
        return new View(eye + headroom, aim + headroom, fov);
    }
}
