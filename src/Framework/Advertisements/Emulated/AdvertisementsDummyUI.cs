/*
 * Plays an emulated fullscreen ad. ShowAd activates the view, raises Shown and starts Display,
 * which fills the progress bar, reveals the close button and counts down to the automatic close.
 * The close button, the countdown and outside callers all end the ad through HideAd, which raises
 * Hidden. A new configuration takes effect on the timing with the next ShowAd, because Display
 * keeps the settings it was started with.
 */
using System.Collections;
using System.Numerics;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;
using Engine.Ui.Widgets;

namespace Kestrum.Advertisements.Dummy;

/// <summary>An emulated fullscreen ad. It runs in real time, and every part of its view may be missing.</summary>
public sealed class AdvertisementsDummyUI : Component, IAdDisplayHandler, IClickHandler
{
    private const float HalfScale = 0.5f;

    public Slider? progress;
    public Button? closeButton;
    public Label? headerText;
    public Label? contentText;
    public Label? placementText;
    public Picture? background;

    /// <summary>
    /// Begins with the default settings, so that ShowAd can run before any SetConfig.
    /// </summary>
    private DummyAdConfiguration _lastConfiguration = new();
    private int _displayConunt;

    [NotAuthored]
    public Action? Shown { get; set; }

    [NotAuthored]
    public Action? Clicked { get; set; }

    [NotAuthored]
    public Action? Hidden { get; set; }

    public bool IsShowing { get; private set; }

    public void SetConfig(DummyAdConfiguration? configuration)
    {
        // A null keeps the former settings, and the view can still be shown with them.
        if (configuration is null)
        {
            Log.Error("[ Advertisements Dummy] Configuration provided is null");
            return;
        }

        _lastConfiguration = configuration;
        headerText.Alive()?.Text = configuration.adUnitHeader ?? "";
        contentText.Alive()?.Text = configuration.contentString is null or "[]" ? "" : configuration.contentString;
        background.Alive()?.Colour = configuration.backgroundColor.Times(1f);
    }

    public void ShowAd(string placement)
    {
        _displayConunt++;
        placementText.Alive()?.Text = placement;
        contentText.Alive()?.Text = $"Placement:'{placement}' Display count: {_displayConunt}";
        IsShowing = true;
        Owner.SetActive(true);
        Shown?.Invoke();
        StartRoutine(Display(_lastConfiguration));
    }

    public void HideAd()
    {
        // Cleared before Hidden goes out, because DummyProviderBase.Show turns a request away
        // while this is true and a listener may ask for the next show.
        IsShowing = false;
        Owner.SetActive(false);
        Hidden?.Invoke();
    }

    public void Deinitialize() => Things.Destroy(this.Alive()?.Owner);

    public void OnPointerClick(PointerEvent press) => Clicked?.Invoke();

    /// <summary>To half its size, a little off the middle.</summary>
    public void Shrink()
    {
        // Shrinks the first child and leaves a view without children as it is. The offset is a
        // share of the reference size: at most 5% of its width and 15% of its height, either way.
        if (Placement.Children is [var child, ..])
        {
            child.LocalScale = new(HalfScale);
            child.Owner.GetOrAdd<OpacityGroup>().Opacity = 0.9f;
            var offset = new Vector2(Chance.Range(-0.05f, 0.05f), Chance.Range(-0.15f, 0.15f));
            child.Owner.Require<UiRect>().AnchoredPosition = offset * Canvas.ReferenceSize;
        }
    }

    protected override void OnWake() => closeButton.Alive()?.Click.Add(OnCloseClicked);

    private void OnCloseClicked()
    {
        Log.Info("close clicked");
        HideAd();
    }

    private IEnumerator Display(DummyAdConfiguration settings)
    {
        // With a duration of 3 and closeButtonAfterSeconds of 1, the button appears in the first
        // frame after one second. A duration of 0 skips the loop, and with it the division.
        for (var time = 0f; time < settings.duration; time += GameClock.RealDelta)
        {
            progress.Alive()?.SetQuietly(time / settings.duration);
            closeButton.Alive()?.Owner.SetActive(time > settings.closeButtonAfterSeconds);
            yield return null;
        }

        // However it is configured, a view that stays can be closed.
        progress.Alive()?.SetQuietly(1f);
        // With closeButtonAfterSeconds of 5 and a duration of 3 the loop never reveals the button,
        // so it appears here, after 3 seconds.
        closeButton.Alive()?.Owner.SetActive(true);
        for (var left = settings.autoCloseAfterSeconds; left > 0f; left -= GameClock.RealDelta)
        {
            contentText.Alive()?.Text = string.Create(CultureInfo.InvariantCulture, $"Auto close in {left:F2}s");
            yield return null;
        }

        if (settings.autoCloseAfterSeconds > 0f)
        {
            HideAd();
        }
    }
}
