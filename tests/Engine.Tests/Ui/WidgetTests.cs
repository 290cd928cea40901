/*
 * Works the scroll list, toggles, slider, drop-down and Escape handling by simulated input and
 * compares their values, events and places. Each test builds its widgets in a fresh scene, acts on
 * them and steps frames where movement needs time. The window is a third of the reference size, so
 * a drag of 100 screen points moves content by 300 units. Screen y grows upwards, which makes a
 * rectangle's Y its lower edge.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Runtime;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Interaction;
using Engine.Ui.Widgets;

namespace Engine.Tests.Ui;

public sealed class WidgetTests
{
    /// <summary>
    /// The row is 3900 high in a view of 900, which leaves 3000 units to scroll. It is also a
    /// button, so a drag that starts on it could be taken for a click.
    /// </summary>
    private const string AList = """
        <object name="List" from="ui/kit/scroll-list"><UiRect size="900"/>
          <part name="Content"><object name="Row"><UiRect height="3900"/><Picture/><Button/></object></part>
        </object>
        """;

    [Fact]
    public void A_drag_scrolls_instead_of_clicking_and_glides_on_until_it_is_touched()
    {
        using var game = UiScene.Start(AList);
        var (list, centre, clicks) = (game.Find<ScrollView>("List"), game.Centre("List"), 0);
        game.Find<Button>("Row").Click.Add(() => clicks++);
        Assert.Equal(1f, list.VerticalPosition, 0.001f);

        game.Drag(centre, centre + new Vector2(0f, 100f));
        var atRelease = list.VerticalPosition;
        game.Step(10);
        // 300 of 3000 units is a tenth, so the list goes from 1, its top, to about 0.9. Ten frames
        // later it must have glided at least 0.02 further.
        Assert.InRange(atRelease, 0.88f, 0.92f);
        Assert.True(list.VerticalPosition < atRelease - 0.02f);
        Assert.Equal(0, clicks);

        // The finger stays down, and from then on the position must not change at all.
        game.Send(InputEvent.PointerDown(centre));
        var atTouch = list.VerticalPosition;
        game.Step(10);
        Assert.Equal(atTouch, list.VerticalPosition);
    }

    [Fact]
    public void A_glide_goes_no_further_because_the_window_was_away_meanwhile()
    {
        using var game = UiScene.Start(AList);
        var (list, centre) = (game.Find<ScrollView>("List"), game.Centre("List"));

        game.Drag(centre, centre + new Vector2(0f, 100f));
        game.Pause();
        game.Resume(afterSeconds: 3600);
        game.Step(10);

        // Below 0.88 the glide did go on after the pause; above 0.7 the hour away was not counted
        // as gliding time.
        Assert.InRange(list.VerticalPosition, 0.7f, 0.88f);
    }

    [Fact]
    public void A_list_gives_at_its_end_springs_back_and_follows_the_wheel_in_stopped_time()
    {
        using var game = UiScene.Start(AList);
        var (list, centre) = (game.Find<ScrollView>("List"), game.Centre("List"));
        // Game time stands still, so the spring and the wheel have to run on a time that this
        // scale does not touch.
        GameClock.Scale = 0f;

        game.Drag(centre, centre - new Vector2(0f, 100f));
        // Pulled past the top by a tenth, the list would stand at 1.1 if it followed fully; it
        // gives way by less.
        Assert.InRange(list.VerticalPosition, 1.01f, 1.09f);
        game.Step(60);
        Assert.Equal(1f, list.VerticalPosition, 0.001f);

        game.Send(InputEvent.Scroll(centre, new Vector2(0f, -3f)));
        game.Step(60);
        // Three wheel steps moved the list by 0.2 of 3000 units, which is 200 units a step.
        Assert.Equal(0.8f, list.VerticalPosition, 0.001f);
    }

    [Fact]
    public void Scrolling_to_the_bottom_counts_rows_just_added_and_a_cleared_list_snaps_back()
    {
        using var game = UiScene.Start(AList);
        var list = game.Find<ScrollView>("List");

        var added = Things.Clone(game.Find<UiRect>("Row"), list.Content!.Placement);
        // Set before any frame has run since the clone, so the list must lay out the new row
        // first. Otherwise the old height would decide where the bottom is.
        list.VerticalPosition = 0f;
        Assert.Equal(list.Rect.ScreenRect.Y, added.ScreenRect.Y, 0.1f);

        Things.Destroy(added.Owner);
        // The content is now 100 high in a view of 900 and has nothing left to scroll, so it must
        // return to the top.
        game.Find<UiRect>("Row").SizeDelta = new Vector2(0f, 100f);
        game.Step();
        Assert.Equal("0 0 900 100", game.Place("Content"));
    }

    [Fact]
    public void Of_exclusive_toggles_exactly_one_stays_on()
    {
        using var game = UiScene.Start("""
            <object from="ui/kit/tabs"><object name="A" from="ui/kit/tab" isOn="true"/><object name="B" from="ui/kit/tab"/></object>
            """);
        var heard = new List<string>();
        var (a, b) = (game.Find<Toggle>("A"), game.Find<Toggle>("B"));
        a.ValueChanged.Add(isOn => heard.Add($"A {isOn}"));
        b.ValueChanged.Add(isOn => heard.Add($"B {isOn}"));

        game.Tap("B");
        // A second tap on the toggle that is on changes nothing and tells nobody, since one of the
        // group has to stay on.
        game.Tap("B");
        // Quiet for the whole group: B goes off as well, yet neither listener hears of it.
        a.SetQuietly(true);

        Assert.Equal(["A False", "B True"], heard);
        Assert.Equal((true, false), (a.IsOn, b.IsOn));
    }

    [Theory]
    [InlineData("min='0' max='10'", 0.25f, 2.5f)]
    [InlineData("min='10' max='0'", 0.25f, 7.5f)]
    [InlineData("min='0' max='10' wholeNumbers='true'", 0.27f, 3f)]
    [InlineData("min='0' max='10'", 1.2f, 10f)]
    [InlineData("min='4' max='4'", 0.25f, 4f)]
    public void A_slider_takes_the_value_under_the_pointer(string range, float share, float value)
    {
        using var game = UiScene.Start($"<object name='Slider'><UiRect size='600 100'/><Picture/><Slider {range}/></object>");
        var box = game.Find<UiRect>("Slider").ScreenRect;

        // Ends at a share of the width. A quarter from 10 to 0 gives 10 - 2.5 = 7.5, 0.27 of 10
        // rounds to 3 in whole numbers, and 1.2 lies past the end and is held at 10.
        game.Drag(box.Centre, box.Centre with { X = box.X + (box.Width * share) });

        Assert.Equal(value, game.Find<Slider>("Slider").Value, 0.01f);
    }

    [Fact]
    public void A_drop_down_opens_where_there_is_room_and_tells_only_real_changes()
    {
        using var game = UiScene.Start(
            "<object name='Pick' from='ui/kit/drop-down' options='One, Two, Three'><UiRect anchors='0.5 0' width='600'/></object>");
        var (pick, heard) = (game.Find<DropDown>("Pick"), new List<int>());
        pick.ValueChanged.Add(heard.Add);

        game.Tap("Pick");
        // The field sits at the bottom edge of the canvas, so the list has to open above it.
        Assert.True(game.Find<UiRect>("Sheet").ScreenRect.Y > pick.Rect.ScreenRect.Max.Y);
        game.Tap("Three");
        game.Tap("Pick");
        game.Tap("Three");
        game.Tap("Pick");
        // A tap far from the open list closes it without a choice. Choosing "Three" again told
        // nothing either, so index 2 is heard once.
        game.TapAt(new Vector2(5f, 800f));

        Assert.Equal([2], heard);
        Assert.Equal((false, "Three"), (pick.IsOpen, game.Find<Label>("Caption").Text));
    }

    [Fact]
    public void Escape_goes_to_the_edit_then_to_the_overlay_and_only_then_back()
    {
        using var game = UiScene.Start("<object name='Name' from='ui/kit/text-input'><UiRect size='600 140'/></object>");
        var (input, closed) = (game.Find<TextInput>("Name"), false);
        void Close()
        {
            closed = true;
            // The overlay takes itself away while it is being called. That works by the delegate,
            // as two made from this same local function compare equal.
            EscapeKey.RemoveOverlay(Close);
        }

        (bool Editing, bool Closed, bool Back) Escape()
        {
            game.Send(InputEvent.KeyDown(Key.Escape));
            // Read while the key is still down; the release afterwards lets the next call count as
            // a new press.
            var state = (input.IsEditing, closed, EscapeKey.GoesBack);
            game.Send(InputEvent.KeyUp(Key.Escape));
            return state;
        }

        EscapeKey.AddOverlay(Close);
        game.Tap("Name");
        game.Type("Ann");

        // One press does one thing: the first ends the edit, the second closes the overlay, and
        // only the third, with neither left, goes back.
        Assert.Equal((false, false, false), Escape());
        Assert.Equal((false, true, false), Escape());
        Assert.Equal((false, true, true), Escape());
        Assert.Equal("Ann", input.Text);
    }
}
