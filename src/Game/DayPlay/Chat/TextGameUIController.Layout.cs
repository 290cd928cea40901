using Game.Base.Panels;
using Game.DayPlay.DayEnd;
using Game.Shell;
using Game.Shell.Boot;

namespace Game.DayPlay.Chat;

// How the text area and the 3D view share the screen. A viewport's "y" is its bottom edge, as a share of the screen's height.
public sealed partial class TextGameUIController
{
    /// <summary>The id of the viewport change that follows a slide. Any viewport written before it cancels it.</summary>
    public const string CameraRectTweenId = "CameraRect";

    public const float HomeScreenCameraRectY = 0.25f;
    public const float GameplayCameraRectY = 0.5f;

    private const float SlideSeconds = 0.5f;
    private const float ViewportDelay = 0.6f;
    private const float FirstHideSeconds = 0.1f;
    private const float MinimisedY = -70f;
    private const float MinimisedAboveBannerY = 120f;

    public required UiRect textAreaRect;
    public required UIDialogueElement header;

    /// <summary>The text area starts hidden.</summary>
    public bool hideHeaderOnStart;

    /// <summary>In game time, so it can outlast a later slide if the game stands meanwhile.</summary>
    private Tween? _shrinking;

    /// <summary>Hidden or minimised.</summary>
    [NotAuthored]
    public bool isTextAreaHidden { get; set; }

    /// <summary>Where the text area stands when it is shown.</summary>
    public float textAreaStartRectYPOS { get; private set; }

    /// <summary>Writes the viewport of every main camera under the root, active or not, and counts them.</summary>
    public static int ApplyCameraRectTo(SceneObject? root, float y)
    {
        var cameras = root.Alive()?.AllInChildren<Camera>(inactive: true).FindAll(static camera => camera.Owner.Tag == Cameras.MainTag)
            ?? [];
        cameras.ForEach(camera => WriteViewport(y, camera));
        return cameras.Count;
    }

    /// <summary>Without a camera, the main camera is meant.</summary>
    public void SetCameraRectY(float y, Camera? camera = null)
    {
        Tweens.Kill(CameraRectTweenId);
        WriteViewport(y, camera);
    }

    public void SetHalfScreenCameraRect() => SetCameraRectY(GameplayCameraRectY);

    public void SetFullScreenCameraRect() => SetCameraRectY(0f);

    public void ResetCameraRectToHomeScreen(Camera? camera = null) => SetCameraRectY(HomeScreenCameraRectY, camera);

    public void ShowTextArea()
    {
        ToggleTextArea(hide: false, out var slide);
        slide.OnComplete(header.Show);
        isTextAreaHidden = false;
    }

    /// <summary>Mirrors the area's position, so a second call brings it back.</summary>
    public void HideTextArea()
    {
        header.Hide();
        ToggleTextArea(hide: true, out _);
        isTextAreaHidden = true;
    }

    public void ToggleTextArea()
    {
        if (isTextAreaHidden)
        {
            ShowTextArea();
        }
        else
        {
            HideTextArea();
        }
    }

    /// <summary>Slides, and lets the viewport follow.</summary>
    public void ToggleTextArea(bool hide, out Tween slide)
    {
        slide = Slide(hide, SlideSeconds);
        Tweens.After(ViewportDelay, () => WriteViewport(hide ? 0f : GameplayCameraRectY), ClockKind.Real)
            .Id(CameraRectTweenId)
            .LiveWith(this);
    }

    /// <summary>Slides and shows the header; the viewport stays.</summary>
    public void ToggleTextArea(bool hide)
    {
        Slide(hide, SlideSeconds);
        ScriptRegistry.Panel(ChatPanels.Header).Show();
    }

    public void MinimizeTextArea() => Minimise()?.OnComplete(() => isTextAreaHidden = true);

    public void ShowMinimisedTextArea()
    {
        if (Minimise() is { } slide)
        {
            ScriptRegistry.Panel(ChatPanels.Header).Show();
            slide.OnComplete(() => isTextAreaHidden = false);
        }
    }

    protected override void OnWake() => textAreaStartRectYPOS = textAreaRect.AnchoredPosition.Y;

    private static void WriteViewport(float y, Camera? camera = null) =>
        (camera.Alive() ?? Cameras.Main)?.Viewport = new Rect(0f, y, 1f, 1f);

    private void PrepareLayout()
    {
        if (hideHeaderOnStart)
        {
            HideTextArea();
            Slide(hide: true, FirstHideSeconds);
            WriteViewport(1f);
        }
    }

    private Tween Slide(bool hide, float seconds)
    {
        _shrinking?.Kill();
        return textAreaRect.TweenAnchoredY(hide ? -textAreaRect.AnchoredPosition.Y : textAreaStartRectYPOS, seconds).Clock(ClockKind.Real);
    }

    /// <summary>None once the next day has been started: the area is on its way up.</summary>
    private Tween? Minimise()
    {
        if (DayCompleteHandler.isStartButtonClick)
        {
            return null;
        }

        SetCameraRectY(HomeScreenCameraRectY);
        _shrinking?.Kill();
        var height = GameInit.instance is { isBannerShow: true } ? MinimisedAboveBannerY : MinimisedY;
        return _shrinking = textAreaRect.TweenAnchoredY(height, SlideSeconds);
    }
}
