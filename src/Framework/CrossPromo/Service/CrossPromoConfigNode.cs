using Kestrum.Config;

namespace Kestrum.CrossPromo;

public enum EditorEventBehaviour
{
    SendSuccessEvents = 0,
    SendFailedEvents = 1,
    DoNotSendEvents = 2,
}

public sealed class CrossPromoConfigNode : ConfigNode
{
    public const string ConfigKey = "CrossPromo";
    public const string ConfigNodeKey = ConfigKey;
    public const string DefaultQueueName = "default";
    public const string OfflineQueueName = "offline";
    public const string DefaultCrossPromoWaterfallSourceType = "Kestrum.CrossPromo.WaterfallSource.CrossPromoWaterfallSource";

    /// <summary>A page's own pause of its video, which a full-screen ad takes out of it.</summary>
    public const string VideoPauseJsCallString = "document.getElementById('main_video').pause();";

    /// <summary>The full name of an <see cref="IWaterfallsSource"/>.</summary>
    public string? waterfallsSource = DefaultCrossPromoWaterfallSourceType;

    /// <summary>When off, the queues wait for <see cref="CrossPromoService.PrepareQueues"/> or a provider's first prepare.</summary>
    public bool prepareQueuesOnInit = true;

    /// <summary>0 or less: never.</summary>
    public float waterfallsRefreshDelayHours = 12f;

    public EmbeddedSquareAdUnitConfiguration? embeddedSquareConfiguration = new();
    public BannerAdUnitConfiguration? bannerConfiguration = new();
    public InterstitialConfiguration? interstitialConfiguration = new();
    public RewardedConfiguration? rewardedConfiguration = new();
    public MoreGamesConfiguration? moreGamesConfiguration = new();
    public InteractiveIconsConfiguration? interactiveIconsConfiguration = new();

    /// <summary>Read on iOS only.</summary>
    public string? iosSchemaTranslationUrl = "https://icons.kestrum.invalid/Schemes/com.vx.translation.csv";

    public int maximumConcurrentDownloads = 3;

    /// <summary>Read in an editor only.</summary>
    public EditorEventBehaviour editorEventBehaviour;

    /// <summary>Placements to request at the start besides "default" and "offline".</summary>
    public List<string?>? additionalQueues = [];

    public static CrossPromoConfigNode? Live => Core.Config.GetDeserializedPropertyTree<CrossPromoConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    public AdUnitConfiguration? ConfigurationOf(AdUnit adUnit) => adUnit switch
    {
        AdUnit.EmbeddedSquare => embeddedSquareConfiguration,
        AdUnit.Banner => bannerConfiguration,
        AdUnit.Interstitial => interstitialConfiguration,
        AdUnit.Rewarded => rewardedConfiguration,
        AdUnit.MoreGames => moreGamesConfiguration,
        AdUnit.InteractiveIcon => interactiveIconsConfiguration,
        _ => throw new ArgumentOutOfRangeException(nameof(adUnit)),
    };

    public override void OnWillSerialize() => Validate();

    public override bool Validate()
    {
        var isEmpty = string.IsNullOrEmpty(waterfallsSource);
        waterfallsSource = isEmpty ? DefaultCrossPromoWaterfallSourceType : waterfallsSource;
        return isEmpty;
    }
}
