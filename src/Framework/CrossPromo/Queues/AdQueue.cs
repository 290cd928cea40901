namespace Kestrum.CrossPromo;

/// <summary>
/// The ads of one unit at one placement, which take turns. An ad whose files had not arrived at its turn is passed over, and comes
/// first once they have. Any thread; its lock is taken before the download manager's, never after.
/// </summary>
/// <param name="placementId">The server's name of the queue.</param>
/// <param name="canShow">Whether the player should see an ad at all.</param>
/// <param name="downloads">Fetches the files.</param>
public sealed class AdQueue(string placementId, Func<AdData, bool> canShow, AssetsDownloadManager downloads)
{
    private const int DownloadPriority = 2;

    private readonly Lock _queueLock = new();
    private readonly List<AdData> _queue = [];
    private readonly List<int> _notReadyElements = [];

    /// <summary>May run past the end; the next look-up wraps it.</summary>
    private int _currentAdIndex;

    private bool _isAnyAdReady;

    private enum Readiness
    {
        Unfit,
        LacksFiles,
        Ready,
    }

    public int Size => _queue.Count;

    public void Add(AdData entry)
    {
        lock (_queueLock)
        {
            _queue.Add(entry);
        }
    }

    /// <summary>After an ad was shown: it will come with its next creative, and the next ad has its turn.</summary>
    public void Advance()
    {
        lock (_queueLock)
        {
            _queue.ElementAtOrDefault(_currentAdIndex)?.RotateContent();
            _currentAdIndex++;
            QueueNextAdForDownload();
        }
    }

    /// <summary>Gets beyond the first ad only as far as the files are in the cache already.</summary>
    public void StartDownloadingAssets(int adsDownloadedInAdvance)
    {
        Log.InfoFormat("[CP] Starting assets prewarm for placement {0}", placementId);
        for (var left = Math.Min(adsDownloadedInAdvance, Size); left > 0; left--)
        {
            QueueNextAdForDownload();
        }
    }

    /// <summary>Asks for the files of one ad: the first from the current position on that lacks any.</summary>
    public void QueueNextAdForDownload()
    {
        lock (_queueLock)
        {
            for (var step = 0; step < Size; step++)
            {
                var entry = _queue[(_currentAdIndex + step) % Size];
                if (ReadinessOf(entry, requireHostContent: false, requireAssetContent: false) == Readiness.LacksFiles)
                {
                    RequestFilesOf(entry);
                    return;
                }
            }
        }
    }

    public bool IsNextAdAvailable(bool requireHostContent, bool requireAssetContent) =>
        GetNextReadyQueueElement(requireHostContent, requireAssetContent) is not null;

    /// <summary>The ad stays where it is until its impression calls <see cref="Advance"/>.</summary>
    public AdData? GetNextReadyQueueElement(bool requireHostContent, bool requireAssetContent)
    {
        lock (_queueLock)
        {
            for (var i = 0; !_isAnyAdReady && i < Size; i++)
            {
                _isAnyAdReady = ReadinessOf(_queue[i], requireHostContent, requireAssetContent) == Readiness.Ready;
            }

            if (!_isAnyAdReady)
            {
                return null;
            }

            _currentAdIndex = _currentAdIndex < Size ? _currentAdIndex : 0;
            return Recover(requireHostContent, requireAssetContent) ?? Rotate(requireHostContent, requireAssetContent);
        }
    }

    private AdData? Recover(bool requireHostContent, bool requireAssetContent)
    {
        foreach (var index in _notReadyElements)
        {
            if (ReadinessOf(_queue[index], requireHostContent, requireAssetContent) == Readiness.Ready)
            {
                _notReadyElements.Remove(index);
                Log.InfoFormat("[CP] Next ad is ready at {0} of {1}", index + 1, Size);
                return _queue[index];
            }
        }

        return null;
    }

    private AdData? Rotate(bool requireHostContent, bool requireAssetContent)
    {
        for (var step = 0; step < Size; step++)
        {
            var index = _currentAdIndex;
            if (_notReadyElements.Contains(index))
            {
                _currentAdIndex = (index + 1) % Size;
                continue;
            }

            var readiness = ReadinessOf(_queue[index], requireHostContent, requireAssetContent);
            if (readiness == Readiness.Ready)
            {
                return _queue[index];
            }

            if (readiness == Readiness.LacksFiles)
            {
                _notReadyElements.Add(index);
            }

            _currentAdIndex = (index + 1) % Size;
            QueueNextAdForDownload();
        }

        return null;
    }

    private Readiness ReadinessOf(AdData entry, bool requireHostContent, bool requireAssetContent)
    {
        var isFit = entry.CurrentContent is { } content
            && (content.HasPage || !requireHostContent)
            && (content.HasVideo || !requireAssetContent)
            && canShow(entry);
        return !isFit ? Readiness.Unfit : entry.ContentAssetReady && entry.HostAssetReady ? Readiness.Ready : Readiness.LacksFiles;
    }

    private void RequestFilesOf(AdData entry)
    {
        if (entry is { ContentAssetReady: false, remoteContentAssetUrl: { } video })
        {
            downloads.QueueAssetDownload(video, isContent: true, entry, DownloadPriority);
        }

        if (entry is { HostAssetReady: false, remoteHostAssetUrl: { } page })
        {
            downloads.QueueAssetDownload(page, isContent: false, entry, DownloadPriority);
        }
    }
}
