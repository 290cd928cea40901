/*
 * Turns a blocked line and its focus into the moment to be filmed at one place. Play gathers
 * whoever is there, may put a phone into the hero's hand, then has Act settle each person and Set
 * each thing. People come first, since a carried thing hangs on a bone of the figure that Act has
 * chosen. Act follows the directions where they say something and else the text or the role, and
 * leaves place and turn to Move.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ContentBuild.Directing.Blocking;
using ContentBuild.Directing.Stock;
using Engine.Animation;
using Engine.Numerics;

namespace ContentBuild.Directing.Filming;

/// <summary>Settles what directions leave open: how people are turned, what their bodies and faces do, and whom they look at.</summary>
internal sealed partial class Acting(Workshop workshop, BlockedLine line, Focus focus)
{
    private const float FacingAudience = 180f;
    /// <summary>
    /// The furthest that Move turns anybody aside for a partner, which keeps such a yaw between 142
    /// and 218.
    /// </summary>
    private const float TurnToPartner = 38f;
    private const float LongestWalk = 1.3f;
    private const float SecondsPerLetter = 0.06f;
    private const float LongestGesture = 3.4f;
    /// <summary>
    /// Shorter lines get no talking gesture of their own; at 30 letters it lasts 1.8 seconds.
    /// </summary>
    private const int ShortestGestured = 30;

    private static readonly Role Phone = new("phone", "art/props/phone");

    /// <summary>
    /// 50 letters give 3 seconds, and from 57 on the cap of 3.4 holds.
    /// </summary>
    private float Seconds => Math.Min(line.Beat.Text.Length * SecondsPerLetter, LongestGesture);

    /// <summary>
    /// The order decides: a told mood wins even for somebody silent, then a word of three or more
    /// capitals, then a closing question mark. "WHAT is that?" is therefore surprise, not doubt.
    /// </summary>
    public static (Mood Is, float Strength)? MoodOf(BlockedLine line, bool speaks) =>
        line.Business.Mood is { } told ? (told, 0.9f)
        : speaks && Shouted().IsMatch(line.Beat.Text) ? (Mood.Surprise, 0.7f)
        : speaks && line.Beat.Text.EndsWith('?') ? (Mood.Doubt, 0.5f)
        : null;

    public Moment Play(Place place)
    {
        var here = line.Tableau.All.Where(one => line.Tableau.PlaceOf(one) == place).ToList();
        if (focus.IsOnPhone && here.Find(one => one.Name == Role.Hero) is { } hero && HasFreeHand(hero, here))
        {
            // Act lets a load choose the figure only where no pose is set, so the pose has to go.
            // The phone must be in the list before Act runs, which looks there for loads.
            here[here.IndexOf(hero)] = hero with { Pose = null };
            here.Add(new Presence(Phone.Name, Phone, place, new Station(Vector3.Zero)) { Carrier = (hero.Name, Grip.Reading) });
        }

        List<Person> people = [.. here.Where(one => one.Role.IsPerson).Select(one => Act(one, here))];
        List<Prop> props = [.. here.Where(one => !one.Role.IsPerson).Select(one => Set(one, people))];
        return new Moment(place, line.Tableau.Lights[place], people, props);
    }

    /// <summary>
    /// Normalizes only what is more than 1.3 long, so equal points come back as they are and not as
    /// NaN.
    /// </summary>
    private static Vector3 Step(Vector3 from, Vector3 towards) =>
        Vector3.Distance(from, towards) > LongestWalk ? from + (Vector3.Normalize(towards - from) * LongestWalk) : towards;

    /// <summary>The angles on a bone of that turn which are nearest to these and leave a thing upright.</summary>
    private static Vector3 Level(Vector3 angles, Quaternion bone)
    {
        // Finds where the thing's top points once the bone holds it, tips it by the angle from
        // there to straight up (90 degrees for a top at Y = 0), and takes the bone's turn out
        // again, because the result is applied on top of the bone. Without the clamp, a Y rounded
        // to just above 1 would make Acos give NaN.
        var held = bone * Rotations.Euler(angles);
        var top = held.Turn(Vector3.UnitY);
        var upright = Rotations.About(Vector3.Cross(top, Vector3.UnitY), float.RadiansToDegrees(MathF.Acos(Math.Clamp(top.Y, -1f, 1f)))) * held;
        return (Quaternion.Inverse(bone) * upright).ToEuler();
    }

    [GeneratedRegex(@"(?<!<)\b[A-Z]{3,}\b")]
    private static partial Regex Shouted();

    private Figure FigureOf(Presence one, string clip) =>
        workshop.FigureOf(one.Role.From, clip) ?? throw new InvalidDataException($"{one.Name} has no clip {clip}.");

    /// <summary>
    /// Gestures, walks and loads with a standing pose rule the phone out. A station with a pose
    /// must also be a seat, so M_Sit_Floor there gets no phone.
    /// </summary>
    private bool HasFreeHand(Presence hero, List<Presence> here) =>
        !line.Business.Gestures.ContainsKey(hero.Name) && !line.Business.Walks.ContainsKey(hero.Name)
        && !here.Exists(one => one.Carrier?.Name == hero.Name && one.Carrier.Value.Grip.Standing is not null)
        && FigureOf(hero, hero.Pose ?? hero.Station.Pose ?? hero.Role.Pose) is var figure
        && (hero.Station.Pose is null ? figure.Stands : IsOnSeat(figure));

    private static bool IsOnSeat(Figure figure) => figure.Clip.Contains("Seated", StringComparison.Ordinal)
        || (figure.Clip.Contains("M_Sit_", StringComparison.Ordinal) && figure.Clip is not ("M_Sit_Floor" or "M_Sit_Bed"));

    private Person Act(Presence one, List<Presence> here)
    {
        var load = here.Where(other => other.Carrier?.Name == one.Name)
            .Select(other => other.Carrier?.Grip)
            .FirstOrDefault(grip => grip?.Standing is not null);
        var figure = FigureOf(one, one.Pose ?? one.Station.Pose ?? one.Role.Pose);
        // A grip without a clip for this posture leaves the figure as it was.
        if (one.Pose is null && (IsOnSeat(figure) ? load?.Seated : figure.Stands ? load?.Standing : null) is { } carrying)
        {
            figure = FigureOf(one, carrying);
        }

        var isSubject = one.Name == focus.Subject?.Name;
        (string, float?)? gesture = null;
        // A told clip that loops becomes the figure itself; one that ends is laid over the figure,
        // with null seconds for playing it once.
        if (line.Business.Gestures.GetValueOrDefault(one.Name) is { } clip)
        {
            (figure, gesture) = FigureOf(one, clip) is { Loops: true } held ? (held, gesture) : (figure, (clip, null));
        }
        else if (isSubject && focus.Speaks && one.Pose is null && load is null && line.Beat.Text.Length >= ShortestGestured)
        {
            gesture = IsOnSeat(figure) ? ("M_Sit_Talk", Seconds)
                : figure.Stands && one.Station.Pose is null ? ("isTalking", Seconds)
                : null;
        }

        var watched = isSubject ? focus.Partner : focus.Subject;
        // Looked up again among those at this place, because the focus may name somebody
        // elsewhere.
        watched = here.Find(other => other.Name == watched?.Name && other.Carrier is null);
        var isReading = focus.IsOnPhone && one.Name == Role.Hero;
        // With nobody to watch, the body still turns to the first other person here, but LooksAt
        // stays empty.
        var (at, yaw, walk) = Move(one, watched ?? here.Find(other => other != one && other.Role.IsPerson), figure, load);
        return new Person(one, at, yaw, figure)
        {
            Outfit = line.Tableau.Outfits.GetValueOrDefault(one.Name),
            Gesture = walk is null ? gesture : null,
            Mood = (isSubject ? MoodOf(line, focus.Speaks && one.Mood is null) : null)
                ?? (one.Mood is { } mood ? (mood, 0.8f) : (one.Role.Mood, 0.45f)),
            LooksAt = isReading || figure.Lies || one.Mood == Mood.Asleep ? null : watched?.Name,
            Walk = walk,
            Talks = line.Business.By == one.Name ? Seconds : null,
        };
    }

    /// <summary>Only the last steps of a way are shown, so that it can't lead through the furniture.</summary>
    private (Vector3 At, float Yaw, (Vector3, string?)? Walk) Move(Presence one, Presence? faced, Figure figure, Grip? load)
    {
        var at = one.Station.At;
        // A partner 0.2 to the right gives 0.6 and a yaw of 157.2; from a third of a unit on, the
        // turn is full. With nobody to face, people turn slightly towards the middle: X = -2 gives
        // 0.25 and 170.5.
        var side = faced is null ? 0.25f * Math.Sign(-at.X) : Math.Clamp((faced.Station.At.X - at.X) * 3f, -1f, 1f);
        var yaw = one.Station.Yaw ?? (FacingAudience - (TurnToPartner * side));
        if (!figure.Stands || !line.Business.Walks.TryGetValue(one.Name, out var way) || Vector3.Distance(at, way.Towards) < 0.2f)
        {
            return (at, yaw, null);
        }

        var other = Step(at, way.Towards with { Y = at.Y });
        // Whoever leaves starts at the station and ends at the other point, turned the way they
        // go; whoever arrives does the reverse. From a station at X = 0 with a way towards X = 3,
        // that point is X = 1.3.
        return way.Leaves ? (other, Rotations.Look(other - at).ToEuler().Y, (at, load?.Walking)) : (at, yaw, (other, load?.Walking));
    }

    private Prop Set(Presence one, List<Person> people)
    {
        // Copied, because the name set below would otherwise be written into the role's own
        // element.
        var model = one.Role.Written is { } written ? new XElement(written) : Markup.Tag("object", ("from", one.Role.From));
        model.SetAttributeValue("name", "Model");
        var body = Markup.Tag("object", ("name", "Body"), ("scale", one.Scale)).Holding(model);
        var toWorld = Matrix4x4.CreateRotationY(float.DegreesToRadians(one.Station.Yaw ?? FacingAudience))
            * Matrix4x4.CreateTranslation(one.Station.At);
        if (one.Carrier is var (name, grip))
        {
            // Throws if the carrier isn't a person at this place.
            var carrier = people.First(person => person.Name == name);
            var (offset, angles) = (carrier.Figure.Stands ? null : grip.OnSeat) ?? (grip.Offset, grip.Turn);
            angles += Vector3.UnitY * (one.Station.Yaw ?? 0f);

            // A thing takes the place and the turn of its bone, but not the carrier's height.
            Matrix4x4.Decompose(carrier.Figure.Bone(grip.Bone) * carrier.ToWorld, out _, out var turn, out var place);
            // For a carried thing the station only corrects the grip: its At is added to the
            // offset and its Yaw to the turn, so the phone's zero station changes nothing.
            body.SetAttributeValue("position", Markup.Text(offset + one.Station.At));
            body.SetAttributeValue("rotation", Markup.Text(grip.IsLevel ? Level(angles, turn) : angles));
            toWorld = Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(place);
        }

        return new Prop(one, toWorld, body, workshop.ShapeOf(body));
    }
}
