namespace Kestrum.CrossPromo;

/// <summary>An ad that the plug-in shows: a host page, and the file that the page's content map names.</summary>
public abstract class WebViewAd(string identifier, string? localHostAssetUrl, string? localContentAssetUrl, DisplayedAdInfo adInfo) : AdBase
{
    private protected const string AssetPathKey = "$asset_path_0$";

    private DisplayedAdInfo _currentlyDisplayedAdInfo = adInfo;
    private bool _impressionTracked;

    /// <summary>Its controller, which otherwise keeps it until the plug-in's last word, can forget it.</summary>
    internal event Action? Discarded;

    public string Identifier => identifier;

    /// <summary>A copy: flags that are written on it don't reach the ad.</summary>
    public IAdInfo DisplayedAdInfo => _currentlyDisplayedAdInfo;

    private protected abstract AdUnit Unit { get; }

    private protected bool HasReachedPlugin { get; set; }

    private protected string? LocalHostAssetUrl => localHostAssetUrl;

    private protected string? LocalContentAssetUrl => localContentAssetUrl;

    private protected ref DisplayedAdInfo Record => ref _currentlyDisplayedAdInfo;

    /// <summary>Once, however often the plug-in says that it is shown.</summary>
    public void Impress()
    {
        if (!_impressionTracked)
        {
            _impressionTracked = true;
            Service?.ExecuteImpression(Unit, DisplayedAdInfo, advanceQueue: true);
        }
    }

    public void AddTrackingParam(string key, string value) => Record.trackingEvents?.AddParameter(key, value);

    /// <summary>Its holder has no more use for it. One that the plug-in has got lives on, and ends by its events.</summary>
    internal void Discard()
    {
        if (!HasReachedPlugin)
        {
            IsDestroyed = true;
            Discarded?.Invoke();
        }
    }

    /// <summary>The plug-in's answer to a show.</summary>
    private protected void OnExecuted(bool success)
    {
        if (success)
        {
            Impress();
            RaiseShown();
        }
        else
        {
            // Otherwise only an impression moves the queue, and one broken page would fail every show from now on.
            Service?.GetAdUnitController(Unit).AdvanceQueue(Record.placementIdentifier);
            RaiseShowFailed();
        }
    }
}
