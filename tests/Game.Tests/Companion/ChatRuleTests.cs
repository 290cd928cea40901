/*
 * Checks the chat's small rules without opening it: reading settings, choosing chips, ordering
 * Devanagari signs, removing emoji and asking for script fonts. Each test passes values to one
 * static method and compares the result; the harness runs an empty scene around them.
 */
using Engine.Testing;
using Engine.Text;
using Game.Companion;
using Game.Companion.Panel;
using Game.Companion.Typing;
using Game.Companion.Wire;

namespace Game.Tests.Companion;

public sealed class ChatRuleTests : IDisposable
{
    private readonly GameHarness _game = GameHarness.StartScene("<scene/>");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_override_changes_only_the_settings_that_it_gives_sensible_values()
    {
        // Trailing slashes are cut, layer 40 ends at 31, a maxChapter of 0 leaves 120, and enabled
        // 2 counts as true. An empty character name is ignored, but an empty scene avatar name is
        // accepted.
        var settings = CompanionSettings.From("""
            {"workerUrl":"http://elsewhere//","avatarLayer":40,"maxChapter":0,"enabled":2,"characterName":"","sceneAvatarName":""}
            """);

        Assert.Equal(("http://elsewhere", true), (settings.WorkerUrl, settings.Enabled));
        Assert.Equal((31, 120), (settings.AvatarLayer, settings.MaxChapter));
        Assert.Equal(("RIVIR", ""), (settings.CharacterName, settings.SceneAvatarName));
    }

    /// <summary>
    /// "Any" is always shown. Morning and night find a chip of their own in the list; afternoon and
    /// evening have none, so a built-in one fills in.
    /// </summary>
    [Theory]
    [InlineData("morning", "Any|Up early")]
    [InlineData("afternoon", "Any|Afternoon, Rivir")]
    [InlineData("evening", "Any|Evening, Rivir")]
    [InlineData("night", "Any|Up late")]
    public void Chips_follow_the_time_of_day(string time, string labels)
    {
        AumiChip[] chips = [new("Any", "", "always"), new("Up early", "", "morning"), new("Up late", "", "night")];

        Assert.Equal(labels, string.Join('|', AumiChatManager.ChipsFor(time, chips).Select(chip => chip.Label)));
    }

    /// <summary>
    /// In the first row the vowel sign U+093F moves in front of consonant, virama and consonant
    /// together. A virama with no consonant before it stays outside the cluster, and a sign that
    /// follows no Devanagari consonant stays put.
    /// </summary>
    [Theory]
    [InlineData("\u0915\u094D\u0937\u093F", "\u093F\u0915\u094D\u0937")]
    [InlineData("\u0915\u093F\u0915\u093F", "\u093F\u0915\u093F\u0915")]
    [InlineData("\u091C\u093C\u094D\u0930\u093C\u093F", "\u093F\u091C\u093C\u094D\u0930\u093C")]
    [InlineData("\u094D\u0915\u093F", "\u094D\u093F\u0915")]
    [InlineData("\u093Fa\u093F", "\u093Fa\u093F")]
    public void The_sign_I_goes_before_its_cluster_and_the_layout_still_gets_the_logical_text(string text, string ordered)
    {
        var shown = AumiIndic.ForDisplay(text);

        Assert.Equal((ordered, text), (shown, TextOrigin.Of(shown)));
    }

    [Theory]
    [InlineData(" 🙂 ❤️ ", "")]
    [InlineData("1️⃣ → €5 für ü 👨‍👩‍👧", "1  €5 für ü")]
    public void Emoji_are_taken_out(string typed, string sent) => Assert.Equal(sent, AumiChatPanel.StripEmoji(typed));

    /// <summary>
    /// Latin and Korean ask for nothing, half-width katakana for Japanese. The packs come as "hi
    /// ru" although the Cyrillic word stands first.
    /// </summary>
    [Theory]
    [InlineData("Привет नमस्ते", "hi ru")]
    [InlineData("ｶﾀｶﾅ", "ja")]
    [InlineData("안녕 hello", "")]
    public void A_text_asks_for_the_fonts_of_its_scripts(string text, string packs)
    {
        AumiScriptFonts.EnsureFor(text);

        Assert.Equal(packs, string.Join(' ', AumiScriptFonts.Requested));
    }
}
