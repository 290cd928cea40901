/*
 * Moves a courier along a path of child points with one tween, whose time scale a held button
 * ramps between 0 and 1. Initialize collects the points, builds the tween and hooks up the button;
 * it runs on the first frame or when another class hands in its button. When a scene loads, the
 * controller announces itself through ScriptRegistry, so that a subscriber can make that call.
 * Presses and releases arrive through a PressRelay and end in Ramp, which replaces any speed
 * change still under way.
 */
using System.Collections;
using Game.Content.Stories;
using Game.DayPlay.Chat;
using Game.Minigames.Missions.Parcels;
using Game.Minigames.Missions.Staging;
using Game.Shell;

namespace Game.Minigames.Missions.Courier;

/// <summary>
/// A mission's courier. One tween takes him along the whole path; the move button only ramps that tween's speed up and down.
/// </summary>
public sealed partial class PlayerDeliveryController : Component
{
    private const float StartShare = 0.01f;
    private const float LookAhead = 0.01f;
    private const float SettleSeconds = 1.5f;
    private const float TutorialDelay = 2f;
    private const float TransitionSeconds = 1.5f;
    private const int TransitionPriority = 99;

    /// <summary>
    /// The ramp in progress, kept so that the next press or release can stop it before two routines
    /// write the same time scale.
    /// </summary>
    private Routine? smoothTimeScaleRoutine;

    public PropVisibilityManager? GetPropVisibilityManager;

    /// <summary>Off in a scene that the loader opens, which does it with its own button.</summary>
    public bool initializeOnStart = true;

    /// <summary>Its children are the path's points.</summary>
    public required Placement playerPathParent;

    /// <summary>The scene's own, for when none is handed in.</summary>
    public Button? movementButton;

    /// <summary>Seconds for the whole path without a stop.</summary>
    public float moveDuration;

    /// <summary>Seconds to full speed; braking takes half of them.</summary>
    public float smoothDuration = 0.5f;

    public bool playTimeLineOnDeliveryCompletion;
    public TimelineManager? GetTimelineManager;
    public TimelineClipName timelineClipToPlay;
    public VirtualCamera? timelineTransistionCam;
    public BoundEvent OnComplete = new();

    /// <summary>The loader hands it in a second after the start.</summary>
    [NotAuthored]
    public AdvanceButton? advanceButton;

    /// <summary>The share of the path's time, not of its length.</summary>
    public float pathCompletion { get; private set; }

    public List<Vector3> playerPathPoints { get; } = [];

    public Tween? movementTween { get; private set; }

    /// <summary>The one that was handed in.</summary>
    public Button? moveButton { get; private set; }

    /// <summary>
    /// Looked up on first use and kept, then looked up again once the kept one is no longer alive.
    /// </summary>
    public DeliveryAgent? GetDeliveryAgent => field = field.Alive() ?? Owner.Get<DeliveryAgent>();

    /// <summary>
    /// A courier without a DeliveryAgent counts as alive.
    /// </summary>
    public bool IsDead => GetDeliveryAgent.Alive() is { dying: true };

    /// <summary>
    /// The points must be collected before the path is built, because an empty list builds no
    /// tween.
    /// </summary>
    public void Initialize(Button? button = null)
    {
        CollectPathPoints();
        InitialisePlayerPath();
        SetupButtonEvents(button);
        currentPlayerModel.GetRotationLooper.Alive()?.PauseTween();
        SetBicycleStateWithDelay(BicycleStates.Stop, SettleSeconds, checkState: true);
        CallAfter(TutorialDelay, ShowFtue);
    }

    /// <summary>
    /// Only a button that was handed in is released, since moveButton is null when the scene's own
    /// movementButton is used. The relay stays on the button, and SetupButtonEvents finds it again.
    /// </summary>
    public void RemoveButtonEvents()
    {
        if (moveButton.Alive()?.Owner.Get<PressRelay>() is { } relay)
        {
            relay.Pressed.RemoveAll();
            relay.Released.RemoveAll();
        }

        moveButton = null;
    }

    public void OnMovementButtonDown()
    {
        if (encounterActive || IsDead)
        {
            return;
        }

        Ramp(1f, smoothDuration);
        ShowRiding(true);
        DisableStartCam();
        SetPlayerTapPrompt(false);
        if (ftueInstructions.Alive() is { Opacity: > 0f } tutorial)
        {
            tutorial.Opacity = 1f;
        }
    }

    /// <summary>
    /// Unlike a press, a release is not refused during an encounter: ToggleEncounter sets
    /// encounterActive first and then calls this to brake him. With the default smoothDuration of
    /// 0.5 the braking takes 0.25 seconds.
    /// </summary>
    public void OnMovementButtonUp()
    {
        Ramp(0f, smoothDuration / 2f);
        ShowRiding(false);
    }

