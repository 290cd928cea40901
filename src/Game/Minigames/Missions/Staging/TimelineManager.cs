/*
 * Looks up a clip by name, swaps the ordinary objects for the timeline's stage, plays the clip and
 * swaps them back after its duration. PlayCutScene builds on PlayTimelineByName and also resumes a
 * conversation and switches the ride's buttons, while PlayEndCutScene only delays such a call. The
 * remaining public methods are separate controls for the fade, the director, the dialogue, the
 * camera and the scene's unloading.
 */
using Game.Content.Stories;
using Game.Cutscenes;
using Game.DayPlay.Chat;
using Game.Minigames.Missions.Courier;
using Game.Minigames.Rides;
using Game.Shell;

namespace Game.Minigames.Missions.Staging;

/// <summary>
/// The explicit numbers keep each name's value if the list is reordered or a name is inserted.
/// </summary>
public enum TimelineClipName
{
    NA = 0,
    WakeUp = 1,
    Call1 = 2,
    Call2 = 3,
    CheckPhone = 4,
    FinalDelivery_Rain = 5,
    ReturnHome = 6,
}

/// <summary>Plays a mission's own clips by name, in the upper half of the screen.</summary>
public sealed class TimelineManager : Component
{
    private const int EndConversation = 2;
    private const int EndEntry = 81;
    private const float EndDelay = 2f;
    private const float FadeSeconds = 1f;
    private const float CoverSeconds = 1.5f;

    /// <summary>Its parent is hidden after the fade.</summary>
    public required Picture fadeInImage;

    public required PlayerDeliveryController deliveryController;
    public required Camera mainCamera;
    public SceneObject? conversationCanvas;
    public Vector3 inFocusPos = new(-42f, 285f, 0f);

    /// <summary>Shown while a clip plays.</summary>
    public required SceneObject TimeLineMainObject;

    /// <summary>Hidden while a clip plays.</summary>
    public List<SceneObject?> objectsToDisable = [];

    public SceneObject? PPVolume;
    public required TimelineDirector director;

    [Items]
    public List<TimelineData> timelines = [];

    public void PlayTimelineByName(TimelineClipName name)
    {
        EngineLog.Info("Timeline called");
        // An unknown name returns before this method has changed the stage, so no timed
        // restoration is needed. If two entries share a name, the first is played.
        if (timelines.Find(entry => entry.name == name) is not { } found)
        {
            EngineLog.Info($"Timeline '{name}' not found.");
            return;
        }

        ShowStage(true);
        TogglePositionInFocus(true);
        SetCameraY(PlayScreen.UpperHalf);
        director.Play(found.clip);
        // The duration is read after Play has been given the clip. Only the stage and the
        // conversation's position are restored here; the viewport keeps the y that was set above.
        CallAfter(director.Duration, () =>
        {
            ShowStage(false);
            TogglePositionInFocus(false);
        });
    }

    /// <summary>The clip plays on while day 2's conversation resumes at the green door.</summary>
    public void PlayCutScene(TimelineClipName name)
    {
        ShowStage(true);
        PlayTimelineByName(name);
        SetCameraY(PlayScreen.UpperHalf);
        deliveryController.advanceButton.Alive()?.ToggleShowElipsis(true);
        // Without a registry the clip still plays, but the chat and the ride's panels are left
        // alone.
        if (ScriptRegistry.Instance is { } registry)
        {
            PlayScreen.Chat.ToggleTextArea(false);
            registry.cutSceneManager.ContinueConversation(Dialogue.Master.GetConversation(EndConversation)?.Title ?? "", EndEntry);
            ScriptRegistry.Panel(ChatPanels.AdvanceButton).Show();
            ScriptRegistry.Panel(RidePanels.DeliveryMoveButton).Hide();
        }
    }

    public void PlayEndCutScene() => CallAfter(EndDelay, () => PlayCutScene(TimelineClipName.FinalDelivery_Rain));

    public void FadeInImage()
    {
        fadeInImage.Owner.SetActive(true);
        fadeInImage.Colour = fadeInImage.Colour.WithAlpha(0f);
        fadeInImage.TweenOpacity(1f, FadeSeconds);
        // The fade takes 1 s and the parent is hidden after 1.5 s, so the full cover stands for
        // about half a second.
        CallAfter(CoverSeconds, () => fadeInImage.Placement.Parent.Alive()?.Owner.SetActive(false));
    }

    public void EndMinigame()
    {
        if (ScriptRegistry.Instance != null)
        {
            SimpleSceneManager.Instance.UnloadLastScene();
        }
    }

    public void ShowNextDialogueEntry()
    {
        if (ScriptRegistry.Instance != null && Dialogue.IsActive)
        {
            Dialogue.Continue();
        }
    }

    public void Pause() => director.Freeze();

    public void Unpause()
    {
        // Speed is set back to 1 before playing resumes. With no run there is nothing to resume,
        // and both lines do nothing.
        director.Run?.Root.Speed = 1;
        director.Run?.Root.Play();
    }

    public void TogglePPVolume(bool show) => PPVolume.Alive()?.SetActive(show);

    /// <summary>
    /// Only y is replaced; the viewport's other values are carried over.
    /// </summary>
    public void SetCameraY(float y) => mainCamera.Viewport = mainCamera.Viewport with { Y = y };

    /// <summary>Timelines may still signal it.</summary>
    public void ShowEllipsis() { }

    /// <inheritdoc cref="ShowEllipsis"/>
    public void HideEllipsis() { }

    private void ShowStage(bool show)
    {
        // The two sides take opposite values: what is listed here is hidden exactly when the stage
        // is shown. Destroyed or empty entries are passed over.
        objectsToDisable.ForEach(item => item.Alive()?.SetActive(!show));
        TimeLineMainObject.SetActive(show);
    }

    /// <summary>
    /// Out of focus keeps the x of inFocusPos and zeroes the rest: (-42, 285, 0) becomes (-42, 0,
    /// 0).
    /// </summary>
    private void TogglePositionInFocus(bool isInFocus) =>
        conversationCanvas.Alive()?.Placement.LocalPosition = isInFocus ? inFocusPos : Vector3.UnitX * inFocusPos.X;

    public sealed class TimelineData
    {
        public TimelineClipName name;
        public required TimelineAsset clip;
    }
}
