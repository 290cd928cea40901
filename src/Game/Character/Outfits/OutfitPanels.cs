/*
 * Names the two outfit panels by constant, case-sensitive string ids.
 */
using Game.Base.Panels;

namespace Game.Character.Outfits;

[PanelIds]
public static class OutfitPanels
{
    public const string OutfitPickUp = "OutfitPickUp";
    public const string OutfitSelect = "outfitSelect";
}
