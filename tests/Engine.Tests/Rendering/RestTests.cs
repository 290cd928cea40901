/*
 * Checks that the renderer may rest, drawing less when little changes, without ever showing an
 * outdated picture. Resting builds the room and brings it to rest; a test then changes something,
 * often after a few calls of DrawFrame, and asks LeftStale, where default is the result for a
 * picture with nothing outdated. Other tests compare the window's bytes with the picture's, count
 * draw calls, or ask Tempo whether the rest goes on. The harness, the graphics device and the
 * clock are shared through the running session, so the order of frames and changes matters.
 */
using Engine.Hosting;
using Engine.Inputs;
using Engine.Numerics;
using Engine.Objects;
using Engine.Rendering;
using Engine.Rendering.Drawing;
using Engine.Runtime;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Painting;
using static Engine.Tests.Rendering.World;

namespace Engine.Tests.Rendering;

public sealed class RestTests
{
    /// <summary>
    /// The tests find these objects by name: Ball and Tail move in the world, Dot on the canvas,
    /// and View holds the camera. Renaming one breaks its tests.
    /// </summary>
    private const string Room = """
        <object name="Light"><Atmosphere preset="art/light/night"/></object>
        <object name="Bar" from="art/places/bar" rotation="0 180 0"/>
        <object name="View"><Camera viewport="0 0.5 1 1"/><StandAt spot="#Bar/Camera"/></object>
        <object name="Hero" from="art/people/hero_coat_pale"><StandAt spot="#Bar/HeroStand"/></object>
        <object name="Ball"><StandAt spot="#Bar/Stand1"/><MeshRenderer primitive="Sphere" colour="#2F7F82"/>
          <object name="Tail" position="0 1.2 0" scale="0.05 0.2 0.05"><MeshRenderer primitive="Cylinder"/></object>
        </object>
        <object name="Screen"><Canvas/><object name="Dot"><UiRect anchors="0.5 0.2" size="600"/><Picture/></object></object>
        """;

    /// <summary>
    /// The theory gets only the keys and looks up the action here, so a new entry becomes a new
    /// test case by itself. "breathing" changes nothing but lets 20 frames pass.
    /// </summary>
    private static readonly Dictionary<string, Action<GameHarness>> Changes = new()
    {
        ["breathing"] = game => game.Step(20),
        ["a colour"] = game => game.Find<MeshRenderer>("Ball").Colour = Colour.White,
        ["a move"] = game => game.Find("Ball").Placement.Position += Vector3.UnitY * 0.1f,
        ["a thing that goes"] = game => game.Find("Ball").SetActive(false),
        ["a lamp"] = _ => Finder.All<Light>().ForEach(light => light.Intensity = 0f),
        ["a flashback"] = _ => ShaderGlobals.Set(ShaderNames.Flashback, 1f),
        ["the camera's going"] = game => game.Find("View").SetActive(false),
    };

    public static TheoryData<string> ChangeNames => [.. Changes.Keys];

    [Theory]
    [MemberData(nameof(ChangeNames))]
    public void A_resting_picture_misses_no_change(string change)
    {
        using var game = Resting();

        Changes[change](game);

        Assert.Equal(default, game.LeftStale());
        // These changes must reach the picture without ending the rest, so redrawing at full pace
        // would not pass.
        Assert.True(Tempo.Current.IsResting);
    }

    [Fact]
    public void A_cover_that_lifts_in_the_middle_of_a_rehearsal_shows_the_whole_picture()
    {
        using var game = Resting();
        var cover = new SceneObject("Cover", game.Find("Screen").Placement);
        cover.Add<Picture>();
        cover.Add<ScreenCover>().Hurries = true;
        // Brings the picture up to date with the cover in place, and the frame after it starts the
        // next round. The cover therefore goes away in between, not at a clean start.
        game.LeftStale();
        DrawFrame();

        cover.SetActive(false);

        Assert.Equal(default, game.LeftStale());
    }

    [Fact]
    public void The_window_gets_every_part_that_changes()
    {
        using var game = Resting();
        // Gives the window a complete frame to start from. The next one changes both the canvas
        // and the world, and a part that isn't passed on keeps its old pixels, which the
        // comparison of all bytes finds.
        DrawFrame();
        game.Find<UiRect>("Dot").AnchoredPosition += new Vector2(20f, 0f);
        game.Find("Ball").Placement.Position += Vector3.UnitY * 0.1f;

        DrawFrame();

        using var window = GraphicsDevice.Current!.ReadWindow();
        using var picture = GraphicsDevice.Current.ReadPicture();
        Assert.Equal(picture.Bytes, window.Bytes);
    }

    [Fact]
    public void Tidying_after_a_larger_view_shows_nowhere()
    {
        using var game = Resting();
        var film = new SceneObject("Film").Add<Camera>();
        // At 700 pixels this target is wider than the window's 450, so the renderer has to serve a
        // larger view for one frame and is tidied after the camera is off.
        film.Target = new RenderTarget(700, 600);
        DrawFrame();
        film.On = false;
        DrawFrame();

        Session.State<WorldRenderer>().Tidy(GraphicsDevice.Current!);
        game.Find("Ball").Placement.Position += Vector3.UnitY * 0.1f;
        DrawFrame();
        // Comes after a frame that was drawn since the tidying, so a deleted resource still in use
        // would spoil the pictures read below.
        GraphicsDevice.Current!.LetGoOfDeleted();

        using var window = GraphicsDevice.Current.ReadWindow();
        using var picture = GraphicsDevice.Current.ReadPicture();
        Assert.Equal(picture.Bytes, window.Bytes);
        Assert.Equal(default, game.LeftStale());
    }

