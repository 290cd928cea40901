/*
 * Keeps the consent view and the country look-up free of platform code: they work with the
 * abstract class, and the Android subclass logs each call and passes it unchanged to its proxy.
 * Answers come through the callbacks and not as return values, so callers wrap them in a task to
 * await them.
 */
namespace Kestrum.Privacy;

/// <summary>The platform's consent screens. All callbacks come on the main thread.</summary>
public abstract class UsercentricsNativeProxyWrapper
{
    public abstract void ShowFirstLayerIfNeeded(Action<ConsentViewResult> callback);

    public abstract void ShowSecondLayer(Action<ConsentViewResult> callback);

    /// <summary>
    /// Has no callback, so the caller does not learn from it when the new rules hold. The id comes
    /// straight from the config and may be null.
    /// </summary>
    public abstract void ReinitializeConsent(string? ruleSetId);

    public abstract void CheckCountryAndRegion(Action<UsercentricsLocalizationResult> callback);
}

public sealed class AndroidUsercentricsNativeProxyWrapper : UsercentricsNativeProxyWrapper
{
    private const string Name = nameof(AndroidUsercentricsNativeProxyWrapper);

    private readonly AndroidUsercentricsNativeProxy _proxy = new();

    public override void ShowFirstLayerIfNeeded(Action<ConsentViewResult> callback)
    {
        Log.InfoFormat("{0}::ShowFirstLayerIfNeeded", Name);
        _proxy.ShowFirstLayerIfNeeded(callback);
    }

    public override void ShowSecondLayer(Action<ConsentViewResult> callback)
    {
        Log.InfoFormat("{0}::ShowSecondLayer", Name);
        _proxy.ShowSecondLayer(callback);
    }

    public override void ReinitializeConsent(string? ruleSetId)
    {
        Log.InfoFormat("{0}::ReinitializeConsent", Name);
        _proxy.ReinitializeConsent(ruleSetId);
    }

    public override void CheckCountryAndRegion(Action<UsercentricsLocalizationResult> callback)
    {
        Log.InfoFormat("{0}::CheckCountryAndRegion", Name);
        _proxy.CheckCountryAndRegion(callback);
    }
}
