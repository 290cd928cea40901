/*
 * Keeps panel ids as constants, so callers of ScriptRegistry.Panel need not repeat the strings.
 */
using Game.Base.Panels;

namespace Game.Cutscenes;

[PanelIds]
public static class CutscenePanels
{
    public const string BabyNameInput = "nameInput_baby";
    public const string GameOver = "gameOver";
    public const string Keyboard = "Keyboard_02";
}
