/*
 * Checks labels inside a running scene: which string is shaped, when a layout is made, how styles,
 * bubbles and the typewriter follow the text, and what drawing costs. Show wraps the given objects
 * in a canvas and starts the game; tests then change a label and step frames to let the change
 * take effect. Reorder and Preprocessor produce rewritten strings, and TextOrigin remembers which
 * string each was made from. Several tests depend on that memory to get back to the logical text.
 */
using Engine.Loading;
using Engine.Objects;
using Engine.Testing;
using Engine.Text;
using Engine.Ui;

namespace Engine.Tests.Text;

public sealed class LabelTests
{
    private const string Hindi = "किताब कर्म";
    private const string Arabic = "مرحبا بك\\nمتابعة";

    /// <summary>
    /// Zero writes the logical text and any other number writes it reordered once; the preprocessor
    /// may then reorder it again. In each combination the glyphs must equal those of a label given
    /// the logical text directly.
    /// </summary>
    [Theory]
    [InlineData(Hindi, 0, true)]
    [InlineData(Hindi, 1, true)]
    [InlineData(Arabic, 0, true)]
    [InlineData(Arabic, 1, false)]
    [InlineData("שלום עולם", 0, false)]
    public void However_often_a_text_was_reordered_its_logical_form_is_shaped(string logical, int timesBeforeWriting, bool preprocessed)
    {
        using var game = Show("""<object name="A"><RichLabel/></object><object name="B"><RichLabel/></object>""");
        var (plain, label) = (game.Find<RichLabel>("A"), game.Find<RichLabel>("B"));
        var written = timesBeforeWriting == 0 ? logical : Reorder(logical);

        plain.Text = logical;
        (label.Text, label.Preprocessor) = (written, preprocessed ? new Preprocessor(Reorder) : null);

        // The getter returns the very string that was written, not the logical form found behind
        // it.
        Assert.Same(written, label.Text);
        Assert.Equal(plain.Layout.Glyphs.ToArray(), label.Layout.Glyphs.ToArray());
        Assert.Equal(plain.PreferredSize(), plain.PreferredSize(written));
        // The Arabic text holds a written backslash-n, hence two lines.
        Assert.Equal(logical == Arabic ? 2 : 1, label.LineCount);
    }

    [Fact]
    public void Only_the_noted_string_itself_leads_back()
    {
        using var game = Show("""<object name="A"><PlainLabel/></object><object name="B"><RichLabel text="cat"/></object>""");
        var (plain, rich, made) = (game.Find<PlainLabel>("A"), game.Find<RichLabel>("B"), Reorder("abc"));

        plain.Text = made;
        Assert.Equal("abc", plain.ShownText);
        // Same characters, "bca", but a new instance: the origin belongs to the string object and
        // not to its content, so this one is shown as it is.
        plain.Text = new string(made.AsSpan());
        Assert.Equal(made, plain.ShownText);

        rich.Preprocessor = new Preprocessor(_ => "dog");
        Assert.Equal(("cat", "dog"), (rich.Text, rich.ShownText));

        // Closes a circle, since "abc" is the literal that made came from. The search must end and
        // still answer "abc".
        TextOrigin.Note("abc", made);
        Assert.Equal("abc", TextOrigin.Of(made));
    }

    [Fact]
    public void Regenerated_follows_each_new_layout_once_and_every_forced_one()
    {
        using var game = Show("""<object name="A"><RichLabel text="one"/></object>""");
        var (label, seen) = (game.Find<RichLabel>("A"), new List<string>());
        // Attached after the scene has started, so the layout of "one" is not in the list.
        RichLabel.Regenerated += regenerated => seen.Add(regenerated.ShownText);

        game.Step(3);
        label.Text = "skipped";
        // Both texts are set before the next frame, so "skipped" never gets a layout.
        label.Text = "two";
        game.Step(3);
        label.Owner.ActiveSelf = false;
        label.Text = "three";
        game.Step(3);
        Assert.Equal(["two"], seen);

        // Rebuild lays out at once, without a frame and although the label is inactive.
        label.Rebuild(reparse: true);
        Assert.Equal(["two", "three"], seen);
    }

