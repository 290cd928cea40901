using System.Numerics;
using ContentBuild.Directing.Stock;
using Engine.Numerics;
using Engine.Rendering;

namespace ContentBuild.Directing.Filming;

/// <summary>What a camera sees of a moment. Places and things count with their triangles, people as a row of balls.</summary>
internal sealed class Sight(Moment moment, Shape set)
{
    /// <summary>The picture goes from −1 to 1; above this lies the header.</summary>
    private const float HeaderEdge = 0.6f;

    private const float BodyRadius = 0.17f;
    private const float FurthestWall = 40f;

    /// <summary>A blemish spoils a picture as much as this share of clutter.</summary>
    private const float BlemishShare = 0.15f;

    /// <summary>Half a face at the edge counts as so much of a blemish.</summary>
    private const float HalfFaceShare = 0.5f;

    private const float HeadRadius = 0.14f;

    /// <summary>The share of the way from the hips to the face.</summary>
    private const float ChestHeight = 0.6f;

    private const int GridSide = 6;

    private static readonly Vector3[] AroundFace =
        [new(0f), new(-0.07f, 0f, 0f), new(0.07f, 0f, 0f), new(0f, 0.07f, 0f), new(0f, -0.08f, 0f)];

    /// <summary>Why this view doesn't show it, as the end of a sentence; none if it does.</summary>
    public string? FaultOf(Staged subject, View view)
    {
        var (x, y, distance) = InPicture(subject.Focus, view);
        if (distance <= 0f || Math.Abs(x) > 0.9f || y is < -0.9f or > 1f)
        {
            return "is outside the picture";
        }

        if (y > HeaderEdge)
        {
            return "is under the header";
        }

        var spread = subject is Prop prop ? Math.Min(prop.Size.Length() * 2f, 4f) : 1f;
        var hiders = AroundFace.Select(offset => FirstHit(view.From, subject.Focus + (offset * spread), subject))
            .Where(hit => hit.Share < 0.97f)
            .ToList();
        return hiders.Count > (subject is Prop ? 2 : 1) ? $"is hidden by {hiders[0].Name}" : null;
    }

    /// <summary>How many bystanders' faces the picture's sides cut through, or the header hides above a chest that is seen.</summary>
    public int HalfFaces(View view, IReadOnlyList<Staged> subjects) => moment.People.Count(other =>
    {
        var (x, y, distance) = InPicture(other.Focus, view);
        var radius = HeadRadius / distance / Slope(view);
        return !subjects.Contains(other) && distance > 0f && y > -1f
            && (y < HeaderEdge
                ? Math.Abs(Math.Abs(x) - 1f) < radius / Camera.StageAspect
                : Math.Abs(x) < 1f && InPicture(Vector3.Lerp(other.Hips, other.Focus, ChestHeight), view).Y < HeaderEdge);
    });

    /// <summary>The share of the picture that is spoilt by something close to the lens, or by the void beyond a room.</summary>
    public float Clutter(View view, IReadOnlyList<Staged> subjects)
    {
        var turn = Rotations.Look(view.Look - view.From);
        var spoilt = 0f;
        var near = 0.72f * subjects.Min(subject =>
            Vector3.Distance(view.From, subject.Focus) - (subject is Prop prop ? prop.Size.Length() / 2f : 0f));
        for (var cell = 0; cell < GridSide * GridSide; cell++)
        {
            var x = float.Lerp(-0.95f, 0.95f, cell % GridSide / (GridSide - 1f)) * Camera.StageAspect;
            var y = float.Lerp(-0.75f, 0.9f, cell / GridSide / (GridSide - 1f));
            var way = Vector3.Normalize(turn.Turn(new Vector3(x * Slope(view), y * Slope(view), 1f)));
            var share = FirstHit(view.From, view.From + (way * FurthestWall), null).Share;
            spoilt += share * FurthestWall < near ? 1f : share >= 1f && moment.Place.IsIndoor ? 0.6f : 0f;
        }

        var blemishes = subjects.OfType<Person>().Sum(person => Blemishes(person, view)) + (HalfFaceShare * HalfFaces(view, subjects));
        return (spoilt / (GridSide * GridSide)) + (BlemishShare * blemishes);
    }

    /// <summary>What somebody stands in, if anything. Seats and beds are taken on trust.</summary>
    public string? Obstacle(Person person)
    {
        if (moment.People.Find(other => other != person && Vector3.Distance(other.Hips, person.Hips) < 0.25f) is { } twin)
        {
            return twin.Name;
        }

        Vector3[] reaches = [new(0f, 0.6f, 0f), new(0.1f, 0f, 0f), new(0f, 0f, 0.1f)];
        return person.Figure.Stands && person.Presence.Station.Pose is null
            && Array.Exists(reaches, reach => set.Reach(person.Hips - reach, person.Hips + reach) < 1f)
                ? "a wall or the furniture"
                : null;
    }

    private static bool BelongTogether(Staged one, Staged other) =>
        one.Name == other.Name || one.Presence.Carrier?.Name == other.Name || other.Presence.Carrier?.Name == one.Name;

    private static (float X, float Y, float Distance) InPicture(Vector3 point, View view)
    {
        var seen = Quaternion.Inverse(Rotations.Look(view.Look - view.From)).Turn(point - view.From);
        return (seen.X / seen.Z / Slope(view) / Camera.StageAspect, seen.Y / seen.Z / Slope(view), seen.Z);
    }

    private static float Slope(View view) => float.TanPi(view.Fov / 360f);

    /// <summary>Counts what crosses the face or the chest, and whoever grows out of the head.</summary>
    private int Blemishes(Person subject, View view)
    {
        var beyond = Vector3.Lerp(view.From, subject.Focus, 1.6f);
        var chest = Vector3.Lerp(subject.Hips, subject.Focus, ChestHeight);
        var points = AroundFace.Select(offset => subject.Focus + (offset * 1.5f)).Append(chest);
        return points.Count(point => FirstHit(view.From, point, subject).Share < 0.97f)
            + moment.People.Count(other => other != subject && Reach(other, subject.Focus, beyond) < 1f);
    }

    private static float Reach(Person person, Vector3 from, Vector3 to)
    {
        var way = to - from;
        var nearest = 1f;
        for (var ball = -3; ball <= 4; ball++)
        {
            var centre = Vector3.Lerp(person.Hips, ball < 0 ? person.At : person.Focus, Math.Abs(ball) / 4f);
            var share = Vector3.Dot(centre - from, way) / way.LengthSquared();
            nearest = share > 0f && Vector3.Distance(from + (way * share), centre) < BodyRadius ? Math.Min(nearest, share) : nearest;
        }

        return nearest;
    }

    /// <summary>Nothing hides itself, and people and what they carry don't hide each other.</summary>
    private (string Name, float Share) FirstHit(Vector3 from, Vector3 to, Staged? subject)
    {
        var first = (Name: "the set", Share: set.Reach(from, to));
        foreach (var other in moment.All)
        {
            if (subject is not null && BelongTogether(subject, other))
            {
                continue;
            }

            var share = other is Prop prop
                ? prop.Shape.Reach(Vector3.Transform(from, prop.FromWorld), Vector3.Transform(to, prop.FromWorld))
                : Reach((Person)other, from, to);
            first = share < first.Share ? (other.Name, share) : first;
        }

        return first;
    }
}
