/*
 * Turns the platform's callback-driven consent screens into tasks that a caller can await. Show
 * and ShowLegalConsentManagement each refuse while _isShowing is set; otherwise they pass the
 * matching wrapper method to ShowAsync, which holds the flag until the callback brings the answer.
 * SetUserUnderChildProtection uses the same wrapper but neither checks nor sets that flag.
 */
using Kestrum.Sdks;

namespace Kestrum.Privacy;

/// <summary>Legal consent, one for each service, through the consent platform. That decides itself whether its screen is needed.</summary>
public sealed class UsercentricsConsentView : IConsentView
{
    private const string Name = nameof(UsercentricsConsentView);

    private bool _isShowing;

    public ConsentType SupportedConsentTypes => ConsentType.Legal;

    /// <summary>
    /// Created on first use and then kept, so the screens and the change of rules go through one
    /// wrapper.
    /// </summary>
    private UsercentricsNativeProxyWrapper Wrapper => field ??= PlatformBridge.Create<UsercentricsNativeProxyWrapper>();

    /// <summary>The platform starts with the rules for children, so only a grown-up changes anything.</summary>
    public void SetUserUnderChildProtection(bool isProtected)
    {
        if (!isProtected)
        {
            Log.InfoFormat("{0}::ReinitializeConsent", Name);
            Wrapper.ReinitializeConsent(UsercentricsConfigNode.Current.generalRuleSetId);
        }
    }

    public async Task<ConsentViewResult> Show()
    {
        Log.InfoFormat("{0}::Show", Name);
        if (_isShowing)
        {
            Log.Error("UsercentricsConsentView is unable to show consent view, this instance is already busy showing another view.");
            return new("Unable to show Usercentrics consent view: another view is already showing.");
        }

        return await ShowAsync(Wrapper.ShowFirstLayerIfNeeded);
    }

    public async Task<ConsentViewResult> ShowLegalConsentManagement()
    {
        Log.InfoFormat("{0}::ShowConsentManagement", Name);
        if (_isShowing)
        {
            Log.Error(
                "UsercentricsConsentView is unable to show consent management view, this instance is already busy showing another view.");
            // The reason for this refusal is only in the log; the result carries no message as the
            // one from Show does.
            return default;
        }

        return await ShowAsync(Wrapper.ShowSecondLayer);
    }

    private async Task<ConsentViewResult> ShowAsync(Action<Action<ConsentViewResult>> showLayer)
    {
        var answer = new TaskCompletionSource<ConsentViewResult>();
        _isShowing = true;
        try
        {
            // TrySetResult ignores a second callback, where SetResult would throw into the
            // platform's call.
            showLayer(result => answer.TrySetResult(result));
            return await answer.Task;
        }
        finally
        {
            // Also runs when showLayer throws; otherwise the view would refuse each later request
            // as busy.
            _isShowing = false;
        }
    }
}
