/*
 * Checks the controls of element documents as a user meets them, with taps, drags, keys and typed
 * text. Each test opens a DocumentRun from markup, drives its Game and reads the elements' values
 * afterwards. Some tests add a scene canvas, an overlay or a stopped game clock to show where the
 * document's input and timing part from the scene's.
 */
using Engine.Inputs;
using Engine.Runtime;
using Engine.Ui.Elements.Controls;
using Engine.Ui.Interaction;

namespace Engine.Tests.Ui;

public sealed class ControlTests
{
    [Fact]
    public void A_click_needs_press_and_release_on_an_enabled_control_and_no_scene_router()
    {
        using var run = new DocumentRun("""<Element name="box"><Button text="Go"/></Element>""");
        var (button, clicks) = (run.Get<ButtonElement>(), 0);
        button.Clicked += () => clicks++;
        // With the scene's router off, the one click that counts must have reached the button
        // through the document.
        PointerRouter.Current!.On = false;

        run.Game.TapText("Go");
        // This press starts on the button but is released away from it, and the next tap falls
        // under a disabled parent, so neither counts.
        run.Game.Drag(button.ScreenRect.Centre, new(200, 100));
        run["box"].Enabled = false;
        run.Game.TapAt(button.ScreenRect.Centre);

        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Only_elements_that_catch_keep_the_pointer_from_the_scene()
    {
        using var run = new DocumentRun(
            """<Button text="Go"/><Label text="Words"/>""",
            scene: """<object name="Canvas"><Canvas sortOrder="31000"/><object name="Game"><Picture/></object></object>""");

        // The button is hit on the document's own object, Tools, whereas the label lets the
        // pointer through to the picture on the canvas behind it.
        Assert.Equal(["Tools", "Game"], run.Root.Children.Select(child => Pointer.TopAt(child.ScreenRect.Centre)?.Name));
    }

    [Fact]
    public void A_fold_out_tells_only_its_own_real_changes()
    {
        using var run = new DocumentRun("""<Foldout text="Outer"><Toggle label="Inner"/></Foldout>""");
        var (foldout, changes) = (run.Get<FoldoutElement>(), new List<ValueChange<bool>>());
        foldout.ValueChanged += changes.Add;
        Assert.False(run.Game.Shows("Inner"));

        run.Game.TapText("Outer");
        run.Game.TapText("Inner");
        // The fold-out is already open, so this assignment changes nothing and must not be
        // reported; nor may the tick of the inner toggle.
        foldout.Value = true;

        Assert.Equal([new(false, true)], changes);
        Assert.True(((ToggleElement)Assert.Single(foldout.Children)).Value);
    }

    [Theory]
    [InlineData(0, 10, 2.5f)]
    [InlineData(10, 0, 7.5f)]
    [InlineData(3, 3, 3f)]
    public void A_slider_takes_ends_in_any_order_and_follows_the_pointer_beyond_them(float low, float high, float atQuarter)
    {
        using var run = new DocumentRun("<Slider/>");
        var slider = run.Get<SliderElement>();
        slider.SetRange(low, high);
        var track = slider.Track.ScreenRect;

        // A quarter of the width left of the centre is a quarter along the track: from 10 to 0
        // that gives 10 - 2.5 = 7.5.
        run.Game.TapAt(track.Centre - new Vector2(track.Width / 4, 0));
        Assert.Equal(atQuarter, slider.Value, tolerance: 0.15f);
        run.Game.Drag(track.Centre, new(900, 0));
        // The drag ends far to the right of the track, and the value stops at the right end, which
        // is the second argument even when it is the smaller.
        Assert.Equal(high, slider.Value);
    }

    [Fact]
    public void Keys_alone_reach_and_work_every_control()
    {
        using var run = new DocumentRun("""
            <Toggle label="Tick"/><Button text="Off" enabled="false"/><Slider high="20"/>
            <DropDown choices="One, Two, Three" index="0"/><TextField value="old"/>
            """);

        // Tab passes over the disabled button to the slider, where each Right adds 1. Down then
        // moves on to the drop-down without changing the slider, Enter opens it, and two more
        // steps down lead from One to Three.
        Press(Key.Tab, Key.Space, Key.Tab, Key.Right, Key.Right, Key.Down, Key.Enter, Key.Down, Key.Down, Key.Enter, Key.Tab);
        run.Game.Type("new one");
        Press(Key.Enter);

        Assert.Equal((true, 2f), (run.Get<ToggleElement>().Value, run.Get<SliderElement>().Value));
        // Typing replaced "old" instead of adding to it, though no key deleted anything.
        Assert.Equal(("Three", "new one"), (run.Get<DropDownElement>().Value, run.Get<TextFieldElement>().Value));
        Assert.Null(Input.TextEntry);

        void Press(params Key[] keys) => Array.ForEach(keys, key => run.Game.Key(key));
    }

    [Fact]
    public void Escape_ends_the_edit_or_the_menu_before_it_reaches_the_overlay()
    {
        using var run = new DocumentRun("""<Element><DropDown choices="One, Two" index="0"/><TextField/></Element>""");
        var closed = 0;
        EscapeKey.AddOverlay(() => closed++);

        run.Game.TapText("One");
        // The open menu is a child of the root beside the markup's own element, so a count of one
        // further down means that it has closed.
        Assert.IsType<DropDownMenu>(run.Root.Children[1]);
        run.Game.Key(Key.Escape);
        run.Game.TapAt(run.Get<TextFieldElement>().Box.ScreenRect.Centre);
        run.Game.Type("kept");
        run.Game.Key(Key.Escape);
        Assert.Equal((0, 1, "kept"), (closed, run.Root.Children.Count, run.Get<TextFieldElement>().Value));

        // Neither outlives the document.
        run.Game.TapText("One");
        run.Document.On = false;
        // The document went off with its menu open, so Escape now has nothing left to end there
        // and reaches the overlay.
        run.Game.Key(Key.Escape);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void A_field_that_is_removed_in_mid_edit_gives_the_keys_back()
    {
        using var run = new DocumentRun("<TextField/>");
        run.Game.TapAt(run.Get<TextFieldElement>().Box.ScreenRect.Centre);
        Assert.NotNull(Input.TextEntry);

        run.Root.Clear();
        // The keys are checked one frame after the removal, so the field has that long to let go
        // of them.
        run.Game.Step();

        Assert.Null(Input.TextEntry);
    }

    [Fact]
    public void Scheduled_work_goes_by_real_time_only_in_a_document_and_stops_at_its_first_exception()
    {
        using var run = new DocumentRun("""<Element name="outer"><Element name="inner"/></Element>""");
        var (outer, inner) = (run["outer"], run["inner"]);
        var (once, repeated, failures) = (0, 0, 0);
        outer.Failed += _ => failures++;
        // This would run again and again, but its first exception ends it, and the failure is
        // reported once, on the parent.
        inner.Schedule(() => throw new InvalidOperationException("Broken.")).Every(0);
        inner.Schedule(() => once++);
        inner.Schedule(() => repeated++).Every(500);
        GameClock.Scale = 0;

        run.Game.Step(70);
        inner.RemoveFromParent();
        run.Game.Step(70);
        // The counts grew while the game clock stood still, and 70 frames outside the document
        // added none.
        Assert.Equal((1, 3, 1), (once, repeated, failures));

        outer.Add(inner);
        run.Game.Step();
        // Putting the element back resumes its repeated work on the next frame, with no new call
        // to Schedule.
        Assert.Equal(4, repeated);
    }
}
