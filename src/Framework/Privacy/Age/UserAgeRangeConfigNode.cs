using Kestrum.Config;

namespace Kestrum.Privacy;

/// <summary>What it means when the player's age is not told.</summary>
public enum NonStrictAgeResultTreatment
{
    TreatAsUnderRequiredAge = 0,
    TreatAsGeneralAudience = 1,
}

/// <summary>A place where the law sets an age.</summary>
public sealed class UserAgeRangeRegulation(string? country, string? region, int age, NonStrictAgeResultTreatment treatment)
{
    public string? countryCode = country;

    /// <summary>Empty: the whole country.</summary>
    public string? regionCode = region;

    public int requiredAge = age;
    public NonStrictAgeResultTreatment nonStrictAgeResultTreatment = treatment;

    public UserAgeRangeRegulation()
        : this(null, 0)
    {
    }

    public UserAgeRangeRegulation(string? country, int age)
        : this(country, null, age)
    {
    }

    public UserAgeRangeRegulation(string? country, string? region, int age)
        : this(country, region, age, NonStrictAgeResultTreatment.TreatAsUnderRequiredAge)
    {
    }

    public UserAgeRangeRegulation(string? country, int age, NonStrictAgeResultTreatment treatment)
        : this(country, null, age, treatment)
    {
    }
}

public sealed class UserAgeRangeConfigNode : ConfigNode
{
    public const string ConfigKey = "UserAgeRangeConfigNode";
    public const string DefaultNodeFileName = "User Age Range Config Node";

    /// <summary>Keeps the list in its order. Otherwise a region's rule goes before its country's.</summary>
    public bool usePredefinedSetup = true;

    /// <summary>Has no effect on a device.</summary>
    public bool useFakeAgeSignalsManager;

    public List<UserAgeRangeRegulation>? regulations =
    [
        new("BR", 18, NonStrictAgeResultTreatment.TreatAsUnderRequiredAge),
        new("US", "USTX", 13, NonStrictAgeResultTreatment.TreatAsGeneralAudience),
    ];

    public override string Key => ConfigKey;

    public override bool Validate()
    {
        regulations?.RemoveAll(regulation => string.IsNullOrWhiteSpace(regulation?.countryCode));
        foreach (var regulation in regulations ?? [])
        {
            regulation.countryCode = regulation.countryCode?.Trim().ToUpperInvariant();
            regulation.regionCode = regulation.regionCode?.Trim().ToUpperInvariant();
        }

        if (!usePredefinedSetup)
        {
            regulations = regulations?
                .OrderBy(regulation => regulation.countryCode, StringComparer.Ordinal)
                .ThenBy(regulation => string.IsNullOrEmpty(regulation.regionCode))
                .ThenBy(regulation => regulation.regionCode, StringComparer.Ordinal)
                .ToList();
        }

        return base.Validate();
    }

    /// <summary>The first that fits these codes, which are in capitals.</summary>
    internal UserAgeRangeRegulation? RegulationFor(string country, string region)
    {
        Validate();
        return regulations?.Find(
            rule => rule.countryCode == country && (string.IsNullOrEmpty(rule.regionCode) || rule.regionCode == region));
    }
}
