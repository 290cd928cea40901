namespace Kestrum.CrossPromo;

/// <summary>Makes icons, but never a second of an app whose first has not been destroyed.</summary>
public sealed class InteractiveIconsController : AdUnitControllerBase
{
    private readonly Dictionary<string, InteractiveIcon> _icons = [];

    public override AdUnit SupportedAdUnit => AdUnit.InteractiveIcon;

    public override IAd? GetAdForPlacement(string placement)
    {
        var queue = QueueOf(placement);
        var ad = Next();
        var firstSeen = ad?.internalIdentifier;

        // The count ends the search when the first app has meanwhile been installed, and so never comes round again.
        for (var left = 2 * queue?.Size; ad is not null && left > 0; left--)
        {
            if (!_icons.Values.Any(icon => icon.DisplayedAdInfo.PromotedAppId == ad.internalIdentifier))
            {
                return Create(ad, placement);
            }

            AdvanceQueue(placement);
            ad = Next() is { } next && next.internalIdentifier != firstSeen ? next : null;
        }

        return null;

        AdData? Next() => queue?.GetNextReadyQueueElement(requireHostContent: false, requireAssetContent: true);
    }

    internal void OnAdUnloaded(string adId)
    {
        Log.InfoFormat("[CP] Icon with id {0} has been unloaded.", adId);
        _icons.Remove(adId);
    }

    private InteractiveIcon Create(AdData ad, string placement)
    {
        var id = Guid.NewGuid().ToString();
        var icon = new InteractiveIcon(id, ad.localContentAssetUrl ?? "", DisplayedAdInfo.FromAdData(ad, placement), this);
        _icons.Add(id, icon);
        Log.InfoFormat("[CP] Add icon id to icons. Id: {0} Uri: {1}.", id, ad.localContentAssetUrl);
        AdvanceQueue(placement);
        Creatives.LogCreated("interactive icon", ad);
        return icon;
    }
}
