using System.Reflection;

namespace Kestrum.Advertisements;

/// <summary>What controllers, selectors and tools ask of providers, whoever made them.</summary>
public static class AdvertisementsExtensions
{
    /// <summary>The live node; it holds the defaults while there is no configuration.</summary>
    public static AdvertisementsConfigNode ConfigNode =>
        Core.Config.GetConfigNode<AdvertisementsConfigNode>(AdvertisementsConfigNode.ConfigKey) ?? new();

    public static string TimeSinceStartup => string.Create(CultureInfo.InvariantCulture, $"(Realtime={GameClock.RealNow:F2}s)");

    public static string GetAdUnitName(Type adResultType) =>
        adResultType.GetCustomAttribute<AdUnitNameAttribute>()?.adUnitName ?? adResultType.Name;

    /// <summary>Loads the provider unless it is ready, and tells within the limit whether it is. A load that is too slow runs on.</summary>
    public static Task<bool> PrepareOrTimeout<T>(
        this IAdUnitProvider<T>? provider, string placement, long timeoutMs, CancellationToken token) where T : class, IAdResult =>
        provider is { IsReady: false }
            ? new TimedPrepare<T>(provider, token).RunAsync(placement, timeoutMs)
            : Task.FromResult(provider is not null);

    /// <summary>With the configured limit.</summary>
    public static Task<bool> PrepareOrTimeout<T>(this IAdUnitProvider<T>? provider, string placement, CancellationToken token)
        where T : class, IAdResult => provider.PrepareOrTimeout(placement, ConfigNode.timeoutPrepareAfterMs, token);

    /// <summary>The provider once it is ready; none when it isn't within the configured limit.</summary>
    public static async Task<IAdUnitProvider<T>?> PrepareAsync<T>(
        this IAdUnitProvider<T>? provider, string placement, CancellationToken token = default) where T : class, IAdResult =>
        await provider.PrepareOrTimeout(placement, token) ? provider : null;

    public static bool IsProviderReady<T>(this IAdUnitController<T>? controller, Type? providerType, bool includeDerived)
        where T : class, IAdResult =>
        controller is not null && providerType is not null
        && controller.Providers.Any(provider => provider.MatchesProviderType(providerType, includeDerived) && provider.IsReady);

    /// <summary>An interface matches whoever implements it, whatever <paramref name="includeDerived"/> says.</summary>
    public static bool MatchesProviderType<T>(this IAdUnitProvider<T>? provider, Type providerType, bool includeDerived)
        where T : class, IAdResult =>
        providerType.IsInterface || includeDerived ? providerType.IsInstanceOfType(provider) : provider?.GetType() == providerType;

    internal static int SubscriberCount(this IAdState source) => source.StateChanged?.GetInvocationList().Length ?? 0;

    /// <summary>For the log.</summary>
    internal static string NameOf(object? part) => part?.GetType().Name ?? "null";
}
