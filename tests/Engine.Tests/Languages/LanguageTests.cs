/*
 * Checks how texts, labels, tracked fields and layout follow the selected language. Show starts a
 * scene with a canvas around the given objects and with the small string files below; a test then
 * sets Locales.Selected, or Dialogue.Language for dialogue labels, and reads what the components
 * show. Label texts are read straight after the change, while the layout tests take a Step first.
 * The string files leave gaps on purpose of the tests, so that the fallback to English can be
 * seen.
 */
using Engine.Conversations;
using Engine.Languages;
using Engine.Objects;
using Engine.Testing;
using Engine.Tests.Ui;
using Engine.Text;
using Engine.Ui;

namespace Engine.Tests.Languages;

public sealed class LanguageTests
{
    /// <summary>
    /// German lacks "next" and the whole [Dialogue] section, and Turkish and Arabic have no strings
    /// at all, so these lookups end in English. The doubled backslash puts a backslash and an n
    /// into the file, which come out of the table as a line break.
    /// </summary>
    private static readonly (string, string)[] Files =
    [
        ("strings/languages.xml", """<asset type="LanguageSettings" locales="en, de, tr, ar, zh-Hant"/>"""),
        ("strings/en.strings", "[Home]\ncash = {0:N0} left\\nfor {1}\nnext = Continue\n[Draw]\nSwipe to knock = Swipe to knock\n[Dialogue]\nok = Fine"),
        ("strings/de.strings", "[Home]\ncash = Noch {0:N0} für {1}\n[Draw]\nSwipe to knock = Wische zum Klopfen"),
    ];

    [Fact]
    public void Every_listener_hears_a_change_and_none_hears_the_same_language_again()
    {
        using var game = Show("");
        var heard = new List<string>();
        // The first subscriber throws, to show that the one after it is still called.
        Locales.SelectedChanged += _ => throw new InvalidOperationException();
        Locales.SelectedChanged += locale => heard.Add(locale.Code);

        // English is already selected, so the first "en" is no change, and "DE" parses to the
        // language that "de" has just set. Four assignments leave two changes.
        Array.ForEach(["en", "de", "DE", "en"], code => Locales.Selected = Locale.Parse(code));

        Assert.Equal(["de", "en"], heard);
    }

    [Fact]
    public void A_text_comes_in_the_selected_language_else_in_English_else_as_a_miss()
    {
        using var game = Show("");
        Assert.Equal("4,000 left\nfor rent", StringTables.Get("Home", "cash", 4000, "rent"));

        Locales.Selected = Locale.Parse("de");

        Assert.Equal("Noch 4.000 für Miete", StringTables.Get("Home", "cash", 4000, "Miete"));
        // Without arguments the pattern comes back as written, its placeholders unfilled.
        Assert.Equal("Noch {0:N0} für {1}", StringTables.Get("Home", "cash"));
        Assert.Equal("Continue", game.Finish(StringTables.GetAsync("Home", "next")));
        Assert.StartsWith("No translation found", StringTables.Get("Home", "gone"), StringComparison.Ordinal);
    }

    [Fact]
    public void A_reference_arrives_late_and_may_fail()
    {
        using var game = Show("");

        // The task is still open here even though the key exists; callers cannot count on a result
        // before the game has moved on.
        var loading = LocalisedText.Parse("Home/next").GetAsync();

        Assert.False(loading.IsCompleted);
        Assert.Equal("Continue", game.Finish(loading));
        Assert.Throws<KeyNotFoundException>(() => game.Finish(new LocalisedText("Home", "gone").GetAsync()));
        Assert.Equal("spare", game.Finish(LocalisedText.Empty.GetOrAsync("spare")));
    }

    [Fact]
    public void A_localised_label_follows_the_language_until_it_is_switched_off()
    {
        using var game = Show("""<object name="A"><RichLabel/><LocalisedLabel text="Home/cash"/></object>""");
        var (label, localiser) = (game.Find<RichLabel>("A"), game.Find<LocalisedLabel>("A"));

        localiser.Arguments = [5, "Bo"];
        Locales.Selected = Locale.Parse("de");
        Assert.Equal("Noch 5 für Bo", label.Text);

        // While the component is off, a change of language must not overwrite a text that other
        // code has set. Switching it on again writes the current text at once, without a new
        // change of language.
        localiser.On = false;
        label.Text = "00:59";
        Locales.Selected = Locale.Parse("en");
        Assert.Equal("00:59", label.Text);

        localiser.On = true;
        Assert.Equal("5 left\nfor Bo", label.Text);
    }

    [Fact]
    public void English_that_stands_in_keeps_English_capitals()
    {
        using var game = Show("""<object name="A"><RichLabel fontStyle="Capitals"/><LocalisedLabel text="Home/next"/></object>""");

        Locales.Selected = Locale.Parse("tr");

        Assert.Equal("CONTINUE", game.Find<RichLabel>("A").ShownText);
    }

