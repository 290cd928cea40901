/*
 * Runs real builds over small folders of sample content and judges them by the problems they
 * report, the jobs they ran and the files they leave. A test fills a SampleContent, calls its
 * Build and then looks into the output folders or the catalogue. A second Build on the same object
 * works on the same output folder, and so the tests can see what is carried over for unchanged,
 * deleted or faulty input. The two steps at the end go in front of the standard ones where a test
 * needs jobs of its own.
 */
using ContentBuild.Frame;

namespace ContentBuild.Tests;

public sealed class BuildTests
{
    /// <summary>
    /// The script is loaded together with the template, while the @ marks a reference that is
    /// loaded later. The bundle test relies on the difference: day-one must depend on people, but
    /// not on day-two.
    /// </summary>
    private const string Day =
        """<template><object name="Day"><SampleDay script="people/wren" next="@days/two/day"/></object></template>""";

    [Theory]
    [InlineData("a/*.png", "a/b.png", true)]
    [InlineData("a/*.png", "a/b/c.png", false)]
    [InlineData("a/**", "a/b/c.png", true)]
    [InlineData("a/**", "ab/c.png", false)]
    [InlineData("a/*/**", "a/b.png", false)]
    [InlineData("a/**/*.chat", "a/b.chat", true)]
    [InlineData("**/day0?.*", "a/b/day010.chat", false)]
    public void Patterns_keep_to_their_folders(string pattern, string path, bool matches) =>
        Assert.Equal(matches, Glob.Matches(pattern, path));

    [Fact]
    public void Only_what_changed_is_made_again_and_what_is_gone_is_removed()
    {
        using var content =
            new SampleContent(("a.loud", "a"), ("deep/b.loud", "b"), ("c.txt", "c"), ("server/d.txt", "d"), ("README.md", ""));
        Assert.Empty(content.Build(new Shout()).Problems);
        // The list is exact, so README.md must not get in, and server/d.txt must go to the server
        // folder alone, without its server/ prefix.
        Assert.Equal(["a.txt", "c.txt", "catalogue.json", "deep/b.txt"], Folders.List(content.Options.DataFolder));
        Assert.Contains("d.txt", Folders.List(content.Options.ServerFolder));

        var second = content.Build(new Shout());
        Assert.Equal((0, 0), (second.JobsRun.Count, second.FilesChanged));

        content.Write("a.loud", "again");
        // Other jobs may run again as well, so the names are narrowed to those of Shout. The job
        // for deep/b must not be among them.
        Assert.Equal(["shout/a"], content.Build(new Shout()).JobsRun.Where(name => name.StartsWith("shout", StringComparison.Ordinal)));
        Assert.Equal("AGAIN", File.ReadAllText(Path.Combine(content.Options.DataFolder, "a.txt")));

        content.Delete("deep/b.loud");
        content.Build(new Shout());
        // The folder deep held nothing but b.txt, so it has to go together with its last file.
        Assert.Empty(Directory.GetDirectories(content.Options.DataFolder));
    }

    /// <summary>
    /// The number is the line on which the problem must be reported, counted from 1. The cases put
    /// a line break before the mistake, so that a build that blamed the start of the file would
    /// fail.
    /// </summary>
    [Theory]
    [InlineData("a.xml", "<scene><object>\n<Nonsense/></object></scene>", 2, "no component \"Nonsense\"")]
    [InlineData("a.xml", "<scene><object>\n<SampleDay colour='red'/></object></scene>", 2, "no field \"colour\"")]
    [InlineData("a.xml", "<scene><object><SampleDay>\n<on event='Ended' method='Fly'/></SampleDay></object></scene>", 2, "no public method Fly")]
    [InlineData("a.xml", "<scene><object>\n<Picture sprite='art/lost'/></object></scene>", 2, "\"art/lost\"")]
    [InlineData("a.xml", "<scene><object>\n<SampleDay next='@days/lost'/></object></scene>", 2, "no file at \"@days/lost\"")]
    [InlineData("a.xml", "<scene><object>\n<SampleDay tables='@people/wren'/></object></scene>", 2, "holds no SampleTable")]
    [InlineData("a.xml", "<scene><object>\n<SampleDay next='people/wren'/></object></scene>", 2, "write \"@people/wren\"")]
    [InlineData("a.xml", "<scene><object>\n<SampleDay script='people/wren'/></object></scene>", 2, "comes later, in the bundle \"people\"")]
    [InlineData("a.xml", "<asset\ntype='SampleTable' goal='far'/>", 2, "not a whole number")]
    [InlineData("a.xml", "<fragment>\n<object>\n</fragment>", 3, "does not match")]
    [InlineData("bundles/z.xml", "<bundles>\n<bundle name='z' files='peple/**'/></bundles>", 2, "No file matches \"peple/**\"")]
    [InlineData("bundles/z.xml", "<bundles>\n<bundle name='z' files='people/w*'/></bundles>", 2, "already in the bundle \"people\"")]
    [InlineData("bundles/z.xml", "<bundle name='../z' files='people/**'/>", 1, "\"../z\" is not")]
    [InlineData("server/remote/a.json", "{\n\"gems\" 4}", 2, "invalid")]
    public void A_mistake_fails_every_build_with_its_file_and_line(string path, string text, int line, string words)
    {
        using var content = new SampleContent(
            ("people/wren.txt", "Wren"), ("bundles/people.xml", "<bundle name='people' files='people/**'/>"), (path, text));

        // The second build finds nothing changed, yet must report the mistake again; a result kept
        // from the first must not hide it. Assert.Single also rules out further problems that
        // merely follow from the first.
        Assert.All([content.Build(), content.Build()], result =>
        {
            var problem = Assert.Single(result.Problems);
            Assert.Equal(("content/" + path, line), (problem.File, problem.Line));
            Assert.Contains(words, problem.Sentence);
        });
    }

