/*
 * Adds bundles, templates, table rows, strings and story records for places and directed days to
 * the build's sources. Each shared table is read with Load, changed in memory and handed to Save,
 * which enters it among the sources under the same path, so that the next Load finds the
 * additions. AddPlaces therefore belongs before AddDays: AddBundles finds the bundles of a day's
 * environments through the rows and file lists that AddPlaces enters.
 */
using System.Text;
using System.Xml.Linq;
using ContentBuild.Directing.Stock;
using ContentBuild.Frame;
using Engine.Documents;
using Engine.Languages;
using static ContentBuild.Directing.Markup;

namespace ContentBuild.Directing;

/// <summary>Enters places and directed days in the files that all days share, so that no author has to.</summary>
internal sealed class Tables(Build build)
{
    private const string PlaceBundles = "bundles/environments.xml";

    private readonly HashSet<string> _saved = [];

    /// <summary>Gives each model of a place a bundle and, if it has an environment value, a template and a row in the table.</summary>
    public void AddPlaces(IEnumerable<Place> places)
    {
        var (table, bundles) = (Load("environments/main.xml"), Load(PlaceBundles));
        // Places that share a model get one bundle, and the environment of the first of them
        // counts.
        foreach (var place in places.Where(place => place.Model is not null).DistinctBy(place => place.Model))
        {
            var value = place.Environment;
            var address = $"environments/{place.Environment}";
            var template = value == Place.Backlot ? "" : $", {address}.xml";
            var name = $"place-{Path.GetFileName(place.Model)}";

            // A side story's own table may have the model already.
            if (template is not "" || !bundles.Elements().Any(bundle => (string?)bundle.Attribute("name") == name))
            {
                bundles.Add(Tag("bundle", ("name", name), ("files", $"{place.Model}.glb{template}")));
            }

            if (template is not "")
            {
                Save($"{address}.xml", Tag("template").Holding(place.ModelObject(value)));
                // An older row for the same value gives way, so that the value has one row.
                table.Elements().Where(row => (string?)row.Attribute("envType") == value).Remove();
                table.Add(Tag("item", ("envType", value), ("prefabAddressableReference", $"@{address}")));
            }
        }

        Save("environments/main.xml", table);
        Save(PlaceBundles, bundles);
    }

    public void AddDays(List<DayListing> days)
    {
        // The written rows and bundles follow this order, whatever order the days arrive in; the
        // caller's list stays as it is.
        days = [.. days.OrderBy(day => day.Story, StringComparer.Ordinal).ThenBy(day => day.Day)];
        AddBundles(days);
        // Pairs of day and text, regrouped by language: one file for each language, with a section
        // for each of its days.
        foreach (var language in days.SelectMany(day => day.Texts, (day, text) => (day, text)).GroupBy(both => both.text.Key))
        {
            var rows = language.Select(both => Rows(both.day, both.text.Value));
            var folder = language.Key == Locales.English ? "strings" : $"strings/{language.Key}";
            Save($"{folder}/directed{StringFile.Extension}", string.Concat(rows));
        }

        foreach (var story in days.GroupBy(day => day.Story))
        {
            AddRecords($"data/stories/{story.Key}", [.. story]);
        }
    }

    private static string Rows(DayListing day, DayTexts texts) =>
        $"[{day.Story}]\ntitle_{day.Day} = {texts.Title}\nabout_{day.Day} = {texts.About}\nrecap_{day.Day} = {texts.Recap}\n";

