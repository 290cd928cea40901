/*
 * Plays the closing scene of the delivery with its own director and camera. PlayEndCutscene fades
 * in, swaps the scene's objects and starts the director, then sets up the split view and chat only
 * if ScriptRegistry has an instance. ShowDrawingArea halts the scene for the knock on the door,
 * and UnloadLevel ends it through the delivery loader.
 */
using Game.DayPlay.Chat;
using Game.Minigames.Drawing;
using Game.Minigames.Rides;
using Game.Shell;

namespace Game.Cutscenes.Days;

/// <summary>
/// Not a day's handler: it plays the end of day 2's delivery mission inside the mission's scene, and hands back to the conversation.
/// Opened without the main scene, the end still plays.
/// </summary>
public sealed class Day02EndCutSceneEventHandler : Component
{
    private const float DrawingAreaEdge = 0.25f;
    private const float SlideSeconds = 0.5f;

    public required TimelineDirector playableDirector;
    public required Camera cutsceneCamera;
    public DrawingModeManager? drawingModeManager;
    public List<SceneObject?> objectsToDisable = [];
    public List<SceneObject?> objectsToEnable = [];

    private static bool HasMainScene => ScriptRegistry.Instance != null;

    public void PlayEndCutscene()
    {
        FadeIn();
        ToggleObjects();
        playableDirector.Play();
        if (HasMainScene)
        {
            SetHalfScreenCameraRect();
            ShowTextArea();
            ScriptRegistry.Panel(RidePanels.DeliveryMoveButton).Hide();
            ScriptRegistry.Panel(ChatPanels.AdvanceButton).Show();
            ShowButtonElipsis();
        }
    }

    public void FadeIn() => ScriptRegistry.Instance?.screenFade.FadeInFast(1f);

    public void ToggleObjects()
    {
        // Disabling comes first, so an object in both lists ends up enabled.
        objectsToDisable.ForEach(item => item.Alive()?.SetActive(false));
        objectsToEnable.ForEach(item => item.Alive()?.SetActive(true));
    }

    public void SetHalfScreenCameraRect() => SlideViewTo(PlayScreen.UpperHalf);

    public void SetDrawingAreaCameraRect() => SlideViewTo(DrawingAreaEdge);

    public void ShowDrawingArea()
    {
        // The assigned manager wins over the shared instance. With neither, the drawing calls are
        // skipped, but the timelines still pause.
        var drawing = drawingModeManager.Alive() ?? DrawingModeManager.instance;
        drawing?.SetInstructionText("Swipe to knock on door");
        drawing?.ShowDrawingArea();
        drawing?.MinimizeTextArea();
        // Two timelines are halted: the cutscene manager's, if there is one, and this scene's own
        // director.
        CutSceneManager.instance?.PauseCutscene();
        playableDirector.Pause();
    }

    public void ShowTextArea() => ScriptRegistry.Instance?.textGameController.ShowTextArea();

    public void ShowButtonElipsis() => ShowEllipsis(true);

    public void HideButtonElipsis() => ShowEllipsis(false);

    /// <summary>Continues at once; unlike a day's handler, it holds nothing for a line that is still to come.</summary>
    public void ShowNextDialogueEntry()
    {
        if (Dialogue.IsActive)
        {
            Dialogue.Continue();
        }
        else
        {
            EngineLog.Warning("No active conversation to continue.");
        }
    }

    public void UnloadLevel()
    {
        HideButtonElipsis();
        ScriptRegistry.Instance?.deliveryMinigameLoader.UnloadScene();
    }

    private static void ShowEllipsis(bool show)
    {
        // Makes both ellipsis methods do nothing without the main scene, so UnloadLevel can call
        // one unconditionally.
        if (HasMainScene)
        {
            PlayScreen.ShowEllipsis(show);
        }
    }

    /// <summary>
    /// Starts from the camera's present edge, so the view doesn't jump. Only Y moves: at 0.25 the
    /// rectangle spans 0.25 to 1.25, its height still 1.
    /// </summary>
    private void SlideViewTo(float edge) => Tweens.Value(
        () => cutsceneCamera.Viewport.Y, y => cutsceneCamera.Viewport = new Rect(0f, y, 1f, 1f), edge, SlideSeconds, cutsceneCamera);
}
