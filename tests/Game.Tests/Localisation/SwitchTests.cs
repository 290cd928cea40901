/*
 * Changing the language in the middle of play has to reach the lines, names and answers already on
 * screen without disturbing the day. The tests play to a choice, switch, and compare the texts on
 * show before and after. They also cover the banner about a story that goes on in English, and the
 * naming of a day that was saved in another language.
 */
using Engine.Conversations;
using Engine.Languages;
using Engine.Objects;
using Engine.Testing;
using Game.Accounts.Screens;
using Game.Base.Saves;
using Game.Localisation;
using Game.Tests.Support;
using Rig.Languages;
using Rig.Playing;

namespace Game.Tests.Localisation;

public sealed class SwitchTests
{
    /// <summary>
    /// The banner counts only while it exists, so it has to be looked for during play and not
    /// afterwards.
    /// </summary>
    private static bool IsToldOfEnglish => Finder.All<PassingBanner>().Count > 0;

    [Theory]
    [InlineData("ru")]
    [InlineData("ja")]
    [InlineData("ar")]
    public void With_a_menu_open_the_lines_the_names_and_the_answers_change_and_the_day_goes_on(string code)
    {
        using var play = Playthrough.AtHome(1);
        play.Player.PlayToChoice();
        play.Game.Wait(1);
        var answers = Dialogue.CurrentState!.Responses.Length;
        var english = ChatTexts();
        // Makes sure that the speaker's name was among the English texts; if nothing had been
        // collected, the comparison after the switch would pass for no reason.
        Assert.Contains("Wren", english, StringComparer.OrdinalIgnoreCase);

        play.Game.SwitchLanguage(code);
        play.Game.Wait(1);

        // No text may be left over from English. ChatTexts passes over labels with fewer than two
        // letters, so bare numbers and signs, which look alike in both languages, do not count.
        Assert.Empty(ChatTexts().Intersect(english));
        Assert.Contains(StringTables.Get(Actor.CastTable, "Wren"), ChatTexts(), StringComparer.OrdinalIgnoreCase);
        Assert.Equal(answers, Dialogue.Ui!.Menu!.Buttons.Count(answer => Player.CanTap(answer.Owner)));
        Assert.Empty(Proofreader.Faults());

        play.Game.SwitchLanguage("en");
        play.Game.Wait(1);
        // Only the last texts are asked for, as many as there are answers plus one before them:
        // with three answers, the last four.
        Assert.Subset(ChatTexts().ToHashSet(), english.TakeLast(answers + 1).ToHashSet());

        play.Game.SwitchLanguage(code);
        play.Player.PlayToCard();
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_player_is_told_once_that_the_story_goes_on_in_English()
    {
        using var play = Playthrough.AtHome(3);
        play.Game.SwitchLanguage("ru");
        Assert.False(IsToldOnTheWayToAChoice());

        // Day 3 brings no banner in Russian and day 4 does. After the restart day 5 must stay
        // silent, so having been told is remembered beyond the running game.
        play.Player.JumpToDay(4);
        Assert.True(IsToldOnTheWayToAChoice());
        play.Game.StepUntil(() => !IsToldOfEnglish);

        play.Game.Restart();
        play.Player.ReachHome();
        play.Player.JumpToDay(5);
        Assert.False(IsToldOnTheWayToAChoice());

        bool IsToldOnTheWayToAChoice()
        {
            // Stops at the banner or the menu, whichever comes first, so false means that a choice
            // was reached with no banner on the way.
            play.Player.PlayUntil(() => IsToldOfEnglish || Dialogue.IsMenuOpen);
            return IsToldOfEnglish;
        }
    }

    [Theory]
    [InlineData("10日目", "Tag 10")]
    [InlineData("Epilogue", "Epilogue")]
    public void A_day_saved_in_another_language_is_named_in_this_one(string saved, string shown)
    {
        using var play = Playthrough.AtHome(2);
        play.Game.SwitchLanguage("de");
        var dayKey = RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, Rurav.Marvane);
        // The save holds the day both as a name and as the number 10. "10日目" is named anew as "Tag
        // 10", while "Epilogue" keeps its name despite the number.
        var save = new Dictionary<string, string> { ["current_s_day"] = saved, [dayKey] = "10" };

        Assert.Equal(shown, SaveSummary.OfCloud(save, save).Day, ignoreCase: true);
    }

    /// <summary>Every label with words in it.</summary>
    private static List<string> ChatTexts() =>
        [.. Proofreader.ShownLabels().Select(label => label.ShownText).Where(text => text.Count(char.IsLetter) > 1)];
}
