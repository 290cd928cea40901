/*
 * Names the panel ids of the business screen; HandleFTUEClose hides the lesson's pointer through
 * BusinessPointer.
 */
using Game.Base.Panels;

namespace Game.Character.Businesses;

[PanelIds]
public static class BusinessPanels
{
    public const string Business = "Business";
    public const string BusinessPointer = "foodAnimatedPointer_business_unlock_03";
}
