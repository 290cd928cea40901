/*
 * Plays pointer input into small scenes and checks which objects a screen point hits and which
 * handlers hear of it. Some tests ask Pointer directly and others send taps or single events,
 * which a PointerRouter in the scene passes on. Scenes come from UiScene.Start, whose window is a
 * third of the reference size, so lengths in the markup shrink to a third in screen points.
 * Listener writes down the calls it gets, in order, so that a whole press can be compared as one
 * string.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Rendering;
using Engine.Ui.Interaction;
using Engine.Ui.Widgets;

namespace Engine.Tests.Ui;

public sealed class PointerTests
{
    private const string AButton =
        "<object name='Go'><UiRect size='400'/><Picture/><Button/><object name='Face'><Picture/></object></object>";

    /// <summary>
    /// The first string goes inside the button's parent, the second into a later sibling that lies
    /// over the button. A clear or fully transparent picture still takes the tap, while
    /// blocksInput='false' or catchesPointer='false' lets it through. With sortOrder 1 the parent's
    /// canvas rises above the covering picture.
    /// </summary>
    [Theory]
    [InlineData("", "", true)]
    [InlineData("<OpacityGroup opacity='0'/>", "", true)]
    [InlineData("<OpacityGroup interactable='false'/>", "", false)]
    [InlineData("<OpacityGroup blocksInput='false'/>", "", false)]
    [InlineData("<Canvas on='false'/>", "", false)]
    [InlineData("<part name='Go'><UiRect position='150 0'/></part>", "", true)]
    [InlineData("<ClipArea/><part name='Go'><UiRect position='150 0'/></part>", "", false)]
    [InlineData("", "<Picture colour='clear'/>", false)]
    [InlineData("", "<Picture/><OpacityGroup opacity='0'/>", false)]
    [InlineData("", "<Picture/><OpacityGroup blocksInput='false'/>", true)]
    [InlineData("", "<Picture catchesPointer='false'/>", true)]
    [InlineData("<Canvas overrideSorting='true' sortOrder='1'/>", "<Picture/>", true)]
    public void What_lies_around_and_over_a_button_decides_whether_it_is_clicked(string around, string over, bool isClicked)
    {
        // The parent is 100 wide and the button 400. Moved by 150, the button's centre lies beyond
        // the parent's edge at 50, which matters only once a ClipArea cuts there.
        using var game = UiScene.Start($"<object><UiRect size='100'/>{AButton}{around}</object><object><UiRect/>{over}</object>");
        var clicks = 0;
        game.Find<Button>("Go").Click.Add(() => clicks++);

        Assert.Equal(isClicked, Pointer.Reaches(game.Find("Go"), game.Centre("Go"), out _));
        game.TapAt(game.Centre("Go"));

        Assert.Equal(isClicked ? 1 : 0, clicks);
    }

    [Fact]
    public void Hits_follow_turn_and_scale_and_come_topmost_first()
    {
        using var game = UiScene.Start(
            "<object name='Back' layer='7'><Picture/></object><object name='Bar' rotation='0 0 90' scale='2'><UiRect size='300 30'/><Picture/></object>",
            "<object name='Top'><Canvas sortOrder='5'/><Picture/></object>");
        // Scaled by 2 and turned a quarter, the 300 by 30 bar covers 60 by 600 units, or 20 by 200
        // on screen. So 90 up is still on it and 40 to the side is not; without the turn both
        // answers would swap.
        var centre = game.Centre("Bar");

        Assert.Equal(["Top", "Bar", "Back"], Pointer.HitsAt(centre + new Vector2(0f, 90f)).Select(hit => hit.Target.Name));
        Assert.Equal([0, 7], Pointer.HitsAt(centre + new Vector2(40f, 0f)).Select(hit => hit.Layer));
    }

    [Theory]
    [InlineData("inside", "enter down up click")]
    [InlineData("outside", "enter down leave up")]
    [InlineData("cancelled", "enter down up")]
    [InlineData("forbidden", "enter down up")]
    [InlineData("router off", "enter down up")]
    public void A_press_always_gets_its_release_and_only_a_proper_one_a_click(string ending, string heard)
    {
        using var game = UiScene.Start(AButton);
        var listener = game.Find("Go").Add<Listener>();
        var centre = game.Centre("Go");

        game.Send(InputEvent.PointerDown(centre));
        Assert.Equal(game.Find("Go"), Focus.Selected);
        // The router judges the click at release by the same event object that the press handed
        // out, so a change made to it in between counts.
        listener.Press!.ClickAllowed = ending != "forbidden";
        // Turning the router off in mid-press must still bring the "up", or the pressed widget
        // would stay down.
        Finder.First<PointerRouter>()!.On = ending != "router off";
        game.Send(ending == "cancelled"
            ? new InputEvent(InputKind.PointerCancel)
            : InputEvent.PointerUp(ending == "outside" ? Vector2.One : centre));

        Assert.Equal(heard, string.Join(' ', listener.Heard));
    }

    [Fact]
    public void A_new_router_takes_over_from_a_disabled_one_and_keys_never_click()
    {
        using var game = UiScene.Start(AButton);
        var clicks = 0;
        game.Find<Button>("Go").Click.Add(() => clicks++);
        Finder.First<PointerRouter>()!.On = false;
        game.TapAt(game.Centre("Go"));
        Assert.Equal(0, clicks);

        new SceneObject("Router").Add<PointerRouter>();
        // This tap also selects Go, so the two keys that follow have a selected button to act on
        // and still add no click.
        game.Tap("Go");
        game.Key(Key.Enter);
        game.Key(Key.Space);

        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_listener_that_throws_is_logged_and_the_next_tap_works()
    {
        using var game = UiScene.Start(AButton);
        game.Find<Button>("Go").Click.Add(() => throw new InvalidOperationException("Broken"));

        game.Tap("Go");
        // The second tap shows that the exception left no half-finished press behind; each tap
        // logs one error.
        game.Tap("Go");

        Assert.Equal(2, game.Errors.Count);
    }

    [Fact]
    public void A_world_canvas_is_hit_where_its_camera_sees_it_and_not_from_behind()
    {
        using var game = UiScene.Start("", """
            <object name="Eye" tag="MainCamera"><Camera/></object>
            <object name="Sign" position="0.3 0.2 6" rotation="0 40 0" scale="0.002"><UiRect size="400"/><Canvas mode="World"/><Picture/></object>
            """);
        var sign = game.Find("Sign");
        // Projects a point near the sign's upper edge. The sign reaches 200 units from its middle,
        // so x = 190 is just inside and x = 210 just outside, a gap of 0.04 in the world at scale
        // 0.002.
        Vector2 Seen(float x) => game.Find<Camera>("Eye").WorldToScreen(sign.Placement.PointToWorld(new Vector3(x, 190f, 0f))).AsVector2();

        Assert.Equal(sign, Pointer.TopAt(Seen(190f)));
        Assert.Null(Pointer.TopAt(Seen(210f)));

        // Negating the position puts the sign at z = -6, behind the camera, which stands at the
        // origin.
        sign.Placement.Position *= -1f;
        Assert.Null(Pointer.TopAt(Seen(0f)));
    }

    private sealed class Listener : Component, IPressHandler, IClickHandler, IHoverHandler
    {
        public List<string> Heard { get; } = [];

        /// <summary>
        /// Null until the first press; kept so that a test can change the event before the release.
        /// </summary>
        public PointerEvent? Press { get; private set; }

        public void OnPointerDown(PointerEvent press)
        {
            Press = press;
            Heard.Add("down");
        }

        public void OnPointerUp(PointerEvent press) => Heard.Add("up");

        public void OnPointerClick(PointerEvent press) => Heard.Add("click");

        public void OnPointerEnter() => Heard.Add("enter");

        public void OnPointerLeave() => Heard.Add("leave");
    }
}
