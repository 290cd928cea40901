/*
 * Names the panel for the end of a combat in one constant.
 */
using Game.Base.Panels;

namespace Game.Minigames.Combat;

[PanelIds]
public static class CombatPanels
{
    public const string FinishCombat = "finishCombat";
}
