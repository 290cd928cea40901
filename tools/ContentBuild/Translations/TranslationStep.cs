/*
 * Matches the translators' sheets with the screenplays they translate and writes the accepted
 * lines as one asset a language. Run groups the sheets by language and declares a job for each, in
 * which Take pairs a sheet's lines with those of its day by their marks. Screenplays is shared by
 * the languages, so that a day is compiled once. Gaps, missing lines and stale lines become notes
 * on the build, while faulty lines and sheets without a screenplay are reported to the job.
 */
using System.Globalization;
using ContentBuild.Frame;
using ContentBuild.Story;
using Engine.Conversations;
using Engine.Languages;

namespace ContentBuild.Translations;

/// <summary>
/// Joins the sheets in story/translations/CODE/STORY into one file a language. A missing or stale line is reported, and shows in
/// English; a lost token fails the build.
/// </summary>
internal sealed class TranslationStep : BuildStep
{
    public override void Run(Build build)
    {
        var sheets = build.Claim($"{Sheet.Folder}/*/*/*{Sheet.Extension}");
        // Without exactly one contract no screenplay can be compiled, so nothing is declared.
        if (sheets.Count == 0 || build.Sources(StoryStep.Contract) is not [var contract])
        {
            return;
        }

        var screenplays = new Screenplays(contract);
        // In "story/translations/de/Marvane/day04.lines" segment 2 is the language and segment 3
        // the story.
        foreach (var language in sheets.GroupBy(sheet => sheet.Path.Split('/')[2]))
        {
            NoteGaps(build, language);
            // A sheet without a screenplay stays in the list with a null source, so that the job
            // can report it. OfType drops the null from the inputs.
            var days = language.Select(sheet => (Sheet: sheet, Source: build.Sources(ScreenplayOf(sheet)).SingleOrDefault())).ToList();
            IEnumerable<ContentFile?> inputs = [.. language, contract, .. days.Select(day => day.Source)];
            build.Job($"translations/{language.Key}", inputs.OfType<ContentFile>(), job =>
            {
                var lines = new List<StringEntry>();
                foreach (var (sheet, source) in days)
                {
                    if (source is null)
                    {
                        job.Report(sheet, 0, $"There is no screenplay {ScreenplayOf(sheet)}.");
                    }
                    else if (screenplays.Read(source) is { } play)
                    {
                        lines.AddRange(Take(build, job, sheet, play));
                    }
                }

                job.Asset(LineTranslations.PathOf(language.Key), StringFile.Write(lines));
            });
        }
    }

    /// <summary>The story may go on in English from some day on, but not for a day in between.</summary>
    private static void NoteGaps(Build build, IGrouping<string, ContentFile> language)
    {
        foreach (var story in language.GroupBy(sheet => sheet.Path.Split('/')[3]))
        {
            // With sheets for days 1, 2 and 5 of seven, days 3 and 4 are noted, but 6 and 7 are
            // not.
            var last = story.Max(NumberOf);
            foreach (var day in build.Sources($"story/{story.Key}/*.chat").Where(day => NumberOf(day) < last).ExceptBy(story.Select(NumberOf), NumberOf))
            {
                build.Note($"{day.Origin}: warning: This day has no sheet in {language.Key}, though a later one has.");
            }
        }
    }

    /// <summary>12 for "day012".</summary>
    private static int NumberOf(ContentFile day) => int.Parse(day.Name.AsSpan("day".Length), CultureInfo.InvariantCulture);

    private static string ScreenplayOf(ContentFile sheet) => $"story/{sheet.Path.Split('/')[3]}/{sheet.Name}.chat";

    private static List<StringEntry> Take(Build build, Job job, ContentFile sheet, Screenplay play)
    {
        var known = Sheet.Read(sheet.ReadText(), (line, sentence) => job.Report(sheet, line, sentence));
        var taken = new List<StringEntry>();
        foreach (var source in Sheet.LinesOf(play))
        {
            // Each match is taken out of the dictionary, so what remains after the loop is stale.
            // A line left empty was never read and counts as missing. The mark is made from the
            // English text too, so an edited line can show up both as missing and as stale.
            if (!known.Remove(source.Mark, out var line))
            {
                build.Note($"{sheet.Origin}: warning: Line {source.Mark} is missing: {source.Text}");
            }
            else if (Sheet.FaultOf(source.Text, line.Text) is { } fault)
            {
                job.Report(sheet, line.Line, fault);
            }
            else
            {
                // The key is built from the screenplay's day, entry and English text; the sheet
                // supplies only the words.
                var key = LineTranslations.KeyOf(play.Day.Id, source.EntryId, source.Text);
                taken.Add(new StringEntry(LineTranslations.Table, key, line.Text, line.Line));
            }
        }

        foreach (var stale in known.Values)
        {
            build.Note($"{sheet.Origin}:{stale.Line}: warning: This line is stale: its English was edited or removed.");
        }

        return taken;
    }
}

/// <summary>Reads each screenplay once, however many languages ask. Its faults are the story step's to report.</summary>
internal sealed class Screenplays(ContentFile contractFile)
{
    /// <summary>
    /// A null result is stored as well, so a screenplay that failed is not compiled again for the
    /// next language.
    /// </summary>
    private readonly Dictionary<string, Screenplay?> _read = [];

    /// <summary>
    /// Parsed when the first screenplay is compiled, then kept for the others.
    /// </summary>
    private StoryContract Contract => field ??= StoryContract.Parse(contractFile.ReadText());

    private StoryCompiler Compiler => field ??= new StoryCompiler(Contract);

    public Screenplay? Read(ContentFile file)
    {
        if (!_read.TryGetValue(file.Path, out var play))
        {
            _read[file.Path] = play = Compiler.Compile(Contract.NameOf(StoryStep.PathOf(file)), file.ReadText()).Play;
        }

        return play;
    }
}
