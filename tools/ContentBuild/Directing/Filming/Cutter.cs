/*
 * Picks one camera take for each line, or throws a ScriptException where none can be had. Cut
 * checks that nobody stands in an obstacle, collects wishes from Asked if there is a direction and
 * else from Fitting, and tries them through Cameraman and Sight until one is clean. Remember
 * stores the choice, which later calls read to avoid repeats, vary sizes and bring back a second
 * person. One instance must therefore cut the lines in their order, so that a beat is known when
 * those it links to are cut.
 */
using System.Numerics;
using ContentBuild.Directing.Blocking;
using ContentBuild.Directing.Stock;
using ContentBuild.Story;
using ShotSize = Engine.Timelines.Tracks.ShotSize;

namespace ContentBuild.Directing.Filming;

/// <summary>
/// Chooses the shot of each line: a new place as a whole, else whoever the line is about, alone or with their partner. Unless a
/// direction asks for it, no line repeats the shot before it.
/// </summary>
internal sealed class Cutter(Workshop workshop)
{
    private const float WidestPair = 2.3f;
    private const float WidestGroup = 4.5f;
    private const int ShortLine = 36;

    /// <summary>After so many shots of one person at a time, the viewer is shown again who stands where.</summary>
    private const int MostSingles = 4;

    private readonly Dictionary<Beat, string> _shots = [];
    /// <summary>
    /// The size of the last shot that had this subject alone; shared shots leave it as it was.
    /// </summary>
    private readonly Dictionary<string, ShotSize> _lastSizes = [];
    /// <summary>
    /// Shots in a row, in the order of cutting, with one subject and closer than full; any other
    /// shot sets it to 0.
    /// </summary>
    private int _singles;

    /// <exception cref="ScriptException">Somebody stands in something, or can't be filmed.</exception>
    public Take Cut(BlockedLine line, Focus focus, Moment moment)
    {
        var sight = new Sight(moment, workshop.ShapeOf(moment.Place.Whole));
        // People who walk out are skipped: their place is where the last step ends, not where the
        // directions put them.
        foreach (var person in moment.People.Where(person => !line.Business.Walks.GetValueOrDefault(person.Name).Leaves))
        {
            if (sight.Obstacle(person) is { } obstacle)
            {
                throw new ScriptException(person.Presence.Line, $"{person.Name} stands in {obstacle}");
            }
        }

        // Several beats can lead to this one, so there may be several shots to differ from.
        var before = _shots.Where(shot => shot.Key.Links.Contains(line.Beat)).Select(shot => shot.Value).ToList();
        var wishes = line.Business.Shot is { } direction ? Asked(direction, moment) : Fitting(line, focus, moment, sight);
        var fault = "";
        Take? chosen = null;
        // The sort is stable and puts false first: fresh wishes keep their order, and repeats go
        // last, where they are still taken if nothing else can be filmed.
        foreach (var wish in wishes.OrderBy(wish => before.Contains(wish.Key)))
        {
            var (take, why) = wish.Subjects is []
                ? (new Take(wish, moment.Place.Views[wish.View]), "")
                : new Cameraman(moment, sight).Find(wish);
            // The first fault found is kept, so the error speaks of the wish that ranked highest
            // among those with one.
            fault = fault is "" ? why : fault;
            var isClean = take is not null && sight.HalfFaces(take.View, wish.Subjects) == 0;

            // If the edge cuts through a bystander's face, another size or a two-shot may get round that.
            if (chosen is null || (isClean && wish.Size < ShotSize.Full && !before.Contains(wish.Key)))
            {
                // The first take that works is held even if it isn't clean. A later one replaces
                // it only if clean, closer than full and no repeat: after an unclean close shot a
                // clean medium one wins, a clean full one doesn't.
                chosen = take;
            }

            if (isClean && chosen == take)
            {
                break;
            }
        }

        if (chosen is null)
        {
            throw new ScriptException(line.Business.Shot?.Line ?? line.Beat.Line, $"no camera can show this: {fault}");
        }

        Remember(line.Beat, chosen.Wish);
        return chosen;
    }

    /// <summary>"@on Wren close", "@on You, Wren", "@on all", "@insert potato", or the name of a view.</summary>
    private List<Wish> Asked(Direction direction, Moment moment)
    {
        // Tested before the subjects, so a view wins over a person of the same name.
        if (moment.Place.Views.ContainsKey(direction.Rest))
        {
            return [new Wish([], ShotSize.Wide, direction.Rest)];
        }

        // A size counts only after another word; a word standing alone is read as a subject.
        var last = direction.Words is [_, .., var word] ? word : "";
        var sizes = Enum.GetValues<ShotSize>().Where(size => size.ToString().Equals(last, StringComparison.OrdinalIgnoreCase)).ToArray();
        var known = moment.All.Select(one => one.Name).Concat(moment.Place.Views.Keys);
        List<Staged> subjects = direction.Words is ["all", ..] ? [.. moment.People] : [.. direction.Items.Select(item =>
            moment.Find(item.Words[0]) ?? throw direction.Unknown($"{item.Words[0]} is not here", known))];
        // A given size leaves a single wish, so Cut throws if that one can't be filmed. Without a
        // size there are two to try.
        return (sizes, subjects) switch
        {
            (_, []) => throw direction.Fault("say whom the shot is on"),
            ([var size], _) => [new Wish(subjects, size)],
            (_, [var one]) => [.. Singles(one, isClose: one is Prop)],
            _ => [new Wish(subjects, ShotSize.Medium), new Wish(subjects, ShotSize.Full)],
        };
    }

