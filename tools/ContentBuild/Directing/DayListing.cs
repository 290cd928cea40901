using System.Xml.Linq;
using ContentBuild.Directing.Stock;
using ContentBuild.Story;
using Engine.Documents;
using Engine.Languages;
using static ContentBuild.Directing.Markup;

namespace ContentBuild.Directing;

/// <summary>What the tables of the game must know of a directed day.</summary>
/// <param name="Story">Its story's folder.</param>
/// <param name="Title">That of its conversation.</param>
/// <param name="Day">Its number.</param>
/// <param name="Voices">The folder of its recordings.</param>
/// <param name="Music">The address of its music.</param>
/// <param name="Environments">The values of its places.</param>
/// <param name="Texts">Its title and its teaser, which is also its recap, by locale code.</param>
internal sealed record DayListing(
    string Story, string Title, int Day, string Voices, string Music, string[] Environments, Dictionary<string, (string Title, string About)> Texts)
{
    public string Label => $"{Story}_Day{Day}";

    public static DayListing Of(Screenplay play, string path, IEnumerable<string> environments, Store store, List<ScriptFault> faults)
    {
        var about = play.Head.Find(direction => direction.Verb == "about");
        var music = play.Head.Find(direction => direction.Verb == "music");
        var track = store.Find($"sound/music/{music?.Rest ?? "day_calm"}");
        faults.AddRange(about is null ? [new ScriptFault(1, "a directed day needs an @about")] : []);
        faults.AddRange(track is null ? [new ScriptFault(music?.Line ?? 1, $"there is no music {music?.Rest}")] : []);

        var texts = new Dictionary<string, (string, string)> { [Locales.English] = (play.Chapter, about?.Rest ?? "") };
        foreach (var translation in play.Head.Where(direction => direction.Verb == "in"))
        {
            var (code, both) = LineReader.Cut(translation.Rest, ": ");
            texts[code] = LineReader.Cut(both, " | ");
            faults.AddRange(texts[code].Item2 is "" ? [new ScriptFault(translation.Line, "write: @in de: title | teaser")] : []);
        }

        return new DayListing(path.Split('/')[0], play.Title, play.Day.Id, $"vo/{play.Name}", track ?? "none", [.. environments], texts);
    }

    public static DayListing Read(XElement day) => new(
        Of(day, "story"),
        Of(day, "title"),
        (int?)day.Attribute("day") ?? 0,
        Of(day, "voices"),
        Of(day, "music"),
        ValueText.Items(Of(day, "environments")),
        day.Elements().ToDictionary(text => Of(text, "code"), text => (Of(text, "title"), Of(text, "about"))));

    public XElement Write() =>
        Tag("day", ("story", Story), ("title", Title), ("day", Day), ("voices", Voices), ("music", Music), ("environments", Environments))
            .Holding(Texts.Select(text => Tag("text", ("code", text.Key), ("title", text.Value.Title), ("about", text.Value.About))));

    private static string Of(XElement element, string name) => (string?)element.Attribute(name) ?? "";
}
