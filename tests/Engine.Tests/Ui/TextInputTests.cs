/*
 * Types, pastes, drags and composes text in a TextInput and checks its text, its events, the soft
 * keyboard and where the label slides. Most tests get a field already being edited from Editing,
 * then send keys and read the result. Events given to Input.Post wait for the next Step, which
 * lets a test put a key and an input method's text into one frame or into two. The label named
 * Typed inside the field shows the text, and its anchored position tells how far it has slid.
 */
using Engine.Hosting;
using Engine.Inputs;
using Engine.Testing;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Interaction;
using Engine.Ui.Widgets;

namespace Engine.Tests.Ui;

public sealed class TextInputTests
{
    // Steps stand apart by "|": keys in angle brackets, anything else is typed.
    [Theory]
    [InlineData("", "Ann|<Left>|<Backspace>|l", "Aln")]
    [InlineData("", "ae\u0301👩‍🚀|<Backspace>|<Left>|x", "axe\u0301")]
    [InlineData("", "one two|<Control+Backspace>|<Home>|<Delete>", "ne ")]
    [InlineData("", "abc|<Shift+Left>|<Shift+Left>|<Control+X>|<Home>|<Control+V>", "bca")]
    [InlineData("", "abc|<Control+Alt+A>|ą", "abcą")]
    [InlineData("limit='3'", "ab😀cd", "abc")]
    [InlineData("limit='3'", "abc|<Control+A>|z", "z")]
    [InlineData("multiLine='true'", "a|<Shift+Enter>|b|<Up>|c", "ac\nb")]
    public void Keys_edit_by_whole_characters(string settings, string steps, string text)
    {
        using var game = Editing(settings, out var input);

        foreach (var step in steps.Split('|'))
        {
            // A step counts as keys only if it starts with < and ends with >. "<Control+X>" leaves
            // "Control+X", which splits into two keys pressed together.
            if (step is ['<', .. var keys, '>'])
            {
                game.Key([.. keys.Split('+').Select(Enum.Parse<Key>)]);
            }
            else
            {
                game.Type(step);
            }
        }

        // Backspace takes the joined emoji whole and Left passes e with its accent, so x lands
        // behind the a. With limit 3, "ab" leaves room for one char: the emoji needs two and is
        // dropped, c fits and d does not. A selection makes room first, so z can replace a full
        // "abc".
        Assert.Equal(text, input.Text);
    }

    [Fact]
    public void The_validator_also_sees_what_is_pasted_and_tags_show_as_typed()
    {
        using var game = Editing("", out var input);
        // The validator gets one UTF-16 char at a time, and '\0' drops it. Both halves of the
        // emoji go that way.
        input.Validator = (_, _, added) => char.IsSurrogate(added) ? '\0' : char.ToUpperInvariant(added);
        Clipboard.Text = "<b>a😀\r\nb";

        game.Key(Key.Control, Key.V);

        // The pasted line break, two chars long, has become one space in this single-line field.
        Assert.Equal("<B>A B", game.Find<Label>("Typed").ShownText);
    }

    [Theory]
    [InlineData(Key.Enter, "submitted Ann, ended Ann", KeyboardStatus.Done)]
    [InlineData(Key.Escape, "ended Ann", KeyboardStatus.Cancelled)]
    [InlineData(Key.None, "ended Ann", KeyboardStatus.LostFocus)]
    public void An_edit_ends_once_keeps_its_text_and_closes_the_keyboard(Key key, string events, KeyboardStatus status)
    {
        using var game = UiScene.Start("<object name='Name' from='ui/kit/text-input'><UiRect size='600 140'/></object>");
        var (input, keyboard, heard) = (game.Find<TextInput>("Name"), SoftKeyboard.Open(), new List<string>());
        input.Submitted.Add(text => heard.Add($"submitted {text}"));
        input.EditEnded.Add(text => heard.Add($"ended {text}"));
        input.BeginEdit();
        game.Type("Ann");

        game.Key(key);
        // A tap in the window's corner, off the field. With Key.None this is what ends the edit;
        // after Enter or Escape it must not report a second end.
        game.TapAt(Vector2.One);

        Assert.Equal((events, status, "Ann"), (string.Join(", ", heard), keyboard.Status, keyboard.Text));
        Assert.Null(Input.TextEntry);
    }

