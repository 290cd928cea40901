/*
 * Builds tiny scenes from XML, lets them run and compares where paths, ropes, followers,
 * formations and vehicles end up with positions worked out by hand. Start puts the path on an
 * object named Road, and the moving objects refer to it as #Road, so that name must stay the same
 * in both places. Most expected numbers rest on a path of length 10, a default speed of 5 and 60
 * frames a second.
 */
using Dovik.PathFollowing;
using Engine.Objects;
using Engine.Testing;

namespace Game.Tests.Cutscenes;

public sealed class PathTests
{
    private const string Straight = """<point position="0 0 0"/><point position="10 0 0"/>""";

    /// <summary>
    /// Distances outside the path are held to its ends: -3 gives x = 0. The closed path does not
    /// wrap either: 25 is past its length of 20.22, so it yields the end of the loop, which is the
    /// first point at x = 0. Wrapped round, it would be at about 4.78.
    /// </summary>
    [Theory]
    [InlineData(false, 10, 5, 5)]
    [InlineData(false, 10, -3, 0)]
    [InlineData(true, 20.22, 25, 0)]
    public void A_path_is_measured_and_travelled_by_distance(bool closed, double length, float distance, double x)
    {
        using var game = Start("", $"""<SimpleSplinePath closed="{closed}">{Straight}</SimpleSplinePath>""");
        var path = game.Find<SimpleSplinePath>("Road");

        Assert.Equal(length, path.GetLength(), tolerance: 0.01);
        Assert.Equal(x, path.EvaluatePositionAtDistance(distance, out var tangent).X, tolerance: 0.01);
        Assert.Equal(Vector3.UnitX, tangent);

        // One point is left, so there is no segment to measure: the length is 0, every distance
        // gives that point, and the tangent falls back to +Z.
        path.RemovePointAt(0);
        Assert.Equal(
            (0f, new Vector3(10, 0, 0), Vector3.UnitZ), (path.GetLength(), path.EvaluatePositionAtDistance(1, out tangent), tangent));
    }

    [Fact]
    public void A_rope_comes_to_hang_below_what_it_is_pinned_to()
    {
        // The pin overrides the first point's own position, while the rope keeps the length of 2
        // given by its two points. Pinned at (3, 5, 0), its free end must therefore come to rest
        // at (3, 3, 0).
        using var game = Start(
            """<object name="Hook" position="3 5 0"/>""",
            """<RopeSplinePath><point position="0 0 0" isStatic="true" pinTo="#Hook"/><point position="2 0 0"/></RopeSplinePath>""");

        game.Wait(20);

        // A distance far beyond the rope's length is held to its end, so 100 reads the last point.
        var end = game.Find<RopeSplinePath>("Road").EvaluatePositionAtDistance(100, out _);
        Assert.True(Vector3.Distance(end, new(3, 3, 0)) < 0.01f, $"{end}");
    }

    /// <summary>
    /// 150 frames at speed 5 cover 12.5, or 1.25 times the path's length of 10. Loop ends at 2.5,
    /// Once stops at 10 and PingPong is 2.5 back from the end, at 7.5. With offsets the same 1.25
    /// applies to the stretch from 2 to 8: in reverse from 8, 7.5 units are one round of 6 and
    /// another 1.5, giving 6.5.
    /// </summary>
    [Theory]
    [InlineData("mode='Loop'", 2.5, "loop")]
    [InlineData("mode='Once'", 10, "end")]
    [InlineData("mode='PingPong'", 7.5, "turn")]
    [InlineData("startOffset='0.2' endOffset='0.8' reverse='true'", 6.5, "loop")]
    public void A_follower_is_where_its_mode_takes_it_after_one_and_a_quarter_lengths(string settings, double x, string events)
    {
        using var game =
            Start($"""<object name="Cart"><PathFollower pathSource="#Road:SimpleSplinePath" forwardAxis="X" {settings}/></object>""");
        var cart = game.Find<PathFollower>("Cart");
        var raised = new List<string>();
        cart.OnLoop.Add(() => raised.Add("loop"));
        cart.OnEnd.Add(() => raised.Add("end"));
        cart.OnPingPong.Add(() => raised.Add("turn"));

        cart.Play();
        game.Step(150);

        Assert.Equal(x, cart.Placement.Position.X, tolerance: 0.1);
        Assert.Equal([events], raised);
        // The cart's X axis keeps pointing along the path, also where it travels backwards.
        Assert.Equal(1, cart.Placement.Right.X, tolerance: 1e-4);
    }

