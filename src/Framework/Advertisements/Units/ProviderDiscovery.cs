/*
 * Builds the list of providers for one ad unit by reflection. CreateProviders collects the types
 * that inherit from IAdUnitProvider for T, FilterProviderTypes sorts out the unwanted ones by role
 * and configuration, and Create makes and initialises an instance of what remains. A type that
 * Create can't use gives null, which CreateProviders drops, so a bad provider only shortens the
 * list.
 */
using Kestrum.CrossPromo.AdvertisementsProvider;
using Kestrum.Utility;

namespace Kestrum.Advertisements;

/// <summary>Finds the provider classes of a unit, leaves out what the configuration doesn't want, and starts the rest.</summary>
internal static class ProviderDiscovery<T> where T : class, IAdResult
{
    private const string Tag = "[Advertisements:GetProviders]";
    private const string Consequence = "Only non-mediation providers will be loaded.";

    private static string Unit => typeof(T).Name;

    public static List<IAdUnitProvider<T>> CreateProviders(AdvertisementsConfigNode node, string controllerName)
    {
        var types = FilterProviderTypes(ReflectionUtility.GetInheritingTypes(typeof(IAdUnitProvider<T>)), node);
        return [.. types.Select(type => Create(type, controllerName)).OfType<IAdUnitProvider<T>>()];
    }

    /// <summary>An emulated provider counts as mediation unless it plays another role.</summary>
    private static bool IsMediationProviderType(Type type) =>
        type.IsAssignableTo(typeof(IMediationProvider))
        || (type.IsAssignableTo(typeof(IDummyProvider))
            && !type.IsAssignableTo(typeof(ICrossPromoProvider))
            && !type.IsAssignableTo(typeof(IBiddingProvider)));

    /// <summary>
    /// Shortens the given list, then orders it or drops the emulated types. OrderBy is stable and
    /// puts false before true: with emulated ones on, the order real cross-promotion, emulated
    /// cross-promotion, mediation becomes emulated cross-promotion, mediation, real
    /// cross-promotion.
    /// </summary>
    private static List<Type> FilterProviderTypes(List<Type> candidates, AdvertisementsConfigNode node)
    {
        if (node.HasExplicitMediationProviderSource)
        {
            var selected = SelectedMediationType(node);
            // Without a usable selection, selected is null and IsAssignableTo(null) is false, so
            // the mediation types all go and the others stay, as the Consequence text says.
            candidates.RemoveAll(type => IsMediationProviderType(type) && !type.IsAssignableTo(selected));
        }
        else if (candidates.Exists(IsMediationProviderType))
        {
            Log.Info($"{Tag} No mediation provider source configured for {Unit}; using legacy implicit mediation provider loading.");
        }

        // Only the first provider of a role is ever asked, and a tester who switches the emulated ones on wants to see those.
        return node.useDummyProvidersOnDevice
            ? [.. candidates.OrderBy(static type => type.IsAssignableTo(typeof(ICrossPromoProvider)) && !IsDummy(type))]
            : candidates.FindAll(static type => !IsDummy(type));
    }

    private static bool IsDummy(Type type) => type.IsAssignableTo(typeof(IDummyProvider));

    /// <summary>
    /// Null means that no mediation type may stay. It stands for a source that can't be resolved, a
    /// source with nothing for this unit, or a type that doesn't serve T; each case is logged here.
    /// </summary>
    private static Type? SelectedMediationType(AdvertisementsConfigNode node)
    {
        if (node.GetMediationProviderSourceType() is not { } source)
        {
            Log.Error($"{Tag} Mediation provider source '{node.mediationProviderSource}' could not be resolved for {Unit}. {Consequence}");
            return null;
        }

        if (node.GetMediationProviderTypeForAdUnit(typeof(T)) is not { } selected)
        {
            // No SDK serves More Games, which is the publisher's own.
            Action<string> warn = typeof(T) == typeof(IMoreGamesAdResult) ? Log.RoutineWarning : line => Log.Warning(line);
            warn($"{Tag} Mediation provider source '{source.FullName}' does not provide a mediation provider for {Unit}. {Consequence}");
            return null;
        }

        if (!selected.IsAssignableTo(typeof(IAdUnitProvider<T>)))
        {
            Log.Error($"{Tag} Provider type '{selected.FullName}' returned by mediation source '{source.FullName}' " +
                $"is not assignable to {typeof(IAdUnitProvider<T>).FullName}. {Consequence}");
            return null;
        }

        return selected;
    }

    private static IAdUnitProvider<T>? Create(Type type, string controllerName)
    {
        // A type without a public parameterless constructor is passed over without a log line.
        if (type.GetConstructor(Type.EmptyTypes) is null)
        {
            return null;
        }

        try
        {
            var provider = (IAdUnitProvider<T>?)ReflectionUtility.CreateInstance(type);
            // Inside the try as well: a provider whose Initialize throws is logged and left out of
            // the list.
            provider?.Initialize();
            return provider;
        }
        catch (Exception failure)
        {
            Log.Error($"[{controllerName}] Exception when initializing provider {type.Name} {failure}");
            return null;
        }
    }
}
