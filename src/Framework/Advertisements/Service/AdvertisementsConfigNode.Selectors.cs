namespace Kestrum.Advertisements;

// Which selection strategy each unit gets.
public sealed partial class AdvertisementsConfigNode
{
    public const string PatternSelectorTypeName = "Kestrum.Advertisements.Selectors.PatternSelector`1";
    public const string AppOpenSelectorTypeName = "Kestrum.Advertisements.Selectors.FirstReadySelector`1";
    public const string MoreGamesSelectorTypeName = "Kestrum.Advertisements.Selectors.CrossPromoFirstSelector`1";

    private const string Tag = "[AdvertisementsConfigNode]";

    private static readonly string[] SelectorLockedAdUnits =
        [nameof(IBannerAdResult), nameof(IInterstitialAdResult), nameof(IRewardedAdResult)];

    private bool _initializeTypesRun;

    /// <summary>A build may leave its module out. Units without another selector then have none.</summary>
    private static bool PatternSelectorAvailable => FindType(PatternSelectorTypeName) is not null;

    private bool IsLocking => enableSelectorLocking && PatternSelectorAvailable;

    public static bool IsAppOpenAdUnit(string? adUnitResultType) => adUnitResultType == nameof(IAppOpenAdResult);

    public static bool IsMoreGamesAdUnit(string? adUnitResultType) => adUnitResultType == "IMoreGamesAdResult";

    public static string GetDefaultSelectorTypeNameFor(string? adUnitResultType) =>
        IsAppOpenAdUnit(adUnitResultType) ? AppOpenSelectorTypeName
        : IsMoreGamesAdUnit(adUnitResultType) ? MoreGamesSelectorTypeName
        : PatternSelectorTypeName;

    public bool IsSelectorLocked(string? adUnitResultType) => IsLocking && SelectorLockedAdUnits.Contains(adUnitResultType);

    /// <summary>Gives every unit of the build an entry, and brings stored entries up to date. Once for each node.</summary>
    public void InitializeTypes()
    {
        if (_initializeTypesRun)
        {
            return;
        }

        _initializeTypesRun = true;
        ReportPatternSelector();
        adUnitConfigs ??= [];
        foreach (var unit in AdvertisementsService.GetAdResultTypes())
        {
            if (EntryOf(unit) is not { } entry)
            {
                entry = new()
                {
                    adUnitName = AdvertisementsExtensions.GetAdUnitName(unit),
                    adUnitResultType = unit.Name,
                    selectorType = GetDefaultSelectorTypeNameFor(unit.Name),
                };
                adUnitConfigs.Add(entry);
            }

            entry.selectorType = Migrated(entry);
        }

        // Entries of units that the build lacks too: their warning shows a misspelt name.
        foreach (var entry in adUnitConfigs.OfType<AdvertisementsAdUnitConfiguration>())
        {
            ApplyLock(entry);
        }
    }

    public Type? GetSelectorTypeForAdUnit<T>() where T : IAdResult => GetSelectorTypeForAdUnit(typeof(T));

    /// <summary>The open generic class; a default when the configured name is unknown, and none when the build lacks that too.</summary>
    /// <exception cref="InvalidOperationException">The unit has no entry, or its entry names nothing.</exception>
    public Type? GetSelectorTypeForAdUnit(Type adResultType)
    {
        const string tag = "[Advertisements:GetSelectorTypeForAdUnit]";
        var entry = EntryOf(adResultType) ?? throw new InvalidOperationException($"No config found for type {adResultType} in {Key}");
        if (string.IsNullOrEmpty(entry.selectorType))
        {
            var problem = PatternSelectorAvailable
                ? $"No selector type set. PatternSelector ({PatternSelectorTypeName}) is the default."
                : "PatternSelector not available and no selector type set";
            throw new InvalidOperationException($"{problem} for type {adResultType} in {Key}");
        }

        if (FindType(entry.selectorType) is { } configured)
        {
            return configured;
        }

        foreach (var fallback in new[] { GetDefaultSelectorTypeNameFor(entry.adUnitResultType), PatternSelectorTypeName })
        {
            if (FindType(fallback) is { } type)
            {
                Log.Error($"{tag} Could not find selector type {entry.selectorType}, returning default {fallback}");
                return type;
            }
        }

        Log.Error(
            $"{tag} Could not find selector type {entry.selectorType} and PatternSelector is not available. Please set a valid selector.");
        return null;
    }

    private static bool DefaultsToPattern(AdvertisementsAdUnitConfiguration entry) =>
        GetDefaultSelectorTypeNameFor(entry.adUnitResultType) == PatternSelectorTypeName;

    private static string? Migrated(AdvertisementsAdUnitConfiguration entry) => entry.selectorType switch
    {
        PatternSelectorTypeName when !PatternSelectorAvailable => "",
        "Kestrum.Advertisements.CrossPromoFirst`1" => MoreGamesSelectorTypeName,
        "Kestrum.Advertisements.CrossPromoLast`1" => "Kestrum.Advertisements.Selectors.CrossPromoLastSelector`1",
        { } name when name.Contains("FirstReadySelector", StringComparison.Ordinal)
            && DefaultsToPattern(entry) && PatternSelectorAvailable => PatternSelectorTypeName,
        var name => name,
    };

    private static void ReportPatternSelector()
    {
        if (PatternSelectorAvailable)
        {
            Log.Info($"{Tag} PatternSelector detected. Locked ad unit selectors will default to {PatternSelectorTypeName}.");
        }
        else
        {
            Log.Warning($"{Tag} Could not find default selector type {PatternSelectorTypeName}. " +
                "Please make sure Pattern Selector module is included.");
        }
    }

    private void ApplyLock(AdvertisementsAdUnitConfiguration entry)
    {
        if (!IsLocking || !DefaultsToPattern(entry) || entry.selectorType == PatternSelectorTypeName)
        {
            return;
        }

        var subject = $"{Tag} Selector for {(string.IsNullOrEmpty(entry.adUnitName) ? entry.adUnitResultType : entry.adUnitName)}";
        if (IsSelectorLocked(entry.adUnitResultType))
        {
            Log.Warning($"{subject} is locked to PatternSelector. Resetting to default {PatternSelectorTypeName}.");
            entry.selectorType = PatternSelectorTypeName;
        }
        else
        {
            Log.Warning(
                $"{subject} is set to '{entry.selectorType}'. PatternSelector is required; please switch to {PatternSelectorTypeName}.");
        }
    }
}
