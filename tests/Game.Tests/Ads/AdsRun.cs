using Engine.Plugins;
using Engine.Testing;
using Kestrum;
using Kestrum.Advertisements;
using Kestrum.CrossPromo;
using Kestrum.FilteredLogger;
using Simulation;

namespace Game.Tests.Ads;

/// <summary>The framework with its simulated SDKs and no scene, on a patched configuration and with every line logged.</summary>
internal sealed class AdsRun : IDisposable
{
    public const string SecondSdk =
        """ "AdvertisementsConfigNode":{"mediationProviderSource":"Kestrum.Advertisements.Metica.MeticaMediationProviderSource"} """;

    public const string Emulated = """
        "AdvertisementsConfigNode":{"useDummyProvidersOnDevice":true,
            "mediationProviderSource":"Kestrum.Advertisements.Dummy.DummyMediationProviderSource"}
        """;

    private readonly TemporaryFolder _profile = new();
    private readonly int _logStart;

    /// <param name="nodes">The inside of the patch.</param>
    /// <param name="arrange">Runs before the start that counts.</param>
    /// <param name="remote">More remote values, each with its comma.</param>
    /// <param name="withHouseAds">Whether cross-promotion has its providers in the waterfall.</param>
    public AdsRun(string nodes = "", Action? arrange = null, string remote = "", bool withHouseAds = false)
    {
        Action? beforeStart = null;
        var setup = (WholeGame.Setup with { Scene = null, ProfileFolder = _profile.Path }).Then(PrepareQueuesAtTheStart);
        Game = GameHarness.Start(setup.Then(() => beforeStart?.Invoke()));
        Patch(Game, nodes, remote);
        beforeStart = withHouseAds ? arrange : WithoutHouseAds + arrange;
        Game.Restart();
        _logStart = Game.Log.Count;
        Service.AdImpression += Impressions.Add;
    }

    public static IAdvertisementsService Service => Core.GetService<IAdvertisementsService>()!;

    public static IRewardedController Rewarded => Service.GetRewardedController()!;

    public static IInterstitialController Interstitial => Service.GetInterstitialController()!;

    public static IBannerController Banner => Service.GetBannerController()!;

    public GameHarness Game { get; }

    public List<IAdImpressionInfo> Impressions { get; } = [];

    /// <summary>As a tester does it: one launch fetches the patch, and it holds from the next.</summary>
    public static void Patch(GameHarness game, string nodes, string remote = "")
    {
        const string logger = """ "logger":{"releaseBuildFilterSettings":{"typeFilter":7}} """;
        var values = $"{{{remote}\"CORE_CONFIG_DIFF\":{{{logger}{(nodes is "" ? "" : ",")}{nodes}}}}}";
        File.WriteAllText(Path.Combine(game.Setup.ProfileFolder!, "remote-values.json"), values);
        game.Restart();
        game.StepUntil(() => Log.CanDisplayLog(Severity.Info));
        game.Wait(1);
    }

    public static void WithoutHouseAds() => Rig.Ads.HouseAdCommands.RemoveProviders();

    /// <summary>In place of the main scene: the selectors wait for their patterns.</summary>
    public static void PrepareQueuesAtTheStart() =>
        Core.InitializationSucceeded += () => Core.GetService<CrossPromoService>()!.PrepareQueues();

    public static PluginSwitches Switch(string classAndMethod) => PluginHost.FindSwitches(classAndMethod);

    public static int Journalled(string part) => Journal.Lines.Count(line => line.Contains(part, StringComparison.Ordinal));

    public List<string> Logged(string part) =>
        [.. Game.Log.Skip(_logStart).Select(line => line.Text).Where(text => text.Contains(part, StringComparison.Ordinal))];

    /// <summary>Waits for an ad, shows it, and waits for the result.</summary>
    public T Watch<T>(IAdUnitController<T> unit) where T : class, IAdResult
    {
        var result = new TaskCompletionSource<T>();
        Game.StepUntil(() => unit.CurrentProvider is { IsReady: true });
        unit.Show(result.SetResult, "test");
        return Game.Finish(result.Task);
    }

    public void Dispose()
    {
        Game.Dispose();
        _profile.Dispose();
    }
}
