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

    public static bool IsAppOpenAdUnit(string? adUnitResultType) => adUnitResultType == nameof(IAppOpenAdResult);

    public static bool IsMoreGamesAdUnit(string? adUnitResultType) => adUnitResultType == "IMoreGamesAdResult";

    public static string GetDefaultSelectorTypeNameFor(string? adUnitResultType) =>
        IsAppOpenAdUnit(adUnitResultType) ? AppOpenSelectorTypeName
        : IsMoreGamesAdUnit(adUnitResultType) ? MoreGamesSelectorTypeName
        : PatternSelectorTypeName;

    public bool IsSelectorLocked(string? adUnitResultType) => enableSelectorLocking && SelectorLockedAdUnits.Contains(adUnitResultType);

    /// <summary>Gives every unit of the build an entry, and brings stored entries up to date. Once for each node.</summary>
    public void InitializeTypes()
    {
        if (_initializeTypesRun)
        {
            return;
        }

        _initializeTypesRun = true;
        adUnitConfigs ??= [];
        foreach (var unit in AdvertisementsService.GetAdResultTypes())
        {
            if (EntryOf(unit) is { } entry)
            {
                entry.selectorType = Migrated(entry);
                continue;
            }

            adUnitConfigs.Add(new()
            {
                adUnitName = AdvertisementsExtensions.GetAdUnitName(unit),
                adUnitResultType = unit.Name,
                selectorType = GetDefaultSelectorTypeNameFor(unit.Name),
            });
        }

        // Entries of units that the build lacks too: their warning shows a misspelt name.
        foreach (var entry in adUnitConfigs.OfType<AdvertisementsAdUnitConfiguration>())
        {
            ApplyLock(entry);
        }
    }

    public Type? GetSelectorTypeForAdUnit<T>() where T : IAdResult => GetSelectorTypeForAdUnit(typeof(T));

    /// <summary>The open generic class; the unit's default when the configured name is unknown.</summary>
    /// <exception cref="InvalidOperationException">The unit has no entry, or its entry names nothing.</exception>
    public Type? GetSelectorTypeForAdUnit(Type adResultType)
    {
        var entry = EntryOf(adResultType) ?? throw new InvalidOperationException($"No config found for type {adResultType} in {Key}");
        if (string.IsNullOrEmpty(entry.selectorType))
        {
            throw new InvalidOperationException(
                $"No selector type set. PatternSelector ({PatternSelectorTypeName}) is the default. for type {adResultType} in {Key}");
        }

        if (FindType(entry.selectorType) is { } configured)
        {
            return configured;
        }

        var fallback = GetDefaultSelectorTypeNameFor(entry.adUnitResultType);
        Log.Error(
            $"[Advertisements:GetSelectorTypeForAdUnit] Could not find selector type {entry.selectorType}, returning default {fallback}");
        return FindType(fallback);
    }

    private static bool DefaultsToPattern(AdvertisementsAdUnitConfiguration entry) =>
        GetDefaultSelectorTypeNameFor(entry.adUnitResultType) == PatternSelectorTypeName;

    private static string? Migrated(AdvertisementsAdUnitConfiguration entry) => entry.selectorType switch
    {
        "Kestrum.Advertisements.CrossPromoFirst`1" => MoreGamesSelectorTypeName,
        "Kestrum.Advertisements.CrossPromoLast`1" => "Kestrum.Advertisements.Selectors.CrossPromoLastSelector`1",
        { } name when name.Contains("FirstReadySelector", StringComparison.Ordinal) && DefaultsToPattern(entry) => PatternSelectorTypeName,
        var name => name,
    };

    private void ApplyLock(AdvertisementsAdUnitConfiguration entry)
    {
        if (!enableSelectorLocking || !DefaultsToPattern(entry) || entry.selectorType == PatternSelectorTypeName)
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
