/*
 * Maps the requested ad result interface to the provider class that serves it. The types are
 * compared exactly, so a class implementing one of these interfaces gives null, just as an
 * unsupported format does.
 */
namespace Kestrum.Advertisements.Metica;

/// <summary>This SDK has no app-open ads.</summary>
public sealed class MeticaMediationProviderSource : IMediationProviderSource
{
    public Type? GetProviderType(Type adResultType) =>
        adResultType == typeof(IBannerAdResult) ? typeof(MeticaBannerProvider)
        : adResultType == typeof(IInterstitialAdResult) ? typeof(MeticaInterstitialProvider)
        : adResultType == typeof(IRewardedAdResult) ? typeof(MeticaRewardedProvider)
        : null;
}
