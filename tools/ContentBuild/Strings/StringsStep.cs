/*
 * Turns the string files under strings/ into one asset for each language that has accepted texts.
 * Run declares a single job over the locale settings and the string files. Inside it, Join
 * collects English first, because the dictionary that Collect returns for it is what each
 * translation is checked against. Entries are known by table and key together, and FaultOf decides
 * whether one is reported or kept. The summary of what is still untranslated comes from comparing
 * the sizes of those dictionaries.
 */
using System.Text;
using System.Xml.Linq;
using ContentBuild.Frame;
using ContentBuild.Translations;
using Engine.Languages;

namespace ContentBuild.Strings;

/// <summary>
/// Joins content/strings into one file a language: English lies in the folder itself, each translation in a folder named by
/// its locale code. A missing translation is only counted; one that could never show or would break at run time is a problem.
/// </summary>
internal sealed class StringsStep : BuildStep
{
    public override void Run(Build build)
    {
        var files = build.Claim($"strings/**/*{StringFile.Extension}");
        var settings = build.Sources($"{LanguageSettings.Location}.xml");
        if (files.Count > 0)
        {
            build.Job("strings", [.. settings, .. files], job => build.Note(Join(job, files, CodesIn(settings))), version: "2");
        }
    }

    /// <summary>
    /// A locale without a code becomes null in the cast and is dropped by OfType.
    /// </summary>
    private static List<string> CodesIn(IEnumerable<ContentFile> settings) =>
        [.. settings
            .SelectMany(file => XElement.Load(file.DiskPath).Descendants("locale"))
            .Select(locale => (string?)locale.Attribute("code"))
            .OfType<string>()];

    /// <returns>The summary for whoever watches the build.</returns>
    private static string Join(Job job, IReadOnlyList<ContentFile> files, List<string> codes)
    {
        // The pattern needs three segments or more: "strings/de/menu" plus the extension belongs
        // to "de", while a file directly in strings has two and counts as English.
        var byLanguage = files.ToLookup(file => file.Path.Split('/') is [_, var code, _, ..] ? code : Locales.English);
        foreach (var unknown in byLanguage.Where(language => language.Key != Locales.English && !codes.Contains(language.Key)))
        {
            job.Report(unknown.First(), 0, $"\"{unknown.Key}\" is not a locale of content/{LanguageSettings.Location}.xml.");
        }

        // Collect keeps a translation only if English has its key, so the difference below can't
        // be negative: 117 kept of 120 gives 3. ToList makes the query run once, which matters
        // because Collect also reports faults and writes the asset.
        var english = Collect(job, Locales.English, byLanguage[Locales.English], null);
        var lacking = codes.Where(code => code != Locales.English)
            .Select(code => (Code: code, Count: english.Count - Collect(job, code, byLanguage[code], english).Count))
            .Where(language => language.Count > 0)
            .GroupBy(language => language.Count, language => language.Code)
            .OrderBy(group => group.Key)
            .Select(group => $"{(group.Key == english.Count ? "all" : group.Key)} in {string.Join(", ", group)}")
            .ToList();
        return $"Strings: {english.Count} in English. "
            + (lacking is [] ? "All are translated." : $"Not translated: {string.Join("; ", lacking)}.");
    }

    private static Dictionary<(string, string), Written> Collect(
        Job job, string code, IEnumerable<ContentFile> files, Dictionary<(string, string), Written>? english)
    {
        var texts = new Dictionary<(string, string), Written>();
        foreach (var file in files)
        {
            foreach (var entry in StringFile.Read(file.ReadText(), (line, sentence) => job.Report(file, line, sentence)))
            {
                var name = (entry.Table, entry.Key);
                // A refused entry is not stored, so the first of two duplicates stays. An empty
                // translation isn't stored either and so counts as missing, but an empty English
                // text keeps its key for the translations to match.
                if (FaultOf(entry, texts.GetValueOrDefault(name), english) is { } fault)
                {
                    job.Report(file, entry.Line, fault);
                }
                else if (entry.Text is not "" || english is null)
                {
                    texts[name] = new Written(entry, file);
                }
            }
        }

        if (texts.Count > 0)
        {
            job.Asset(StringFile.PathOf(code), StringFile.Write(texts.Values.Select(text => text.Entry)));
        }

        return texts;
    }

    /// <summary>
    /// The order matters: English is only checked for duplicates, and the later cases need an
    /// English text. A translation with "{2}" needs three arguments, so it is refused against "{0}
    /// of {1}", which needs two. One that needs fewer gets past that case, and Sheet.FaultOf then
    /// compares the tokens themselves.
    /// </summary>
    private static string? FaultOf(StringEntry entry, Written? earlier, Dictionary<(string, string), Written>? english)
    {
        var original = english?.GetValueOrDefault((entry.Table, entry.Key))?.Entry.Text;
        return earlier is not null ? $"[{entry.Table}] has \"{entry.Key}\" already, in {earlier.File.Origin}:{earlier.Entry.Line}."
            : english is null ? null
            : original is null ? $"There is no English text for \"{entry.Key}\" under [{entry.Table}]."
            : ArgumentsOf(entry.Text) > ArgumentsOf(original) ? $"The placeholders don't fit the English text: {original}"
            : entry.Text is "" ? null
            : Sheet.FaultOf(original, entry.Text);
    }

    /// <summary>A text with stray braces can take no arguments at all, which counts as needing more than any other.</summary>
    private static int ArgumentsOf(string text)
    {
        try
        {
            return CompositeFormat.Parse(text).MinimumArgumentCount;
        }
        catch (FormatException)
        {
            return int.MaxValue;
        }
    }

    private sealed record Written(StringEntry Entry, ContentFile File);
}