    [Fact]
    public void Bundles_depend_on_what_their_documents_load_and_come_out_the_same_anywhere()
    {
        (string, string)[] files =
        [
            ("days/one/day.xml", Day),
            ("days/two/day.xml", "<template><object/></template>"),
            ("people/wren.txt", "Wren"),
            ("people/notes.txt", "stays"),
            ("bundles/all.xml", """
                <bundles>
                  <bundle each="days/*" name="day-{name}" labels="Day_{name}" files="days/{name}/**, vo/{name}/**"/>
                  <bundle name="people" files="people/**" except="people/notes.*"/>
                </bundles>
                """),
        ];
        using var here = new SampleContent(files);
        // The same files are written in reverse order, and one gets another date. Equal hashes at
        // the end show that neither finds its way into the catalogue.
        using var there = new SampleContent([.. files.Reverse()]);
        File.SetLastWriteTime(Path.Combine(there.Options.ContentFolder, "people/wren.txt"), new DateTime(2011, 1, 1));

        Assert.Empty(here.Build().Problems);
        there.Build();

        Assert.Equal(
            ["day-one Day_one people", "day-two Day_two", "people"],
            here.Catalogue.Bundles.Select(bundle => string.Join(' ', [bundle.Name, .. bundle.Labels, .. bundle.Dependencies])));
        // The except pattern keeps notes.txt out of the people bundle, so it stays a loose file in
        // the data folder.
        Assert.Equal(["catalogue.json", "people/notes.txt"], Folders.List(here.Options.DataFolder));
        Assert.Equal(here.Catalogue.Hash, there.Catalogue.Hash);
    }

    [Fact]
    public void What_the_machine_lacks_is_the_only_complaint_and_leaves_the_last_results()
    {
        using var content = new SampleContent(("a.txt", "a"));
        content.Build();
        content.Write("a.xml", "<scene><object><Picture sprite='icons/x'/></object></scene>");

        var result = content.Build(new Offline());

        // The lost picture in a.xml is a real mistake, but it must stay unmentioned while a need
        // of the machine is unmet. The last build, without Offline, does report it.
        Assert.Equal("content/a.txt: error: No connection.", Assert.Single(result.Problems).ToString());
        Assert.Contains("a.txt", Folders.List(content.Options.DataFolder));
        Assert.Contains("icons/x", Assert.Single(content.Build().Problems).Sentence, StringComparison.Ordinal);
    }

    /// <summary>
    /// Fails with the exception that stands for a need of the machine. The problem names
    /// content/a.txt because that is the file the job claims.
    /// </summary>
    private sealed class Offline : BuildStep
    {
        public override void Run(Build build) =>
            build.Job("icons", build.Claim("a.txt"), _ => throw new UnmetNeedException("No connection."));
    }

    private sealed class Shout : BuildStep
    {
        public override void Run(Build build)
        {
            foreach (var file in build.Claim("**/*.loud"))
            {
                // With one job per file, and that file as its input, a change to a.loud leaves the
                // job of deep/b alone.
                build.Job($"shout/{file.Address}", [file], job => job.Asset(file.Address + ".txt", file.ReadText().ToUpperInvariant()));
            }
        }
    }
}
