/*
 * Runs the strings step on small files in a temporary folder and checks the table it writes, its
 * count of missing translations and the faults it names. Build adds a language list and one
 * English table to the files of each test. Files directly under strings hold English, and those in
 * a subfolder belong to the locale it is named after. The reader of the package list is tested on
 * its own.
 */
using ContentBuild.Frame;
using ContentBuild.Packages;
using ContentBuild.Strings;
using Engine.Testing;

namespace ContentBuild.Tests;

public sealed class StringsStepTests : IDisposable
{
    private readonly TemporaryFolder _folder = new();
    private readonly StringWriter _notes = new();

    public void Dispose()
    {
        _folder.Dispose();
        _notes.Dispose();
    }

    [Fact]
    public void Several_files_feed_one_table_and_missing_translations_are_counted()
    {
        // Only the first equals sign divides key from text, so "1 + 1 = 2" survives whole, and the
        // backslash and n are passed on as two characters. The empty "buy =" counts as not
        // translated, which gives 1 for de, while ar has no file at all.
        var problems =
            Build(("shop.strings", "# prices\n[Home]\nbuy = 1 + 1 = 2\\nreally"), ("de/all.strings", "[Home]\nday = Tag {0}\nbuy ="));

        Assert.Empty(problems);
        Assert.Equal(
            "[Home]\nday = Day {0}\nbuy = 1 + 1 = 2\\nreally\n",
            File.ReadAllText(Path.Combine(_folder.Path, "out/data/strings/en.strings")));
        Assert.Equal("Strings: 2 in English. Not translated: 1 in de; all in ar.", _notes.ToString().Trim());
    }

    [Theory]
    [InlineData("shop.strings", "[Home]\nday = Again", "shop.strings:2: error: [Home] has \"day\" already, in content/strings/home.strings:2.")]
    [InlineData("shop.strings", "buy = Buy", "shop.strings:1: error: Name the table first")]
    [InlineData("shop.strings", "[Shop]\nbuy", "shop.strings:2: error: A line is either")]
    [InlineData("de/a.strings", "[Home]\ndya = Tag", "de/a.strings:2: error: There is no English text")]
    [InlineData("de/a.strings", "[Home]\nday = Tag {1}", "de/a.strings:2: error: The placeholders")]
    [InlineData("de/a.strings", "[Home]\nday = Tag {0", "de/a.strings:2: error: The placeholders")]
    [InlineData("de/a.strings", "[Home]\nday = Tag", "de/a.strings:2: error: The translation has lost {0}")]
    [InlineData("dk/a.strings", "[Home]\nday = Dag {0}", "dk/a.strings: error: \"dk\" is not a locale")]
    public void A_fault_is_named_with_file_and_line(string file, string text, string problem) =>
        Assert.StartsWith($"content/strings/{problem}", Assert.Single(Build((file, text))).ToString(), StringComparison.Ordinal);

    [Fact]
    public void The_package_list_forgives_a_doubled_line_but_not_a_conflicting_or_malformed_one()
    {
        var faulty = new List<int>();

        var files = PackagedFile.ReadList(
            "icons/x\nicons/x\nicons/x x bold\npictures/y\nicons/../y\nfonts/a @some/fonts/a/A.ttf", (line, _) => faulty.Add(line));

        Assert.Equal(
            [("icons/x.png", "@phosphor-icons/core"), ("fonts/a.ttf", "@some/fonts")], files.Select(file => (file.Path, file.Package)));
        Assert.Equal([3, 4, 5], faulty);
    }

    private IReadOnlyList<Problem> Build(params (string Path, string Text)[] files)
    {
        (string, string)[] always =
        [
            ("languages.xml", """<asset><locales><locale code="en"/><locale code="de"/><locale code="ar"/></locales></asset>"""),
            ("home.strings", "[Home]\nday = Day {0}"),
        ];
        // The fixed files are written first, so a test file with the same path would replace one.
        foreach (var (path, text) in always.Concat(files))
        {
            var file = new FileInfo(Path.Combine(_folder.Path, "content/strings", path));
            file.Directory!.Create();
            File.WriteAllText(file.FullName, text);
        }

        var options = new BuildOptions(Path.Combine(_folder.Path, "content"), Path.Combine(_folder.Path, "out")) { Notes = _notes };
        return Builder.Run(options, [new StringsStep()]).Problems;
    }
}
