/*
 * Holds the panel id of the video blocker as a constant.
 */
using Game.Base.Panels;

namespace Game.Economy.Ads;

[PanelIds]
public static class AdPanels
{
    public const string VideoBlocker = "rvBlocker";
}
