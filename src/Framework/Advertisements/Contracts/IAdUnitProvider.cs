namespace Kestrum.Advertisements;

/// <summary>
/// One source of ads for one unit; every class that implements it is found and created. It reports through its state alone: a prepare
/// ends in Ready or PrepareFailed, a show in Finished or ShowFailed.
/// </summary>
public interface IAdUnitProvider<T> : IAdState where T : class, IAdResult
{
    /// <summary>Of the running or the last show.</summary>
    T? CurrentResult { get; }

    bool IsReady { get; }

    /// <summary>What the loaded ad should bring, per impression; 0 without an estimate.</summary>
    double ExpectedRevenue { get; }

    void Initialize();

    void Deinitialize();

    void Prepare(string placement);

    void Show(string placement);

    void Show(string placement, string? customData);
}

/// <summary>A provider of a mediation SDK. Only that of the configured <see cref="IMediationProviderSource"/> is created.</summary>
public interface IMediationProvider;

/// <summary>Names the providers of one mediation SDK.</summary>
public interface IMediationProviderSource
{
    /// <summary>None when the SDK doesn't serve the unit.</summary>
    Type? GetProviderType(Type adResultType);
}

/// <summary>An emulated provider, created only where the configuration allows it.</summary>
public interface IDummyProvider;

/// <summary>A provider of the publisher's own ads.</summary>
public interface ICrossPromoProvider
{
    /// <summary>Whether the ad that it holds comes from the cached offline queue.</summary>
    bool IsOfflineFill { get; }

    void AddTrackingParameter(string key, string value);
}

public interface IBiddingProvider
{
    void SetBidFloor(decimal bidFloor, string bidCurrency);
}

public interface IHideableAdProvider
{
    void Hide();
}

public interface IDestroyableAdProvider
{
    void Destroy();
}

public interface IPlacementCap
{
    bool IsCapped(string placement);
}
