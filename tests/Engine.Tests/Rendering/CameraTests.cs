/*
 * Checks what cameras see and which one is in charge. The tests start small scenes on a screen of
 * 450 by 975 pixels and compare viewports, projected points, blended shots and light values with
 * numbers worked out by hand. Time passes through Step and Wait, so blends and fades are read at
 * their middle and after their end.
 */
using Engine.Loading;
using Engine.Numerics;
using Engine.Rendering;
using static Engine.Tests.Rendering.World;

namespace Engine.Tests.Rendering;

public sealed class CameraTests
{
    /// <summary>
    /// The rect reaches beyond the top of the screen and is cut there. For 0.25 the bottom is
    /// 243.75, rounded to 244, which leaves 975 - 244 = 731; at 1 no height is left.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 975f)]
    [InlineData(0.25f, 244f, 731f)]
    [InlineData(0.5f, 488f, 487f)]
    [InlineData(1f, 975f, 0f)]
    public void The_viewport_reads_as_written_and_is_clipped_to_the_screen(float y, float bottom, float height)
    {
        using var game = Start("""<object name="View"><Camera/></object>""");
        var camera = game.Find<Camera>("View");

        camera.Viewport = new Rect(0, y, 1, 1);

        Assert.Equal(new Rect(0, y, 1, 1), camera.Viewport);
        Assert.Equal(new Rect(0, bottom, 450, height), camera.PixelRect);
    }

    /// <summary>
    /// With a 90 degree view, 5 units at depth 5 fill the half height of 487.5 pixels, so a unit is
    /// 97.5 pixels: x = 1 gives 225 + 97.5 = 322.5. The last row lies behind the camera and keeps
    /// its negative depth. The object's scale of 3 must not change any result.
    /// </summary>
    [Theory]
    [InlineData("0 0 0", 0, 0, 5, 225, 487.5f, 5)]
    [InlineData("0 0 0", 1, 2, 5, 322.5f, 682.5f, 5)]
    [InlineData("0 90 0", 5, 0, -1, 322.5f, 487.5f, 5)]
    [InlineData("90 0 0", 0, -5, 2, 225, 682.5f, 5)]
    [InlineData("0 0 0", 0, 0, -3, 225, 487.5f, -3)]
    public void World_points_become_pixels_from_the_bottom_left_and_back(string rotation, float x, float y, float z, float left, float up,
        float depth)
    {
        using var game =
            Start($"""<object name="View" rotation="{rotation}" scale="3"><Camera fieldOfView="90" framedAspect="0"/></object>""");
        var camera = game.Find<Camera>("View");

        AssertNear(new Vector3(left, up, depth), camera.WorldToScreen(new Vector3(x, y, z)), 0.01f);
        AssertNear(new Vector3(x, y, z), camera.ScreenToWorld(new Vector3(left, up, depth)));
    }

    [Fact]
    public void A_taller_viewport_keeps_the_width_of_the_shot_and_a_wider_one_its_height()
    {
        using var game = Start("""<object name="View"><Camera/></object>""");
        var camera = game.Find<Camera>("View");
        // Gives the place of one fixed point as a share of the viewport. From 0.5 to 0 the
        // viewport grows taller, so the X share must hold; from 0.5 to 0.75 it becomes wider in
        // shape, so the Y share must hold.
        Vector3 Seen(float y)
        {
            camera.Viewport = new Rect(0, y, 1, 1);
            return camera.WorldToViewport(new Vector3(1, 1, 5));
        }

        Assert.Equal(Seen(0.5f).X, Seen(0f).X, 0.002f);
        Assert.Equal(Seen(0.5f).Y, Seen(0.75f).Y, 0.002f);
    }

    [Fact]
    public void The_main_camera_is_the_first_live_one_with_the_tag()
    {
        using var game = Start("""
            <object name="Other"><Camera/></object>
            <object name="A" tag="MainCamera"><Camera/></object>
            <object name="B" tag="MainCamera"><Camera/></object>
            """);

        Assert.Equal("A", Cameras.Main?.Name);
        game.Find("A").SetActive(false);
        Assert.Equal("B", Cameras.Main?.Name);
        // A camera drops out when its component is off, just as when its object is inactive.
        // "Other" has no tag and never takes over.
        game.Find<Camera>("B").On = false;
        Assert.Null(Cameras.Main);
    }

    [Fact]
    public void The_director_cuts_to_the_first_shot_and_eases_to_each_later_one()
    {
        // Close stands at the hero plus its offset, (10, 2, 0), and looks at (15, 2, 0), which is
        // straight along X. Wide has the higher priority and is taken at the start without a
        // blend.
        using var game = Start("""
            <object name="View"><CameraDirector blendSeconds="1"/></object>
            <object name="Hero" position="10 0 5"/>
            <object name="Wide" position="0 2 0"><VirtualCamera priority="20" fieldOfView="40"/></object>
            <object name="Close"><VirtualCamera fieldOfView="20" follow="#Hero" followOffset="0 2 -5" lookAt="#Hero" lookOffset="5 2 -5"/></object>
            """);
        var camera = game.Find<Camera>("View");
        AssertNear(new Vector3(0, 2, 0), camera.Placement.Position);

        game.Find<VirtualCamera>("Close").MakeLive();
        // Half of the one-second blend: x is midway between 0 and 10, and the field of view midway
        // between 40 and 20.
        game.Wait(0.5);
        AssertNear(new Vector3(5, 2, 0), camera.Placement.Position);
        Assert.Equal(30f, camera.FieldOfView, 0.01f);
        game.Wait(0.6);
        AssertNear(Vector3.UnitX, camera.Placement.Forward);

        // A blend time of zero makes this a cut, complete after one frame.
        game.Find<VirtualCamera>("Wide").MakeLive(0f);
        game.Step();
        AssertNear(new Vector3(0, 2, 0), camera.Placement.Position);
    }

    [Fact]
    public void The_last_atmosphere_tells_the_hour_and_leaves_room_for_other_writers()
    {
        using var game = Start("""
            <object name="Room"><Atmosphere preset="art/light/indoor_cold"/></object>
            <object name="Sky"><Atmosphere hour="20.5"/></object>
            """);
        var light = SceneSettings.Current;
        // Half past the hour lies midway between two key values, 0.62 and 0.5. Sky comes after
        // Room in the scene and so decides.
        Assert.Equal((0.62f + 0.5f) / 2f, light.KeyIntensity, 0.001f);

        light.KeyIntensity = 3f;
        // The written value must survive further frames, so the atmosphere may not write its own
        // again in every frame.
        game.Step(2);
        Assert.Equal(3f, light.KeyIntensity);

        // With Sky gone, Room's preset applies at once. The fade below then runs from 0.6 to 0.3
        // and passes 0.45 halfway.
        game.Find("Sky").SetActive(false);
        Assert.Equal(0.6f, light.KeyIntensity);

        game.Find<Atmosphere>("Room").FadeTo(Assets.Require<SceneSettings>("art/light/indoor_night"), 1f);
        game.Wait(0.5);
        Assert.Equal(0.45f, light.KeyIntensity, 0.001f);
        game.Wait(0.6);
        Assert.Equal(0.3f, light.KeyIntensity);
    }
}
