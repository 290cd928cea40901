/*
 * Sends impression links one after another as GET requests and answers true if at least one got
 * through. One overload takes the links from the ad info, the others take the caller's endpoints
 * by way of LinksFor, and all end in SendAsync. A true answer keeps the service from asking the
 * targets of lower priority.
 */
namespace Kestrum.CrossPromo;

/// <summary>The second try, when no link got out: each through the network handler, which waits for the connection to return.</summary>
public sealed class DefaultImpressionTarget : IImpressionTarget
{
    public int Priority => 0;

    public void Initialize()
    {
    }

    public void Deinitialize()
    {
    }

    public async Task<bool> ExecuteImpression(AdUnit adUnit, IAdInfo adInfo)
    {
        var isAnySent = false;
        foreach (var link in adInfo.Impressions)
        {
            Log.InfoFormat("[CP] impression {0}.", link);
            // The |= evaluates its right side even after a success, so the later links are still
            // sent: results of true and false give true. An empty link is skipped and counts as
            // not sent.
            isAnySent |= !string.IsNullOrEmpty(link) && await SendAsync(link);
        }

        return isAnySent;
    }

    public Task<bool> ExecuteImpression(IAdInfo adInfo, IReadOnlyList<string>? impressionEndpoints) =>
        ExecuteImpression(adInfo, impressionEndpoints, processUrls: true);

    public async Task<bool> ExecuteImpression(IAdInfo adInfo, IReadOnlyList<string>? impressionEndpoints, bool processUrls)
    {
        var isAnySent = false;
        // LinksFor turns missing endpoints into an empty list, so the loop is passed over and the
        // answer is false.
        foreach (var link in adInfo.LinksFor(impressionEndpoints, processUrls))
        {
            Log.InfoFormat("[CP] Sent impression at {0}.", link);
            isAnySent |= await SendAsync(link);
        }

        return isAnySent;
    }

    private static async Task<bool> SendAsync(string link)
    {
        var isSent = false;
        try
        {
            isSent = await new NetworkHandler().SendGetAsync(link, "[CP]");
        }
        catch (HttpRequestException failure)
        {
            // A malformed link must not keep back those behind it.
            Log.WarningFormat("[CP] Impression tracking failed -> URL: {0}, Error: {1}", link, failure.Message);
        }

        Log.InfoFormat("[CP] Impression tracking request was {0}.", isSent ? "success" : "failure");
        return isSent;
    }
}