    [Fact]
    public void A_document_that_names_an_unknown_key_is_told_where()
    {
        // The leading line break puts the object on the second line of the scene, which is the 2
        // in the expected message.
        using var game = Show("\n<object name='A'><RichLabel/><LocalisedLabel text='Home/nxet'/></object>");

        Assert.Equal("scenes/test.xml(2): No file in content/strings has the key \"nxet\" under [Home].", Assert.Single(game.Errors).Text);
    }

    [Fact]
    public void Tracked_fields_change_with_the_language_and_come_back_in_clones_too()
    {
        // Values are given for Arabic alone; any other language must bring back what the label had
        // before, here size 40 and left to right.
        using var game = Show("""
            <object name="A"><RichLabel size="40"/>
              <LocalisedObject>
                <track target="#:RichLabel" field="m_isRightToLeft"><for key="ar" value="true"/></track>
                <track target="#:RichLabel" field="size"><for key="ar" value="46"/></track>
              </LocalisedObject>
            </object>
            """);
        var label = game.Find<RichLabel>("A");
        Assert.True(game.Find<LocalisedObject>("A").Tracks(label, "m_isRightToLeft"));

        Locales.Selected = Locale.Parse("ar");
        Assert.Equal((true, 46f), (label.RightToLeft, label.Size));

        // The clone is made while the Arabic values are in place. It must still return to 40 and
        // not take the 46 it was copied with for its own size.
        var copy = Things.Clone(label.Owner, label.Placement.Parent).Get<RichLabel>()!;
        Locales.Selected = Locale.Parse("de");
        Assert.All([label, copy], each => Assert.Equal((false, 40f), (each.RightToLeft, each.Size)));
    }

    [Fact]
    public void A_row_that_reads_as_a_phrase_begins_at_the_right_in_Arabic_also_when_it_is_not_filled()
    {
        // The children fill 300 of the row's 1000 units. In Arabic A starts at the right edge, so
        // its left side lies at 1000 - 100 = 900; in German it lies at 0.
        using var game = Show("""
            <object name="Row"><UiRect size="1000 100"/><RowGroup/><ReadingOrder/>
              <object name="A"><UiRect size="100"/></object><object name="B"><UiRect size="200"/></object>
            </object>
            """);

        Locales.Selected = Locale.Parse("ar");
        game.Step();
        Assert.Equal("900 0 100 100", game.Place("A"));

        Locales.Selected = Locale.Parse("de");
        game.Step();
        Assert.Equal("0 0 100 100", game.Place("A"));
    }

    [Fact]
    public void A_sign_that_points_on_points_to_the_left_in_Arabic_and_hangs_there()
    {
        // The arrow is 50 wide and hangs 20 from the right edge, so its left side is at 1000 - 20
        // - 50 = 930. Mirrored, it hangs 20 from the left edge. Its height is centred: (100 - 50)
        // / 2 = 25.
        using var game = Show("""
            <object name="Card"><UiRect size="1000 100"/>
              <object name="Arrow"><UiRect anchors="1 0.5" size="50" position="-20 0"/><ReadingArrow/></object>
            </object>
            """);
        var arrow = game.Find<UiRect>("Arrow").Placement;

        // Arabic comes first, so the German round also proves that place and rotation are turned
        // back.
        foreach (var (language, place, points) in new[] { ("ar", "20 25 50 50", -1f), ("de", "930 25 50 50", 1f) })
        {
            Locales.Selected = Locale.Parse(language);
            game.Step();
            Assert.Equal(place, game.Place("Arrow"));
            Assert.Equal(points, Vector3.Transform(Vector3.UnitX, arrow.LocalRotation).X, 3);
        }
    }

    [Fact]
    public void A_dialogue_label_follows_the_dialogues_language_and_its_key()
    {
        using var game = Show("""<object name="A"><RichLabel/><DialogueLabel text="Draw/Swipe to knock"/></object>""");
        var (label, localiser) = (game.Find<RichLabel>("A"), game.Find<DialogueLabel>("A"));

        Dialogue.Language = "de";
        Assert.Equal("Wische zum Klopfen", label.Text);

        // The new key is found under [Dialogue], though the label began with a text from [Draw].
        // German has no such entry, so English answers. "next" exists, but under [Home], and so
        // does not count for Has.
        localiser.Key = "ok";
        Assert.Equal("Fine", label.Text);
        Assert.Equal((true, false), (localiser.Has("ok"), localiser.Has("next")));
    }

    /// <summary>
    /// The objects follow the opening tags on the same line, so line numbers in error messages
    /// count from there.
    /// </summary>
    private static GameHarness Show(string objects) =>
        GameHarness.StartScene($"""<scene><object name="Canvas"><Canvas/>{objects}</object></scene>""", setup: null, Files);
}
