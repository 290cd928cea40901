/*
 * Reports impressions by sending a GET request to the tracking links, one after another. The
 * shorter ExecuteImpression overloads fill in defaults and end in the longest, which asks the ad
 * for its links and awaits SendAsync for each before the next starts. The result is true as soon
 * as one link has succeeded, and no state is kept between calls.
 */
using Engine.Net;

namespace Kestrum.CrossPromo;

/// <summary>The first try: each link once, with a short time limit.</summary>
public sealed class VantryWebRequestImpressionTarget : IImpressionTarget
{
    private const double TimeLimitSeconds = 10;

    public int Priority => 1;

    public static Task<HttpResult> SendWebRequestAsync(HttpRequest request) => Http.SendAsync(request);

    public void Initialize()
    {
    }

    public void Deinitialize()
    {
    }

    public Task<bool> ExecuteImpression(AdUnit adUnit, IAdInfo adInfo) => ExecuteImpression(adInfo, adInfo.Impressions);

    public Task<bool> ExecuteImpression(IAdInfo adInfo, IReadOnlyList<string>? impressionEndpoints) =>
        ExecuteImpression(adInfo, impressionEndpoints, processUrls: false);

    public async Task<bool> ExecuteImpression(IAdInfo adInfo, IReadOnlyList<string>? impressionEndpoints, bool processUrls)
    {
        var isAnySent = false;
        foreach (var link in adInfo.LinksFor(impressionEndpoints, processUrls))
        {
            // The operator doesn't short-circuit, so links after a success are still sent: false,
            // true, false gives true after three requests.
            isAnySent |= await SendAsync(link);
        }

        return isAnySent;
    }

    private static async Task<bool> SendAsync(string link)
    {
        if (string.IsNullOrWhiteSpace(link))
        {
            Log.Warning("[CP] Skipping null, empty, or whitespace impression URL.");
            return false;
        }

        var result = await SendWebRequestAsync(HttpRequest.Get(link, TimeLimitSeconds));
        // An answer alone isn't enough: a 204 counts as sent, while a 404 is logged as failed and
        // yields false.
        if (result.WasAnswered() && result.Status < 400)
        {
            Log.InfoFormat("[CP] Impression tracking link fired -> {0}", link);
            return true;
        }

        if (result.Outcome == HttpOutcome.OtherError)
        {
            Log.ErrorFormat("[CP] Exception during impression tracking for URL: {0}, Error: {1}", link, result.Cause);
        }
        else
        {
            Log.WarningFormat("[CP] Impression tracking failed -> URL: {0}, Error: {1}", link, result.Error);
        }

        return false;
    }
}
