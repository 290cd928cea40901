/*
 * Checks what reaches the screen and the graphics card. The tests start a scene, draw it, and read
 * pixels from a screenshot, the number of draw calls, the objects alive in OpenGL or the memory
 * allocated. ColourAt ties a point in the world to its pixel, and Draws counts the calls of a
 * single still picture. Tests on lag and quality presets need no objects in the scene.
 */
using System.Runtime.CompilerServices;
using Engine.Hosting;
using Engine.Loading;
using Engine.Numerics;
using Engine.Objects;
using Engine.Rendering;
using Engine.Rendering.Drawing;
using Engine.Testing;
using Engine.Ui.Painting;
using SkiaSharp;
using static Engine.Tests.Rendering.World;

namespace Engine.Tests.Rendering;

public sealed class DrawingTests
{
    /// <summary>
    /// A full scene with two people in a bar. The camera draws to the upper half of the screen,
    /// which leaves the page colour visible below it.
    /// </summary>
    private const string Bar = """
        <object name="Light"><Atmosphere preset="art/light/night"/></object>
        <object name="Bar" from="art/places/bar" rotation="0 180 0"/>
        <object name="View"><Camera viewport="0 0.5 1 1"/><StandAt spot="#Bar/Camera"/></object>
        <object name="Hero" from="art/people/hero_coat_pale"><StandAt spot="#Bar/HeroStand"/><Animator state="isTalking"/><Face talking="true" lookAt="#Wren"/></object>
        <object name="Wren" from="art/people/wren"><StandAt spot="#Bar/Stand1"/><Animator state="crossHands"/><Face mood="Smile"/></object>
        """;

    /// <summary>
    /// The camera stands four units before the origin on a black background, so black in a picture
    /// means that nothing was drawn there.
    /// </summary>
    private const string Empty = """<object name="View" position="0 0 -4"><Camera background="Colour" clearColour="#000000"/></object>""";

