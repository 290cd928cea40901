namespace Kestrum.Attribution;

/// <summary>Something to tell the attribution SDK before it starts. Every such class is found and made without arguments.</summary>
public interface IAttributionAdditionalDataSource
{
    bool Enabled { get; }

    void Initialize();

    /// <summary>The SDK does not start until this has ended.</summary>
    Task<List<KeyValuePair<string, string>>?> GetAdditionalDataAsync();
}

/// <summary>A source that is not waited for beyond the configured limit.</summary>
public interface IAttributionAdditionalDataSourceWithTimeout : IAttributionAdditionalDataSource
{
    List<KeyValuePair<string, string>>? GetAdditionalDataAfterTimeout();
}
