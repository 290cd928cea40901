namespace Kestrum.CrossPromo;

public interface IAdFilterArgs
{
    string? BundleId { get; }

    string? NumericId { get; }
}

/// <summary>Keeps the player from seeing ads for games that they have. The service uses the first class that implements it.</summary>
public interface IAdFilter
{
    void Initialize();

    void Deinitialize();

    /// <summary>The filter's own verdict. The service goes by <see cref="IsTargetAppNotInstalled"/> instead.</summary>
    bool CanShowAd(IAdFilterArgs args);

    string? GetIosSchema(IAdFilterArgs args);

    bool IsTargetAppNotInstalled(IAdFilterArgs args);

    /// <summary>From now on the app counts as installed.</summary>
    void AddToFilter(IAdFilterArgs args);
}

/// <summary>Names a promoted app. Only its two identifiers count for equality.</summary>
public record struct AdFilterArgs : IAdFilterArgs
{
    private const int HashFactor = 19343;

    public string? bundleId;
    public string? numericId;
    public string? advertisingIdentifier;
    public string? idfv;
    public string? name;

    public readonly string? BundleId => bundleId;

    public readonly string? NumericId => numericId;

    public readonly bool Equals(AdFilterArgs other) => bundleId == other.bundleId && numericId == other.numericId;

    public override readonly int GetHashCode() => unchecked((bundleId ?? "").GetHashCode() * (numericId ?? "").GetHashCode() * HashFactor);
}
