/*
 * Runs a small sample story through the steps of the content build and checks the problems they
 * report and the timelines and day records they write. The constructor lays out the sample content
 * with real models. A test changes that content where it needs to, then calls Build, which writes
 * the first day around the test's text, and reads the result through Beats, Caption and CuesOf.
 * Build has to come before Beats, which loads a timeline from the output folder. The scenes
 * written by hand are checked by the contract step alone.
 */
using System.Xml.Linq;
using ContentBuild.Checks;
using ContentBuild.Directing;
using ContentBuild.Frame;
using ContentBuild.Story;
using ContentBuild.Strings;
using Engine.Hosting;

namespace ContentBuild.Tests.Story;

/// <summary>A day of a few boxes and two people, built as the real ones are.</summary>
public sealed class DirectorTests : IDisposable
{
    /// <summary>
    /// The line at which the inserted text begins in the script that Day makes, after thirteen
    /// fixed lines. A line added or removed above the text there shifts this number.
    /// </summary>
    private const int Here = 14;

    /// <summary>
    /// The gap between DAY01 and DAY03 matters to the test of the day records. Each day has a
    /// handler of its own, so a scene of DAY01 that names Day42 names a handler the contract knows,
    /// but for another day.
    /// </summary>
    private const string Contract = """
        { "main": "Main", "cast": { "Player": 1, "You": 2, "Narrator": 3, "Wren": 4, "Dez": 5 },
          "targets": { "scene": { "type": "Till", "object": "SceneEvents", "methods": {} } },
          "days": { "DAY01": { "id": 1, "handler": "Day41CutSceneEventHandler", "start": 50, "clips": ["intro", "0_Homescreen"] },
                    "DAY03": { "id": 3, "handler": "Day42CutSceneEventHandler", "start": 50, "clips": ["intro"] } } }
        """;

    private static readonly string[] Art =
        ["art/people/wren.glb", "art/people/dez.glb", "art/clips/people_clips.glb", "art/props/table.glb"];

    /// <summary>
    /// The yard's cube is the wall of the failing directions. Taken as a unit cube about its
    /// position, it spans x 4.5 to 13.5, y 0 to 3 and z -0.05 to 0.05. The station "wall" at z 0 is
    /// therefore inside it, and "hidden" at z 0.6 is clear of it but behind it.
    /// </summary>
    private readonly SampleContent _content = new(
        ("story/contract.json", Contract),
        ("story/Main/day03.chat", Day(3, "")),
        ("stage/lights.xml", """<lights><outdoor><light name="day"/></outdoor></lights>"""),
        ("stage/cast/main.xml",
            """<cast><role name="Wren" from="art/people/wren" is="she"/><role name="Dez" from="art/people/dez"/></cast>"""),
        ("stage/places/yard.xml", """
            <place>
              <object position="9 1.5 0" scale="9 3 0.1"><MeshRenderer primitive="Cube"/></object>
              <station name="wall" at="9 0 0"/>
              <station name="hidden" at="9 0 0.6"/>
            </place>
            """),
        ("environments/main.xml", "<asset/>"),
        ("bundles/environments.xml", "<bundles/>"),
        ("data/stories/Main/days.xml", """<asset ruravEndLevel="4"><item><level levelId="1"/></item></asset>"""),
        ("data/stories/Main/content.xml", "<asset><config/></asset>"),
        ("sound/music/day_calm.ogg", ""),
        ("gameChatImages/hat.jpg", ""),
        ("vo/DAY01/60.ogg", ""),
        ("vo/DAY03/60.ogg", ""));

    public DirectorTests()
    {
        foreach (var path in Art)
        {
            // File.Copy makes no folders, so each path is first written as an empty file and then
            // overwritten with the real model.
            _content.Write(path, "");
            var source = Path.Combine(WorkingCopy.Root ?? "", "content", path);
            File.Copy(source, Path.Combine(_content.Options.ContentFolder, path), overwrite: true);
        }
    }

    public void Dispose() => _content.Dispose();

