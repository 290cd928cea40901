using System.Numerics;
using System.Xml.Linq;
using ContentBuild.Directing.Filming;
using ContentBuild.Directing.Stock;
using Engine.Rendering;
using Engine.Timelines.Tracks;
using static ContentBuild.Directing.Markup;

namespace ContentBuild.Directing.Writing;

/// <summary>
/// Writes moments as the beats of one timeline. A timeline finds everybody as the beats before have left them, whichever of
/// those were shown, so each beat says only how it differs from the one above it.
/// </summary>
internal sealed class BeatWriter(CastWriter cast)
{
    public const float BeatSeconds = 4f;

    private const float WalkingSpeed = 1.1f;

    /// <summary>Metres that the camera or its aim must jump for the picture to cut.</summary>
    private const float LeastCut = 0.5f;

    /// <summary>For each object on stage, the last cue of each kind.</summary>
    private readonly Dictionary<string, Dictionary<XName, string>> _told = [];
    private string? _set;
    private View? _view;

    public XElement Write(Moment moment, Take take)
    {
        var isNewSet = _set != moment.Place.Environment;
        _set = moment.Place.Environment;
        var beat = Tag("Beat", ("set", isNewSet ? _set : null), ("for", BeatSeconds));
        var wanted = cast.NamesOf(moment.Place, moment.Light)
            .ToDictionary(name => name, _ => new[] { Tag("Put", ("to", Vector3.Zero), ("yaw", 0f)) });
        foreach (var one in moment.All)
        {
            wanted[cast.NameOf(one)] = one is Person person ? [.. CuesOf(person, moment)] : [PutOf(one, moment)];
        }

        beat.Add(moment.Place.Hidden.Where(_ => isNewSet).Select(part => Tag("Actor", ("of", part)).Holding(Tag("Exit"))));
        foreach (var gone in _told.Keys.Except(wanted.Keys).ToList())
        {
            beat.Add(Tag("Actor", ("of", gone)).Holding(Tag("Exit")));
            _told.Remove(gone);
        }

        // Without a cut, people move from one pose into the next.
        var isSameView = !isNewSet && _view is { } view && Vector3.Distance(view.From, take.View.From) < LeastCut
            && Vector3.Distance(view.Look, take.View.Look) < LeastCut;
        _view = take.View;
        foreach (var (name, cues) in wanted)
        {
            var news = News(name, cues, isNewSet);
            news.Where(cue => isSameView && cue.Name == "Play").Attributes("fade").Remove();
            beat.Add(news is [] ? null : Tag("Actor", ("of", name)).Holding(news));
        }

        return beat.Holding(ShotOf(take));
    }

    /// <summary>Lays a hand-written beat over a generated one: its shots replace the director's, and its other cues come on top.</summary>
    public void Overlay(XElement beat, XElement written)
    {
        beat.SetAttributeValue("for", (string?)written.Attribute("for") ?? Text(BeatSeconds));
        beat.SetAttributeValue("loops", (string?)written.Attribute("loops"));
        if (written.Elements("Shot").Any())
        {
            beat.Elements("Shot").Remove();
            _view = null;
        }

        // In an outfit, the hero is another object.
        var hero = cast.Heroes.Find(_told.ContainsKey) ?? CastWriter.Hero;
        foreach (var names in written.Descendants().Attributes().Where(one => one.Name.LocalName is "of" or "on" or "to" or "face"))
        {
            names.Value = string.Join(", ", names.Value.Split(", ").Select(name => name == CastWriter.Hero ? hero : name));
        }

        beat.Add(written.Elements());
        foreach (var actor in written.Elements("Actor"))
        {
            _told[(string?)actor.Attribute("of") ?? ""] = [];
        }
    }

    /// <summary>
    /// A walk, a gesture and talking are over with their beat, so all is said anew with them and after them; but who only gestures
    /// stays where they are.
    /// </summary>
    private List<XElement> News(string name, XElement[] cues, bool isNewSet)
    {
        var before = isNewSet ? null : _told.GetValueOrDefault(name);
        var walks = cues.Any(cue => cue.Name == "Go");
        var passes = walks || cues.Any(cue => cue.Attribute("at") is not null);
        var lasting = cues.Where(cue => !passes || (!walks && cue.Name == "Put"));
        _told[name] = lasting.ToDictionary(cue => cue.Name, cue => cue.ToString());
        return [.. cues.Where(cue => walks || (passes && cue.Name != "Put") || before?.GetValueOrDefault(cue.Name) != cue.ToString())];
    }

    private IEnumerable<XElement> CuesOf(Person person, Moment moment)
    {
        var (clip, then) = (person.Figure.Clip, person.Figure.Loops ? null : "hold");
        if (person.Walk is var (from, walk))
        {
            var seconds = Vector3.Distance(from, person.At) / WalkingSpeed;
            yield return Tag("Put", ("to", from), ("face", person.At));
            yield return Tag("Go", ("to", person.At), ("for", seconds), ("yaw", person.Yaw), ("clip", walk), ("then", clip));
        }
        else
        {
            yield return Tag("Put", ("to", person.At), ("yaw", person.Yaw));
            yield return Tag("Play", ("clip", clip), ("fade", 0f), ("then", then));
        }

        if (person.Gesture is var (gesture, length))
        {
            yield return Tag("Play", ("at", 0.1f), ("clip", gesture), ("for", length), ("then", clip));
        }

        if (person.Talks is { } talks)
        {
            yield return Tag("Talk", ("at", 0.1f), ("for", talks));
        }

        yield return Tag("Mood", ("is", person.Mood.Is), ("strength", person.Mood.Strength));
        yield return Tag("Look", ("to", moment.Find(person.LooksAt) is { } watched ? cast.NameOf(watched) : null));
    }

    private XElement PutOf(Staged thing, Moment moment) => thing.Presence.Carrier is var (name, grip) && moment.Find(name) is { } carrier
        ? Tag("Put", ("to", $"{cast.NameOf(carrier)}/{grip.Bone}"))
        : Tag("Put", ("to", thing.Presence.Station.At), ("yaw", thing.Presence.Station.Yaw ?? 180f));

    private XElement ShotOf(Take take)
    {
        var (wish, view) = (take.Wish, take.View);
        var push = wish.Size == ShotSize.Close ? 0.09f : 0.06f;
        return wish.Follows
            ? Tag("Shot", ("on", wish.Subjects.Select(cast.NameOf)), ("size", wish.Size), ("angle", take.Angle), ("rise", take.Rise),
                ("push", push), ("sway", 0.15f))
            : Tag("Shot", ("from", view.From), ("look", view.Look), ("fov", view.Fov == Camera.StageFieldOfView ? null : view.Fov),
                ("push", push), ("sway", 0.1f));
    }
}
