/*
 * Tests a screenplay whose links are complete against limits of length, structure and syntax. Run
 * goes from the opening through each beat to the totals of the day. For a rule that does not hold,
 * Expect adds a fault to the shared list instead of stopping. A missing start section still breaks
 * off, since play.Start throws, and StoryCompiler turns that into a single fault.
 */
using System.Text.RegularExpressions;
using Engine.Conversations;
using static Game.DayPlay.Import.EntryFields;

namespace ContentBuild.Story;

/// <summary>The rules for authors, checked on a screenplay that could be read. All faults are reported at once.</summary>
internal sealed partial class ScreenplayChecks
{
    private const int LongestLine = 190;
    private const int LongestButton = 42;

    private readonly List<ScriptFault> _faults = [];

    public static List<ScriptFault> Run(Screenplay play, LuaSyntax lua)
    {
        var checks = new ScreenplayChecks();
        checks.CheckOpening(play);
        // Follows the links from the start regardless of conditions, so a beat counts as reachable
        // even if its condition never holds.
        var reached = play.Start.Reached();
        foreach (var beat in play.Beats)
        {
            checks.Expect(reached.Contains(beat), beat, "nobody can reach this line");
            checks.CheckWaysOn(beat);
            checks.CheckWords(beat);
            checks.CheckLua(beat, lua);
        }

        checks.CheckShape(play);
        return checks._faults;
    }

    /// <summary>
    /// Counts code points, so an emoji that takes two UTF-16 units is one character here.
    /// </summary>
    private static int Length(string text) => text.EnumerateRunes().Count();

    private void CheckOpening(Screenplay play)
    {
        var day = play.Day;
        var start = play.Start;
        Array.ForEach(day.Entries, id => Expect(play.Sections.ContainsKey($"{id}"), null, $"section {id} is missing"));
        Expect(play.Chapter.Length > 0, null, "the chapter title (# ...) is missing");
        Expect(start.Fields.GetValueOrDefault(DayNumber) == $"{day.Id}", start, $"the first line needs [DAY {day.Id}]");
        Expect(start.Script.Contains("Variable[\"DAY\"]", StringComparison.Ordinal), start, "the first line must set Variable[\"DAY\"]");
        Expect(
            !day.Waits || play.Menus.Exists(menu => menu.Prompt == start), start, "this handler starts with '...': begin with a question");
    }

    /// <summary>
    /// The three rules overlap: a beat with no links that does not end the day breaks all of them,
    /// while two plain lines that only lead to each other break just the first.
    /// </summary>
    private void CheckWaysOn(Beat beat)
    {
        Expect(beat.CanEndDay(), beat, "the day cannot end from here");
        Expect(beat.Links.Count > 0 || beat.EndsDay, beat, "dead end");
        Expect(beat.Links.Exists(link => !link.HasCondition) || beat.EndsDay, beat, "every way on has a condition");
    }

    private void CheckWords(Beat beat)
    {
        Expect(Length(beat.Text) <= LongestLine, beat, $"{Length(beat.Text)} characters; split the line");
        Expect(!UnknownToken().IsMatch(beat.Text), beat, "unknown <token>");
        Expect(!beat.Button.Replace("<DOGNAME>", "", StringComparison.Ordinal).Contains('<'), beat, "a button shows only <DOGNAME>");
        Expect(Length(beat.Button) <= LongestButton, beat, "the button is too long");
        Expect(beat.IsSilent == (beat.Actor == Beat.Stage), beat, "actor Player never speaks");
        Expect(!beat.HasVoice || beat.Actor is not (Beat.Hero or Beat.Narrator), beat, "hero and narrator are not recorded");
        Expect(!beat.Fields.ContainsKey(Picture) || beat.Text != LineReader.StatCaption, beat, "a picture needs a caption");
    }

    private void CheckLua(Beat beat, LuaSyntax lua)
    {
        // A condition is an expression and not a statement, so it needs "return" in front to be
        // parsed as a chunk.
        foreach (var code in new[] { beat.Script, beat.HasCondition ? $"return {beat.Condition}" : "" }.Where(code => code.Length > 0))
        {
            var error = lua.ErrorIn(code);
            Expect(error is null, beat, $"this is not Lua: {error}");
        }
    }

    private void CheckShape(Screenplay play)
    {
        foreach (var (prompt, answers) in play.Menus)
        {
            Expect(answers.Count is >= 2 and <= 4, prompt, "a menu has two to four answers");
            Expect(answers.Exists(answer => !answer.IsPaid && !answer.HasCondition), prompt, "one answer must be free for everybody");
        }

        Expect(play.Beats.Count is >= 45 and <= 110, null, $"{play.Beats.Count} entries; a day has 45 to 110");
        Expect(play.Menus.Count is >= 4 and <= 7, null, $"{play.Menus.Count} menus; a day has 4 to 7");
        Expect(play.Beats.Exists(beat => beat.Fields.ContainsKey(Picture)), null, "no picture message");
        Expect(play.Beats.Exists(beat => beat.HasVoice), null, "no voice line");
    }

    private void Expect(bool holds, Beat? where, string otherwise)
    {
        if (!holds)
        {
            _faults.Add(new ScriptFault(where?.Line ?? 1, otherwise));
        }
    }

    /// <summary>
    /// Matches a "&lt;" that does not open a listed token: "&lt;PLAYER&gt;" and "&lt;/b&gt;" pass,
    /// while "&lt;NAME&gt;" and the bare sign in "a &lt; b" are faults.
    /// </summary>
    [GeneratedRegex("<(?!PLAYER>|BABY>|LAST_BILL>|DOGNAME>|/?[bi]>)")]
    private static partial Regex UnknownToken();
}
