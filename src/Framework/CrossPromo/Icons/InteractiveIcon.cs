using Engine.Ui.Painting;
using Kestrum.Vantry;

namespace Kestrum.CrossPromo;

/// <summary>A small picture of another game. It loads and tracks itself; putting it on the screen is a presenter's work.</summary>
public sealed class InteractiveIcon(string id, string asset, DisplayedAdInfo adInfo, InteractiveIconsController controller) : AdBase, IAd
{
    /// <summary>How long presenters wait for its picture before they give its slot up.</summary>
    public const double LoadSeconds = 5;

    private DisplayedAdInfo _adInfo = adInfo;
    private bool _impressionTracked;

    /// <summary>A copy.</summary>
    public IAdInfo DisplayedAdInfo => _adInfo;

    /// <summary>None until it is shown.</summary>
    public IconDisplay? IconDisplay { get; private set; }

    /// <summary>The picture to show in this frame.</summary>
    public IPictureSource? Tex => IconDisplay?.Tex;

    public bool IsReady => Tex is not null;

    public bool IsVisible { get; private set; }

    public bool IsUnloaded => IsDestroyed;

    public void Show()
    {
        IconDisplay?.Dispose();
        IconDisplay = new IconDisplay(Core.GetService<IFramewrightHostService>(), id, asset, OnIconDisplayed);
    }

    public void Click() => ClickAsync().Forget();

    public void Hide()
    {
        if (IsVisible)
        {
            IsVisible = false;
            RaiseHidden();
        }
    }

    public void Destroy()
    {
        IsVisible = false;
        IsDestroyed = true;
        controller.OnAdUnloaded(id);
        IconDisplay?.Dispose();
    }

    /// <summary>Once. The queue has moved on already, when the icon was made.</summary>
    public void Impress()
    {
        if (!_impressionTracked)
        {
            _impressionTracked = true;
            Service?.ExecuteImpression(AdUnit.InteractiveIcon, _adInfo, advanceQueue: false);
        }
    }

    public void AddTrackingParam(string key, string value) => _adInfo.trackingEvents?.AddParameter(key, value);

    private void OnIconDisplayed(bool success)
    {
        IsVisible = success;
        if (success)
        {
            Impress();
            RaiseShown();
        }
        else
        {
            RaiseShowFailed();
        }
    }

    private async Task ClickAsync()
    {
        try
        {
            Log.InfoFormat("CP Interactive icon {0} has been clicked.", id);
            _adInfo.alreadyClicked = await RunningService.ExecuteClickAsync(AdUnit.InteractiveIcon, _adInfo);
            RaiseClicked();
        }
        catch (Exception failure)
        {
            Log.WarningFormat("[CP] Exception during click: {0}.", failure);
        }
    }
}