    public void CheckForTimeline()
    {
        if (GetTimelineManager != null)
        {
            StartRoutine(HandleTimeline(GetTimelineManager));
        }
    }

    public void CameraFullScreen() => Cameras.Main?.Viewport = new Rect(0f, 0f, 1f, 1f);

    protected override void OnEnabled() => SimpleSceneManager.OnSceneLoaded += SimpleSceneManager_OnSceneLoaded;

    protected override void OnFirstFrame()
    {
        if (initializeOnStart)
        {
            Initialize();
        }
    }

    /// <summary>
    /// Once the tween is no longer alive, the last share is kept.
    /// </summary>
    protected override void OnFrame() => pathCompletion = movementTween is { IsAlive: true } path ? path.ElapsedShare : pathCompletion;

    protected override void OnDisabled() => SimpleSceneManager.OnSceneLoaded -= SimpleSceneManager_OnSceneLoaded;

    /// <summary>
    /// Starts from the current scale, so a ramp that cuts another short continues without a jump.
    /// Braking from 0.6 over 0.25 seconds passes 0.3 after 0.125. A duration of zero skips the loop
    /// and sets the target at once.
    /// </summary>
    private static IEnumerator SmoothTimeScale(Tween tween, float target, float duration)
    {
        var initial = tween.TimeScale;
        // An earlier brake may have left the tween paused, and then a higher time scale alone
        // would not move him.
        if (target > 0f)
        {
            tween.Play();
        }

        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += GameClock.Delta;
            tween.TimeScale = Maths.Lerp(initial, target, elapsed / duration);
            yield return null;
        }

        // The last step can overshoot the duration, so the exact target is set here; the
        // comparison with zero below relies on it.
        tween.TimeScale = target;
        if (target == 0f)
        {
            tween.Pause();
        }
    }

    private void SimpleSceneManager_OnSceneLoaded(string sceneName)
    {
        if (ScriptRegistry.Instance is { } registry)
        {
            // Assigned before the announcement, so that subscribers already find this controller
            // on the loader.
            registry.deliveryMinigameLoader.deliveryController = this;
            ScriptRegistry.OnDeliveryControllerAssigned(this);
        }
    }

    private void CollectPathPoints()
    {
        // Without this, a second Initialize would append the same points again.
        playerPathPoints.Clear();
        playerPathPoints.AddRange(playerPathParent.Children.Select(point => point.Position));
    }

    private void InitialisePlayerPath()
    {
        // Without a model or points no tween is built, and while movementTween is null Ramp does
        // nothing.
        if (currentPlayerModel.transform == null || playerPathPoints.Count == 0)
        {
            return;
        }

        movementTween?.Kill();
        movementTween = currentPlayerModel.transform.TweenPath(playerPathPoints, moveDuration, LookAhead)
            .Ease(Ease.InOutSine)
            .Keep()
            .OnComplete(OnComplete.Invoke);
        // He starts slightly into the path: with a moveDuration of 60 the tween jumps to 0.6
        // seconds.
        movementTween.GoTo(moveDuration * StartShare);
        GetPropVisibilityManager.Alive()?.AcceptTween(movementTween);
    }

    private void SetupButtonEvents(Button? button)
    {
        moveButton = button;
        if ((button.Alive() ?? movementButton.Alive())?.Owner is { } target)
        {
            // An existing relay is reused, so a button that serves several missions does not
            // collect one for each.
            var relay = target.Get<PressRelay>() ?? target.Add<PressRelay>();
            relay.Pressed.Add(OnMovementButtonDown);
            relay.Released.Add(OnMovementButtonUp);
        }
    }

    private void Ramp(float target, float seconds)
    {
        if (movementTween is not null && Owner.ActiveInTree)
        {
            StopRoutine(smoothTimeScaleRoutine);
            smoothTimeScaleRoutine = StartRoutine(SmoothTimeScale(movementTween, target, seconds));
        }
    }

    /// <summary>
    /// The transition does not depend on playTimeLineOnDeliveryCompletion: the camera is raised and
    /// the image faded in even if no clip follows. Without a transition camera the clip plays with
    /// no wait.
    /// </summary>
    private IEnumerator HandleTimeline(TimelineManager timelines)
    {
        if (timelineTransistionCam != null)
        {
            timelineTransistionCam.Priority = TransitionPriority;
            timelines.FadeInImage();
            yield return Wait.Seconds(TransitionSeconds);
        }

        if (playTimeLineOnDeliveryCompletion)
        {
            timelines.PlayTimelineByName(timelineClipToPlay);
        }
    }
}
