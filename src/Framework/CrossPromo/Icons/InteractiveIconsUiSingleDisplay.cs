/*
 * Keeps one interactive icon on screen and replaces it after a tap or when it does not load in
 * time. Load stores the icon and starts PresentWhenReady, which waits up to
 * InteractiveIcon.LoadSeconds and then presents the icon or moves on through NextAd. Displays that
 * load at start join a queue held in session state, and one of them runs LoadQueued to hand out
 * icons to the waiting ones.
 */
using System.Collections;
using Engine.Ui;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;

namespace Kestrum.CrossPromo.InteractiveIconsUI;

/// <summary>One moving icon in a raw picture. After a tap it shows another app's.</summary>
public sealed class InteractiveIconsUiSingleDisplay : Component, IClickHandler
{
    public bool loadAdAtStart = true;

    /// <summary>Of the displays that start together, the lowest gets its icon first.</summary>
    public int priority = 1;

    public required RawPicture image;
    public required OpacityGroup canvasGroup;

    /// <summary>
    /// Set by Hide and cleared by Show. While it is set, an icon that finishes loading is kept but
    /// stays invisible.
    /// </summary>
    private bool _forceHide;
    private Routine? _loading;

    public event Action<InteractiveIconsUiSingleDisplay>? Shown;

    public event Action<InteractiveIconsUiSingleDisplay>? Hidden;

    public bool IsVisible { get; private set; }

    public InteractiveIcon? Ad { get; private set; }

    private static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    private static StartUp Shared => Session.State<StartUp>();

    public void OnPointerClick(PointerEvent press)
    {
        if (IsVisible)
        {
            // The click must come first, because NextAd destroys this icon.
            Ad?.Click();
            NextAd();
        }
    }

    public void Show()
    {
        _forceHide = false;
        if (Ad is { IsVisible: true })
        {
            Present();
        }
        else
        {
            NextAd();
        }
    }

    public void Hide()
    {
        _forceHide = true;
        ChangeVisibility(false);
    }

    /// <summary>The new icon is taken while the old one still lives, so that it is another app's.</summary>
    public void NextAd()
    {
        var next = Service?.GetAd<InteractiveIcon>();
        DropAd();
        ChangeVisibility(false);
        Load(next);
    }

    public void Unload()
    {
        StopRoutines();
        DropAd();
    }

    /// <summary>
    /// Lets displays that wake later start a routine of their own. Among those that wake together,
    /// the first to reach its first frame starts it and the others only queue.
    /// </summary>
    protected override void OnWake() => Shared.AlreadyStartedInit = false;

    protected override void OnFirstFrame()
    {
        ChangeVisibility(false);
        if (!loadAdAtStart)
        {
            return;
        }

        Shared.InitQueue.Add(this);
        if (!Shared.AlreadyStartedInit)
        {
            Shared.AlreadyStartedInit = true;
            StartRoutine(LoadQueued());
        }
    }

    protected override void OnFrame()
    {
        // Read again each frame, so that the picture follows the texture the icon has at the
        // moment.
        if (Ad is { IsReady: true })
        {
            image.Source = Ad.Tex;
        }
    }

    protected override void OnDestroyed()
    {
        Shared.InitQueue.Remove(this);
        Unload();
    }

    private static IEnumerator LoadQueued()
    {
        // It asks from the next frame on, by when all that start together have queued.
        yield return Wait.Until(static () => Service?.IsAdAvailable<InteractiveIcon>() == true);
        // FindAll copies the list, so clearing the queue leaves the result intact. It skips
        // displays that died or got an icon through Show while waiting.
        var waiting = Shared.InitQueue.FindAll(display => display is { IsLive: true, Ad: null });
        Shared.InitQueue.Clear();
        // The sort is stable: priorities 2, 1, 1 load as the two 1s in queue order, then the 2.
        foreach (var display in waiting.OrderBy(display => display.priority))
        {
            display.Load(Service?.GetAd<InteractiveIcon>());
        }
    }

    private void Load(InteractiveIcon? icon)
    {
        Ad = icon;
        if (icon is not null)
        {
            icon.Show();
            _loading = StartRoutine(PresentWhenReady(icon));
        }
    }

    private IEnumerator PresentWhenReady(InteractiveIcon icon)
    {
        var limit = GameClock.RealNow + InteractiveIcon.LoadSeconds;
        yield return Wait.Until(() => icon.IsReady || GameClock.RealNow >= limit);
        // Cleared before NextAd, whose DropAd would otherwise stop the very routine that is
        // running here.
        _loading = null;
        if (icon.IsReady)
        {
            Present();
        }
        else
        {
            // Each replacement gets a fresh time limit. The chain ends when an icon becomes ready
            // or the service gives none.
            NextAd();
        }
    }

    private void Present()
    {
        image.Source = Ad?.Tex;
        ChangeVisibility(true);
    }

    private void DropAd()
    {
        StopRoutine(_loading);
        Ad?.Destroy();
        Ad = null;
    }

    private void ChangeVisibility(bool isVisible)
    {
        // A hidden display that gets Present(true) still ends invisible, and so raises Hidden
        // instead of Shown.
        IsVisible = isVisible && !_forceHide;
        canvasGroup.Present(IsVisible);
        (IsVisible ? Shown : Hidden)?.Invoke(this);
    }

    private sealed class StartUp
    {
        public List<InteractiveIconsUiSingleDisplay> InitQueue { get; } = [];

        public bool AlreadyStartedInit { get; set; }
    }
}
