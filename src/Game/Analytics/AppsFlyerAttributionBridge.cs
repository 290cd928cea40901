/*
 * Waits until Core has started, then takes the install's conversion data from the attribution
 * service and copies six of its values to Firebase. Listen handles data that has already arrived
 * and subscribes for data still to come, so the order in which the SDKs start does not matter.
 * Deep links take the same two ways but end in the log. OnDestroyed detaches all handlers.
 */
using Kestrum;
using Kestrum.Attribution;
using Kestrum.Firebase;

namespace Game.Analytics;

/// <summary>Copies where the install came from into the user properties of analytics. Deep links are only logged.</summary>
public sealed class AppsFlyerAttributionBridge : Component
{
    /// <summary>
    /// Pairs the user property with the key it is read from. The names are not always alike: af_ad
    /// takes its value from adgroup.
    /// </summary>
    private static readonly (string Property, string Key)[] Copied =
    [
        ("af_media_source", "media_source"),
        ("af_campaign", "campaign"),
        ("af_adset", "adset"),
        ("af_ad", "adgroup"),
        ("af_status", "af_status"),
        ("af_channel", "af_channel"),
    ];

    private IAttributionService? _attribution;

    protected override void OnFirstFrame()
    {
        // The services of a start that fails are replaced by those of the next.
        if (Core.IsInitialized)
        {
            Listen();
        }
        else
        {
            Core.InitializationSucceeded += Listen;
        }
    }

    protected override void OnDestroyed()
    {
        // Removing a handler that was not added does nothing, so this needs no check of how far
        // the start had come.
        Core.InitializationSucceeded -= Listen;
        _attribution?.ConversionDataReceived -= OnConversionData;
        _attribution?.DeepLinkDataReceived -= OnDeepLink;
        _attribution?.DeepLinkDataFailed -= OnDeepLinkFailed;
    }

    private static void OnDeepLink(Dictionary<string, object?>? data)
    {
        if (data is null)
        {
            EngineLog.Warning("[AF DeepLink] received with no data.");
            return;
        }

        var lines = data.Select(pair => Invariant($"  {pair.Key} -> {pair.Value}"));
        EngineLog.Info(Invariant($"[AF DeepLink] RECEIVED ({data.Count} values):\n{string.Join('\n', lines)}"));
    }

    // Every start without a deep link ends here.
    private static void OnDeepLinkFailed(string error) => EngineLog.Routine(LogKind.Error, "[AF DeepLink] FAILED: " + error);

    private void Listen()
    {
        // Detached at once so that a further success event can't add the handlers below a second
        // time.
        Core.InitializationSucceeded -= Listen;
        _attribution = Core.GetService<IAttributionService>();
        if (_attribution is null)
        {
            return;
        }

        // Received data is handled now, unspecified data is waited for. With any other status
        // nothing is copied and nothing is subscribed.
        if (_attribution.ConversionDataStatus == ConversionStatus.Received)
        {
            OnConversionData(_attribution.ConversionData);
        }
        else if (_attribution.ConversionDataStatus == ConversionStatus.Unspecified)
        {
            _attribution.ConversionDataReceived += OnConversionData;
        }

        EngineLog.Info($"[AF DeepLink] status at start: {_attribution.DeepLinkDataStatus}");
        if (_attribution.DeepLinkDataStatus == DeepLinkStatus.Found)
        {
            OnDeepLink(_attribution.DeepLinkData);
        }

        // Added even when a link was found above, so that links opened later in the run are logged
        // too.
        _attribution.DeepLinkDataReceived += OnDeepLink;
        _attribution.DeepLinkDataFailed += OnDeepLinkFailed;
    }

    private void OnConversionData(Dictionary<string, object?>? data)
    {
        // One delivery is enough; later ones would only set the same properties again. On the
        // direct call from Listen this removes nothing.
        _attribution?.ConversionDataReceived -= OnConversionData;
        if (data is null)
        {
            return;
        }

        foreach (var (property, key) in Copied)
        {
            // A missing key or a null value becomes an empty text and is skipped, so a property
            // set earlier is not overwritten with nothing.
            if (Text(key) is { Length: > 0 } value)
            {
                Core.GetService<IFirebaseService>()?.SetUserPropertyString(property, value);
            }
        }

        // Logs all pairs received, also those that are not copied.
        var lines = data.Select(pair => Invariant($"{pair.Key} -> {pair.Value}"));
        EngineLog.Info(string.Join('\n', lines.Prepend("[AF Attribution] User properties stringBuilder set:")));
        EngineLog.Info($"[AF Attribution] User properties set: source={Text("media_source")} campaign={Text("campaign")}");

        string Text(string key) => Invariant($"{data.GetValueOrDefault(key)}");
    }
}
