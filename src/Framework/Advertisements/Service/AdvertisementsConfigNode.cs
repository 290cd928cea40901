using Kestrum.Config;
using Kestrum.Utility;

namespace Kestrum.Advertisements;

public sealed class AdvertisementsAdUnitConfiguration
{
    public string? adUnitName;

    /// <summary>The simple name of the unit's result interface, by which the entry is found.</summary>
    public string? adUnitResultType;

    public string? selectorType = AdvertisementsConfigNode.PatternSelectorTypeName;
    public bool autoPrepare = true;
    public bool autoPrepareOnFinished = true;
    public bool autoRetryOnPrepareFailed = true;

    public bool AutoPrepareOnFinished => autoPrepare || autoPrepareOnFinished;

    public bool AutoPrepareOnPrepareFailed => autoRetryOnPrepareFailed;
}

public sealed partial class AdvertisementsConfigNode : ConfigNode
{
    public const string ConfigKey = "AdvertisementsConfigNode";
    public const string DefaultAssetName = "Advertisements Config Node";

    public List<AdvertisementsAdUnitConfiguration?>? adUnitConfigs = [];
    public int bannerRefreshTimeMs = 25000;
    public int timeoutPrepareAfterMs = 10000;

    /// <summary>How long a show waits for a running prepare, and then again for its own.</summary>
    public int timeoutShowPrepareAfterMs = 1500;

    public bool useDummyProvidersOnDevice;

    /// <summary>The full name of an <see cref="IMediationProviderSource"/>. Without one, the providers of every SDK are loaded.</summary>
    [MediationProviderSourceSelector]
    public string? mediationProviderSource;

    /// <summary>Holds banner, interstitial and rewarded unit to the pattern selector.</summary>
    public bool enableSelectorLocking = true;

    /// <summary>They are hidden, whatever the name says.</summary>
    public bool destroyBannersOnFocusLost;

    public bool debugProviderStateChanges;

    public override string Key => ConfigKey;

    public bool HasExplicitMediationProviderSource => !string.IsNullOrWhiteSpace(mediationProviderSource);

    public static Type? FindType(string? fullName) => ReflectionUtility.GetType(fullName);

    public AdvertisementsAdUnitConfiguration GetConfigForAdUnit<T>() where T : IAdResult
    {
        if (EntryOf(typeof(T)) is { } entry)
        {
            return entry;
        }

        Log.Info($"[AdvertisementsConfigNode] No config found for {typeof(T).Name}, default will be used.");
        return new();
    }

    public Type? GetMediationProviderSourceType()
    {
        const string tag = "[Advertisements:GetMediationProviderSourceType]";
        if (!HasExplicitMediationProviderSource)
        {
            return null;
        }

        var type = FindType(mediationProviderSource);
        if (type is not null && type.IsAssignableTo(typeof(IMediationProviderSource)))
        {
            return type;
        }

        Log.Error(type is null
            ? $"{tag} Could not find mediation provider source type {mediationProviderSource}."
            : $"{tag} Type {mediationProviderSource} does not implement {nameof(IMediationProviderSource)}.");
        return null;
    }

    /// <summary>The provider that the configured SDK has for the unit, if any.</summary>
    public Type? GetMediationProviderTypeForAdUnit(Type adResultType)
    {
        const string tag = "[Advertisements:GetMediationProviderTypeForAdUnit]";
        if (GetMediationProviderSourceType() is not { } sourceType)
        {
            return null;
        }

        IMediationProviderSource? source = null;
        try
        {
            source = (IMediationProviderSource?)ReflectionUtility.CreateInstance(sourceType);
            return source?.GetProviderType(adResultType);
        }
        catch (Exception failure)
        {
            Log.Error(source is null
                ? $"{tag} Failed to create mediation provider source {sourceType.FullName}. {failure.Message}"
                : $"{tag} Mediation provider source {sourceType.FullName} failed resolving {adResultType.Name}. {failure.Message}");
            return null;
        }
    }

    /// <summary>The package lists every unit of the build.</summary>
    public override void OnWillSerialize() => InitializeTypes();

    private AdvertisementsAdUnitConfiguration? EntryOf(Type adResultType) =>
        adUnitConfigs?.Find(entry => entry?.adUnitResultType == adResultType.Name);
}
