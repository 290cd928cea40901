/*
 * Describes the JSON body of an event for the promotion server. Each attribute sets the name a
 * field is written under, which often differs from the field's own: adUnitType goes out as
 * "placement_name".
 */
using Kestrum.Serialization.Json;

namespace Kestrum.CrossPromo.WaterfallSource;

/// <summary>
/// Carries the identifiers that EventPayload adds its event fields to; each stays null until it is
/// set.
/// </summary>
public class PayloadBase
{
    [SerializeToJsonAs("tracking_idfa")] public string? idfa;
    [SerializeToJsonAs("tracking_idfv")] public string? idfv;
    [SerializeToJsonAs("app_id")] public string? appId;
}

/// <summary>The server's form of a posted event. This client reports through tracking links instead.</summary>
public sealed class EventPayload : PayloadBase
{
    [SerializeToJsonAs("event_type")] public string? eventType;
    [SerializeToJsonAs("placement_name")] public string? adUnitType;
    [SerializeToJsonAs("promoted_app_name")] public string? promotedAppName;
    [SerializeToJsonAs("promoted_app_id")] public string? promotedAppId;
    [SerializeToJsonAs("promoted_app_type")] public string? promotedAppType;
    [SerializeToJsonAs("url")] public string? clickTrackingUrl;
    [SerializeToJsonAs("asset")] public string? assetUrl;
}
