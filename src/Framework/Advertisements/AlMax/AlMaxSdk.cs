/*
 * Forwards calls to the mediation SDK's plug-in by class and method name, and holds the records
 * that describe an ad or an error. The methods of AlMaxSdk keep no state; they pass their
 * arguments to PluginHost, and answers come back through listener objects registered for the SDK
 * start or for one format. Since methods are found by text, a wrong name is not noticed by the
 * compiler.
 */
using Engine.Plugins;

namespace Kestrum.Advertisements.AlMax;

/// <summary>The names are part of the plug-in's method names: "loadRewarded".</summary>
public enum AlMaxFormat
{
    /// <summary>
    /// Renaming a member changes the texts built from it: Rewarded gives the methods loadRewarded
    /// and showRewarded and the listener com.kestrum.ads.AlMaxRewarded.
    /// </summary>
    Banner,
    Interstitial,
    Rewarded,
    AppOpen,
}

public sealed record AlMaxAdInfo(
    string AdUnitIdentifier, string NetworkName, string CreativeIdentifier, string? Placement, string AdFormat, double Revenue)
{
    /// <summary>
    /// The invariant culture keeps the decimal point in the revenue: 0.5 never becomes 0,5 on a
    /// device with another language. AdFormat is left out of the text.
    /// </summary>
    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"adUnitId {AdUnitIdentifier} networkName {NetworkName} creativeIdentifier {CreativeIdentifier} " +
        $"placement {Placement} revenue {Revenue}");
}

public sealed record AlMaxErrorInfo(int Code, string Message, string? AdLoadFailureInfo = null, string? MediatedNetworkErrorMessage = null)
{
    /// <summary>
    /// Ends with the short form from ToString, so code and message appear twice; missing details
    /// print as nothing.
    /// </summary>
    public string Expanded => $"Code={Code} Message={Message} AdLoadFailureInfo={AdLoadFailureInfo} " +
        $"MediatedNetworkErrorMessage= {MediatedNetworkErrorMessage} errorInfo.ToString(){this}";

    /// <summary>
    /// Must stay overridden: the ToString that a record gets by default prints its public
    /// properties, Expanded among them, and Expanded calls ToString again, without end.
    /// </summary>
    public override string ToString() => $"{Code}: {Message}";
}

/// <summary>The mediation SDK's plug-in. Its callbacks come on the main thread, never inside a call.</summary>
public static class AlMaxSdk
{
    public const string ClassName = "com.kestrum.ads.AlMax";

    public static bool IsInitialized() => PluginHost.CallStatic<bool>(ClassName, "isInitialized");

    public static void SetSdkKey(string? key) => Call("setSdkKey", key);

    public static void SetVerboseLogging(bool isOn) => Call("setVerboseLogging", isOn);

    public static void SetExtraParameter(string key, string value) => Call("setExtraParameter", key, value);

    public static void SetUserId(string? id) => Call("setUserId", id);

    public static void SetHasUserConsent(bool hasConsent) => Call("setHasUserConsent", hasConsent);

    public static void SetDoNotSell(bool doNotSell) => Call("setDoNotSell", doNotSell);

    /// <param name="listener">Has <c>OnSdkInitialized()</c>.</param>
    public static void InitializeSdk(object listener) => Call("initializeSdk", PluginHost.Listener(ClassName + "Listener", listener));

    public static void ShowMediationDebugger() => Call("showMediationDebugger");

    /// <summary>A format has one listener at most.</summary>
    public static void SetListener(AlMaxFormat format, object? listener) =>
        Call("setListener", format.ToString(), listener is null ? null : PluginHost.Listener($"{ClassName}{format}", listener));

    public static void Load(AlMaxFormat format, string adUnitId) => Call($"load{format}", adUnitId);

    /// <summary>
    /// Here the format travels as an argument, while Load and Show put it into the method name.
    /// </summary>
    public static bool IsReady(AlMaxFormat format, string adUnitId) =>
        PluginHost.CallStatic<bool>(ClassName, "isReady", format.ToString(), adUnitId);

    public static void Show(AlMaxFormat format, string adUnitId, string placement, string? customData) =>
        Call($"show{format}", adUnitId, placement, customData);

    /// <summary>Loads it too. From then on the SDK retries and refreshes by itself.</summary>
    public static void CreateBanner(string adUnitId) => Call("createBanner", adUnitId, "BottomCenter");

    public static void ShowBanner(string adUnitId) => Call("showBanner", adUnitId);

    public static void HideBanner(string adUnitId) => Call("hideBanner", adUnitId);

    public static void DestroyBanner(string adUnitId) => Call("destroyBanner", adUnitId);

    public static void SetBannerCustomData(string adUnitId, string? customData) => Call("setBannerCustomData", adUnitId, customData);

    /// <summary>
    /// A single null text, as from SetUserId(null), still arrives as one argument that is null, not
    /// as an empty list.
    /// </summary>
    private static void Call(string method, params object?[] args) => PluginHost.CallStatic(ClassName, method, args);
}
