/*
 * Builds three name and value pairs from CoreModuleInfo: "ads", "af" and "cp", in that order.
 * Attribution gets them through the async method, which completes at once, while
 * BusinessLogicFoldout calls GetAdditionalData directly to show them.
 */
using Kestrum.Attribution;
using Kestrum.ModuleInfo;

namespace Kestrum.BusinessLogic;

/// <summary>Tells attribution which versions of the ad, attribution and cross-promotion modules this build has.</summary>
public sealed class BusinessLogicAttributionAdditionalDataSource : IAttributionAdditionalDataSource
{
    private const string Name = nameof(BusinessLogicAttributionAdditionalDataSource);

    public bool Enabled => true;

    public void Initialize()
    {
    }

    public Task<List<KeyValuePair<string, string>>?> GetAdditionalDataAsync() =>
        Task.FromResult<List<KeyValuePair<string, string>>?>(GetAdditionalData());

    public List<KeyValuePair<string, string>> GetAdditionalData()
    {
        List<KeyValuePair<string, string>> data = [];
        try
        {
            // LevelPlay's module wins if both are present: version 8.1 gives "8.1 IS". With
            // neither module the null version prints as nothing, which leaves " AL".
            var ads = VersionOf("ironsource") is { } version ? $"{version} IS" : $"{VersionOf("applovin_max")} AL";
            data.Add(new("ads", ads));
            data.Add(new("af", VersionOf("appsflyer_sdk") ?? ""));

            // The first key found decides, so "vx" hides "pt". With no selector and no
            // cross-promotion module the value becomes "- -".
            var selector = CoreModuleInfo.HasKey("vxsdk_selector") ? "vx"
                : CoreModuleInfo.HasKey("advertisements_pattern_selector") ? "pt"
                : "-";
            var crossPromotion = $"{VersionOf("marbeck_cross_promotion") ?? "-"} {selector}";
            data.Add(new("cp", crossPromotion));
            Log.InfoFormat("{0} :: {1} :: cp :: {2}", Name, nameof(GetAdditionalDataAsync), crossPromotion);
        }
        catch (Exception failure)
        {
            // A failure is only logged, and the pairs added before it are still returned.
            Log.ErrorFormat(
                "{0} :: {1} :: Error while sending AppsFlyer Additional Metadata.\n{2}\n{3}",
                Name, nameof(GetAdditionalDataAsync), failure.Message, failure.StackTrace);
        }

        return data;
    }

    private static string? VersionOf(string module) => CoreModuleInfo.Versions.GetValueOrDefault(module);
}
