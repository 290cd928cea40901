namespace Kestrum.CrossPromo;

/// <summary>Where the queues of ads come from. The configuration names the class.</summary>
public interface IWaterfallsSource
{
    /// <summary>An answer has been processed.</summary>
    bool IsInitialized { get; }

    /// <summary>Requests the default queue, as soon as it may.</summary>
    void Initialize(Func<AdUnit, IAdUnitController?> getAdController);

    /// <summary>With <paramref name="cache"/> the answer is kept on the device, and serves when the server can't be reached.</summary>
    void PrepareQueueByName(string? queueName, bool cache);

    void Deinitialize();

    Task<IAdSignature> GetSkAdNetworkSignatureAsync(string promotedAppId, AdUnit adUnit, ushort fidelityType);

    /// <inheritdoc cref="ISelectorDataSource.GetPatternSelectorDataAsync"/>
    Task<SelectorData?> GetPatternSelectorDataAsync(AdUnit adUnit, string? queueName, CancellationToken token, TimeSpan? timeout = null);
}

/// <summary>A source of queues that also feeds the More Games page.</summary>
public interface IMoreGamesWaterfallSource
{
    void AttachMoreGamesController(IMoreGamesController controller);
}

public interface IMoreGamesController
{
    /// <summary>The page's address, and a record for each of its games by bundle identifier.</summary>
    void SetMoreGamesData(string? contentUrl, Dictionary<string, IAdInfo>? adInfos);
}

/// <summary>What an ad network's attribution on iOS needs.</summary>
public interface IAdSignature
{
    string? Signature { get; }

    string? Nonce { get; }

    long Timestamp { get; }

    ushort CampaignId { get; }

    string? PromotedAppId { get; }

    string? PromotingAppId { get; }
}
