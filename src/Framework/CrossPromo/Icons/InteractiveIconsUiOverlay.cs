using System.Collections;
using Engine.Ui.Elements;

namespace Kestrum.CrossPromo.InteractiveIconsUI;

/// <summary>
/// Fills every element of the class "icon" in a UI document with an icon, all at once. They show one picture, also for a GIF. Write
/// it behind its <see cref="UiDocument"/>, which must be enabled first.
/// </summary>
public sealed class InteractiveIconsUiOverlay : Component
{
    private const float MmInInch = 25.4f;
    private const string IconClassname = "icon";

    /// <summary>Replaced by the number of slots in the layout.</summary>
    public int iconCount = 4;

    public bool showIconsOnStart;
    public bool overrideIconSizeInLayout;
    public float iconSizeInMm = 15f;

    /// <summary>None: that of this object.</summary>
    public UiDocument? iconLayoutDocument;

    private Element[] _icons = [];

    /// <summary>For each slot. None while they are not filled.</summary>
    private InteractiveIcon?[]? _ads;

    /// <summary>An overlay has been enabled.</summary>
    public static event Action? Init
    {
        add => Shared.Init += value;
        remove => Shared.Init -= value;
    }

    /// <summary>The one that was made last.</summary>
    public static InteractiveIconsUiOverlay? Instance => Shared.Instance.Alive();

    private static SharedState Shared => Session.State<SharedState>();

    public void ShowAll() => Run(_ads is null ? Fill() : ShowWhenReady());

    public void HideAll()
    {
        StopRoutines();
        SetDisplayed(false);
    }

    public void UnloadAll()
    {
        HideAll();
        Array.ForEach(_ads ?? [], ad => ad?.Destroy());
        _ads = null;
    }

    protected override void OnWake() => Shared.Instance = this;

    protected override void OnEnabled()
    {
        var document = iconLayoutDocument = iconLayoutDocument.Alive() ?? Owner.Require<UiDocument>();
        var former = _icons;
        _icons = [.. document.Root?.FindAll<Element>(withClass: IconClassname) ?? []];
        iconCount = _icons.Length;
        foreach (var (slot, element) in _icons.Index())
        {
            // The document keeps its elements when only this component was off.
            if (!former.Contains(element))
            {
                element.Clicked += () => AdIn(slot)?.Click();
            }

            if (overrideIconSizeInLayout)
            {
                element.Style.Width = element.Style.Height = document.ReferenceDpi * iconSizeInMm / MmInInch;
            }
        }

        foreach (var area in document.Root?.FindAll<SafeArea>() ?? [])
        {
            area.CatchesPointer = false;
        }

        SetDisplayed(false);
        Shared.Init?.Invoke();
        if (_ads is not null)
        {
            Run(ShowWhenReady());
        }
    }

    protected override void OnFirstFrame()
    {
        if (showIconsOnStart && _ads is null)
        {
            Run(Fill());
        }
    }

    protected override void OnDestroyed() => UnloadAll();

    // Two fillings at once would lose the first one's icons, whose apps could then never be shown again.
    private void Run(IEnumerator steps)
    {
        StopRoutines();
        StartRoutine(steps);
    }

    private InteractiveIcon? AdIn(int slot) => _ads?.ElementAtOrDefault(slot);

    private IEnumerator Fill()
    {
        if (Core.GetService<CrossPromoService>() is not { } service)
        {
            yield break;
        }

        yield return Wait.Until(service.IsAdAvailable<InteractiveIcon>);
        _ads = service.GetAdsInBulk<InteractiveIcon>(iconCount);
        Array.ForEach(_ads, ad => ad?.Show());
        yield return ShowWhenReady();
    }

    private IEnumerator ShowWhenReady()
    {
        var ads = _ads ?? [];
        var limit = GameClock.RealNow + InteractiveIcon.LoadSeconds;
        yield return Wait.Until(() => Array.TrueForAll(ads, ad => ad is not { IsReady: false }) || GameClock.RealNow >= limit);
        foreach (var (slot, element) in _icons.Index())
        {
            if (AdIn(slot) is { IsReady: false } late)
            {
                late.Destroy();
                ads[slot] = null;
            }

            element.Style.Picture = AdIn(slot)?.Tex;
            element.CatchesPointer = AdIn(slot) is not null;
        }

        SetDisplayed(Array.Exists(_icons, element => element.Style.Picture is not null));
    }

    private void SetDisplayed(bool isDisplayed)
    {
        iconLayoutDocument.Alive()?.Root?.Style.Displayed = isDisplayed;
        Array.ForEach(_icons, element => element.Style.Displayed = isDisplayed);
    }

    private sealed class SharedState
    {
        public InteractiveIconsUiOverlay? Instance { get; set; }

        public Action? Init { get; set; }
    }
}