    /// <summary>
    /// Followers are spaced 2 apart behind the first, against the direction of travel. A place
    /// before the start wraps to 8 and 6 in a loop, is held at 0 in Once and is mirrored to 2 and 4
    /// in PingPong. In reverse, behind means further along: from 10 the others come to 12 and 14,
    /// which wrap to 2 and 4.
    /// </summary>
    [Theory]
    [InlineData("", 0, 8, 6)]
    [InlineData("mode='Once'", 0, 0, 0)]
    [InlineData("mode='PingPong'", 0, 2, 4)]
    [InlineData("progress='0.3'", 3, 1, 9)]
    [InlineData("progress='0.3' reverse='true'", 3, 5, 7)]
    [InlineData("reverse='true'", 10, 2, 4)]
    public void A_formation_keeps_its_spacing(string settings, int first, int second, int third)
    {
        using var game = Start($"""
            <object name="Duck"/>
            <object name="Row"><PathFormation pathSource="#Road:SimpleSplinePath" prefabs="#Duck" count="3" {settings}/></object>
            """);

        game.Step(2);

        Assert.Equal(
            [first, second, third], Enumerable.Range(0, 3).Select(i => (int)MathF.Round(game.Find<Placement>($"Duck_{i}").Position.X)));
    }

    [Fact]
    public void A_car_on_a_ring_steers_inwards_leans_outwards_and_rolls_on_evenly_over_the_start()
    {
        using var game = Start(
            """
            <object name="Car">
              <PathFollower pathSource="#Road:SimpleSplinePath" autoPlay="true"/>
              <PathFollowerVehicle vehicleBody="#Body" wheelFrontLeft="#Wheel" wheelRadius="0.5"/>
              <object name="Body"/><object name="Wheel"/>
            </object>
            """,
            """
            <SimpleSplinePath closed="true">
              <point position="-5 0 0" inTangent="0 0 -6.7" outTangent="0 0 6.7"/><point position="5 0 0" inTangent="0 0 6.7" outTangent="0 0 -6.7"/>
            </SimpleSplinePath>
            """);
        var car = game.Find<PathFollowerVehicle>("Car");
        game.Step(90);
        Assert.True(
            car is { currentSteerAngle: > 5, currentLeanAngle: < -0.5f }, $"steers {car.currentSteerAngle}, leans {car.currentLeanAngle}");

        // The ring is about 31.4 long, so at speed 5 the car crosses the start near frame 377,
        // within these 400 frames. Each frame must turn the wheel by 5 / 60 / 0.5 radians, about
        // 9.5 degrees, with no jump at the seam. DeltaAngle keeps a wrap of the angle itself from
        // counting as one.
        for (var frame = 0; frame < 400; frame++)
        {
            var before = car.wheelSpinAngle;
            game.Step();
            Assert.Equal(
                float.RadiansToDegrees(5f / 60 / 0.5f), Engine.Numerics.Maths.DeltaAngle(before, car.wheelSpinAngle), tolerance: 0.1);
        }
    }

    [Fact]
    public void A_path_grows_by_points_of_the_world_and_bends_by_its_handles()
    {
        using var game = Start("");
        var path = game.Find<SimpleSplinePath>("Road");
        path.Placement.Position = new(0, 5, 0);

        // The path's object stands at y = 5, so the world point (10, 5, 10) is stored as (10, 0,
        // 10). The mirrored call sets the opposite handle too, whereas SetOutTangentLocal leaves
        // the incoming one alone. With the handles in line both segments are straight, hence 10 +
        // 10.
        path.AddPointWorld(new(10, 5, 10));
        path.SetInTangentMirrored(2, new(0, 0, -4));
        path.SetOutTangentLocal(1, Vector3.UnitZ);

        Assert.Equal((3, new(10, 0, 10), new(10, 5, 10)), (path.PointCount, path.GetPointLocal(2), path.GetControlPointWorld(2)));
        Assert.Equal((-Vector3.UnitX, new(0, 0, 4)), (path.GetInTangentLocal(1), path.GetOutTangentLocal(2)));
        Assert.Equal(20, path.GetLength(), tolerance: 0.01);

        path.SetPointLocal(0, new(5, 0, 0));
        Assert.Equal(15, path.GetLength(), tolerance: 0.01);
    }

