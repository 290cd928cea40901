using Engine.Hosting;
using Kestrum.Serialization.Json;

namespace Kestrum.CrossPromo.WaterfallSource;

// From an answer's text to each unit's entries. An item that can't be shown is skipped, and never takes the others with it.
public sealed partial class CrossPromoWaterfallSource
{
    public const string DefaultUtm = "ostrel_crosspromo";

    private static readonly AdUnit[] ProcessingOrder =
        [AdUnit.Banner, AdUnit.EmbeddedSquare, AdUnit.InteractiveIcon, AdUnit.Interstitial, AdUnit.Rewarded];

    public void ProcessQueueResponse(string queueName, string text)
    {
        var response = Json.DeserializeFromString<CrossPromoWaterfallResponse>(text);
        _lastResponses[queueName] = response;
        if (response is null)
        {
            Log.InfoFormat("{0} Queue response was successful, but the response body is null!", LogPreamble);
            return;
        }

        if (response.productId != _appId)
        {
            Log.WarningFormat(
                "{0} Queue response has a different app id than queried!. Queried: `{1}` Got: `{2}`",
                LogPreamble, _appId, response.productId);
        }

        if (_configNode is null)
        {
            Log.WarningFormat(
                "{0} Service has been de-initialized before the response has arrived from the server, therefore it cannot be processed.",
                LogPreamble);
            return;
        }

        foreach (var adUnit in ProcessingOrder.Where(_configNode.QueriesFor))
        {
            if (CrossPromoWaterfallSourceUtils.GetQueueForAdUnit(response, adUnit) is { queue.Count: > 0 } queue)
            {
                ProcessResponse(queue, adUnit, response.waterfallId, queueName);
            }
            else
            {
                Log.RoutineWarning($"{LogPreamble} No Fill. Response for {adUnit} was successful, but the queue is empty.");
            }
        }

        IsInitialized = true;
    }

    public void ProcessResponse(CrossPromoQueue queue, AdUnit adUnit, string? campaignId, string queueName)
    {
        var items = queue.queue ?? [];
        Log.InfoFormat("{0} processing {1} response {2} count.", LogPreamble, adUnit, items.Count);
        if (_getAdController?.Invoke(adUnit) is not { } controller)
        {
            Log.ErrorFormat("{0} Could not communicate with Ad Controller to set waterfalls data", LogPreamble);
            return;
        }

        List<WaterfallEntry> entries = [];
        foreach (var item in items)
        {
            try
            {
                if (ConvertToWaterfallEntry(item, adUnit, campaignId, queueName) is { } entry)
                {
                    entries.Add(entry);
                }
            }
            catch (Exception failure)
            {
                Log.WarningFormat("{0} Malformed ad metadata. The ad will be skipped. Error: {1}", LogPreamble, failure);
            }
        }

        Log.InfoFormat("{0} {1} processing queue of items {2} found {3} waterfall items.", LogPreamble, adUnit, items.Count, entries.Count);
        controller.SetWaterfallsData(entries);
    }

    /// <exception cref="InvalidDataException">The item's analytics block lacks a list.</exception>
    public WaterfallEntry? ConvertToWaterfallEntry(QueueItem? item, AdUnit adUnit, string? campaignId, string queueName)
    {
        if (item is null)
        {
            Log.WarningFormat("{0} Malformed ad during processing. Queue returned missing element.", LogPreamble);
            return null;
        }

        if (UsableContentsOf(item, adUnit) is not { } contents)
        {
            return null;
        }

        var impressions = item.analytics?.Impressions;
        var clicks = item.analytics?.Clicks;
        if (CrossPromoWaterfallSourceUtils.ChooseStoreTarget(item.clickTargets, LogPreamble) is not var (target, vendor))
        {
            Log.ErrorFormat(
                "{0} There is missing a click target. The entry will be skipped! ProductName: {1}. ProductId: {2}",
                LogPreamble, item.productName, item.productId);
            return null;
        }

        return new WaterfallEntry
        {
            targetPlacement = queueName,
            adUnit = adUnit,
            campaignId = campaignId,
            displayName = item.productName,
            creativeId = item.creativeId,
            creativeName = item.creativeName,
            deeplink = item.deeplink,
            contents = contents,
            creationId = adUnit == AdUnit.Banner ? _configNode?.bannerHtmlContainer : null,
            appStoreProductPageId = item.clickTargets?.appStore?.productPageId,
            webUrl = item.clickTargets?.web?.url,
            impressionUrls = impressions?.ConvertAll(call => call.uri),
            clickUrls = clicks?.FindAll(call => !call.openInForeground).ConvertAll(call => call.uri),
            directClickLink = clicks?.Find(call => call.openInForeground)?.uri,
            vendorBundleId = vendor,
            useDefaultPage = target.useDefaultPage,
            storeUrl = target.url,
            utmSource = string.IsNullOrEmpty(target.utmSource) ? DefaultUtm : target.utmSource,
            bundleId = target.bundleId,
            internalId = target.bundleId,
            ignoreWhitelist = target.ignoreWhitelist,
            mediaType = "app",
        };
    }

    private List<Content>? UsableContentsOf(QueueItem item, AdUnit adUnit)
    {
        if (item.assets is not { Count: > 0 } assets)
        {
            Log.WarningFormat(
                "{0} Malformed ad during processing id: {1}. "
                + "The ad does not contain assets, therefore it cannot be displayed and will be skipped.",
                LogPreamble, item.productId);
            return null;
        }

        var contents = CreativeFormats.ContentsOf(assets, adUnit, _configNode?.bannerHtmlContainer, Screen.Width > Screen.Height);
        if (contents.Count > 0 && contents.TrueForAll(content => content.IsValid))
        {
            return contents;
        }

        Log.WarningFormat(
            contents.Count == 0
                ? "{0} The entry does not have video content! The entry will be skipped. ProductName: {1}. ProductId: {2} "
                : "{0} The entry has malformed data. The entry will be skipped. ProductName: {1}. ProductId: {2}",
            LogPreamble, item.productName, item.productId);
        return null;
    }
}
