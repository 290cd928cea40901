using Engine.Plugins;
using Kestrum.Serialization.Json;

namespace Kestrum.CrossPromo;

/// <summary>The page that lists the publisher's games. It has no queue: there is one page, fetched each time it is shown.</summary>
public sealed partial class MoreGamesController : IAdUnitController, IMoreGamesController, IFullscreenAdController
{
    public const string WhitelistKey = "$whitelist_0$";
    public const string FullScreenHideMoreGamesPrefabName = "CrossPromoFullScreenHide";

    private const string LogPreamble = "[MoreGamesController] ";
    private const string JavaClass = "com.ostrel.crosspromotion.WebViewMoreGames";
    private const int DownloadSeconds = 5;

    private string? _contentUrl;
    private string? _hostHtmlLocalPath;

    // Replaced as a whole and never changed, so that any thread may read it. Its records are held by reference.
    private volatile Dictionary<string, IAdInfo> _adInfos = [];

    private IClickTarget? _clickTarget;
    private MoreGames? _currentAd;
    private bool _isDisplaying;
    private CrossPromoService? _service;

    /// <summary>One that outlasts its show serves the next: the cache takes one download of an address at a time.</summary>
    private (string Url, Task<string?> Path)? _download;

    public bool IsAvailable => !string.IsNullOrEmpty(_contentUrl);

    /// <summary>The page would not be empty: the device lacks one of its games.</summary>
    public bool HasGameToOffer => _adInfos.Keys.Any(id => _service?.CanShowAd(GetArgsFromString(id)) == true);

    public bool IsDownloaded => !string.IsNullOrEmpty(_hostHtmlLocalPath);

    public bool IsCurrentlyDisplayingFullscreenAd { get; set; }

    internal static MoreGamesController? Current
    {
        get => Session.State<Listening<MoreGamesController>>().Controller;
        private set => Session.State<Listening<MoreGamesController>>().Controller = value;
    }

    public static AdFilterArgs GetArgsFromString(string id) => new() { bundleId = id, numericId = id };

    public void Initialize()
    {
        Current = this;
        _service = Core.GetService<CrossPromoService>();
    }

    public void Deinitialize()
    {
        Current = null;
        IsCurrentlyDisplayingFullscreenAd = false;
    }

    public bool IsAdAvailableForPlacement(string placement) => IsAvailable;

    public void SetWaterfallsData(List<WaterfallEntry> entries)
    {
    }

    public void AdvanceQueue(string? placement)
    {
    }

    public void SetClickTarget(IClickTarget? clickTarget) => _clickTarget = clickTarget;

    public void SetMoreGamesData(string? contentUrl, Dictionary<string, IAdInfo>? adInfos)
    {
        if (adInfos is null || string.IsNullOrEmpty(contentUrl))
        {
            Log.ErrorFormat(adInfos is null ? "{0} Null click dictionary received." : "{0} Empty content url!", LogPreamble);
            return;
        }

        _contentUrl = contentUrl;
        _adInfos = new(adInfos);
    }

    /// <summary>The same object for every caller, until its page has been closed.</summary>
    public IAd? GetAdForPlacement(string placement)
    {
        if (IsAvailable && _currentAd is not { IsDestroyed: false })
        {
            _currentAd = new MoreGames(Guid.NewGuid().ToString());
        }

        return _currentAd;
    }

    /// <summary>The games that the page must leave out, because the device has them.</summary>
    public string CheckLocalFilter() => string.Join(", ", _adInfos.Keys.Where(id => _service?.CanShowAd(GetArgsFromString(id)) == false));

    /// <summary>Ends when the plug-in has been called, or the show has failed.</summary>
    public async Task ShowMoreGames()
    {
        if (_isDisplaying)
        {
            Log.WarningFormat(
                "{0} The More Games ad is already being displayed. Calling {1} method while it is displayed won't do anything.",
                LogPreamble,
                nameof(ShowMoreGames));
            return;
        }

        _hostHtmlLocalPath = null;
        _isDisplaying = true;
        _hostHtmlLocalPath = await FetchPageAsync();
        if (!IsDownloaded)
        {
            _isDisplaying = false;
            _currentAd?.InvokeShowFailed();
            return;
        }

        try
        {
            var contents = Json.SerializeToString(new Dictionary<string, string> { [WhitelistKey] = CheckLocalFilter() });
            Log.InfoFormat("{0} Opening MoreGames, about to Call native, path={1}.", LogPreamble, _hostHtmlLocalPath);
            Log.InfoFormat("{0} Transfer content {1}.", LogPreamble, contents);
            PluginHost.CallStatic(JavaClass, "ShowMoreGames", _currentAd?.Uid ?? "", _hostHtmlLocalPath, contents);
            new AndroidCallbackHandler(HandleAdEvent).ListenTo(JavaClass);
        }
        catch
        {
            _isDisplaying = false;
            throw;
        }
    }

    private static Task<string?> Download(string url)
    {
        var outcome = new TaskCompletionSource<string?>();
        Core.GetService<IAssetsService>()?.DownloadTemporaryResource(
            url,
            resourceVersion: 1,
            progressChangedTo: null,
            request => outcome.TrySetResult(request.DestinationPath),
            request => outcome.TrySetException(new IOException($"Download failed: {request.Error} (HTTP {request.StatusCode})")));
        return outcome.Task;
    }

    /// <summary>None, with the reason in the log, when it fails or takes too long.</summary>
    private async Task<string?> FetchPageAsync()
    {
        try
        {
            var url = (_contentUrl ?? "").Replace("http://", "https://", StringComparison.Ordinal);
            var path = _download is { Path.IsCompleted: false } running && running.Url == url ? running.Path : Download(url);
            _download = (url, path);
            return await path.Within(DownloadSeconds);
        }
        catch (TimeoutException)
        {
            Log.WarningFormat("{0} Download timed out after {1}s", LogPreamble, DownloadSeconds);
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("{0} Download error: {1}", LogPreamble, failure);
        }

        return null;
    }
}
