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
        Array.ForEach([Day, "story/contract.json"], path => File.Copy(Path.Combine(ProjectFolders.Content, path), InContent(path)));
        SheetMaker.Refresh(InContent(""), "de", ["Marvane/day01"]);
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
        Assert.Empty(Build());
        Assert.Empty(_notes.ToString());

        Edit(Day, before, after);

        Assert.Empty(Build());
        Assert.Collection(
            _notes.ToString().Trim().Split('\n'),
            note => Assert.Contains($"is missing: {after.Replace("Wren: ", "", StringComparison.Ordinal)}", note, StringComparison.Ordinal),
            note => Assert.Matches(@"day01\.lines:\d+: warning: This line is stale", note));
    }

    [Theory]
    [InlineData("You're <PLAYER>?", "Sie sind es?", "has lost <PLAYER>")]
    [InlineData("One shoe?", "Ein <SCHUH>?", "The English has no <SCHUH>")]
    public void A_lost_or_invented_token_fails_the_build(string english, string translation, string problem)
    {
        Edit(Sheet, english, translation);

        Assert.Contains(problem, Assert.Single(Build()).ToString(), StringComparison.Ordinal);
    }

    [Fact]
    public void Refreshing_a_sheet_loses_no_translation()
    {
        Edit(Sheet, "One shoe?", "Ein Schuh?");
        Edit(Sheet, "So, no.", "Also nein.");
        Edit(Day, "One shoe?", "Two shoes?");

        Assert.True(SheetMaker.Refresh(InContent(""), "de", []));

        var sheet = File.ReadAllText(InContent(Sheet));
        Assert.Matches(@"# Wren: So, no\.\n\w{6} = Also nein\.\n", sheet);
        Assert.Matches(@"# Wren: Two shoes\?\n\w{6} =\n", sheet);
        Assert.EndsWith("= Ein Schuh?\n", sheet, StringComparison.Ordinal);
    }

    private string InContent(string path) => Path.Combine(_folder.Path, "content", path);

    private void Edit(string path, string before, string after) =>
        File.WriteAllText(InContent(path), File.ReadAllText(InContent(path)).Replace(before, after, StringComparison.Ordinal));

    private IReadOnlyList<Problem> Build() => Builder.Run(
        new BuildOptions(Path.Combine(_folder.Path, "content"), Path.Combine(_folder.Path, "out")) { Notes = _notes },
        [new TranslationStep()]).Problems;
}
