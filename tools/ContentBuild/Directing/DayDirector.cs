using System.Xml.Linq;
using ContentBuild.Directing.Blocking;
using ContentBuild.Directing.Filming;
using ContentBuild.Directing.Stock;
using ContentBuild.Directing.Writing;
using ContentBuild.Story;
using static ContentBuild.Directing.Markup;

namespace ContentBuild.Directing;

/// <summary>Turns one screenplay and its directions into the documents of its day.</summary>
internal sealed class DayDirector
{
    /// <summary>The place whose lights the walking street has.</summary>
    private const string Street = "street";

    /// <summary>
    /// Counted in runes, not in chars.
    /// </summary>
    private const int CaptionLength = 44;

    private readonly Store _store;
    private readonly Screenplay _play;
    private readonly Company _company;
    private readonly CastWriter _cast = new();
    private readonly Dictionary<Beat, XElement> _handWritten = [];
    private readonly List<XElement> _street = [];

    public DayDirector(Store store, Screenplay play)
    {
        _store = store;
        _play = play;
        _company = new Company(store);
        foreach (var direction in play.Head.Where(direction => direction.Verb == "cast").SelectMany(direction => direction.Items))
        {
            Attempt(() => _company.Cast(direction));
        }
    }

    /// <summary>The documents are whole in spite of them, so that the storyboard shows what went wrong.</summary>
    public List<ScriptFault> Faults { get; } = [];

    /// <summary>
    /// The query runs when it is read, over the places gathered by then, so it belongs after
    /// Direct.
    /// </summary>
    public IEnumerable<string> Environments => _cast.Places.Select(place => place.Environment).Distinct();

    /// <summary>Takes the things and the beats of the file that lies beside the screenplay.</summary>
    public void AddHandWritten(XElement root)
    {
        root.Elements("object").ToList().ForEach(_company.Add);
        _street.AddRange(root.Elements("street").Elements());
        foreach (var beat in root.Elements("Beat"))
        {
            var start = (string?)beat.Attribute("line") ?? "";
            // A beat without a "line" attribute begins like all lines, so it fails below unless
            // the day has a single one that is not silent.
            var lines = _play.Beats.FindAll(said => !said.IsSilent && said.Text.StartsWith(start, StringComparison.Ordinal));
            // Exactly one line must match: if two begin with "Oh", a beat for "Oh" is refused
            // until it quotes more. This exception leaves the method and does not go into Faults.
            var line = lines is [var only] ? only : throw Fault(beat, $"{lines.Count} lines of the screenplay begin with \"{start}\".");
            _handWritten[line] = beat;
        }
    }

    /// <summary>The documents by their addresses; <paramref name="address"/> is that of the scene object.</summary>
    public Dictionary<string, XElement> Direct(string address)
    {
        var blocker = new Blocker(_store, _company);
        var scene = new SceneWriter(_play, address, _cast);
        var lines = Continuity.Follow(_play, blocker, Faults);
        if (lines.Find(line => line.Tableau is { Place: null, Walk: null }) is { } lost && Faults is [])
        {
            Faults.Add(new ScriptFault(lost.Beat.Line, "where is this? It needs a @place"));
        }

        var documents = new Dictionary<string, XElement>
        {
            [scene.Lines] = Timeline(Film(lines.FindAll(line => line.Tableau.Place is not null), isHome: false)),
            [scene.Home] = Timeline(Film(HomeOf(blocker), isHome: true)),
        };

        XElement? street = null;
        // The walk's document and the street exist only if some line is on the walking street.
        if (lines.FindAll(line => line.Tableau.Walk is not null) is [var first, ..] walk)
        {
            documents[scene.Walk] = Timeline(
                walk.Select((line, number) => Cued(WalkWriter.Write(line, number, _handWritten.GetValueOrDefault(line.Beat)), line)),
                "StreetLens");
            // The first walking line decides the light for the whole street. If it is unknown, the
            // street is still built from the hand-written parts.
            var light = _store.Places.GetValueOrDefault(Street)?.Lights.GetValueOrDefault(first.Tableau.Walk ?? "");
            Faults.AddRange(light is null ? [new ScriptFault(first.Beat.Line, $"the {Street} has no light {first.Tableau.Walk}")] : []);
            street = WalkWriter.Street(scene.Walk, [.. light ?? [], .. _street]);
        }

        // Has to come before scene.Write, which works with the same CastWriter.
        _company.Written.ToList().ForEach(_cast.Keep);
        documents[address] = scene.Write(street);
        return documents;
    }

