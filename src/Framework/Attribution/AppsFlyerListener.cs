using System.Text.Json;
using Kestrum.Sdks;

namespace Kestrum.Attribution;

/// <summary>What the SDK calls by name, on the main thread. It lives on an object that outlasts every scene.</summary>
public sealed class AppsFlyerListener : Component
{
    public event Action<string>? ConversionDataSuccess;

    public event Action<string>? ConversionDataFail;

    public event Action<string>? AppOpenAttribution;

    public event Action<string>? AppOpenAttributionFailure;

    public event Action<EventArgs>? DeepLinkReceived;

    public void onConversionDataSuccess(string data) => ConversionDataSuccess?.Invoke(data);

    public void onConversionDataFail(string error) => ConversionDataFail?.Invoke(error);

    public void onAppOpenAttribution(string data) => AppOpenAttribution?.Invoke(data);

    public void onAppOpenAttributionFailure(string error) => AppOpenAttributionFailure?.Invoke(error);

    public void onDeepLinking(string answer) => DeepLinkReceived?.Invoke(DeepLinkEventArgs.Parse(answer));

    public void didReceivePurchaseRevenueValidationInfo(string info) => ModuleLog.Info(this, info);

    public void didReceivePurchaseRevenueError(string error) => ModuleLog.Info(this, error);
}

/// <summary>The SDK's answer about the link that opened the game.</summary>
public sealed class DeepLinkEventArgs(DeepLinkStatus status, string error, Dictionary<string, object?> deepLink) : EventArgs
{
    private const string Unexpected = "UNEXPECTED";

    public DeepLinkStatus Status => status;

    /// <summary>The SDK's name for the kind of error, such as "TIMEOUT".</summary>
    public string Error => error;

    public Dictionary<string, object?> DeepLink => deepLink;

    /// <summary>From a text like {"status":"FOUND","deepLink":{…}}. What can't be read is an error.</summary>
    public static DeepLinkEventArgs Parse(string text)
    {
        try
        {
            var answer = PlainJson.ToMap(text);
            return new(
                answer.GetValueOrDefault("status") switch
                {
                    "FOUND" => DeepLinkStatus.Found,
                    "NOT_FOUND" => DeepLinkStatus.NotFound,
                    _ => DeepLinkStatus.Error,
                },
                answer.GetValueOrDefault("error") as string ?? Unexpected,
                answer.GetValueOrDefault("deepLink") as Dictionary<string, object?> ?? []);
        }
        catch (JsonException)
        {
            return new(DeepLinkStatus.Error, Unexpected, []);
        }
    }
}
