using System.Numerics;
using Engine.Collisions;
using Engine.Hosting;
using Engine.Inputs;
using Engine.Objects;
using Engine.Testing;
using Game.Minigames.Rides;
using Game.Minigames.Rides.Traffic;
using Game.Shell;

namespace Rig.Playing;

/// <summary>Rides with real presses, knowing only what a player sees: it holds, and lets go at a stop line that is red.</summary>
public static class Cyclist
{
    private const float BrakingMetres = 2f;

    /// <summary>The rider of the ride that runs, crashed or not.</summary>
    public static PlayerControllerDelivaryMinigame? Rider => Rides?.Rider;

    public static bool HasCrashed => Rides is { HasFailed: true };

    private static DelivaryMinigameController? Rides => ScriptRegistry.Instance?.cutSceneManager.delivaryMinigameController;

    /// <summary>Makes one move; it has to be asked at least every tenth of a second.</summary>
    /// <returns>Whether there is a ride to be ridden.</returns>
    [Steers]
    public static bool Steer(GameHarness game)
    {
        var rider = HasCrashed ? null : Rider;
        Hold(game, rider != null && !MustWait(rider));
        return rider != null;
    }

    public static void Hold(GameHarness game, bool down)
    {
        if (down != Input.PrimaryHeld)
        {
            var point = new Vector2(Screen.Width * 0.5f, Screen.Height * 0.1f);
            game.Send(InputEvent.PointerMove(point), down ? InputEvent.PointerDown(point) : InputEvent.PointerUp(point));
        }
    }

    /// <summary>Carefully, to so many metres from the start or to the ride's end. The finger stays where it is.</summary>
    public static void RideTo(GameHarness game, double metres = double.PositiveInfinity) => game.StepUntil(
        () => HasCrashed
            ? throw new HarnessException("The rider has crashed.")
            : Rider?.Distance >= metres || !Steer(game), 120, "the rider to arrive");

    /// <summary>Rides into the next lane and waits there.</summary>
    public static void Crash(GameHarness game)
    {
        var rider = Rider ?? throw new HarnessException("No ride is running.");
        var lane = Lanes(rider).Select(lane => lane.At).Where(at => at > rider.Distance).Min();
        game.StepUntil(() =>
        {
            Hold(game, rider.Distance < lane - 0.5f);
            return HasCrashed;
        }, 60, "a crash");
        Hold(game, down: false);
    }

    private static List<TrafficLane> Lanes(PlayerControllerDelivaryMinigame rider) => rider.Course.Owner.AllInChildren<TrafficLane>();

    private static bool MustWait(PlayerControllerDelivaryMinigame rider)
    {
        var reach = TrafficLane.CarHalfWidth + (rider.Owner.InChildren<DeliveryBoy>()?.Owner.Get<BoxCollider>()?.Size.Z / 2f);
        return rider.Course.hazard.Alive() is { WarnsOfRiding: true }
            || Lanes(rider).Exists(lane => lane.IsWarning && lane.At - reach - rider.Distance is > 0f and < BrakingMetres);
    }
}
