/*
 * Checks what a chat bubble shows and what it does to the player's stats: badges, names, bills,
 * portraits, layout, captions, and finally the slot reel. Most tests have ScriptedChat say a line
 * with stat fields and then inspect the returned bubble, with Give and Value setting and reading
 * the stats. Waiting matters, because layout and gains need some time to settle. Stats, saved
 * preferences and the dialogue language are shared state, so tests set those they depend on.
 */
using System.Globalization;
using Engine.Conversations;
using Engine.Languages;
using Engine.Storage;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Bubbles;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Support;
using static Game.Tests.DayPlay.Stats.ScriptedChat;

namespace Game.Tests.DayPlay.Stats;

public sealed class BubbleTests
{
    [Fact]
    public void A_line_shows_its_change_and_applies_it_once()
    {
        // Thousands are shortened with halves going to the even number: 1500 becomes 2K, and so
        // does 2500. The last column says whether the dialogue variable already equals the new
        // stat, which holds for losses and not for gains.
        using var chat = new ScriptedChat();
        (string Stat, int Change, string Badge, int From, int To, bool VariableFollows)[] cases =
        [
            ("CASH", -250, "<color=#FF4444>-250</color>", 300, 50, true),
            ("CASH", -1500, "<color=#FF4444>-2K</color>", 2000, 500, true),
            ("CASH", 2500, "<color=#FFFFFF>+2K</color>", 300, 2800, false),
            ("HP", -5, "<color=#FFEE7A>-5</color>", 80, 75, true),
            ("HP", 20, "<color=#FFFFFF>+20</color>", 70, 90, false),
            ("DIAMOND", -3, "<color=#FF4444>-3</color>", 10, 7, true),
        ];
        Assert.All(cases, row =>
        {
            Give(row.Stat, row.From);
            // POWER=0 is added to each line and must produce no badge, or the check for a single
            // live one fails.
            var bubble = chat.Say("Narrator", "So it goes.", $"{row.Stat}={row.Change} POWER=0");
            chat.Game.Wait(2);
            Assert.Equal(row.Badge, Assert.Single(bubble.parameterUIElements, badge => badge.IsLive).valueText.Text);

            // Redrawing must not apply the change again: cash that went from 300 to 50 has to stay
            // at 50.
            bubble.Relocalize();
            bubble.UpdateFields(bubble.subtitle!, applyChanges: false); // A line was just said.
            Assert.Equal((row.To, row.VariableFollows), (Value(row.Stat), Dialogue.Variables.GetInt(row.Stat) == row.To));
        });
    }

    /// <summary>
    /// These fields come from no spoken line. The health gain of 15 is shown as a percentage but
    /// not paid, while the cash loss of 12 is taken.
    /// </summary>
    [Fact]
    public void A_badge_without_a_line_takes_losses_but_pays_no_gains()
    {
        using var chat = new ScriptedChat();
        var bubble = chat.Say("Narrator", "Soup.");
        var (health, cash) = (Value(StatId.Hp), Value(StatId.Cash));

        bubble.UpdateFields(Fields("Soup.", "HP=15 CASH=-12"), backgroundType: "");

        Assert.Equal("<color=#44FF44>15%</color>", bubble.parameterUIElements[0].valueText.Text);
        Assert.Equal((health, cash - 12), (Value(StatId.Hp), Value(StatId.Cash)));
    }

    [Fact]
    public void A_gain_flies_from_its_badge_to_its_counter()
    {
        using var chat = new ScriptedChat();
        var bubble = chat.Say("Narrator", "Wages.", "CASH=40");
        var arrivals = 0;
        // Has to be attached before the wait, or arrivals would be missed. One arrival is expected
        // for each particle of the badge's burst.
        Counters.Of(StatId.Cash).UIParticleAttractor.Arrived.Add(() => arrivals++);

        chat.Game.Wait(2);

        Assert.Equal(bubble.parameterUIElements.Single(badge => badge.IsLive).fxParticle.Burst, arrivals);
    }

    [Fact]
    public void Names_are_coloured_for_their_bubble_and_a_typed_name_is_only_text()
    {
        using var chat = new ScriptedChat();
        const string typed = "<b><DOGNAME>";
        // The dialogue variable and the saved name differ, which tells the sources apart: the
        // narrator's bubble shows Ada, Bea's shows the saved name. That name holds a tag and a
        // placeholder, and both must appear as typed.
        Dialogue.Variables.Set("NAME_BABY", "Ada");
        PlayerPrefsTracked.SetString(HeroKeys.BabyName, typed);

        var told = chat.Say("Narrator", "<PLAYER> and <BABY> and <DOGNAME>").dialogueText;
        var said = chat.Say("Bea", "<PLAYER> and <BABY>", "ENTRY-BG=actor").npcActorDialogue.text;

        Assert.Equal("<color=yellow>Jack</color> and <color=#330D2F>Ada</color> and Biscuit", told.Text);
        Assert.StartsWith("<color=blue>Jack</color> and <color=#710082>", said.Text, StringComparison.Ordinal);
        Assert.Equal($"Jack and {typed}", said.ShownText);

        // The placeholder inside the hero's name stays as it is while the one in the line becomes
        // Ada, so inserted names are not searched again.
        PlayerPrefsTracked.SetString(HeroKeys.HeroName, "<i><BABY>");
        Assert.Equal("<i><BABY> and Ada", chat.Say("Narrator", "<PLAYER> and <BABY>").dialogueText.ShownText);
    }

