/*
 * Turns the next ready element of a placement's queue into an EmbeddedSquare, or gives null when
 * there is no queue or nothing in it is ready.
 */
namespace Kestrum.CrossPromo;

public sealed class EmbeddedSquareController : AdUnitControllerBase
{
    public override AdUnit SupportedAdUnit => AdUnit.EmbeddedSquare;

    public override void SetWaterfallsData(List<WaterfallEntry> entries)
    {
        // Goes before the base call, so that the base class receives the entries as this step
        // leaves them.
        Creatives.SkipFilmsWithoutDecoder(entries, SupportedAdUnit);
        base.SetWaterfallsData(entries);
    }

    public override IAd? GetAdForPlacement(string placement)
    {
        if (QueueOf(placement)?.GetNextReadyQueueElement(requireHostContent: false, requireAssetContent: true) is not { } ad)
        {
            return null;
        }

        Creatives.LogCreated("embedded square", ad);
        return new EmbeddedSquare(ad.localContentAssetUrl, isVideo: true, DisplayedAdInfo.FromAdData(ad, placement));
    }
}
