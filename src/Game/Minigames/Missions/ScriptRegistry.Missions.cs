/*
 * The static event keeps no handlers itself: subscribing and unsubscribing reach the session's
 * MissionListeners, and OnDeliveryControllerAssigned calls the delegate held there. With no
 * subscriber the call does nothing, and a controller announced earlier is not repeated to a late
 * one.
 */
using Game.Minigames.Missions;
using Game.Minigames.Missions.Courier;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required DeliveryMinigameLoader deliveryMinigameLoader;

    /// <summary>A delivery mission's scene has loaded and hands over its rider.</summary>
    public static event Action<PlayerDeliveryController>? onControllerAssigned
    {
        add => Session.State<MissionListeners>().ControllerAssigned += value;
        remove => Session.State<MissionListeners>().ControllerAssigned -= value;
    }

    public static void OnDeliveryControllerAssigned(PlayerDeliveryController controller) =>
        Session.State<MissionListeners>().ControllerAssigned?.Invoke(controller);

    private sealed class MissionListeners
    {
        public Action<PlayerDeliveryController>? ControllerAssigned;
    }
}
