/*
 * Starts the framework with an ad controller that can't be constructed and checks that only its
 * own ad unit is lost, while the banner controller still exists.
 */
using Kestrum;
using Kestrum.Advertisements;

namespace Framework.Tests.Ads;

public sealed class UnitDiscoveryTests
{
    /// <summary>
    /// Continues the inside of the configuration object, hence the leading comma. It names the
    /// dummy mediation source, so no real SDK is needed.
    /// </summary>
    private const string WithoutSdk = FrameworkRun.Talkative +
        ""","AdvertisementsConfigNode":{"mediationProviderSource":"Kestrum.Advertisements.Dummy.DummyMediationProviderSource"}""";

    private interface IPageAdResult : IAdResult;

    [Fact]
    public void A_controller_that_cannot_be_made_costs_the_build_its_own_unit_only()
    {
        // The service must be named here because Start removes module services from the discovered
        // types.
        using var game = FrameworkRun.Start(WithoutSdk, typeof(AdvertisementsService), typeof(IPageAdResult), typeof(PageController));
        game.StepUntil(() => Core.IsInitialized);
        var service = Core.GetService<IAdvertisementsService>();

        Assert.Null(service?.GetController<IPageAdResult>());
        Assert.NotNull(service?.GetBannerController());
        Assert.Single(game.Lines("[AdvertisementsService:Initialize] Failed creating an instance of "), "AdUnitController<IPageAdResult>");
    }

    /// <summary>
    /// Its only constructor needs an argument, so it can't be created without one, which is the
    /// failure the test is after.
    /// </summary>
    private sealed class PageController(Func<string, IPageAdResult> newResult) : AdUnitController<IPageAdResult>
    {
        protected override IPageAdResult GetDefaultResult() => newResult(currentPlacement);
    }
}
