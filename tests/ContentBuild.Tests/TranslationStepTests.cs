/*
 * Tests how translation sheets follow a day's script, using a real day copied to a temporary
 * folder. The constructor has SheetMaker write the German sheet and fills it with the English
 * text, so every test starts from a complete translation. Tests then change script or sheet
 * through Edit and either build or refresh again. Faults that stop the build come back as
 * problems, while missing and stale lines are only warnings in the notes.
 */
using ContentBuild.Frame;
using ContentBuild.Translations;
using Engine.Testing;

namespace ContentBuild.Tests;

public sealed class TranslationStepTests : IDisposable
{
    private const string Day = "story/Marvane/day01.chat";
    private const string Sheet = "story/translations/de/Marvane/day01.lines";

    private readonly TemporaryFolder _folder = new();
    private readonly StringWriter _notes = new();

    /// <summary>The first day, with a sheet whose translator has copied every line.</summary>
    public TranslationStepTests()
    {
        Directory.CreateDirectory(InContent("story/Marvane"));
        Directory.CreateDirectory(InContent("strings/de"));
        Array.ForEach([Day, "story/contract.json"], Take);
        SheetMaker.Refresh(InContent(""), "de", ["Marvane/day01"]);
        // A fresh sheet has two lines for each text, such as "# Wren: So, no." and an id with an
        // equals sign. The part behind the first colon and space becomes the translation, and the
        // comment line is dropped.
        var pairs = File.ReadAllLines(InContent(Sheet)).Chunk(2);
        File.WriteAllLines(InContent(Sheet), pairs.Select(pair => $"{pair[1]} {pair[0].Split(": ", 2)[1]}"));
    }

    public void Dispose()
    {
        _folder.Dispose();
        _notes.Dispose();
    }

    [Theory]
    [InlineData("Wren: One shoe?", "Wren: Two shoes?")]
    [InlineData("Bed 11 is made.", "Bed 11 is empty.")]
    public void An_edited_line_is_reported_as_missing_and_stale_even_where_its_id_is_fixed(string before, string after)
    {
        // A clean first build proves that the later notes come from the edit alone.
        Assert.Empty(Build());
        Assert.Empty(_notes.ToString());

        Edit(Day, before, after);

        Assert.Empty(Build());
        Assert.Collection(
            _notes.ToString().Trim().Split('\n'),
            note => Assert.Contains($"is missing: {after.Replace("Wren: ", "", StringComparison.Ordinal)}", note, StringComparison.Ordinal),
            note => Assert.Matches(@"day01\.lines:\d+: warning: This line is stale", note));
    }

    /// <summary>
    /// Tokens are counted and not just looked for: in the second row one &lt;BABY&gt; is left, but
    /// the English has two.
    /// </summary>
    [Theory]
    [InlineData("You're <PLAYER>?", "Sie sind es?", "has lost <PLAYER>")]
    [InlineData("<BABY>. The name is <BABY>.", "<BABY>.", "has lost <BABY>")]
    [InlineData("One shoe?", "Ein <SCHUH>?", "has a <SCHUH> too many")]
    public void A_lost_or_invented_token_fails_the_build(string english, string translation, string problem)
    {
        Edit(Sheet, english, translation);

        Assert.Contains(problem, Assert.Single(Build()).ToString(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_day_without_a_sheet_is_reported_only_before_the_last_translated_one()
    {
        // Sheets exist for day01 and day010, so day02 is reported and day011, behind the last
        // sheet, is not. This needs the days in order of number, since as text day010 would come
        // before day02.
        Array.ForEach(["day02", "day010", "day011"], name => Take($"story/Marvane/{name}.chat"));
        SheetMaker.Refresh(InContent(""), "de", ["Marvane/day010"]);

        Build();

        Assert.Matches(@"day02\.chat: warning: This day has no sheet in de", Assert.Single(_notes.ToString().Split('\n'), IsAboutDays));
        static bool IsAboutDays(string note) => note.Contains("no sheet", StringComparison.Ordinal);
    }

    [Fact]
    public void Refreshing_a_sheet_loses_no_translation()
    {
        Edit(Sheet, "One shoe?", "Ein Schuh?");
        Edit(Sheet, "So, no.", "Also nein.");
        Edit(Day, "One shoe?", "Two shoes?");

        // No day is named, yet the existing sheet is refreshed.
        Assert.True(SheetMaker.Refresh(InContent(""), "de", []));

        var sheet = File.ReadAllText(InContent(Sheet));
        Assert.Matches(@"# Wren: So, no\.\n\w{6} = Also nein\.\n", sheet);
        Assert.Matches(@"# Wren: Two shoes\?\n\w{6} =\n", sheet);
        // The old translation has no English line any more and is kept at the end of the sheet,
        // while the new line starts empty.
        Assert.EndsWith("= Ein Schuh?\n", sheet, StringComparison.Ordinal);
    }

    [Fact]
    public void A_language_that_the_game_lacks_gets_no_sheets()
    {
        Assert.False(SheetMaker.Refresh(InContent(""), "DE", ["Marvane/day01"]));

        Assert.False(Directory.Exists(InContent("story/translations/DE")));
    }

    private string InContent(string path) => Path.Combine(_folder.Path, "content", path);

    private void Take(string path) => File.Copy(Path.Combine(ProjectFolders.Content, path), InContent(path));

    /// <summary>
    /// Replaces every occurrence, and changes nothing, without failing, if the text is not found.
    /// </summary>
    private void Edit(string path, string before, string after) =>
        File.WriteAllText(InContent(path), File.ReadAllText(InContent(path)).Replace(before, after, StringComparison.Ordinal));

    private IReadOnlyList<Problem> Build() => Builder.Run(
        new BuildOptions(Path.Combine(_folder.Path, "content"), Path.Combine(_folder.Path, "out")) { Notes = _notes },
        [new TranslationStep()]).Problems;
}
