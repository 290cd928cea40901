using System.Collections;
using Engine.Net;

namespace Kestrum.CrossPromo;

/// <summary>A way to track a click and take the player to the app. All are found by type and asked by falling priority.</summary>
public interface IClickTarget
{
    int Priority { get; }

    void Initialize();

    void Deinitialize();

    Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo);

    /// <summary>For one app of a split ad, which brings links of its own.</summary>
    Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo, string? appId, IReadOnlyList<string> trackingEndpoints);
}

/// <summary>Follows tracking links hop by hop, to see whether one ends in the store, and keeps those that didn't get out.</summary>
public abstract class ClickTarget : IClickTarget
{
    private const int MostRedirects = 10;

    private readonly CachedRequests _cachedRequests = new();
    private bool _isCacheRunning;

    public static event Action<IAdInfo>? Click
    {
        add => Session.State<Listeners>().Click += value;
        remove => Session.State<Listeners>().Click -= value;
    }

    public virtual int Priority => 0;

    public void Initialize()
    {
    }

    public void Deinitialize()
    {
    }

    public virtual Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo) => RaiseClick(adInfo);

    public virtual Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo, string? appId, IReadOnlyList<string> trackingEndpoints) =>
        RaiseClick(adInfo);

    /// <summary>The store link in which the link's chain of redirects ends; none when it ends otherwise.</summary>
    public async Task<string?> HandleRedirectClickEvent(string url)
    {
        for (var redirects = 0; ; redirects++)
        {
            var request = HttpRequest.Get(url, NetworkHandler.TimeLimitSeconds) with { FollowRedirects = false };
            var result = await Http.SendAsync(request);
            if (!result.WasAnswered())
            {
                KeepForLater(url, result.Error);
                return null;
            }

            Core.FramewrightHost?.StartCoroutine(FireCachedRequests());
            if (result.Status is not (301 or 302) || redirects == MostRedirects)
            {
                LogEnd(url, result.Status);
                return null;
            }

            if (result.Header("Location") is not { } next)
            {
                KeepForLater(url, "The redirect names no address.");
                return null;
            }

            if (MatchStoreUrl(next))
            {
                return next;
            }

            url = next;
        }
    }

    /// <summary>Each link gets this one further try.</summary>
    public IEnumerator FireCachedRequests()
    {
        if (_isCacheRunning)
        {
            yield break;
        }

        _isCacheRunning = true;
        while (_cachedRequests.ConsumeRequest() is { } link)
        {
            using var call = new HttpCall(HttpRequest.Get(link, NetworkHandler.TimeLimitSeconds));
            yield return call.Send();
        }

        _isCacheRunning = false;
    }

    protected abstract bool MatchStoreUrl(string url);

    /// <summary>Follows all of them, one after the other, and gives the first store link.</summary>
    protected async Task<string?> FollowAsync(IEnumerable<string> links)
    {
        string? storeLink = null;
        foreach (var link in links)
        {
            var end = await HandleRedirectClickEvent(link);
            storeLink ??= end;
        }

        return storeLink;
    }

    private static Task<bool> RaiseClick(IAdInfo adInfo)
    {
        Session.State<Listeners>().Click?.Invoke(adInfo);
        return Task.FromResult(true);
    }

    private static void LogEnd(string url, int status)
    {
        if (status == 200)
        {
            Log.InfoFormat("[CP] Click tracking succeeded with response code {0}. Url: {1}", status, url);
        }
        else
        {
            Log.WarningFormat("[CP] Click tracking failed with response code {0}. Url: {1}", status, url);
        }
    }

    private void KeepForLater(string url, string? reason)
    {
        Log.InfoFormat(
            "[CP] Exception on httpClient.SendAsync in click tracking is likely caused by connectivity issues. Exception: {0}", reason);
        Log.InfoFormat("[CP] Cached a click tracking link: {0}", url);
        _cachedRequests.AddRequest(url);
    }

    private sealed class Listeners
    {
        public Action<IAdInfo>? Click;
    }
}
