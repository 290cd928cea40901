/*
 * Plays day 1 up to the ride in the chosen vehicle and checks that this vehicle and its four
 * wheels move along +X. The answer is queued before play goes on, and IsUp tells from the current
 * line of dialogue how far the story has come.
 */
using Dovik.PathFollowing;
using Engine.Conversations;
using Engine.Objects;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Tests.Support;

namespace Game.Tests.Cutscenes;

public sealed class LiftToHospitalTests
{
    [Theory]
    [InlineData(1, "Cab")]
    [InlineData(3, "MilkVan")]
    public void The_vehicle_that_was_chosen_drives_to_the_hospital_with_all_wheels_rolling_forwards(int answer, string name)
    {
        using var play = Playthrough.InDay(day: 1);
        play.Player.PlayUntil(() => IsUp("The street is empty"));
        Counters.Of(StatId.Cash).UpdateUIElement(100);
        play.Player.Picks.Enqueue(answer);
        play.Player.PlayUntil(() => IsUp("Are you close?"));
        play.Game.Wait(1);

        var vehicle = Assert.Single(LevelManager.Current.Today.Owner.AllInChildren<PathFollowerVehicle>());
        Placement[] wheels = [vehicle.wheelFrontLeft!, vehicle.wheelFrontRight!, vehicle.wheelRearLeft!, vehicle.wheelRearRight!];
        // Each entry is the wheel's own local point that now lies one unit above its centre. After
        // 0.04 seconds that same point must be over 0.1 ahead in X, which takes a forward roll of
        // about 6 degrees.
        var (start, tops) =
            (vehicle.Placement.Position, Array.ConvertAll(wheels, wheel => wheel.PointFromWorld(wheel.Position + Vector3.UnitY)));
        play.Game.Wait(0.04);

        Assert.Equal(name, vehicle.Name);
        Assert.True(vehicle.Placement.Position.X > start.X, "It stands still.");
        Assert.All(wheels, (wheel, i) =>
            Assert.True(wheel.PointToWorld(tops[i]).X - wheel.Position.X > 0.1f, $"{wheel.Name} does not roll forwards."));
    }

    private static bool IsUp(string line) => Dialogue.CurrentState?.Line.Text.StartsWith(line, StringComparison.Ordinal) ?? false;
}