    [Theory]
    [InlineData("@put Wren hidden", Here - 1, "no camera can show this: Wren is hidden by the set")]
    [InlineData("@put Wren wall", Here, "Wren stands in a wall")]
    [InlineData("@put Wren right", 9, "Dez stands in Wren")]
    [InlineData("@put Wren sofa", Here, "yard has no station sofa; there are: middle,")]
    [InlineData("@prop tabel floor", Here, "who or what is tabel?")]
    [InlineData("@do Wren juggle", Here, "Wren has no clip juggle")]
    [InlineData("@insert table", Here, "table is not here")]
    [InlineData("@place moon", Here, "moon is no place")]
    [InlineData("@light neon", Here, "yard has no light neon")]
    public void A_direction_that_cannot_be_filmed_fails_at_its_line(string direction, int line, string sentence)
    {
        var problems = Build($"    {direction}");

        // Only the start of the sentence is compared, so a list such as that of the stations may
        // grow behind its first name without breaking a row.
        Assert.Contains(problems, problem =>
            problem.File.EndsWith("day01.chat", StringComparison.Ordinal) && problem.Line == line
                && problem.Sentence.StartsWith(sentence, StringComparison.Ordinal));
    }

    [Fact]
    public void Every_line_has_a_beat_of_its_own_and_none_repeats_the_shot_before()
    {
        // Speaker and words are the same three times, so beats merged by their text would show up
        // as fewer than three entries.
        Assert.Empty(Build("Wren: Again.\nWren: Again.\nWren: Again."));

        var beats = Beats().FindAll(beat => Caption(beat).EndsWith("Again.", StringComparison.Ordinal));
        var shots = beats.ConvertAll(beat => beat.Element("Shot")?.ToString());
        Assert.Equal(3, beats.DistinctBy(beat => (string?)beat.Attribute("entry")).Count());
        Assert.All(shots, shot => Assert.Contains("Wren", shot, StringComparison.Ordinal));
        // Pairs each shot with its successor, two pairs for three shots. The first and third may
        // be alike; only neighbours may not.
        Assert.DoesNotContain(shots.Zip(shots.Skip(1)), pair => pair.First == pair.Second);
    }

    [Fact]
    public void What_an_answer_changes_is_undone_where_the_branches_meet()
    {
        // Only the second answer sends Dez away and brings the table. Where the branches meet, the
        // stage has to be as the first answer left it.
        Assert.Empty(Build("* Stay\n* Send him off\n    @exit Dez\n    @put table floor\nTogether."));

        var meeting = Beats().Single(beat => Caption(beat).EndsWith("Together.", StringComparison.Ordinal));
        // Dez has to be put back before any other cue of his, while the table, which was not there
        // before the answers, gets nothing but its exit.
        Assert.Equal("Put", CuesOf(meeting, "Dez")[0]);
        Assert.Equal(["Exit"], CuesOf(meeting, "table"));
    }

    [Fact]
    public void People_look_at_whoever_they_name_and_not_at_the_last_speaker()
    {
        // The aunt speaks just before Wren, so a look at the last speaker would go to her instead
        // of Dez.
        Assert.Empty(Build("    @put Aunt back\n\"Yes,\" says the aunt. [by Aunt]\nWren: Dez! Over here."));

        var beat = Beats().Single(beat => Caption(beat).EndsWith("Over here.", StringComparison.Ordinal));
        var look = beat.Elements("Actor").Single(item => (string?)item.Attribute("of") == "Wren").Element("Look");
        Assert.Equal("Dez", (string?)look?.Attribute("to"));
    }

    [Theory]
    [InlineData("Mine.", "lines")]
    [InlineData("    @walk day\nMine.", "walk")]
    public void A_hand_written_beat_replaces_the_shot_of_its_line(string text, string timeline)
    {
        _content.Write("stage/places/street.xml", "<place/>");
        _content.Write("story/Main/day01.xml", """<staging><Beat line="Mine"><Shot from="1 2 3"/></Beat></staging>""");
        Assert.Empty(Build(text));

        var beat = Beats(timeline).Single(beat => Caption(beat).EndsWith("Mine.", StringComparison.Ordinal));
        // Single also proves that the computed shot is gone and does not stand beside the written
        // one.
        Assert.Equal("1 2 3", (string?)Assert.Single(beat.Elements("Shot")).Attribute("from"));
    }

