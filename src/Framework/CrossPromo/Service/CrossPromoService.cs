/*
 * Builds the cross-promotion service from its parts and takes it down again. Initialize reads the
 * live configuration, makes the ad filter and the waterfalls source by reflection, starts targets
 * and controllers through StartParts, and prepares the queues if the configuration asks for it. A
 * missing configuration or waterfalls source ends it early with a logged error and IsInitialized
 * still false, while a missing filter is logged and tolerated. The target lists filled here are
 * the ones that clicks and impressions walk through, so their order decides who is asked first.
 */
using Kestrum.Metadata;
using Kestrum.Privacy;
using Kestrum.Utility;

namespace Kestrum.CrossPromo;

/// <summary>
/// Promotes the publisher's other games: a controller for each form of ad, fed with the server's queues, and the targets that report
/// impressions and clicks. The game does without it when it fails to start. Main thread.
/// </summary>
[RequiredServices(typeof(IAssetsService))]
[InitializeAfterServices(typeof(IConsentService), typeof(IAdvertisingIdService), typeof(IApplicationMetadataService))]
public sealed partial class CrossPromoService : ICoreService, ICoreServiceBase, ISelectorDataSource
{
    /// <summary>
    /// Held under its own type as well as in the dictionary, because StartParts hands it a click
    /// target before starting it like the others.
    /// </summary>
    private readonly MoreGamesController _moreGamesController = new();

    /// <summary>In the order in which they start and stop.</summary>
    private readonly OrderedDictionary<AdUnit, IAdUnitController> _controllers;

    private CrossPromoConfigNode? _configNode;
    private List<IImpressionTarget> _impressionTargets = [];
    /// <summary>
    /// Empty until StartParts fills it, so a click before that yields false instead of an error.
    /// </summary>
    private List<IClickTarget> _clickTargets = [];

    public CrossPromoService() => _controllers = new()
    {
        [AdUnit.EmbeddedSquare] = new EmbeddedSquareController(),
        [AdUnit.Banner] = new BannerController(),
        [AdUnit.Interstitial] = new InterstitialController(),
        [AdUnit.Rewarded] = new RewardedController(),
        [AdUnit.MoreGames] = _moreGamesController,
        [AdUnit.InteractiveIcon] = new InteractiveIconsController(),
    };

    public bool IsInitialized { get; private set; }

    public IWaterfallsSource? WaterfallsSource { get; private set; }

    public IAdFilter? AdFilter { get; private set; }

    public AssetsDownloadManager AssetsDownloadManager { get; } = new();

    public void Initialize()
    {
        _configNode = CrossPromoConfigNode.Live;
        if (_configNode is null)
        {
            Log.ErrorFormat(
                "Config {0} was null. This breaks {1} initialization.", nameof(CrossPromoConfigNode), nameof(CrossPromoService));
            return;
        }

        AssetsDownloadManager.MaximumActiveDownloads = _configNode.maximumConcurrentDownloads;
        if (string.IsNullOrEmpty(_configNode.waterfallsSource))
        {
            Log.Error("Could not initialize Cross-Promotion service. The waterfall source is not set!");
            return;
        }

        // The sequence is lazy, so construction stops at the first usable filter. With several
        // types, the order in which reflection lists them decides.
        AdFilter = CreateAll<IAdFilter>().FirstOrDefault();
        if (AdFilter is null)
        {
            Log.Error("Could not find IAdFilter type in cross promotion service.");
        }

        // Create gives null for a null, abstract or unrelated type and for one without a public
        // parameterless constructor, so each of these ends in the error below.
        WaterfallsSource = Create<IWaterfallsSource>(ReflectionUtility.GetTypeIncludingFormerNames(_configNode.waterfallsSource));
        if (WaterfallsSource is null)
        {
            Log.Error("Could not initialize Cross-Promotion service. "
                + "The waterfall source instance type is not assignable to IWaterfallsSource!");
            return;
        }

        StartParts();
        IsInitialized = true;
        Log.Info(_configNode.prepareQueuesOnInit ? "[CP] Initialized." : "[CP] Initialized without queues.");
        // Comes after IsInitialized is set, so whatever the preparation reaches already sees a
        // started service.
        if (_configNode.prepareQueuesOnInit)
        {
            PrepareQueues();
        }
    }

    /// <summary>The controllers keep their queues.</summary>
    public void Deinitialize()
    {
        _refreshLoop = null;
        // Stands before the check because a source can exist although IsInitialized was never set,
        // as when a part throws in StartParts.
        WaterfallsSource?.Deinitialize();
        if (!IsInitialized)
        {
            return;
        }

        _impressionTargets.ForEach(static target => target.Deinitialize());
        // A new list instead of Clear: an impression that still awaits a target is enumerating the
        // old list, and changing that one would make its next step throw. The same holds for
        // clicks below.
        _impressionTargets = [];
        _clickTargets.ForEach(static target => target.Deinitialize());
        _clickTargets = [];
        foreach (var controller in _controllers.Values)
        {
            controller.Deinitialize();
        }

        AdFilter?.Deinitialize();
        AssetsDownloadManager.StopAllDownloads();
        _configNode = null;
        _areQueuesPrepared = false;
        IsInitialized = false;
    }

    public IAdUnitController GetAdUnitController(AdUnit adUnit) =>
        _controllers.GetValueOrDefault(adUnit) ?? throw new ArgumentOutOfRangeException(nameof(adUnit));

    /// <summary>None while the service is stopped.</summary>
    public AdUnitConfiguration? GetAdUnitConfiguration(AdUnit adUnit) =>
        Enum.IsDefined(adUnit) ? _configNode?.ConfigurationOf(adUnit) : throw new ArgumentOutOfRangeException(nameof(adUnit));

    /// <summary>The name may come from a patch, so the type is looked at before its constructor runs.</summary>
    private static T? Create<T>(Type? type) where T : class =>
        type is { IsAbstract: false } && type.IsAssignableTo(typeof(T)) && type.GetConstructor(Type.EmptyTypes) is not null
            ? ReflectionUtility.CreateInstance(type) as T
            : null;

    /// <summary>
    /// Create returns null for unsuitable types and OfType drops them. Enumerating the result twice
    /// would construct everything twice, so callers go through it once.
    /// </summary>
    private static IEnumerable<T> CreateAll<T>() where T : class =>
        ReflectionUtility.GetInheritingTypes(typeof(T)).Select(Create<T>).OfType<T>();

    private void StartParts()
    {
        // The sort is stable, so equal priorities keep the order in which reflection found them:
        // 0, 10, 0 are asked as 10, the first 0, the second 0.
        _impressionTargets = [.. CreateAll<IImpressionTarget>().OrderByDescending(static target => target.Priority)];
        _impressionTargets.ForEach(static target => target.Initialize());
        AdFilter?.Initialize();
        _clickTargets = [.. CreateAll<IClickTarget>().OrderByDescending(static target => target.Priority)];
        if (_clickTargets.Count == 0)
        {
            Log.ErrorFormat("The platform {0} does not have a proper implementation of IClickTarget!", Platform.CurrentPlatformName);
        }

        _clickTargets.ForEach(static target => target.Initialize());
        // The head of the sorted list has the highest priority, or is null when no target was
        // found. It is passed on before the loop below, so the More Games controller has it by the
        // time it is initialized.
        _moreGamesController.SetClickTarget(_clickTargets.FirstOrDefault());
        foreach (var controller in _controllers.Values)
        {
            controller.Initialize();
        }
    }
}