    [Fact]
    public void A_staged_place_fills_its_viewport_with_the_hero_in_terracotta_and_a_flashback_drains_it()
    {
        using var game = Start(Bar);
        // The place of an arm bone serves as the spot at which the coat's colour is read.
        var coat = game.At("Hero", "LeftUpperArm").Position;
        game.Screenshot("rendering/bar");

        var colour = ColourAt(game, coat);
        Assert.True(colour.Red > 110 && colour.Red > 1.7f * colour.Green && colour.Green > colour.Blue, $"The coat is {colour}.");
        using (var picture = game.Screenshot())
        {
            // The viewport takes up the top 487 rows of the picture, 0 to 486. Row 488 therefore
            // shows the bare page and row 485 the scene.
            Assert.Equal(new SKColor(Screen.PageColour.ToArgb()), picture.GetPixel(225, 488));
            Assert.NotEqual(new SKColor(Screen.PageColour.ToArgb()), picture.GetPixel(225, 485));
        }

        ShaderGlobals.Set(ShaderNames.Flashback, 1f);
        colour = ColourAt(game, coat);
        // Red and blue that differ by at most one step mean the colour has been drained to grey.
        Assert.InRange(colour.Red - colour.Blue, -1, 1);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_living_scene_allocates_nothing_and_what_is_out_of_sight_is_not_drawn()
    {
        using var game = Start(Bar);
        // The first thirty frames are run for their side effects, so that what is set up once does
        // not count in the measurement that follows.
        game.AllocatedPerFrame(30, draw: true);
        Assert.Equal(0, game.AllocatedPerFrame(30, draw: true));

        var all = Draws(game);
        game.Find("Wren").Placement.Position = new Vector3(9, 0, 0);
        // Wren takes six draw calls, all of which must go once she stands out of view.
        Assert.Equal(all - 6, Draws(game));

        // A viewport that begins at the top edge has no height left, so nothing at all is drawn.
        game.Find<Camera>("View").Viewport = new Rect(0, 1, 1, 1);
        Assert.Equal(0, Draws(game));
    }

    [Theory]
    [InlineData(2f, false)]
    [InlineData(20f, true)]
    public void A_person_is_drawn_in_full_when_near_and_as_the_light_twin_when_far(float distance, bool isLight)
    {
        using var game = Start(Empty + """<object name="Wren" from="art/people/wren"/>""");
        // The camera is at z = -4, so distance - 4 puts the person exactly that far away: 20 gives
        // z = 16.
        game.Find("Wren").Placement.Position = new Vector3(0, -1, distance - 4);
        game.Loop.DrawStill();

        // A mesh is uploaded when it is first drawn, so the uploads tell which of the two versions
        // was used. The other one must not have cost any upload.
        Assert.All(
            Assets.Require<Model>("art/people/wren").Meshes,
            mesh => Assert.Equal((!isLight, isLight), (mesh.Uploaded is not null, mesh.LightTwin!.Uploaded is not null)));
    }

    /// <summary>
    /// A slow frame of 0.5 seconds in every three is no lag, although the average is far above
    /// 0.05; the frames between are quick. Steady frames of 0.03 are still fast enough.
    /// </summary>
    [Theory]
    [InlineData(1, 0.05f, true)]
    [InlineData(3, 0.5f, false)]
    [InlineData(1, 0.03f, false)]
    public void Only_lasting_slowness_counts_as_lag(int every, float seconds, bool lags)
    {
        using var game = Start("");
        var watch = new LagWatch();
        for (var frame = 0; frame < 600; frame++)
        {
            watch.Count(frame % every == 0 ? seconds : 0.016f);
        }

        Assert.Equal(lags, watch.IsLagging);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_machine_that_lags_gets_the_low_preset(bool isSoftware)
    {
        using var game = Start("");
        // Both presets must be read before the quality level changes, because Of takes the current
        // level into account. The lagging one has to equal what a machine without lag gets at
        // level 0.
        var (high, lagging) = (RenderQuality.Of(isSoftware, isLagging: false), RenderQuality.Of(isSoftware, isLagging: true));
        Screen.QualityLevel = 0;

        Assert.NotEqual(high, lagging);
        Assert.Equal(RenderQuality.Of(isSoftware, isLagging: false), lagging);
    }

    [Fact]
    public void Lamps_overrides_and_cameras_reach_only_what_they_are_meant_for()
    {
        // The lamp's mask 2 is the bit of layer 1, so it lights "Lit" and not "Plain". Blue has a
        // negative scale on one axis, which turns its winding round; it must be drawn all the
        // same.
        using var game = Start(Empty + """
            <object name="Lamp" position="0 0 -1"><Light colour="#00FF00" intensity="9" layerMask="2"/></object>
            <object name="Plain" position="-0.5 1 0" scale="0.5"><MeshRenderer primitive="Quad"/></object>
            <object name="Lit" position="0.5 1 0" scale="0.5" layer="1"><MeshRenderer primitive="Quad"/></object>
            <object name="Blue" position="0 -1 0" scale="-0.5 0.5 0.5"><MeshRenderer primitive="Quad" colour="#0000FF"/></object>
            """);

        Assert.True(ColourAt(game, new(0.5f, 1, 0)).Green > ColourAt(game, new(-0.5f, 1, 0)).Green + 40);
        Assert.True(ColourAt(game, new(0, -1, 0)) is { Blue: > 100, Red: < 50 });

        // Mask 1 is the bit of layer 0, so the quad on layer 1 disappears and the black background
        // shows.
        game.Find<Camera>("View").LayerMask = 1;
        Assert.Equal(SKColors.Black, ColourAt(game, new(0.5f, 1, 0)));
    }

    [Fact]
    public void A_texture_is_filled_from_the_bottom_and_a_cutout_leaves_its_clear_part_open()
    {
        using var game = Start(Empty + """<object name="Sign" scale="2"><MeshRenderer primitive="Quad"/></object>""");
        var texture = new Texture(2, 2);
        // The pixels run from the bottom left, row by row: red, green, then blue and clear above
        // them. The quad reaches from -1 to 1, so 0.8 lies well inside a corner pixel.
        texture.Fill([new Colour(1, 0, 0), new Colour(0, 1, 0), new Colour(0, 0, 1), Colour.Clear]);
        game.Find<MeshRenderer>("Sign").SharedMaterial =
            new Material { Glow = 1, Surface = Surface.Cutout, Textures = { [ShaderNames.Texture] = texture } };

        Assert.True(ColourAt(game, new(-0.8f, -0.8f, 0)) is { Red: > 200, Green: < 100 });
        Assert.True(ColourAt(game, new(-0.8f, 0.8f, 0)) is { Blue: > 200, Red: < 100 });
        Assert.Equal(SKColors.Black, ColourAt(game, new(0.8f, 0.8f, 0)));
    }

    [Fact]
    public void A_repainted_texture_shows_its_new_colour_and_keeps_none_of_its_old_pictures()
    {
        using var game = Start(Empty + """<object name="Sign" scale="2"><MeshRenderer primitive="Quad"/></object>""");
        var texture = new Texture(1, 1);
        game.Find<MeshRenderer>("Sign").SharedMaterial = new Material { Glow = 1, Textures = { [ShaderNames.Texture] = texture } };
        // Paints the one pixel, draws twice and counts the live textures by asking OpenGL about
        // the names 1 to 200. If an old picture stayed on the card, the count would grow with the
        // second call.
        int Repaint(Colour colour)
        {
            texture.SetPixel(0, 0, colour);
            game.Loop.DrawStill();
            var gl = game.Loop.DrawStill().Gl;
            return Enumerable.Range(1, 200).Count(name => gl.IsTexture((uint)name));
        }

        var onTheCard = Repaint(new Colour(1, 0, 0));
        var first = texture.Image;

        Assert.Equal(onTheCard, Repaint(new Colour(0, 0, 1)));
        // A handle of zero shows that the native memory of the first picture has been released.
        Assert.Equal(0, first.Handle);
        Assert.True(ColourAt(game, Vector3.Zero) is { Blue: > 200, Red: < 100 });
    }

    [Fact]
    public void A_raw_picture_shows_a_render_target_upright_see_through_and_up_to_date()
    {
        using var game = Start("""
            <object name="View" position="0 0 -4"><Camera background="Colour"/></object>
            <object name="Ball" position="0 1.2 0"><MeshRenderer primitive="Sphere" colour="#FF0000"/></object>
            <object name="Canvas" layer="UI"><Canvas/><object name="Shown"><RawPicture/></object></object>
            """);
        // One assignment makes the target both what the camera draws to and what the picture
        // shows. 90 by 195 has the shape of the screen, each of its pixels covering 5 by 5.
        game.Find<RawPicture>("Shown").Source = game.Find<Camera>("View").Target = new RenderTarget(90, 195);
        var page = new SKColor(Screen.PageColour.ToArgb());

        using var before = game.Screenshot();
        game.Find("Ball").Placement.Position = new Vector3(0, -1.2f, 0);
        using var after = game.Screenshot();

        // Rows count from the top, and 735 is 975 - 240. The ball must be seen high before the
        // move and low after it, with the page showing through where it is not.
        Assert.True(before.GetPixel(225, 240).Red > 120 && after.GetPixel(225, 735).Red > 120);
        Assert.Equal((page, page), (before.GetPixel(225, 735), after.GetPixel(225, 240)));
    }

    [Fact]
    public void A_model_that_nothing_uses_any_more_leaves_the_graphics_card()
    {
        using var game = Start(Empty);
        var (buffers, layout) = ShowAndDrop(game);
        // The layout must exist at this point, or its absence at the end would prove nothing.
        Assert.True(game.Loop.DrawStill().Gl.IsVertexArray(layout));

        // The order matters: the assets give up the model first, then the collector can reclaim it
        // and run finalizers, and the drawing at the end shows that the card has let go as well.
        game.Finish(Packaged.ReleaseUnused());
        GC.Collect();
        GC.WaitForPendingFinalizers();

        Assert.False(buffers.IsAlive);
        Assert.False(game.Loop.DrawStill().Gl.IsVertexArray(layout));
    }

    /// <summary>
    /// Kept out of line so that no reference to the crate or its mesh lives on in the caller's
    /// frame, where it would keep the buffers from being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static (WeakReference Buffers, uint Layout) ShowAndDrop(GameHarness game)
    {
        var crate = Things.Clone(Assets.Require<SceneObject>("art/props/crate"));
        var (device, mesh) = (game.Loop.DrawStill(), crate.InChildren<MeshRenderer>()!.Mesh!);
        device.BeginGl();
        MeshBuffers.Bind(device, mesh, 0);
        // Bind has just made the mesh's vertex array current, so its name can be asked from
        // OpenGL.
        var layout = (uint)device.Gl.GetInteger(Silk.NET.OpenGL.GetPName.VertexArrayBinding);
        device.EndGl();
        Things.DestroyNow(crate);
        // The buffers are held weakly, so that the check itself does not keep them alive.
        return (new WeakReference(mesh.Uploaded), layout);
    }

    private static int Draws(GameHarness game) => game.Loop.DrawStill().DrawCalls;

    private static SKColor ColourAt(GameHarness game, Vector3 point)
    {
        using var picture = game.Screenshot();
        var spot = game.Find<Camera>("View").WorldToScreen(point);
        // Screen points count up from the bottom and picture rows down from the top. In a picture
        // 975 high, a point at 682.5 is read in row 975 - 1 - 682 = 292.
        return picture.GetPixel((int)spot.X, picture.Height - 1 - (int)spot.Y);
    }
}
