/*
 * Labels are adapted to the language and to their own text: font, material, direction, style and a
 * preprocessor that reorders the letters. The tests make bare labels with the Label helper or take
 * some from the running game, switch the language or write new text, and step the game so that the
 * labels can follow. What is put on a label has to come off again without touching settings that
 * were its own.
 */
using Engine.Languages;
using Engine.Objects;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Widgets;
using Game.Localisation;
using Game.Tests.Support;
using Rig.Languages;

namespace Game.Tests.Localisation;

public sealed class LabelTurningTests : IDisposable
{
    private const string Arabic = "دفع <b>Wren</b> مبلغ 120!";
    private const string Hindi = "किराया शुक्रवार तक, कार्य पूर्ण";

    /// <summary>
    /// The test framework makes a new instance of the class for each test, so each has a game of
    /// its own, which Dispose ends.
    /// </summary>
    private readonly Playthrough _play = Playthrough.AtHome(2);

    public void Dispose() => _play.Dispose();

    [Theory]
    [InlineData("ar", Arabic)]
    [InlineData("hi", Hindi)]
    public void The_glyphs_drawn_are_those_of_the_logical_text(string code, string text)
    {
        _play.Game.SwitchLanguage(code);
        // The Hindi label is handed text already in visual order, so equal glyphs below also mean
        // that it is not reordered a second time.
        var label = Label(DevanagariShaper.Reorder(text, null));

        _play.Game.Step(2);

        var plain = new TextLayout();
        // The comparison layout gets the logical text with the label's font, size and direction
        // but no preprocessor; its great width keeps line breaks out of it.
        plain.Set(text, new TextFormat(label.Font, label.Size) { Markup = true, RightToLeft = label.RightToLeft });
        plain.Arrange(new Vector2(5000));
        Assert.NotNull(label.Preprocessor);
        Assert.Equal(plain.Glyphs.ToArray().Select(glyph => glyph.Id), label.Layout.Glyphs.ToArray().Select(glyph => glyph.Id));
        // Glyph 0 is what a font draws for a character it lacks, and two layouts lacking the same
        // letters would still be equal.
        Assert.DoesNotContain(label.Layout.Glyphs.ToArray(), glyph => glyph.Id == 0);
    }

    [Fact]
    public void Going_back_to_English_undoes_everything_on_hidden_labels_too()
    {
        var label = Label(Arabic);
        label.FontStyle = FontStyle.Bold;
        label.Outline = "6 n950";
        // Both are kept as they were before the switch, so that the return to English is held
        // against the very same font and material.
        var (font, material) = (label.Font, label.Material);
        label.Owner.SetActive(false);

        _play.Game.SwitchLanguage("ar");
        // Bold gives way to the normal style under Arabic, but the outline of 6 has to be carried
        // over to the new font's material.
        Assert.Equal(("arabic-500", true, FontStyle.Normal, 6f),
            (label.Font?.Name, label.RightToLeft, label.FontStyle, label.Material?.OutlineWidth));

        _play.Game.SwitchLanguage("en");
        Assert.Equal((font, material, false, FontStyle.Bold, null),
            (label.Font, label.Material, label.RightToLeft, label.FontStyle, label.Preprocessor));
    }

    [Fact]
    public void A_direction_that_a_document_sets_gives_way_only_while_the_text_has_no_Arabic()
    {
        var label = Label("12");
        // The document asks for right to left in Arabic, but "12" has no Arabic letter, so the
        // label stays left to right and takes only the font; the Arabic text below brings the
        // direction.
        label.Owner.Add<LocalisedObject>().Tracked.Add(new() { Target = label, Field = "m_isRightToLeft", Values = { ["ar"] = "true" } });
        _play.Game.SwitchLanguage("ar");
        _play.Game.Step(2);
        Assert.Equal((false, "arabic-500"), (label.RightToLeft, label.Font?.Name));

        label.Text = Arabic;
        _play.Game.Step(2);

        Assert.True(label.RightToLeft);
    }

    [Fact]
    public void An_Arabic_text_from_code_waits_for_its_font_unless_another_is_written_meanwhile()
    {
        var (held, replaced) = (Label("before"), Label("before"));
        // Only the selection changes here, without the switch that brings the font, so Arabic text
        // has to be held back.
        Locales.Selected = Locale.Parse("ar");

        held.Owner.Add<InlineLocalizedLabel>().SetText(Arabic);
        InlineLocalizer.Write(replaced, Arabic);
        // The later text drops the waiting one; otherwise the Arabic would overwrite "Latin" as
        // soon as the font came.
        InlineLocalizer.Write(replaced, "Latin");
        Assert.Equal("before", held.Text);

        _play.Game.SwitchLanguage("ar");
        _play.Game.StepUntil(() => RtlTextFixer.ShouldApply);
        Assert.Equal((Arabic, true, "Latin"), (held.Text, held.RightToLeft, replaced.Text));
    }

    [Fact]
    public void Hindi_features_leave_with_the_Hindi_and_typed_text_is_never_reordered()
    {
        var label = Label(Hindi);
        // This feature is the label's own. It must still be there, alone, when the Hindi text has
        // gone and taken liga and mkmk with it.
        label.ActiveFeatures.Add("mark");
        // Takes a label inside a text input, hidden ones included, or makes one there if the input
        // has none; being inside an input is what must keep its text from being reordered.
        var typed = Finder.First<TextInput>(inactive: true)!.Owner.InChildren<RichLabel>(inactive: true)
            ?? new SceneObject("Typed", Finder.First<TextInput>(inactive: true)!.Placement).Add<RichLabel>();
        InlineLocalizer.Write(typed, Hindi);
        _play.Game.Step(2);
        Assert.Equal(["mark", "liga", "mkmk"], label.ActiveFeatures);
        Assert.Null(typed.Preprocessor);

        label.Text = "Rent";
        _play.Game.Step(2);

        Assert.Equal(["mark"], label.ActiveFeatures);
        Assert.Null(label.Preprocessor);
    }

    [Fact]
    public void The_list_shows_every_name_before_any_font_has_come_and_is_never_turned()
    {
        _play.Tap("settings_button");
        _play.Tap("Row/Language");
        _play.Game.Step(2);
        // The same labels are looked at before and after the switch, so the second check shows
        // that Arabic changed neither their font nor their direction.
        var names = _play.Game.Find("Row/Language").AllInChildren<RichLabel>();
        Assert.Equal(21, names.Count);
        Assert.All(names, name => Assert.True(name.Font!.HasAll(name.Text), name.Text));

        _play.Game.SwitchLanguage("ar");

        Assert.All(names, name => Assert.Equal(("names", false), (name.Font?.Name, name.RightToLeft)));
    }

    /// <summary>
    /// Each label gets a canvas of its own, apart from the game's screens, so nothing but the
    /// localisation under test should write to it.
    /// </summary>
    private static RichLabel Label(string text)
    {
        var label = new SceneObject("Label", new SceneObject("Canvas").Add<Canvas>().Placement).Add<RichLabel>();
        label.Text = text;
        return label;
    }
}
