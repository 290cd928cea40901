/*
 * Names the panel whose fades HiddenDuringRides listens to.
 */
using Game.Base.Panels;

namespace Game.Minigames.Rides;

[PanelIds]
public static class RidePanels
{
    public const string DeliveryMoveButton = "deliveryGameMoveButton";
}
