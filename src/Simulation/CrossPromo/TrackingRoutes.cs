using System.Text.RegularExpressions;
using Engine.Plugins;
using Engine.Runtime;
using Kestrum.CrossPromo.Android;
using Kestrum.CrossPromo.WaterfallSource;
using Microsoft.AspNetCore.Http;
using Simulation.Backend;

namespace Simulation.CrossPromo;

/// <summary>
/// The tracking server, which writes every link that reaches it into the journal. Its paths are the ways in which a link can end.
/// </summary>
internal sealed partial class TrackingRoutes : IBackendRoutes
{
    private const string Host = "https://track.kestrum.invalid";

    private static readonly TimeSpan Lateness = TimeSpan.FromSeconds(12);

    private int _flakyCalls;

    public void MapOnto(LocalBackend backend) => backend.Map("tracking", $"GET {Host}/*", AnswerAsync);

    /// <summary>The journal shows that a link carried one, but not which. All zeros are none.</summary>
    [GeneratedRegex("(?!0{8}-)[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}")]
    private static partial Regex AdvertisingId();

    private async Task AnswerAsync(HttpContext context)
    {
        var path = context.Request.Path.Value;
        var query = context.Request.QueryString;
        Journal.Write($"The tracking server got {path}{AdvertisingId().Replace(query.ToString(), Journal.Hidden)}");
        if (path == "/late")
        {
            await BackgroundWork.HoldAsync(Lateness, context.RequestAborted);
        }

        var app = Uri.EscapeDataString(context.Request.Query["app"].ToString());
        (context.Response.StatusCode, context.Response.Headers.Location) = path switch
        {
            "/impression" or "/counted" or "/late" => (200, null),
            "/click" => (302, $"{Host}/attributed?app={app}"),
            "/attributed" => (301, AndroidStore.GetStoreLink(app, CrossPromoWaterfallSourceUtils.GooglePlayStoreBundleId, "tracked")),
            "/temporary" => (307, $"{Host}/counted"),
            "/loop" => (302, $"{Host}/loop"),
            "/dead-end" => (302, "http://127.0.0.1:9/closed"),
            "/broken" => (500, null),
            "/flaky" => (Interlocked.Increment(ref _flakyCalls) % 3 == 0 ? 200 : 502, null),
            _ => (404, (string?)null),
        };
    }
}
