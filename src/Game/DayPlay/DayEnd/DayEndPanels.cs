/*
 * Holds the string id that names the day-complete panel.
 */
using Game.Base.Panels;

namespace Game.DayPlay.DayEnd;

[PanelIds]
public static class DayEndPanels
{
    public const string DayCompleted = "dayCompleted";
}
