namespace Kestrum.CrossPromo;

/// <summary>What the service and the source of queues know of one form of ad.</summary>
public interface IAdUnitController
{
    /// <summary>The unit has received entries.</summary>
    bool IsAvailable { get; }

    void Initialize();

    void Deinitialize();

    IAd? GetAdForPlacement(string placement);

    void SetWaterfallsData(List<WaterfallEntry> entries);

    bool IsAdAvailableForPlacement(string placement);

    void AdvanceQueue(string? placement);
}

/// <summary>Keeps a unit's ads in one queue for each placement. A placement without a queue uses that of the default placement.</summary>
public abstract class AdUnitControllerBase : IAdUnitController
{
    private readonly Lock _queuesLock = new();
    private readonly OrderedDictionary<string, AdQueue> _queues = [];

    public bool IsAvailable { get; private set; }

    public abstract AdUnit SupportedAdUnit { get; }

    /// <summary>As configured at this moment.</summary>
    public virtual string? DefaultPlacement => CrossPromoConfigNode.Live?.ConfigurationOf(SupportedAdUnit)?.defaultPlacementIdentifier;

    public virtual void Initialize()
    {
    }

    public virtual void Deinitialize()
    {
    }

    public virtual IAd? GetAdForPlacement(string placement) => null;

    /// <summary>A page without a video never counts, although it can be shown.</summary>
    public virtual bool IsAdAvailableForPlacement(string placement) =>
        QueueOf(placement)?.IsNextAdAvailable(requireHostContent: false, requireAssetContent: true) ?? false;

    public virtual void AdvanceQueue(string? placement)
    {
        if (string.IsNullOrEmpty(placement))
        {
            Exceptions.Throw(new ArgumentNullException(nameof(placement)));
            return;
        }

        QueueOf(placement)?.Advance();
    }

    /// <summary>Appends: a refresh that brings the same ads again has them twice in the queue.</summary>
    public virtual void SetWaterfallsData(List<WaterfallEntry> entries)
    {
        var service = Core.GetService<CrossPromoService>() ?? throw new InvalidOperationException("Cross-promotion is not running.");
        lock (_queuesLock)
        {
            foreach (var entry in entries)
            {
                var placement = entry.targetPlacement ?? "";
                if (!_queues.TryGetValue(placement, out var queue))
                {
                    queue = new AdQueue(placement, service.CanShowAd, service.AssetsDownloadManager);
                    _queues.Add(placement, queue);
                }

                queue.Add(AdData.FromWaterfallEntry(entry));
            }

            var inAdvance = service.GetAdUnitConfiguration(SupportedAdUnit)?.adsDownloadedInAdvance ?? 0;
            foreach (var (placement, queue) in _queues)
            {
                queue.StartDownloadingAssets(placement == CrossPromoConfigNode.OfflineQueueName ? queue.Size : inAdvance);
            }
        }

        IsAvailable = true;
    }

    /// <summary>None while the unit is not available.</summary>
    protected AdQueue? QueueOf(string placement)
    {
        lock (_queuesLock)
        {
            return !IsAvailable ? null
                : _queues.TryGetValue(placement, out var queue) ? queue
                : _queues.GetValueOrDefault(DefaultPlacement ?? "");
        }
    }

    /// <summary>Every queue asks for the files of its next ad.</summary>
    protected void QueueNextAdsForDownload()
    {
        lock (_queuesLock)
        {
            foreach (var queue in _queues.Values)
            {
                queue.QueueNextAdForDownload();
            }
        }
    }
}
