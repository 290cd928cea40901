using Game.Base.Panels;

namespace Game.Minigames.Drawing;

// Stand-in
/// <summary>Nothing is drawn: a notice asks for a tap instead, and that counts as the right shape.</summary>
public sealed class DrawingModeManager : Component
{
    public required DayNotice notice;

    public static DrawingModeManager? instance => Singleton.Of<DrawingModeManager>();

    public UIDialogueElement drawingAreaDialogueCanvas => notice.Panel;

    public void ShowDrawingArea() => notice.Open();

    /// <summary>The notice lies over the chat and needs no room.</summary>
    public void MinimizeTextArea() { }

    public void SetInstructionText(string text) => EngineLog.Info($"[Drawing] '{text}' is done with a tap in this build.");

    protected override void OnWake() => Singleton.Set(this);
}
