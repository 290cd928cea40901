using Kestrum.Authoring;
using Kestrum.Utility;

namespace Kestrum.Advertisements;

/// <summary>An editing tool's drop-down of the mediation SDKs in the build.</summary>
public sealed class MediationProviderSourceSelectorAttribute : SelectorAttribute
{
    private const string Ending = "MediationProviderSource";

    public MediationProviderSourceSelectorAttribute()
    {
        AllowEmpty = true;
        AllowSearch = false;
    }

    public override IReadOnlyList<string> Elements => [.. InsertElements.Select(LabelOf)];

    public override IReadOnlyList<string> InsertElements => field ??=
        [.. ReflectionUtility.GetInheritingTypes(typeof(IMediationProviderSource)).Select(type => type.FullName).OfType<string>()];

    private static string LabelOf(string fullName) => fullName.Split('.')[^1].Replace("`1", "<>", StringComparison.Ordinal) switch
    {
        "AlMaxMediationProviderSource" => "AppLovin Max",
        "LevelPlayMediationProviderSource" => "Level Play",
        var name => name.EndsWith(Ending, StringComparison.Ordinal) ? name[..^Ending.Length] : name,
    };
}
