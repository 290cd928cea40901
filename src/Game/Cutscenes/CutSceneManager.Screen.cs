/*
 * Passes requests about the conversation, the ellipsis, the drawing area, the camera and the fades
 * on to the play screen and the screen fade. Two of them can wait first, in routines started on
 * this component, and opening the drawing area also pauses the current timeline.
 */
using System.Collections;
using Game.Shell;

namespace Game.Cutscenes;

public sealed partial class CutSceneManager
{
    private const float NextEntryDelay = 1f;
    private const float EllipsisDelay = 0.5f;

    public void ContinueConversation(string title, int entryId) => PlayScreen.StartConversation(title, entryId);

    public void ShowNextDialogueEntry() => PlayScreen.ShowNextEntry();

    /// <summary>
    /// Each call starts a wait of its own, so two calls within the same second ask for two entries.
    /// </summary>
    public void DelayShowNextDialogueEntry() => StartRoutine(DelayShowNextDialogueEntryEnum());

    public IEnumerator DelayShowNextDialogueEntryEnum()
    {
        yield return Wait.Seconds(NextEntryDelay);
        EngineLog.Info("Showing next dialogue entry");
        ShowNextDialogueEntry();
    }

    public void DelayHideElipsis() => StartRoutine(HideElipsisEnum());

    public IEnumerator HideElipsisEnum()
    {
        yield return Wait.Seconds(EllipsisDelay);
        HideButtonElipsis();
    }

    public void ShowButtonElipsis() => PlayScreen.ShowEllipsis(true);

    public void HideButtonElipsis() => PlayScreen.ShowEllipsis(false);

    public void ShowDrawingArea()
    {
        PlayScreen.OpenDrawingArea();
        PauseCutscene();
    }

    /// <summary>
    /// Leaves the pause made by ShowDrawingArea in place; it takes a separate call, such as
    /// Unpause, to let the timeline go on.
    /// </summary>
    public void ShowTextArea() => PlayScreen.CloseDrawingArea();

    public void SetCameraHalfScreen() => PlayScreen.Chat.SetHalfScreenCameraRect();

    /// <summary>Covers the 3D view at once, and uncovers it after so many seconds.</summary>
    public void FadeIn(float value) => PlayScreen.Fade(value);

    public void PlayScreenFade() => PlayScreen.Fade();

    public void FadeOut() => ScriptRegistry.Current.screenFade.FadeOutFast();
}