    [Fact]
    public void A_rope_can_be_lengthened_and_let_go()
    {
        using var game = Start(
            "", """<RopeSplinePath><point position="0 5 0" isStatic="true"/><point position="2 5 0"/></RopeSplinePath>""");
        var rope = game.Find<RopeSplinePath>("Road");

        rope.AddPointAtEnd(new(4, 5, 0), pinned: true);
        game.Wait(5);
        Assert.Equal(new(4, 5, 0), rope.GetPointLocal(2));

        // Two segments of 2 hang from y = 5, so the freed end settles at y = 1.
        rope.SetStatic(2, pinned: false);
        game.Wait(20);
        Assert.True(Vector3.Distance(rope.GetPointLocal(2), new(0, 1, 0)) < 0.01f, $"{rope.GetPointLocal(2)}");

        rope.SetPointLocal(2, new(0, -1, 0));
        // The reset takes the segment lengths from where the points are now, 2 and 4, so the end
        // can rest at y = -1. The old lengths would draw it back up to 1.
        rope.ResetSimulation();
        game.Wait(20);
        Assert.Equal((true, false), (rope.IsStatic(0), rope.IsStatic(2)));
        Assert.True(Vector3.Distance(rope.GetPointLocal(2), new(0, -1, 0)) < 0.01f, $"{rope.GetPointLocal(2)}");
    }

    [Fact]
    public void A_follower_can_be_held_turned_round_sent_off_again_and_put_back()
    {
        using var game = Start("""<object name="Cart"><PathFollower pathSource="#Road:SimpleSplinePath"/></object>""");
        var (cart, turns) = (game.Find<PathFollower>("Cart"), 0);
        cart.OnReverse.Add(() => turns++);
        cart.SetSpeed(2);
        cart.SetAutoPlay(true);
        game.Wait(1);
        cart.Pause();
        game.Wait(1);
        Assert.Equal(2, cart.Placement.Position.X, tolerance: 0.1);

        cart.Reverse();
        // Restart ends the pause and begins at the end that suits the direction: 10 minus one
        // second at speed 2 is 8. Only Reverse counts as a turn, not Restart or Stop.
        cart.Restart();
        game.Wait(1);
        Assert.Equal(8, cart.Placement.Position.X, tolerance: 0.1);

        cart.Stop();
        game.Wait(1);
        Assert.Equal((1, false, 0f), (turns, cart.isPlaying, cart.Progress));
    }

    [Fact]
    public void A_vehicle_takes_on_a_new_pose_at_rest_when_it_is_told_to()
    {
        using var game = Start("""
            <object name="Car">
              <PathFollower pathSource="#Road:SimpleSplinePath" autoPlay="true" speed="0.1"/>
              <PathFollowerVehicle vehicleBody="#Body" wheelRearLeft="#Wheel" enableJitter="false" wheelRadius="0"/>
              <object name="Body"/><object name="Wheel"/>
            </object>
            """);
        var (body, wheel) = (game.Find("Body").Placement, game.Find("Wheel").Placement);
        game.Step(2);
        // The vehicle writes its parts each frame from a remembered pose at rest, so this change
        // is lost after one step. Once ResetVehiclePose has taken the changed pose as the new
        // rest, the same change stays.
        Repose();
        game.Step();
        Assert.Equal((0f, 0f), (body.LocalPosition.Y, MathF.Round(wheel.LocalEuler.Z)));

        Repose();
        game.Find<PathFollowerVehicle>("Car").ResetVehiclePose();
        game.Step();
        Assert.Equal((1f, 90f), (body.LocalPosition.Y, MathF.Round(wheel.LocalEuler.Z)));

        void Repose()
        {
            body.LocalPosition = Vector3.UnitY;
            wheel.LocalEuler = new(0f, 0f, 90f);
        }
    }

    /// <summary>
    /// Hands the harness the assembly that holds the path components, so that the scene can name
    /// them.
    /// </summary>
    private static GameHarness Start(string objects, string path = $"<SimpleSplinePath>{Straight}</SimpleSplinePath>") =>
        GameHarness.StartScene(
            $"""<scene><object name="Road">{path}</object>{objects}</scene>""", new() { Assemblies = [typeof(PathFollower).Assembly] });
}
