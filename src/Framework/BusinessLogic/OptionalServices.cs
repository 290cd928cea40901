namespace Kestrum.BusinessLogic;

// This build has neither service. One that a later build brings is found and served.

[ServiceIdentifyingType]
public interface ITikTokAppEventsService : ICoreService
{
    void TrackCustomEvent(string eventName);
}

public sealed record TikTokConfigData(
    string androidAppId,
    string androidAccessToken,
    string androidTiktokAppId,
    string iosAppId,
    string iosAccessToken,
    string iosTiktokAppId,
    bool enableDebugMode)
{
    /// <summary>Without the tokens.</summary>
    public override string ToString() => $"{nameof(TikTokConfigData)} {androidAppId} {iosAppId}";
}

[ServiceIdentifyingType]
public interface IInAppPurchasesService : ICoreService
{
    event Action<IPurchase>? PurchaseUpdated;

    event Action<IPurchase>? SubscriptionRenewed;
}

public enum PurchaseState
{
    Pending,
    Succeeded,
    Failed,
}

public enum ProductType
{
    Consumable,
    NonConsumable,
    Subscription,
}

public interface IPurchase
{
    string ProductId { get; }

    ProductType ProductType { get; }

    PurchaseState State { get; }

    bool IsRestored { get; }

    /// <summary>US dollars, such as "4.99".</summary>
    string? BaseCost { get; }
}
