using Kestrum.Config;
using Kestrum.CrossPromo;

namespace Kestrum.Advertisements.Selectors;

public sealed class PatternSelectorConfigNode : ConfigNode
{
    public const string ConfigKey = "PatternSelectorConfigNode";
    public const string DefaultAssetName = "Pattern Selector Config Node";
    public const string defaultPatternString = "m";

    /// <summary>Counts for every unit while <see cref="loadRemoteSelectorConfiguration"/> is off.</summary>
    public SelectorData? selectorConfigManual = SelectorDataCreator.CreateDefaultSelector();

    /// <summary>Takes each unit's parameters from the cross-promotion server.</summary>
    public bool loadRemoteSelectorConfiguration = true;

    public override string Key => ConfigKey;

    public override void OnWillSerialize() => Validate();

    public override bool Validate()
    {
        if (selectorConfigManual is not { } data)
        {
            return false;
        }

        var before = (data.defaultPattern, data.payerPattern);
        data.defaultPattern = SanitizeString(data.defaultPattern);
        data.payerPattern = SanitizeString(data.payerPattern);
        return before != (data.defaultPattern, data.payerPattern);
    }

    private static string SanitizeString(string? pattern)
    {
        var lowered = pattern?.ToLowerInvariant() ?? "";
        var kept = string.Concat(lowered.Where("mcbo".Contains));
        if (kept != lowered)
        {
            Log.Warning($"[PatternSelectorConfigNode]: {lowered} contained invalid characters. " +
                "Only 'm' 'c' 'b' and 'o' are allowed. Defaulting to 'm'.");
        }

        return kept.Length > 0 ? kept : defaultPatternString;
    }
}

public static class SelectorDataCreator
{
    public const int DefaultTimeout = 45000;

    /// <summary>What holds when no data came: mediation serves every impression.</summary>
    public static SelectorData CreateDefaultSelector() => new()
    {
        defaultPattern = PatternSelectorConfigNode.defaultPatternString,
        payerPattern = "cmm",
        ecpmThreshold = 0.01f,
        timeoutMs = DefaultTimeout,
    };
}
