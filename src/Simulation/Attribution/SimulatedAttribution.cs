using Engine.Plugins;
using Engine.Serialisation;
using Kestrum.Attribution;
using Kestrum.Privacy;
using Simulation.Analytics;
using Simulation.Plugins;
using Simulation.Privacy;

namespace Simulation.Attribution;

/// <summary>
/// The attribution SDK. Nobody tells it the consents: it looks at the consent platform's record before each report, and records only
/// while it is started and analytics are allowed. Next results of its start: "organic", "fail", "garbage"; of the subscription to
/// deep links: "timeout", or a link's value.
/// </summary>
[PluginClass(AppsFlyerService.JavaClass)]
public sealed class SimulatedAttribution : Plugin
{
    private PluginListener? _listener;
    private string? _deepLinkAnswer;
    private bool _readsConsents;
    private bool _isStarted;

    public Recorder Recorder { get; } = new("Attribution");

    /// <summary>Those with whom nothing is shared.</summary>
    public IReadOnlyList<string> FilteredPartners { get; private set; } = [];

    private bool MayRecord => _isStarted && HasConsent;

    private bool HasConsent => _readsConsents && ConsentRecord.Current.Allows(ConsentServiceIds.Analytics);

    public void InitSDK([Secret] string? devKey, string? appId, PluginListener listener) => _listener = listener;

    public void SetCustomerUserId([Secret] string id)
    {
    }

    public void SubscribeForDeepLink() => _deepLinkAnswer = Switches.TakeNextResult() switch
    {
        null => """{"status":"NOT_FOUND"}""",
        "timeout" => """{"status":"ERROR","error":"TIMEOUT"}""",
        var value => $$$"""{"status":"FOUND","deepLink":{"deep_link_value":{{{Json.Write(value)}}}}}""",
    };

    public void SetIsDebug(bool isDebug)
    {
    }

    public void EnableTCFDataCollection(bool enabled) => _readsConsents = enabled;

    public void SetSharingFilterForPartners(List<string> partners) => FilteredPartners = partners;

    public void SetAdditionalData(Dictionary<string, string> data)
    {
    }

    public void SetAppInviteOneLinkID(string template)
    {
    }

    public void StartSDK()
    {
        _isStarted = true;
        Take("the launch");
        var (callback, text) = Switches.TakeNextResult() switch
        {
            "fail" => ("onConversionDataFail", "The server did not answer."),
            "garbage" => ("onConversionDataSuccess", "<html>Bad gateway</html>"),

            // An install that was never reported can't be traced to a campaign.
            var next when next == "organic" || !MayRecord => ("onConversionDataSuccess", """{"af_status":"Organic"}"""),
            _ => ("onConversionDataSuccess", """{"af_status":"Non-organic","media_source":"test"}"""),
        };
        Answer(() => _listener?.Invoke(callback, text));
        if (_deepLinkAnswer is { } deepLink)
        {
            Answer(() => _listener?.Invoke("onDeepLinking", deepLink));
        }
    }

    /// <summary>All zeros without consent, since the game hands it on to the ad SDK.</summary>
    [return: Secret]
    public string GetAppsFlyerId() => HasConsent ? Phone.IdOf("attribution") : Guid.Empty.ToString();

    public void UpdateServerUninstallToken([Secret] string token) => Take("the uninstall token");

    public void SendEvent(string name, Dictionary<string, string>? parameters) => Take($"event {name}");

    public void LogAdRevenue(string? network, string mediation, string? currency, double revenue, Dictionary<string, string>? parameters) =>
        Take(FormattableString.Invariant($"ad revenue {revenue} {currency}"));

    private void Take(string report)
    {
        Recorder.IsOpen = MayRecord;
        Recorder.Take(report);
    }
}
