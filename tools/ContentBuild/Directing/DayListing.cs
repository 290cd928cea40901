/*
 * Gathers what the game's tables need to know about a directed day and carries it through XML. Of
 * builds the listing from the head of a screenplay and adds a fault for whatever is missing or
 * malformed, but still returns a full record. DirectorStep stores the result of Write and later
 * restores it with Read, so a new field has to be added to both.
 */
using System.Xml.Linq;
using ContentBuild.Directing.Stock;
using ContentBuild.Story;
using Engine.Documents;
using Engine.Languages;
using static ContentBuild.Directing.Markup;

namespace ContentBuild.Directing;

internal sealed record DayTexts(string Title, string About, string Recap);

/// <summary>What the tables of the game must know of a directed day.</summary>
/// <param name="Story">Its story's folder.</param>
/// <param name="Title">That of its conversation.</param>
/// <param name="Day">Its number.</param>
/// <param name="Voices">The folder of its recordings.</param>
/// <param name="Music">The address of its music.</param>
/// <param name="Environments">The values of its places.</param>
/// <param name="Texts">By locale code.</param>
internal sealed record DayListing(
    string Story, string Title, int Day, string Voices, string Music, string[] Environments, Dictionary<string, DayTexts> Texts)
{
    /// <summary>
    /// Day 3 of the story "harbor" is "harbor_Day3".
    /// </summary>
    public string Label => $"{Story}_Day{Day}";

    public static DayListing Of(Screenplay play, string path, IEnumerable<string> environments, Store store, List<ScriptFault> faults)
    {
        var music = Said("music");
        var track = store.Find($"sound/music/{music?.Rest ?? "day_calm"}");
        if (track is null)
        {
            faults.Add(new ScriptFault(music?.Line ?? 1, $"there is no music {music?.Rest}"));
        }

        var texts = new Dictionary<string, DayTexts> { [Locales.English] = new(play.Chapter, Needed("about"), Needed("recap")) };
        foreach (var translation in play.Head.Where(direction => direction.Verb == "in"))
        {
            // "de: Titel | Teaser | Rest" gives the code "de" and three texts. Any other number of
            // parts is a fault, and a later line for the same code replaces the earlier one.
            if (LineReader.Cut(translation.Rest, ": ") is var (code, all) && all.Split(" | ") is [var title, var about, var recap])
            {
                texts[code] = new DayTexts(title, about, recap);
            }
            else
            {
                faults.Add(new ScriptFault(translation.Line, "write: @in de: title | teaser | recap"));
            }
        }

        // The story is the first folder of the path: "harbor/day3" gives "harbor".
        return new DayListing(path.Split('/')[0], play.Title, play.Day.Id, $"vo/{play.Name}", track ?? "none", [.. environments], texts);

        Direction? Said(string verb) => play.Head.Find(direction => direction.Verb == verb);

        string Needed(string verb)
        {
            faults.AddRange(Said(verb) is null ? [new ScriptFault(1, $"a directed day needs its @{verb}")] : []);
            return Said(verb)?.Rest ?? "";
        }
    }

    /// <summary>
    /// Missing attributes become empty texts or day 0. Two texts with one code would make
    /// ToDictionary throw, which Write cannot cause because its texts come from a dictionary.
    /// </summary>
    public static DayListing Read(XElement day) => new(
        Of(day, "story"),
        Of(day, "title"),
        (int?)day.Attribute("day") ?? 0,
        Of(day, "voices"),
        Of(day, "music"),
        ValueText.Items(Of(day, "environments")),
        day.Elements().ToDictionary(
            text => Of(text, "code"), text => new DayTexts(Of(text, "title"), Of(text, "about"), Of(text, "recap"))));

    public XElement Write() =>
        Tag("day", ("story", Story), ("title", Title), ("day", Day), ("voices", Voices), ("music", Music), ("environments", Environments))
            .Holding(Texts.Select(text =>
                Tag("text", ("code", text.Key), ("title", text.Value.Title), ("about", text.Value.About), ("recap", text.Value.Recap))));

    private static string Of(XElement element, string name) => (string?)element.Attribute(name) ?? "";
}