    // On some systems a key comes in one frame with what an input method has made of it.
    [Theory]
    [InlineData(Key.Enter, "火", "火")]
    [InlineData(Key.Backspace, "", "")]
    [InlineData(Key.Escape, "", "")]
    public void Keys_belong_to_an_input_method_up_to_the_one_that_ends_its_work(Key key, string result, string added)
    {
        using var game = Editing("", out var input);
        game.Type("Ann");
        game.Send(InputEvent.Composing("か"));

        // The key is posted ahead of the input method's result and both are handled in one Step.
        // The field must leave the key to the input method, or Enter would submit, Backspace would
        // eat the last n and Escape would end the edit.
        Input.Post(InputEvent.KeyDown(key));
        Input.Post(result is "" ? InputEvent.Composing("") : InputEvent.Typed(result));
        game.Step();

        Assert.Equal((true, $"Ann{added}"), (input.IsEditing, input.Text));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Enter_ends_a_Korean_syllable_and_submits_with_it(int framesUntilItsText)
    {
        using var game = Editing("", out var input);
        var submitted = new List<string>();
        input.Submitted.Add(submitted.Add);
        game.Type("안");
        game.Send(InputEvent.Composing("녕"));

        Input.Post(InputEvent.KeyDown(Key.Enter));
        // With 0 no frame runs here, so key and text arrive together; with 1 the key is handled a
        // frame before its text. Either way the submit has to wait for the syllable and happen
        // once.
        game.Step(framesUntilItsText);
        game.Send(InputEvent.Composing(""), InputEvent.Typed("녕"));

        Assert.Equal("안녕", Assert.Single(submitted));
    }

    [Fact]
    public void What_an_input_method_is_still_at_work_on_stays_when_the_edit_ends()
    {
        using var game = Editing("", out var input);
        var heard = new List<string>();
        input.ValueChanged.Add(heard.Add);
        game.Type("안");
        game.Send(InputEvent.Composing("녕"));

        // Leaving the field turns the unfinished syllable into text, hence "안녕" in the list.
        // Backspace then takes off that one syllable.
        game.TapAt(Vector2.One);
        game.Tap("Name");
        game.Key(Key.Backspace);

        Assert.Equal(["안", "안녕", "안"], heard);
        Assert.Equal("안", game.Find<Label>("Typed").ShownText);
    }

    [Fact]
    public void A_keyboard_without_a_field_takes_the_text_and_has_a_height_only_where_supported()
    {
        using var game = UiScene.Start("");
        var keyboard = SoftKeyboard.Open("A");
        // No field is being edited, so the typed letters go to the keyboard's own text, behind the
        // "A" it was opened with.
        game.Type("nn");
        Assert.Equal(0f, SoftKeyboard.Height);

        SoftKeyboard.IsSupported = true;
        Assert.True(SoftKeyboard.Height > 0f);
        game.Key(Key.Enter);

        Assert.Equal(("Ann", KeyboardStatus.Done, 0f), (keyboard.Text, keyboard.Status, SoftKeyboard.Height));
    }

    [Fact]
    public void A_long_text_slides_to_keep_the_caret_in_view_and_back_when_it_shrinks()
    {
        using var game = Editing("", out var input);
        var label = game.Find<Label>("Typed");

        game.Type(new string('m', 40));
        // The caret behind the last letter, moved by the label's slide, must stand within the last
        // 20 units of the visible width.
        Assert.InRange(label.CaretBox(40).X + label.Rect.AnchoredPosition.X, label.Rect.Size.X - 20f, label.Rect.Size.X);

        input.Text = "mm";
        game.Step();
        Assert.Equal(0f, label.Rect.AnchoredPosition.X, 0.1f);
    }

    [Fact]
    public void Lines_leave_at_the_top_as_a_whole_and_the_caret_stays_in_view()
    {
        using var game = Editing("multiLine='true'", out var input);
        var label = game.Find<Label>("Typed");
        var line = label.CaretBox(0).Height;

        input.Text = string.Join('\n', "abcdefghijkl".ToCharArray());
        // Each line is a letter and a break, so position 2n starts line n: 22 is the last line, 6
        // the fourth, 0 the first. The jumps go up and down to make the text slide both ways.
        foreach (var caret in new[] { 22, 6, 2, 14, 0 })
        {
            input.Caret = caret;
            game.Step();
            var first = label.CaretBox(0).Y - label.Rect.AnchoredPosition.Y;
            var shown = label.CaretBox(caret).Y - label.Rect.AnchoredPosition.Y;
            // The first line's offset has to be a whole multiple of the line height, give or take
            // half a unit, so no line is cut at the top.
            Assert.Equal(0f, first - (MathF.Round(first / line) * line), 0.5f);
            Assert.InRange(shown, -0.5f, label.Rect.Size.Y - line + 0.5f);
        }
    }

    [Fact]
    public void A_drag_over_the_text_selects_it_for_the_next_key()
    {
        using var game = Editing("", out var input);
        game.Type("one two");
        var line = game.Find<UiRect>("Typed").ScreenRect;

        // Runs from the right end to the left end, which selects the whole text backwards; the
        // next letter replaces it.
        game.Drag(new(line.Max.X, line.Centre.Y), new(line.X, line.Centre.Y));
        game.Type("x");

        Assert.Equal("x", input.Text);
    }

    /// <summary>
    /// Starts a scene with one text field and taps it, so that the edit has begun on return. The
    /// settings are attributes for its TextInput tag. The caller owns the game and has to dispose
    /// it.
    /// </summary>
    private static GameHarness Editing(string settings, out TextInput input)
    {
        var game = UiScene.Start($"<object name='Name' from='ui/kit/text-input'><UiRect size='600 300'/><TextInput {settings}/></object>");
        game.Tap("Name");
        input = game.Find<TextInput>("Name");
        return game;
    }
}