    [Fact]
    public void Own_fields_win_over_the_style_in_any_order_and_in_clones()
    {
        // The style stands last among the attributes, so applying them in order would let it
        // overwrite size and align. The misspelt "buton" is meant to be reported.
        using var game = Show("""
            <object name="A"><RichLabel size="30" outline="4 black" align="End" style="button" text="go"/></object>
            <object name="B"><RichLabel style="buton"/></object>
            """);
        var original = game.Find<RichLabel>("A");

        var copy = Things.Clone(original.Owner, original.Placement.Parent).Get<RichLabel>()!;

        Assert.Equal((30f, TextAlign.End, "GO", "barlow-condensed-800"), (copy.Size, copy.Align, copy.ShownText, copy.Font!.Name));
        // The outline sits in the label's own material. With a width of 4 in the font's material,
        // other labels of that font would be outlined too.
        Assert.Equal((4f, 0f), (copy.Material!.OutlineWidth, copy.Font.Material.OutlineWidth));
        Assert.Contains("\"buton\" is none of the text styles", Assert.Single(game.Errors).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_bubble_follows_its_text_within_one_frame()
    {
        using var game = Show("""
            <object name="Bubble"><UiRect size="10 10"/><ColumnGroup padding="20"/><SizeToContent width="true" height="true"/>
              <object name="A"><RichLabel style="chat" maxWidth="500" text="Hi"/></object>
            </object>
            """);
        var (label, bubble) = (game.Find<RichLabel>("A"), game.Find<UiRect>("Bubble"));
        // One line: 62 for the text and 20 of padding above and below make 102. Three lines make
        // 40 + 186 = 226.
        Assert.True(bubble.Size is { X: < 100, Y: 102 });

        label.Text = "The rent is due on Friday, and the scooter needs petrol.";
        game.Step();

        Assert.Equal(3, label.LineCount);
        Assert.Equal(40 + (3 * 62), bubble.Size.Y, 1.0);
        Assert.Equal(40 + label.Layout.Extent.X, bubble.Size.X, 1.0);
    }

    [Fact]
    public void The_typewriter_reveals_whole_characters_and_starts_over_with_a_new_text()
    {
        using var game =
            Show("""<object name="A"><RichLabel text="&lt;b>a&lt;/b>👩🏽‍🚀b"/><Typewriter charactersPerSecond="5"/></object>""");
        var (label, typewriter, steps) = (game.Find<RichLabel>("A"), game.Find<Typewriter>("A"), new SortedSet<int>());

        // Add comes first so that it runs in every frame. Stepping ends when a frame brings no new
        // value and typing is over, which lets the final value be recorded.
        game.StepUntil(() => !steps.Add(label.VisibleCharacters) && !typewriter.IsTyping, 1);
        // Tags don't count. The astronaut is 7 UTF-16 units and appears at once, so 1 is followed
        // by 8, and the end is marked by int.MaxValue.
        Assert.Equal([0, 1, 8, int.MaxValue], steps);

        label.Text = "again";
        Assert.True(typewriter.IsTyping);
        typewriter.Finish();
        game.Step();
        Assert.False(typewriter.IsTyping);
    }

    [Fact]
    public void A_label_at_rest_is_drawn_without_allocating_and_a_short_one_needs_no_ICU()
    {
        using var game = Show("""
            <object name="A"><RichLabel outline="4 black" shadow="0 4 8 black" text="a &lt;color=blue>b&lt;/color> &lt;sprite=0> 🛵"/></object>
            """);
        // Warms up: the first frames may allocate, and their result is ignored.
        game.AllocatedPerFrame(5, draw: true);

        Assert.Equal(0, game.AllocatedPerFrame(20, draw: true));
        Assert.Null(Runtime.Session.Find<Icu>());
    }

    [Fact]
    public void A_broken_font_is_reported_once_and_the_text_falls_back()
    {
        using var game =
            Show("""<object name="A"><RichLabel font="fonts/torn" text="still here"/></object>""", ("fonts/torn.ttf", "not a font"));

        // Glyph 0 is the box for a missing character, so its absence shows that a fallback drew
        // the text.
        Assert.DoesNotContain(game.Find<RichLabel>("A").Layout.Glyphs.ToArray(), glyph => glyph.Id == 0);
        Assert.Equal("fonts/torn.ttf can't be read: It is not a font.", Assert.Single(game.Errors).Text);
        Assert.False(Assets.Require<Font>("fonts/torn").HasAll("a", withFallbacks: false));
    }

    private static GameHarness Show(string objects, params (string, string)[] files) =>
        GameHarness.StartScene(
            $"""<scene><object name="Canvas"><Canvas/>{objects}</object></scene>""", new() { DataFolder = ProjectFolders.Data }, files);

    /// <summary>
    /// Moves the first character to the end, "abc" to "bca", and notes the origin. The text must
    /// not be empty.
    /// </summary>
    private static string Reorder(string text)
    {
        var made = text[1..] + text[0];
        TextOrigin.Note(made, text);
        return made;
    }

    private sealed class Preprocessor(Func<string, string> rewrite) : ITextPreprocessor
    {
        public string PreprocessText(string text) => rewrite(text);
    }
}
