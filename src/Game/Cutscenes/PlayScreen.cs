using Game.DayPlay.Chat;
using Game.DayPlay.DayEnd;
using Game.DayPlay.Runner;
using Game.Minigames.Drawing;
using Game.Shell;

namespace Game.Cutscenes;

/// <summary>What day handlers and the cut-scene manager both ask of the screen around the 3D view.</summary>
internal static class PlayScreen
{
    /// <summary>The lower edge of the 3D view while the chat is below it.</summary>
    public const float UpperHalf = TextGameUIController.GameplayCameraRectY;

    public static TextGameUIController Chat => ScriptRegistry.Current.textGameController;

    /// <summary>The "…" look of the advance button, which can't be tapped.</summary>
    public static void ShowEllipsis(bool show) => Chat.advanceButton.ToggleShowElipsis(show);

    /// <summary>Covers the 3D view at once, and uncovers it after so many seconds.</summary>
    public static void Fade(float seconds = 1f) => ScriptRegistry.Current.screenFade.FadeInFast(seconds);

    public static void StartConversation(string title, int entryId)
    {
        Dialogue.StopAll();
        ChangedDayWatch.Instance?.EnsureEntry(title, entryId);
        Dialogue.Start(title, ScriptRegistry.Current.player.Placement, DialogueHost.Instance?.Placement, entryId);
    }

    public static void ShowNextEntry()
    {
        EngineLog.Info("ShowNextDialogueEntry");
        DialogueContinueRelay.SendFromTimeline();
    }

    public static void OpenDrawingArea()
    {
        EngineLog.Info("Showing Drawing Area");
        DrawingModeManager.instance?.ShowDrawingArea();
        DrawingModeManager.instance?.MinimizeTextArea();
    }

    public static void CloseDrawingArea()
    {
        Chat.ShowTextArea();
        DrawingModeManager.instance?.drawingAreaDialogueCanvas.Hide();
    }

    /// <summary>Takes away the day's bubbles and its card, and brings back the chat below the 3D view.</summary>
    public static void ClearForReplay()
    {
        Chat.ClearPrevousDayTextUIElements();
        ScriptRegistry.Panel(DayEndPanels.DayCompleted).Hide();
        ScriptRegistry.Panel(ChatPanels.ChatContent).Show();
        Chat.SetHalfScreenCameraRect();
        Chat.ShowTextArea();
    }

    /// <summary>The set of the shared clips is the first child of the day-complete card's handler.</summary>
    public static void ShowHomeSet(bool show) => ScriptRegistry.Current.dayCompleteHandler.Placement.Children[0].Owner.SetActive(show);

    public static void ShowSharedCamera(bool show) => LevelManager.Current.MainCamera.SetActive(show);
}