    private List<Wish> Fitting(BlockedLine line, Focus focus, Moment moment, Sight sight)
    {
        var subject = moment.Find(focus.Subject?.Name);
        if (line.Business.OpensPlace || (subject is null && moment.People is []))
        {
            return Wholes(moment, sight);
        }

        if (subject is null)
        {
            // People[0] exists, because a place with neither subject nor people has returned
            // above. A witness who is alone has a null neighbour, for which Pair gives nothing.
            var witness = moment.Find(Role.Hero) ?? moment.People[0];
            var neighbour = moment.People.Where(other => other != witness).MinBy(other => Vector3.Distance(other.Focus, witness.Focus));
            return _singles >= 2
                ? [.. Wholes(moment, sight).Take(1), .. Pair(witness, neighbour), .. Singles(witness, isClose: false)]
                : [.. Pair(witness, neighbour), .. Singles(witness, isClose: false)];
        }

        if (subject is Person { Walk: not null })
        {
            return [new Wish([subject], ShotSize.Full), new Wish([subject], ShotSize.Medium)];
        }

        // A gesture needs its arms in the picture, and a sentence that two people share needs both.
        var isClose = subject is Prop
            ? _lastSizes.GetValueOrDefault(subject.Name) != ShotSize.Close
            : line.Business.Mood is not null || (line.Beat.Text.Length < ShortLine && !line.Beat.IsAnswer);
        var singles = line.Business.Gestures.ContainsKey(subject.Name) ? [new Wish([subject], ShotSize.Medium)] : Singles(subject, isClose);
        var pair = focus.IsOnPhone ? [] : Pair(subject, moment.Find(focus.Partner?.Name));
        // Four singles in a row call for the pair, or two if the text starts with a dot, but a
        // told mood holds it back.
        var wantsPair = line.Business.Mood is null && (_singles >= MostSingles || (_singles > 1 && line.Beat.Text.StartsWith('.')));
        Wish[] roomy = subject is Person ? [new Wish([subject], ShotSize.Full)] : [];
        // A pair that isn't wanted yet still follows the singles, as a way out if they fail or cut
        // a face.
        return wantsPair && pair is not [] ? [.. pair, .. singles, .. roomy] : [.. singles, .. pair, .. roomy];
    }

    /// <summary>
    /// The distance is taken between the faces.
    /// </summary>
    private static Wish[] Pair(Staged one, Staged? other) =>
        one is Person && other is Person && Vector3.Distance(one.Focus, other.Focus) < WidestPair
            ? [new Wish([one, other], ShotSize.Medium)]
            : [];

    /// <summary>The place's wide view comes first if it shows everybody, or if no camera within the place could.</summary>
    private static List<Wish> Wholes(Moment moment, Sight sight)
    {
        List<Wish> groups = moment.People is [] ? [] : [new(moment.People, ShotSize.Full), new(moment.People, ShotSize.Wide)];
        var showsAll = moment.People.TrueForAll(person => sight.FaultOf(person, moment.Place.Views[Place.Wide]) is null);
        // People at X = -2 and X = 3 are 5 apart, more than 4.5, so the wide view goes first even
        // if it misses somebody. Without people showsAll is true, which keeps IsScattered from
        // calling Max on an empty list, where it would throw.
        groups.Insert(showsAll || IsScattered(moment.People) ? 0 : groups.Count, new Wish([], ShotSize.Wide, Place.Wide));
        return groups;
    }

    private static bool IsScattered(List<Person> people) => people.Max(one => one.At.X) - people.Min(one => one.At.X) > WidestGroup;

    private Wish[] Singles(Staged one, bool isClose)
    {
        Wish[] both = [new([one], ShotSize.Close), new([one], ShotSize.Medium)];
        // After a medium shot alone the close one comes first even if isClose is false; the other
        // size stays as second choice.
        return isClose || _lastSizes.GetValueOrDefault(one.Name) == ShotSize.Medium ? both : [both[1], both[0]];
    }

    private void Remember(Beat beat, Wish wish)
    {
        _shots[beat] = wish.Key;
        _singles = wish is { Subjects: [_], Size: < ShotSize.Full } ? _singles + 1 : 0;
        if (wish.Subjects is [var one])
        {
            _lastSizes[one.Name] = wish.Size;
        }
    }
}
