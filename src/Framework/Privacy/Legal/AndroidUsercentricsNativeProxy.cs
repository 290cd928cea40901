/*
 * Each request stores its callback, fetches the plug-in's instance through Platform and passes
 * this object along as listener. The plug-in later calls one of the public response methods on its
 * own thread, and these only hand over to their private counterparts on the main thread. There the
 * answer is logged, turned into a result and given to the stored callback. Failures take the same
 * way back as an error text that is never empty.
 */
using System.Runtime.CompilerServices;
using Engine.Plugins;
using Kestrum.Serialization.Json;
using Kestrum.Utility;

namespace Kestrum.Privacy;

/// <summary>Calls the consent platform's plug-in, and brings its answers from the plug-in's thread to the main thread.</summary>
public sealed class AndroidUsercentricsNativeProxy
{
    public const string JavaClass = "com.kestrum.privacy.usercentrics.CoreUsercentrics";

    private const string Name = nameof(AndroidUsercentricsNativeProxy);

    /// <summary>
    /// Both layers share this field, so opening one while the other is still open sends the answers
    /// to the newer callback. Localization has its own field and can run beside them.
    /// </summary>
    private Action<ConsentViewResult>? _consentCallback;
    private Action<UsercentricsLocalizationResult>? _localizationCallback;

    private PluginListener Listener => PluginHost.Listener("com.kestrum.privacy.usercentrics.vantryproxy.VantryProxyListener", this);

    public void ShowFirstLayerIfNeeded(Action<ConsentViewResult> callback)
    {
        var node = UsercentricsConfigNode.Current;
        // Must be set before the call, since the answer is delivered through the field alone.
        _consentCallback = callback;
        // The layout crosses to Java as a plain number, so the values of the enum must match what
        // the plug-in expects.
        Platform().Call("showFirstLayerIfNeeded", Listener, node.shouldPauseVantry, (int)node.popupLayout, node.forcePopupDisplay);
    }

    public void ShowSecondLayer(Action<ConsentViewResult> callback)
    {
        _consentCallback = callback;
        Platform().Call("showSecondLayer", Listener, UsercentricsConfigNode.Current.shouldPauseVantry);
    }

    /// <summary>
    /// Passes no listener, so no answer comes back to this class.
    /// </summary>
    public void ReinitializeConsent(string? ruleSetId) => Platform().Call("reinitialize", ruleSetId);

    public void CheckCountryAndRegion(Action<UsercentricsLocalizationResult> callback)
    {
        _localizationCallback = callback;
        Platform().Call("checkCountryAndRegion", Listener);
    }

    public void ResponseReceived(string? json) => ThreadUtility.ExecuteOnMainThread(() => OnResponseReceived(json));

    public void ResponseFailed(string? message) => ThreadUtility.ExecuteOnMainThread(() => OnResponseFailed(message));

    public void GetLocalizationSucceeded(string? countryCode, string? regionCode) =>
        ThreadUtility.ExecuteOnMainThread(() => OnGetLocalizationSucceeded(countryCode, regionCode));

    public void GetLocalizationFailed(string? message) => ThreadUtility.ExecuteOnMainThread(() => OnGetLocalizationFailed(message));

    /// <summary>
    /// The compiler fills in the caller's name, so ShowSecondLayer is logged under its own name
    /// without passing it. With no instance this throws to whoever made the request, and the
    /// callback is not invoked.
    /// </summary>
    private static PluginObject Platform([CallerMemberName] string operation = "")
    {
        Log.InfoFormat("{0}::{1}", Name, operation);
        return PluginHost.CallStatic<PluginObject>(JavaClass, "getInstance") ?? throw new PluginException($"{JavaClass} has no instance.");
    }

    // Callers take an empty message for a success.
    private static string Complain(string? message, [CallerMemberName] string callback = "")
    {
        Log.ErrorFormat("{0}::{1} Error message: {2}", Name, callback, message);
        return string.IsNullOrEmpty(message) ? "The consent platform failed without a reason." : message;
    }

    private void OnResponseReceived(string? json)
    {
        Log.InfoFormat("{0}::{1}", Name, nameof(OnResponseReceived));
        Log.Info(json);
        UsercentricsConsentResult answer;
        // Covers the parsing alone. An exception from the callback further down must not be taken
        // for an unreadable answer, which would invoke the callback a second time.
        try
        {
            answer = UsercentricsConsentResult.FromResponseJsonString(json);
        }
        catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException)
        {
            // Called directly, as this already runs on the main thread. The waiting request gets
            // an error instead of no answer at all.
            OnResponseFailed("The consent platform's answer can't be read: " + failure.Message);
            return;
        }

        Log.InfoFormat("shouldCollectConsent: {0} count: {1}", answer.shouldCollectConsent, answer.consents?.Count ?? 0);
        _consentCallback?.Invoke(answer.ToConsentViewResult());
    }

    private void OnResponseFailed(string? message)
    {
        var error = Complain(message);
        _consentCallback?.Invoke(new(error));
    }

    private void OnGetLocalizationSucceeded(string? countryCode, string? regionCode)
    {
        Log.InfoFormat("{0}::{1} Country Code: {2}, Region Code: {3}", Name, nameof(OnGetLocalizationSucceeded), countryCode, regionCode);
        // Either code may be null here; the receiver has to cope with that, as the age view does
        // by using empty text.
        _localizationCallback?.Invoke(new(countryCode, regionCode));
    }

    private void OnGetLocalizationFailed(string? message)
    {
        var error = Complain(message);
        _localizationCallback?.Invoke(new(error));
    }
}
