/*
 * Holds the id of the deliveries popup as a shared constant.
 */
using Game.Base.Panels;

namespace Game.Minigames.Missions;

[PanelIds]
public static class MissionPanels
{
    public const string DeliveriesPopup = "deliveriesCanvas_popup";
}