    /// <summary>
    /// 875 is left after paying in 25, so 900 was missing before.
    /// </summary>
    [Fact]
    public void The_last_bill_is_what_is_still_missing_of_it()
    {
        using var chat = new ScriptedChat(day: 7);
        ScriptRegistry.Current.milestoneManager.AddMoney(25);

        Assert.Equal("That leaves 875.", chat.Say("Narrator", "That leaves <LAST_BILL>.").dialogueText.ShownText);
    }

    [Theory]
    [InlineData("en", "1,200")]
    [InlineData("de", "1.200")]
    public void The_last_bill_is_written_as_in_the_games_language_whatever_the_devices(string language, string bill)
    {
        using var chat = new ScriptedChat(day: 7);
        // With no cash, and the milestone set up again from live cash, 1200 is missing, enough to
        // need a thousands separator.
        Give(StatId.Cash, 0);
        ScriptRegistry.Current.milestoneManager.InitializeFromData(useLiveCash: true);
        var usual = CultureInfo.CurrentCulture;
        // French groups digits with neither a comma nor a dot, so a number written in the device's
        // culture would fail both rows.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("fr");
        Locales.Selected = Locales.Find(language)!;

        var said = chat.Say("Narrator", "<LAST_BILL>").dialogueText.ShownText;

        // Put back before the assertion, so a wrong result does not leave French set for later
        // tests.
        CultureInfo.CurrentCulture = usual;
        Assert.Equal(bill, said);
    }

    /// <summary>
    /// Two boundaries are covered: the early portrait is gone by day 4, while the season is still
    /// S1 on day 4 and S2 on day 12.
    /// </summary>
    [Theory]
    [InlineData(3, "portraits/you-african-early-calm", "S1")]
    [InlineData(4, "portraits/you-african-calm", "S1")]
    [InlineData(12, "portraits/you-african-calm", "S2")]
    public void The_day_decides_the_heros_portrait_and_the_season_of_the_others(int day, string portrait, string season)
    {
        using var play = Playthrough.Booting(day);
        play.Player.WaitUntil(() => LevelManager.Instance is { isReady: true });

        ScriptRegistry.Current.textGameController.CreateTextDialogueElement("Hello.", out var bubble);
        bubble.AssignRuravMainActorImages();

        Assert.Equal((portrait, season), (bubble.actorDialogue.portraitImg.Sprite?.Address, LevelManager.seasonKey));
    }

    [Fact]
    public void The_speaker_decides_layout_and_portrait()
    {
        using var chat = new ScriptedChat();
        Preferences.SetString(HeroKeys.SelectedCharacter, "CAUCASIAN");

        var hero = chat.Say("You", "Hello.", "ENTRY-BG=actor");
        // The phone field has no value; its presence is enough to choose the phone portrait.
        var onPhone = chat.Say("You", "Hello?", "ENTRY-BG=actor phone=");
        var other = chat.Say("Bea", "Hello!", "ENTRY-BG=actor");
        other.SetupActor(Dialogue.Master.GetActor("Bea"), "actor");

        // Comes first because two nulls would also pass as the same object.
        Assert.NotNull(hero.whiteMan);
        Assert.Same(hero.whiteMan, hero.actorDialogue.portraitImg.Sprite);
        Assert.Same(onPhone.whiteMan_phone, onPhone.actorDialogue.portraitImg.Sprite);
        Assert.Equal((true, false, false), (other.npcActorDialogue.IsLive, other.actorDialogue.IsLive, other.defaultDialogue.ActiveSelf));
        Assert.NotNull(other.npcActorDialogue.portraitImg.Sprite);

        // Moves the stat badges under the hero's layout even though this bubble belongs to Bea.
        other.MoveVariablesToActorDialogue();
        Assert.True(other.parametersContentHolder.Placement.IsWithin(other.actorDialogue.Placement));
        Assert.Equal(hero.whiteMan.Image.Width, TextDialogueUIElement.TextureToSprite(hero.whiteMan.Image).Size.X);
    }

