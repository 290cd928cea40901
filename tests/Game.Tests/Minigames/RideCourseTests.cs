/*
 * Rides courses in two ways, holding on without a break and leaving the riding to Cyclist.RideTo,
 * and expects a crash from the first and an arrival within a time window from the second.
 * AssertGreenIsSafe checks the course's figures before either ride. Separate tests cover memory
 * use and route geometry.
 */
using Engine.Collisions;
using Game.Minigames.Rides;
using Game.Minigames.Rides.Course;
using Game.Minigames.Rides.Traffic;
using Rig.Playing;

namespace Game.Tests.Minigames;

public sealed class RideCourseTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(11)]
    public void A_course_punishes_holding_on_and_lets_a_careful_rider_through_in_good_time(int day)
    {
        using var ride = new Ride(day);
        var (game, rider) = (ride.Game, ride.Rider);
        AssertGreenIsSafe(ride);

        game.Wait(1);
        ride.Hold();
        // Arrival ends the wait too, so the assert below tells a crash from a course that let the
        // rider through.
        game.StepUntil(() => Cyclist.HasCrashed || Cyclist.Rider == null, 45);
        Assert.True(Cyclist.HasCrashed);
        ride.Hold(false);
        ride.Play.Tap("RideAgain");

        // Timed from the replay, so the failed attempt does not count.
        var began = game.Loop.Elapsed;
        Cyclist.RideTo(game);
        Assert.True(rider.reachedEnd);
        Assert.InRange(game.Loop.Elapsed - began, 25, 45);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(4, "Ding!")]
    [InlineData(5, "Seen!")]
    public void A_hazard_ends_the_ride_of_who_holds_on_and_spares_who_heeds_it(int course, string verdict)
    {
        using var ride = new Ride(day: 1);
        var game = ride.Game;
        Ride.Controller.CompleteMiniGame();
        Ride.Controller.StartMiniGame(course);
        var rider = ride.Rider;
        AssertGreenIsSafe(ride);

        game.Wait(1);
        ride.Hold();
        game.StepUntil(() => Cyclist.HasCrashed, 20);
        ride.Hold(false);
        game.StepUntil(() => game.Shows(verdict));

        Ride.Controller.minigameFailedUIScreen.SetActive(false);
        Ride.Controller.StartMiniGame(course);
        var began = game.Loop.Elapsed;
        Cyclist.RideTo(game);
        Assert.True(rider.reachedEnd);
        Assert.InRange(game.Loop.Elapsed - began, 25, 50);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Riding_through_the_rain_allocates_nothing()
    {
        using var ride = new Ride(day: 2);
        Cyclist.RideTo(ride.Game, 229);

        // The speed check below shows that the frames were measured with the rider moving.
        Assert.Equal(0, ride.Game.AllocatedPerFrame(30));
        Assert.True(ride.Speed > 0);
    }

    /// <summary>
    /// 15.708 is a quarter circle of radius 10. After 10 metres straight along Z, a turn of 90 ends
    /// at (10, 20); a turn of -90 ends at (-10, 20), and 5 metres more lead on to X -15. A negative
    /// distance extends the first leg backwards.
    /// </summary>
    [Theory]
    [InlineData("10", -5, 0, -5)]
    [InlineData("10, 15.708 90", 25.708f, 10, 20)]
    [InlineData("10, 15.708 -90", 30.708f, -15, 20)]
    public void A_route_runs_through_its_legs_and_straight_on_beyond_them(string legs, float metres, float x, float z)
    {
        var place = Route.Parse(legs).At(metres).Position;

        Assert.Equal(x, place.X, 0.01f);
        Assert.Equal(z, place.Z, 0.01f);
    }

    /// <summary>Who can no longer stop when a line turns red is through before the car comes.</summary>
    private static void AssertGreenIsSafe(Ride ride)
    {
        const float Reaction = 0.5f;
        var rider = ride.Rider;
        // The stretch to be cleared is the car's full width plus the rider's own length. At a
        // speed of 8, a stretch of 4 takes 0.5 seconds, so the warning must last longer than 1
        // second.
        var danger = (2f * TrafficLane.CarHalfWidth) + ride.All<DeliveryBoy>().Single().Owner.Require<BoxCollider>().Size.Z;
        Assert.True(rider.Course.warningSeconds > (danger / rider.speed) + Reaction);
        Assert.All(ride.All<TrafficLane>(), lane =>
            Assert.True(lane.rest >= 1f && lane.At + danger < rider.stopDistace * rider.Course.route.Length));
    }
}