    [Fact]
    public void What_an_opaque_card_hides_is_drawn_only_when_it_shows_again()
    {
        using var game = Resting();
        var card = new SceneObject("Card", game.Find("Screen").Placement);
        card.Add<Picture>();
        DrawFrame();
        DrawFrame();
        // Both changes happen behind the card, which by now has been drawn. They must cost no draw
        // calls while it covers them, yet must not be forgotten: the last check takes the card
        // away and wants them in the picture.
        game.Find<UiRect>("Dot").AnchoredPosition += new Vector2(20f, 0f);
        game.Find("Ball").Placement.Position += Vector3.UnitY * 0.1f;

        DrawFrame();

        Assert.Equal(0, GraphicsDevice.Current!.DrawCalls);
        card.SetActive(false);
        Assert.Equal(default, game.LeftStale());
    }

    [Fact]
    public void What_moved_behind_a_card_is_drawn_before_the_card_fades()
    {
        using var game = Resting();
        var card = new SceneObject("Card", game.Find("Screen").Placement).Add<Picture>();
        DrawFrame();
        DrawFrame();
        game.Find("Ball").Placement.Position += Vector3.UnitY * 0.1f;
        DrawFrame();
        // Set only now, so that the room comes to rest and the card is drawn under the setup from
        // World.Start.
        Session.Provide(new GameSetup { RealTime = true });

        // At half alpha the card lets the ball through, whose move was never drawn while the card
        // was opaque. Without catching up, the old position would shine through.
        card.Alpha = 0.5f;
        Tempo.Current.NoteEntrance();

        Assert.Equal(default, game.LeftStale());
    }

    [Fact]
    public void A_round_card_hides_nothing_beside_it()
    {
        using var game = Resting();
        // Round corners leave parts of the card's rectangle uncovered, so the rectangle must not
        // count as hiding all that lies behind it.
        new SceneObject("Card", game.Find("Screen").Placement).Add<Picture>().Radius = Corners.Round;
        DrawFrame();
        DrawFrame();

        Assert.Equal(default, game.LeftStale());
    }

    [Fact]
    public void A_smaller_view_leaves_nothing_behind_while_a_card_hides_a_part_of_it()
    {
        using var game = Resting();
        var card = new SceneObject("Card", game.Find("Screen").Placement);
        var place = card.Add<UiRect>();
        (place.AnchorMin, place.AnchorMax) = (new Vector2(0f, 0.5f), new Vector2(1f, 0.7f));
        card.Add<Picture>();
        DrawFrame();
        DrawFrame();

        // The view now ends at 0.8 of the height, and the card covers 0.5 to 0.7. The strip above
        // 0.8 belongs to no camera any more and must lose its old pixels, although part of the
        // view is hidden.
        game.Find<Camera>("View").Viewport = new Rect(0f, 0.5f, 1f, 0.3f);

        Assert.Equal(default, game.LeftStale());
    }

    [Fact]
    public void When_nothing_moves_nothing_is_drawn()
    {
        using var game = Resting();
        // Stops game time, and with it the breathing. The first frame may still draw what was left
        // over; only the second has to be free of draw calls.
        GameClock.Scale = 0f;
        DrawFrame();

        DrawFrame();

        Assert.Equal(0, GraphicsDevice.Current!.DrawCalls);
    }

    [Theory]
    [InlineData("nothing", true)]
    [InlineData("a creeping dot", true)]
    [InlineData("a flying dot", false)]
    [InlineData("a fading dot", false)]
    [InlineData("a flying ball", false)]
    [InlineData("a wagging tail", true)]
    [InlineData("a flying tail", false)]
    [InlineData("a panning camera", false)]
    [InlineData("the pointer", false)]
    public void Input_and_fast_motion_end_the_rest_at_once(string cause, bool rests)
    {
        using var game = Resting();
        DrawFrame();
        // One row changes one thing; the other lines add zero or set the value that is already
        // there. The row "nothing" shows that such assignments don't end the rest. A dot may creep
        // by 1 unit but not fly by 9.
        game.Find<UiRect>("Dot").AnchoredPosition += new Vector2(cause switch { "a creeping dot" => 1f, "a flying dot" => 9f, _ => 0f }, 0f);
        game.Find<Picture>("Dot").Alpha = cause == "a fading dot" ? 0.9f : 1f;
        game.Find("Ball").Placement.Position += cause == "a flying ball" ? Vector3.UnitY * 0.05f : default;
        game.Find("Tail").Placement.Position += cause == "a flying tail" ? Vector3.UnitY * 0.05f : default;
        // An angle of 0 gives the identity, the rotation that the tail has in the room.
        game.Find("Tail").Placement.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, cause == "a wagging tail" ? 0.2f : 0f);
        game.Find("View").Placement.Position += cause == "a panning camera" ? Vector3.UnitX * 0.05f : default;
        if (cause == "the pointer")
        {
            Input.Post(InputEvent.PointerMove(Vector2.One));
        }

        DrawFrame();

        Assert.Equal(rests, Tempo.Current.IsResting);
    }

    /// <summary>
    /// Alternates waiting and LeftStale until the scene has settled, and checks that it rests, so a
    /// test can't pass on a scene that never did. The caller owns the harness and disposes it.
    /// </summary>
    private static GameHarness Resting()
    {
        var game = Start(Room);
        game.Wait(1);
        game.LeftStale();
        game.Wait(0.5);
        game.LeftStale();
        game.Wait(0.5);
        Assert.True(Tempo.Current.IsResting);
        return game;
    }

    /// <summary>
    /// Runs one frame of a sixtieth of a second. The areas are emptied first, so that those found
    /// afterwards come from this frame alone.
    /// </summary>
    private static void DrawFrame()
    {
        GraphicsDevice.Current!.News.Areas.Clear();
        FrameLoop.RunFrame(1.0 / 60);
    }
}
