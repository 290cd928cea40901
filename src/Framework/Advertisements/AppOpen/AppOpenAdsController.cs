namespace Kestrum.Advertisements.AppOpen;

public interface IAppOpenAdsController : IAdUnitController<IAppOpenAdResult>
{
    string? Placement { get; }

    void SetPlacement(string placement);
}

/// <summary>The app-open unit. Its ads are not announced as fullscreen ads: the service's gaps tell the two kinds apart.</summary>
public sealed class AppOpenAdsController : AdUnitController<IAppOpenAdResult>, IAppOpenAdsController
{
    public string? Placement { get; private set; }

    public override bool IsReady => CurrentProvider is { IsReady: true };

    public void SetPlacement(string placement) => Placement = placement;

    protected override IAppOpenAdResult GetDefaultResult() => new AppOpenAdResult(currentPlacement);
}