    [Fact]
    public void Days_join_their_story_up_to_the_first_gap_and_the_tail_follows_them()
    {
        Assert.Empty(Build(""));

        var records = XElement.Load(Path.Combine(_content.Options.DataFolder, "data/stories/Main/days.xml"));
        // DAY02 is missing, so DAY03 does not join although its script exists. Level 1 takes its
        // title from the story, and level 2 is the tail, which has none and so ends in a bare
        // space here.
        var levels = records.Descendants("level").Select(level => $"{level.Attribute("levelId")?.Value} {level.Attribute("title")?.Value}");
        Assert.Equal(["1 Main/title_1", "2 "], levels);
        Assert.Null(records.Attribute("ruravEndLevel"));
    }

    [Fact]
    public void A_staged_day_needs_its_recordings()
    {
        // The script marks the line under == 60 with [voice], which is why a recording named 60 is
        // needed. DAY03 keeps its own, so just one problem may remain.
        _content.Delete("vo/DAY01/60.ogg");

        Assert.StartsWith("there is no recording vo/DAY01/60", Assert.Single(Build("")).Sentence, StringComparison.Ordinal);
    }

    /// <summary>
    /// The numbers are lines of the template written below: 2 is the handler's element and 3 the
    /// clip's. The misspelt "intor" gives two problems, an unknown clip at its own line and the
    /// missing "intro" at the handler, hence two rows with the same input.
    /// </summary>
    [Theory]
    [InlineData("Day42", "intro", Dressing.ReadOn, 2, "The handler of this day is Day41CutSceneEventHandler.")]
    [InlineData("Day41", "intor", Dressing.ReadOn, 3, "Nothing plays a clip \"intor\"")]
    [InlineData("Day41", "intor", Dressing.ReadOn, 2, "The clip \"intro\" is missing.")]
    [InlineData("Day41", "intro", "PauseForInput", 3, "days/Main/DAY01/intro never signals")]
    public void A_scene_that_is_written_by_hand_is_held_against_the_contract(
        string handler, string clip, string signal, int line, string sentence)
    {
        _content.Write("days/Main/DAY01/intro.xml", $"""<asset><Signal call="{signal}"/></asset>""");
        _content.Write("days/Main/DAY01.xml", $"""
            <template>
              <{handler}CutSceneEventHandler><cutSceneBaseData>
                <CutSceneClip id="{clip}" playableAsset="days/Main/DAY01/intro"/>
              </cutSceneBaseData></{handler}CutSceneEventHandler>
            </template>
            """);

        // The other steps stay out, so the scene that is checked is the one just written.
        var problems = Builder.Run(_content.Options, [new DayContractStep()]).Problems;

        Assert.Contains(problems, problem => problem.Line == line && problem.Sentence.StartsWith(sentence, StringComparison.Ordinal));
    }

    private static string Day(int number, string text) => $"""
        # Title
        @about A day.
        @recap It was a day.
        @cast Aunt wren she
        @home yard: Wren middle
        == 50
        Morning. [DAY {number}]
            @lua Variable["DAY"] = {number}
            @place yard: Dez right, Wren left
        == 60
        Dez: Listen. [voice]
        A hat. [IMG hat]
        Wren: Look at me.
        {text}
        {string.Concat(Enumerable.Repeat("Well?\n* This\n* That\nOne.\nTwo.\nThree.\nFour.\nFive.\n", 5))}
        END
        """;

    private static string Caption(XElement beat) => (string?)beat.Attribute("line") ?? "";

    /// <summary>
    /// Names of the cues in document order, gathered from all elements of that actor in the beat;
    /// empty if the actor has none.
    /// </summary>
    private static string[] CuesOf(XElement beat, string actor) =>
        [.. beat.Elements("Actor").Where(item => (string?)item.Attribute("of") == actor).Elements().Select(cue => cue.Name.LocalName)];

    /// <summary>
    /// Overwrites the script of DAY01 and runs the four steps in this order. Changes to other
    /// content have to be made before the call.
    /// </summary>
    private IReadOnlyList<Problem> Build(string text)
    {
        _content.Write("story/Main/day01.chat", Day(1, text));
        return Builder.Run(_content.Options, [new DirectorStep(), new StoryStep(), new StringsStep(), new DayContractStep()]).Problems;
    }

    private List<XElement> Beats(string timeline = "lines") =>
        [.. XElement.Load(Path.Combine(_content.Options.DataFolder, $"days/Main/DAY01/{timeline}.xml")).Descendants("Beat")];
}