    [Fact]
    public void Bubbles_hug_their_text_stay_on_the_screen_and_keep_one_gap()
    {
        using var chat = new ScriptedChat();
        // The long line can wrap at its spaces, while the 60 letters have none and must still stay
        // within the screen width of 450.
        string[] texts = ["Hm.", string.Concat(Enumerable.Repeat("A rather long line. ", 10)), new string('W', 60), "Hm."];
        var shapes = texts.Select(text => chat.Say("Bea", text, "ENTRY-BG=actor").npcActorDialogue.backgroundImage.Rect).ToList();
        chat.Game.Wait(1);

        var boxes = shapes.ConvertAll(shape => shape.ScreenRect);
        // Y grows upwards here: the gap is the lower edge of the upper box minus the top of the
        // lower one.
        var gaps = boxes.Zip(boxes.Skip(1), (upper, lower) => upper.Y - (lower.Y + lower.Height)).ToList();
        Assert.InRange(boxes[0].Width, 40, 100);
        Assert.All(boxes, box => Assert.InRange(box.X + box.Width, 0, 450));
        Assert.All(gaps, gap => Assert.Equal(gaps[0], gap, 0.5));
    }

    [Fact]
    public void Four_hundred_bubbles_allocate_nothing_at_rest()
    {
        using var chat = new ScriptedChat();
        for (var line = 0; line < 400; line++)
        {
            chat.Say(line % 2 == 0 ? "You" : "Bea", $"Line {line}.", line % 10 == 0 ? "ENTRY-BG=actor CASH=3 HP=-1" : "ENTRY-BG=actor");
        }

        // Gives running animations and flying gains time to finish, since the measurement is meant
        // for a chat at rest.
        chat.Game.Wait(8);
        Assert.Equal(0, chat.Game.AllocatedPerFrame());
    }

    [Fact]
    public void A_bare_stat_label_becomes_a_caption_in_the_dialogues_language()
    {
        // A null caption means the text is no bare label and stays as it is; an empty one means it
        // is a label with nothing to say, as with HP=0 or gems switched off. Cash is named before
        // power whatever the field order. Unknown languages such as sv fall back to English, and
        // so does fil without its region.
        using var chat = new ScriptedChat();
        (string Text, string Fields, string Language, bool Gems, string? Caption)[] cases =
        [
            ("<b>Reputation</b> :", "POWER=5 CASH=-40", "en", true, "Cash spent · Power gained"),
            ("earn", "POWER=5 CASH=-40", "pt-BR", true, "Dinheiro gasto · Poder ganho"),
            ("Deduct gems", "DIAMOND=-2", "sv", true, "Gems spent"),
            ("debit gem", "DIAMOND=-2", "en", false, ""),
            ("HP", "HP=3", "fil-ph", true, "Naibalik ang kalusugan"),
            ("HP", "HP=3", "fil", true, "Health restored"),
            ("Health", "HP=0", "en", true, ""),
            ("Reputation up", "REPUTATION=1", "en", true, null),
            ("Diamonds spent", "DIAMOND=-1", "en", true, null),
        ];
        Assert.All(cases, row =>
        {
            Dialogue.Language = row.Language;
            var isLabel = StatChangeCopy.TryGetCopy(new DialogueEntry { Fields = Fields(row.Text, row.Fields) }, row.Gems, out var caption);
            Assert.Equal((row.Caption is not null, row.Caption), (isLabel, caption));
        });

        // The same must work on a bubble already on screen: Relocalize writes the caption anew in
        // German.
        var bubble = chat.Say("Narrator", "Power", "POWER=2");
        Dialogue.Language = "de";
        bubble.Relocalize();
        Assert.Equal("Macht gewonnen", bubble.dialogueText.Text);
    }

    [Fact]
    public void A_reel_stops_where_it_says_and_shrinks_away()
    {
        using var game = Engine.Testing.GameHarness.StartScene("""
            <scene><object name="Reel"><UiRect/><SlotEffect content="#Strip" textEffects="#A, #B, #C"/>
              <object name="Strip"><UiRect/><object name="A"/><object name="B"/><object name="C"/></object>
            </object></scene>
            """, Simulation.WholeGame.Setup);
        var reel = game.Find<SlotEffect>("Reel");
        var stops = new List<int>();
        // Attached before the spin so that the stop is caught; the check below demands exactly
        // one.
        reel.onStopSpin.Add(stops.Add);

        reel.Spin();
        game.Wait(3);

        // Stops lie 209 apart, starting at -168: stop 0 rests at -168, stop 1 at -377 and stop 2
        // at -586. The strip must rest where the reported number says.
        Assert.Equal(-168 - (209 * Assert.Single(stops)), reel.content.AnchoredPosition.Y, 0.01);
        Assert.Equal(0f, reel.Placement.LocalScale.X);
    }
}
