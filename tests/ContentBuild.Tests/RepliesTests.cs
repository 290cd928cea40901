/*
 * Tests the reader and the check for scripted replies. Read parses a small book, made of the fixed
 * beginning in Start and the text of the case, and the tests then look at the book or run a
 * RepliesCheck on the reader. The check reports through the callback that the reader was given, so
 * problems from both end up in the same list.
 */
using ContentBuild.Companion;
using ContentBuild.Frame;

namespace ContentBuild.Tests;

public sealed class RepliesTests
{
    private const string Start = "secret until 16: Ottilie\nspell do not: dont\nspell: really\nwords kin: mum, old dad\n== hello\nhears: hi\n[warm] Hi!\n";

    [Theory]
    [InlineData("[warm after 15] Ask Ottilie.", "\"Ottilie\" gives away day 16")]
    [InlineData("[grumpy] No.", "There is no expression \"grumpy\"")]
    [InlineData("[warm wave] No.", "There is no gesture \"wave\". There are: wave_hi.")]
    [InlineData("[warm ~spin] No.", "There is no move script \"spin\"")]
    [InlineData("[warm #noon] No.", "There is no tag \"#noon\"")]
    [InlineData("[warm] Hi, {player}.", "There is no placeholder \"{player}\"")]
    [InlineData("[warm after 9 before 9] No.", "There is no day")]
    [InlineData("[warm after] No.", "\"\" is not a number")]
    [InlineData("[sad] Hi!", "She says this elsewhere already")]
    [InlineData("No brackets.", "\"No brackets.\" begins no line")]
    [InlineData("== tells\ndoes: gossip\n[warm] Oh.", "There is no act or kind \"gossip\"")]
    [InlineData("hears: my @family", "No \"words family:\"")]
    [InlineData("hears: not really/hi", "\"really\" counts as nothing")]
    [InlineData("move spin: 0.5 twirl 20", "There is no channel \"twirl\"")]
    [InlineData("== empty", "The topic has no reply")]
    [InlineData("> [warm] And Ottilie?", "\"Ottilie\" gives away day 16")]
    [InlineData(">> [warm] And?", "There is no reply above that this line could go on with")]
    [InlineData("> well / yes", "A reply is written")]
    public void A_mistake_is_named_at_its_line(string line, string sentence)
    {
        var problems = new List<string>();
        var reader = Read(line, problems);

        // The names passed in are the ones that exist, so "wave_hi" is known and "wave" is not.
        // The result of Run is ignored, since it lists what no reply uses, and that is not a
        // problem.
        _ = new RepliesCheck(reader, ["wave_hi"], ["nod"], ["news"]).Run();

        Assert.StartsWith($"8: {sentence}", Assert.Single(problems), StringComparison.Ordinal);
    }

    [Fact]
    public void Phrases_are_spelled_and_multiplied_out_and_what_no_reply_uses_is_named()
    {
        var reader = Read("hears: Don't call/ring* .. @kin |", []);

        // "Don't" is spelled "do not", then two verbs times two words for kin make four phrases,
        // the verb changing slowest. Index 1 is used because "hi" from Start is phrase 0.
        Assert.Equal(
            ["do not call .. mum |", "do not call .. old dad |", "do not ring* .. mum |", "do not ring* .. old dad |"],
            reader.Book.Topics[0].Hears[1]);
        Assert.Contains("No reply uses the gesture \"wave_hi\".", new RepliesCheck(reader, ["wave_hi"], [], []).Run());
    }

    [Fact]
    public void A_reply_leads_to_others_which_hold_on_the_same_days()
    {
        var reader = Read("[warm after 3] A walk?\n> yes / ok: [warm] Shoes!\n>> [warm after 5] Both.\n> [warm] Or not.", []);

        var walk = reader.Book.Topics[0].Replies[1];
        // One > leads on from the walk and >> from the line with one >. The last line returns to a
        // single >, so it is a second way on from the walk.
        Assert.Equal(["Shoes!", "Or not."], walk.Next.ConvertAll(next => next.Text));
        Assert.Equal(["yes", "ok"], walk.Next[0].Likes);
        // "Shoes!" names no day and takes the 3 from the reply above it, while the line below sets
        // its own 5.
        Assert.Equal((3, 5), (walk.Next[0].After, walk.Next[0].Next[0].After));
    }

    private static RepliesReader Read(string lastLine, List<string> problems)
    {
        var reader = new RepliesReader((_, line, sentence) => problems.Add($"{line}: {sentence}"));
        reader.Read(new ContentFile("a.replies", "", ""), Start + lastLine);
        return reader;
    }
}