    private void AddBundles(List<DayListing> days)
    {
        var (bundles, table) = (Load(PlaceBundles), Load("environments/main.xml"));
        foreach (var day in days)
        {
            var scene = $"days/{day.Story}/{day.Title}";
            var voices = build.Sources($"{day.Voices}/*") is [] ? "" : $", {day.Voices}/*";
            var templates = table.Elements().Where(row => day.Environments.Contains((string?)row.Attribute("envType")))
                .Select(row => $"{((string?)row.Attribute("prefabAddressableReference"))?.TrimStart('@')}.xml");
            foreach (var place in bundles.Elements().Where(bundle => Items(bundle, "files").Intersect(templates).Any()))
            {
                // The day's label joins those already there: "A" and a day labelled "B" give "A,
                // Common_Env_B".
                place.SetAttributeValue("labels", Text(Items(place, "labels").Append($"Common_Env_{day.Label}")));
            }

            bundles.Add(Tag(
                "bundle", ("name", $"{day.Story}-{day.Title}"), ("labels", day.Label), ("files", $"{scene}.xml, {scene}/**{voices}")));
        }

        Save(PlaceBundles, bundles);

        static string[] Items(XElement bundle, string name) => ValueText.Items((string?)bundle.Attribute(name) ?? "");
    }

    /// <summary>
    /// Days join their story as long as they follow without a gap. The last record, which is no day, moves up behind them.
    /// </summary>
    private void AddRecords(string folder, List<DayListing> days)
    {
        var records = Load($"{folder}/days.xml");
        var content = Load($"{folder}/content.xml");
        var tail = records.Elements().Last();
        var map = content.Element("config") ?? throw new InvalidDataException($"{folder}/content has no config.");
        // The count includes the tail, so it is the number of the next day: four days and the tail
        // make 5, and day 5 may join. Given 5, 6 and 8, the loop stops at 7; day 8 has its bundle
        // and strings but gets no record.
        while (days.Find(day => day.Day == records.Elements().Count()) is { } day)
        {
            var title = $"{day.Story}/title_{day.Day}";
            var path = $"{day.Story}/{day.Title}";
            tail.AddBeforeSelf(Tag("item").Holding(Tag(
                "level", ("levelId", day.Day), ("titleText", day.Texts[Locales.English].Title), ("title", title),
                ("levelCompleteDay", $"Days/day_{day.Day}"), ("levelCompleteDescription", $"{day.Story}/about_{day.Day}"),
                ("conversationTitle", day.Title), ("dialogueDatabaseRef", $"@story/{path}"), ("addressablePrefab", $"@days/{path}"),
                ("recap", $"{day.Story}/recap_{day.Day}"), ("chapterMusic", day.Music), ("showInterstitial", true))));
            tail.Element("level")?.SetAttributeValue("levelId", day.Day + 1);
            // This must come before the new item is added, since it marks the one that was last
            // until now.
            map.Elements().LastOrDefault()?.SetAttributeValue("backgroundLabel", day.Label);
            map.Add(Tag("item", ("id", $"day{day.Day}"), ("minLevel", day.Day), ("maxLevel", day.Day),
                ("label", day.Label), ("titleTextLocalize", title)));
        }

        // The end is only the end once every day before it can be played.
        if ((int?)records.Attribute("ruravEndLevel") > records.Elements().Count())
        {
            // Null removes the attribute: an end level of 7 goes while there are 6 records and
            // stays once there are 7.
            records.SetAttributeValue("ruravEndLevel", null);
        }

        Save($"{folder}/days.xml", records);
        Save($"{folder}/content.xml", content);
    }

    /// <summary>
    /// Exactly one source must have this path. Whitespace is kept so that the file's layout
    /// survives being written again.
    /// </summary>
    private XElement Load(string path) => build.Sources(path) is [var file]
        ? XElement.Load(file.DiskPath, LoadOptions.PreserveWhitespace)
        : throw new FileNotFoundException($"Directed days need content/{path}.");

    private void Save(string path, XElement root) => Save(path, root.ToString());

    private void Save(string path, string text)
    {
        var known = build.Sources(path).SingleOrDefault();
        var name = Path.GetFileName(path);
        // AddPlaces and AddDays both save the bundles; the second job is named
        // "director/again/bundles/environments.xml", as the path alone would repeat the first
        // name.
        var round = _saved.Add(path) ? "" : "again/";
        var made = build.Job($"director/{round}{path}", [], job => job.Keep(name, Encoding.UTF8.GetBytes(text)), version: text);
        // A file that was there before keeps its origin; only a new one is described as the
        // director's.
        build.AddSource(new ContentFile(path, made[0].DiskPath, known?.Origin ?? $"{path}, which the director writes"));
    }
}
