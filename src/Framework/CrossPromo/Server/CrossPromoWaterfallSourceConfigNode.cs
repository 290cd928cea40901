/*
 * Holds the settings that decide which server the promotion requests go to and which ad units they
 * name. The waterfall source takes ServiceUrl, the route and GetSupportedAdUnits from here for
 * each request, and the More Games source takes its own pair of address and route. The store
 * emulation fields are read by CrossPromoWaterfallSourceUtils.GetPlatformID. Before a build, the
 * node warns if the production server is switched off.
 */
using Kestrum.Config;
using Kestrum.Tools.ConfigurationValidator;

namespace Kestrum.CrossPromo.WaterfallSource;

public enum EmulatedStore
{
    GooglePlay = 0,
    AmazonApps = 1,
    SamsungGalaxy = 2,
}

/// <summary>Which server is asked, and for which units.</summary>
public sealed class CrossPromoWaterfallSourceConfigNode : ConfigNode, IPreBuildCheck
{
    public const string ConfigKey = "CrossPromoWaterfallSourceConfigNode";
    public const string ProductionServerUrl = "https://promo.kestrum.invalid";

    public bool useProductionServer = true;
    public string? customServerUrl = "";
    public bool queryForBanners = true;
    public bool queryForEmbeddedSquare = true;
    public bool queryForInterstitials = true;
    public bool queryForRewarded = true;
    public bool queryForMoreGames;
    public bool queryForInteractiveIcons = true;

    // These three are read in an editor only.
    public bool useDifferentAppIdInEditor;
    public string? applicationIdentifier = "";

    [Obsolete("The settings of the advertising identifier's own module count.")]
    public string? editorIdfa = "11122233-0000-0000-0000-000000000000";

    /// <summary>The host page of every banner and icon.</summary>
    public string? bannerHtmlContainer = "https://cdn.kestrum.invalid/templates/banner-container.html";

    /// <summary>Counts in a debug build only.</summary>
    public bool emulateTargetStore;

    public EmulatedStore emulatedTargetStore;

    /// <summary>
    /// Looked up anew at each access. It can be null, so callers need a fallback: the More Games
    /// source uses a node with the default values.
    /// </summary>
    public static CrossPromoWaterfallSourceConfigNode? Live =>
        Core.Config.GetDeserializedPropertyTree<CrossPromoWaterfallSourceConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    public string QueueApiRoute => "/api/runtime/queue";

    public string MoreGamesApiRoute => "/api/runtime/MoreGamesQueue";

    public string SkAdNSignatureApiRoute => "api/get-skad-signature";

    public string WhitelistsApiRoute => "api/Whitelists/{productId}";

    /// <summary>
    /// The production flag wins over a custom address. With the flag off and customServerUrl empty,
    /// the production address is still returned, and each such read logs the warning again.
    /// </summary>
    public string ServiceUrl
    {
        get
        {
            if (useProductionServer)
            {
                return ProductionServerUrl;
            }

            if (!string.IsNullOrEmpty(customServerUrl))
            {
                return customServerUrl;
            }

            Log.Warning("Custom server url is empty. Will use production server url instead.");
            return ProductionServerUrl;
        }
    }

    public string MoreGamesServiceUrl => ServiceUrl;

    /// <summary>By the server's names. More Games has a request of its own.</summary>
    public List<string> GetSupportedAdUnits()
    {
        // More Games is left out on purpose of this list, so queryForMoreGames has no influence on
        // it. The default settings give "banner", "embedded", "rewarded", "interstitial" and
        // "interactiveIcons", in this order. With those five flags off the list is empty, which
        // the waterfall source takes as all units disabled.
        AdUnit[] units = [AdUnit.Banner, AdUnit.EmbeddedSquare, AdUnit.Rewarded, AdUnit.Interstitial, AdUnit.InteractiveIcon];
        return [.. units.Where(QueriesFor).Select(CrossPromoWaterfallSourceUtils.GetAdUnitTypeString)];
    }

    /// <summary>
    /// The warning depends on the flag alone; whether customServerUrl is filled in or not makes no
    /// difference.
    /// </summary>
    public IEnumerable<ValidationResult> ValidatePrebuild() => useProductionServer
        ? []
        : [new(ValidationSeverity.Warning, "Production server usage is disabled. Ensure you have a valid server URL set up.")];

    /// <summary>
    /// Results are passed on as warnings whatever their severity, and the error callback isn't
    /// called. A new result that should count as an error needs a branch here.
    /// </summary>
    void IPreBuildCheck.CheckBeforeBuild(Action<string> error, Action<string> warning)
    {
        foreach (var result in ValidatePrebuild())
        {
            warning(result.Message);
        }
    }

    /// <summary>
    /// Any unit without an arm of its own, More Games among them, falls to queryForMoreGames.
    /// </summary>
    internal bool QueriesFor(AdUnit adUnit) => adUnit switch
    {
        AdUnit.Banner => queryForBanners,
        AdUnit.EmbeddedSquare => queryForEmbeddedSquare,
        AdUnit.Rewarded => queryForRewarded,
        AdUnit.Interstitial => queryForInterstitials,
        AdUnit.InteractiveIcon => queryForInteractiveIcons,
        _ => queryForMoreGames,
    };
}