    private static XElement Timeline(IEnumerable<XElement> beats, string? camera = null) =>
        Tag("asset", ("type", "TimelineAsset")).Holding(Tag("BeatTrack", ("camera", camera)).Holding(beats));

    /// <summary>The picture cuts to another place for whoever the shot or the line is about.</summary>
    private static Place PlaceShown(BlockedLine line, Focus focus)
    {
        // For a shot "Ottilie medium" this is "Ottilie". If nobody in reach has that name, the
        // subject of the focus decides, and then the current place.
        var asked = line.Business.Shot?.Items.FirstOrDefault()?.Words[0];
        var shown = line.Tableau.InReach.FirstOrDefault(one => one.Name == asked) ?? focus.Subject;
        return (shown is null ? line.Tableau.Place : line.Tableau.PlaceOf(shown)) ?? throw new ArgumentException("A line has no place.");
    }

    private static XElement Cued(XElement beat, BlockedLine line)
    {
        beat.SetAttributeValue("entry", line.Beat.Id);
        // Cutting by runes keeps a character that takes two chars, such as an emoji, from being
        // split.
        beat.SetAttributeValue("line", $"{line.Beat.Line}: {string.Concat(line.Beat.Text.EnumerateRunes().Take(CaptionLength))}");
        return beat.Holding(line.Business.Sounds.Select(sound => Tag("Sound", ("at", 0.1f), ("clip", sound), ("volume", 0.7f))));
    }

    /// <summary>The home clip is one line without words. It is on the hero if he is there, else on the first thing that it lists.</summary>
    private List<BlockedLine> HomeOf(Blocker blocker)
    {
        List<BlockedLine> lines = [];
        Attempt(() =>
        {
            var direction = _play.Head.Find(direction => direction.Verb == "home")
                ?? throw new ScriptException(1, "a directed day needs a @home");
            var business = new Business();
            // Starts from an empty tableau, so nothing from the lines of the day shows up in the
            // home clip.
            var tableau = blocker.Apply(direction, new Tableau(), business);
            var names = tableau.All.Where(one => one.Role.IsPerson).Select(one => one.Name).ToList();
            var subjects = names is [] ? tableau.All.Take(1).Select(one => $"{one.Name} medium") : [$"{Text(names)} full"];
            business.Shot = subjects.Select(subject => direction with { Rest = subject }).FirstOrDefault();
            lines.Add(new BlockedLine(new Beat(direction.Line, "", Beat.Narrator), tableau, business));
        });
        return lines;
    }

    private List<XElement> Film(List<BlockedLine> lines, bool isHome)
    {
        // Attention is kept from line to line within one film, so the lines must be read in their
        // order.
        var attention = new Attention();
        var cutter = new Cutter(_store.Workshop);
        var writer = new BeatWriter(_cast);
        return lines.ConvertAll(line =>
        {
            var focus = attention.Read(line);
            var place = PlaceShown(line, focus);
            var moment = new Acting(_store.Workshop, line, focus).Play(place);
            // This wide view stands if the cutter throws, so the beat is written all the same.
            var take = new Take(new Wish([], default), place.Views[Place.Wide]);
            Attempt(() => take = cutter.Cut(line, focus, moment));
            var beat = writer.Write(moment, take);
            if (_handWritten.TryGetValue(line.Beat, out var written))
            {
                writer.Overlay(beat, written);
            }

            // Whichever beat a clip starts with, and whatever its handler did to the continue button, the player may read on.
            return isHome ? beat : Cued(beat, line).Holding(Tag("Signal", ("at", 0.5f), ("call", Dressing.ReadOn)));
        });
    }

    /// <summary>
    /// Only a ScriptException becomes a fault; any other exception goes on to the caller.
    /// </summary>
    private void Attempt(Action work)
    {
        try
        {
            work();
        }
        catch (ScriptException failure)
        {
            Faults.Add(failure.Fault);
        }
    }
}
