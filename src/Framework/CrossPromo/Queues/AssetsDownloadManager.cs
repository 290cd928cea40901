using Kestrum.Assets;

namespace Kestrum.CrossPromo;

/// <summary>Asks for a file of the asset cache; exactly one of the two callbacks follows, at once if the file is cached.</summary>
public delegate void FileFetcher(string url, Action<IAssetFileDownloadRequest> succeeded, Action<IAssetFileDownloadRequest> failed);

/// <summary>
/// Fetches the files of creatives a few at a time, and writes their paths into the ads that wait for them. Each address is fetched
/// once in the manager's life, also when that fails.
/// </summary>
/// <param name="fetch">Gets a file.</param>
/// <param name="isCached">Such a file needs no slot. Offline it would never get one, behind the downloads that fail.</param>
public sealed class AssetsDownloadManager(FileFetcher fetch, Func<string, bool> isCached)
{
    private const uint ResourceVersion = 1;

    private readonly Lock _requestLock = new();
    private readonly Dictionary<string, AssetRequest> _requests = [];

    /// <summary>In the order of arrival, which decides among equal keys.</summary>
    private readonly List<AssetRequest> _waiting = [];

    private int _activeDownloads;

    public AssetsDownloadManager()
        : this(
            static (url, succeeded, failed) => Core.Assets?.DownloadTemporaryResource(url, ResourceVersion, null, succeeded, failed),
            static url => Core.Assets?.IsTemporaryResourceUpToDate(url, ResourceVersion) ?? false)
    {
    }

    public int MaximumActiveDownloads { get; set; } = 3;

    /// <summary>The lowest priority starts first. Each further request for a waiting file halves its number.</summary>
    public void QueueAssetDownload(string remoteUrl, bool isContent, AdData element, int priority)
    {
        lock (_requestLock)
        {
            if (_requests.TryGetValue(remoteUrl, out var request))
            {
                request.Key = Math.Min(request.Key, priority) * 0.5f;
            }
            else
            {
                request = new AssetRequest(remoteUrl, isContent) { Key = priority };
                _requests.Add(remoteUrl, request);
                _waiting.Add(request);
                if (isCached(remoteUrl))
                {
                    Start(request);
                }
            }

            if (request.LocalUrl is { } path)
            {
                HandOver(path, isContent, element);
            }
            else
            {
                request.Elements.Add(element);
            }

            StartDownloads();
        }
    }

    /// <summary>Those that have begun go on.</summary>
    public void StopAllDownloads()
    {
        lock (_requestLock)
        {
            _waiting.Clear();
        }
    }

    public bool IsQueued(string remoteUrl)
    {
        lock (_requestLock)
        {
            return _waiting.Exists(request => request.RemoteUrl == remoteUrl);
        }
    }

    private static void HandOver(string path, bool isContent, AdData element)
    {
        var content = element.CurrentContent;
        var asset = (isContent ? content?.VideoAsset : null) ?? content?.HtmlAsset;
        asset?.LocalUri = path;
    }

    private void StartDownloads()
    {
        while (_activeDownloads < MaximumActiveDownloads && _waiting.MinBy(static request => request.Key) is { } next)
        {
            Start(next);
        }
    }

    private void Start(AssetRequest request)
    {
        _waiting.Remove(request);
        _activeDownloads++;
        fetch(request.RemoteUrl, OnSucceeded, OnFailed);
    }

    private void OnSucceeded(IAssetFileDownloadRequest download)
    {
        Log.InfoFormat("[CP] Received asset {0} {1}", download.FileUrl, download.DestinationPath);
        lock (_requestLock)
        {
            if (_requests.TryGetValue(download.FileUrl, out var request) && download.DestinationPath is { } path)
            {
                request.LocalUrl = path;
                foreach (var element in request.Elements)
                {
                    HandOver(path, request.IsContent, element);
                }
            }
            else
            {
                Log.WarningFormat("[CP] Could not find matching request for url {0}", download.FileUrl);
            }

            _activeDownloads--;
            StartDownloads();
        }
    }

    private void OnFailed(IAssetFileDownloadRequest download)
    {
        lock (_requestLock)
        {
            _activeDownloads--;
            if (!NetworkHandler.IsOffline)
            {
                Log.ErrorFormat(
                    "[CP] Could not download asset {0} with error {1} status code {2}",
                    download.FileUrl, download.Error, download.StatusCode);
                StartDownloads();
            }
        }
    }

    private sealed class AssetRequest(string remoteUrl, bool isContent)
    {
        public string RemoteUrl => remoteUrl;

        /// <summary>A video or picture, as opposed to a host page.</summary>
        public bool IsContent => isContent;

        public string? LocalUrl { get; set; }

        public float Key { get; set; }

        /// <summary>A set, since an ad whose file never comes asks again at every turn.</summary>
        public HashSet<AdData> Elements { get; } = [];
    }
}
