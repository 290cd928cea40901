using Engine.Conversations;
using Engine.Loading;
using Engine.Objects;
using Engine.Testing;
using Engine.Text;

namespace Engine.Tests.Conversations;

public sealed class ChoiceMenuTests : DialogueTest
{
    /// <summary>
    /// Template has to stay the first child of Answers, because Labels skips it by position.
    /// </summary>
    private const string Chat = """
        <template>
          <object name="Canvas"><Canvas/>
            <object name="Chat"><UiRect size="900 1200"/><DialogueUi menu="#Answers"/>
              <object name="Answers"><UiRect size="900 600"/><ColumnGroup/><ChoiceMenu/>
                <object name="Template"><UiRect size="900 140"/><LayoutHint preferredHeight="140" preferredWidth="900"/><Picture/><Button/><ChoiceButton/>
                  <object name="Text"><RichLabel/></object>
                </object>
              </object>
              <object name="Continue"><UiRect position="0 -500" size="400 140"/><Picture/>
                <Button><on event="Click" target="#Chat" method="OnConversationContinue"/></Button>
              </object>
            </object>
          </object>
        </template>
        """;

    private readonly ChoiceMenu _menu;

    public ChoiceMenuTests()
        : base(new() { DataFolder = ProjectFolders.Data, Window = (450, 975) })
    {
        Assets.Mount(AssetSource.FromTexts(("chat.xml", Chat)));
        // The menu's object is inactive until it opens, so the search must include inactive ones.
        _menu = Things.Clone(Assets.Require<SceneObject>("chat")).InChildren<ChoiceMenu>(inactive: true)!; // The document has one.
        _menu.Opened.Add(() => Heard.Add($"opened {_menu.Buttons.Count}"));
        _menu.Closed.Add(() => Heard.Add($"closed {_menu.Buttons.Count}"));
        Add(1, Wren, 2, 3);
        Add(2, You, 4, 5);
        // Entry 2 gets no French text, so it shows the fallback to the plain menu text.
        Add(3, You).Fields.Set("Menu Text fr", "Trois");
        Add(4, You);
        Add(5, You);
        Dialogue.Start("Talk", entryId: 1);
        Game.Step();
    }

    /// <summary>
    /// Buttons waiting to be destroyed are still children, so this can give more labels than there
    /// are open answers.
    /// </summary>
    private IEnumerable<string?> Labels => _menu.Placement.Children.Skip(1).Select(child => child.Owner.InChildren<Label>()?.Text);

    [Fact]
    public void Taps_open_the_menu_and_take_an_answer()
    {
        Dialogue.AddScreen(new Shouter());
        Assert.False(_menu.Owner.ActiveSelf);

        Game.Tap("Continue");
        Assert.Equal(["ANSWER 2", "ANSWER 3"], Labels);
        Game.Tap("Response 2");

        // Both answers are still in Buttons when Closed is raised, hence "closed 2".
        Assert.Equal("line 1, menu 2/3, opened 2, picked 3, closed 2, line 3", Story);
        Assert.False(_menu.Owner.ActiveSelf);
        Assert.Empty(Labels);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Answer_i_is_child_i_even_while_the_last_menu_is_still_being_destroyed_and_its_buttons_do_nothing()
    {
        Dialogue.Continue();
        var old = _menu.Buttons.ToArray();

        old[0].Button.Click.Invoke();
        Dialogue.Continue();
        // No frame has passed since the first menu closed, so this old button still exists. Its
        // click must not answer the new menu.
        old[1].Button.Click.Invoke();

        Assert.Equal(["Answer 4", "Answer 5"], Labels.Take(2));
        Assert.True(Dialogue.IsMenuOpen);
    }

    [Fact]
    public void A_new_language_redraws_the_open_answers_and_a_stop_closes_them()
    {
        Dialogue.Continue();

        Dialogue.Language = "fr";
        Assert.Equal(["Answer 2", "Trois"], Labels);

        Dialogue.StopAll();
        Assert.EndsWith("closed 2, end", Story, StringComparison.Ordinal);
    }

    [Fact]
    public void A_screen_that_was_off_catches_up_with_the_menu()
    {
        var chat = Game.Find("Chat");

        // The menu opens while its screen is off, so the screen must read the present state when
        // it is turned on. The second half checks the same for a stopped conversation.
        chat.ActiveSelf = false;
        Dialogue.Continue();
        chat.ActiveSelf = true;
        Assert.Equal(["Answer 2", "Answer 3"], Labels);

        chat.ActiveSelf = false;
        Dialogue.StopAll();
        chat.ActiveSelf = true;
        Assert.False(_menu.IsOpen);
    }

    private sealed class Shouter
    {
        /// <summary>
        /// Changes the Response objects themselves, which is why the buttons show capitals.
        /// </summary>
        public void OnConversationResponseMenu(Response[] responses) =>
            Array.ForEach(responses, response => response.Text = response.Text.ToUpperInvariant());
    }
}
