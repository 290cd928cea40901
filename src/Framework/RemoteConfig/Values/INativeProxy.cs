namespace Kestrum.Firebase;

/// <summary>What an SDK's answers become, on the main thread.</summary>
public interface IFirebaseFetchCallbacksHandler<in TResult>
{
    void OnInitializeSucceeded();

    void OnFetchSucceeded(TResult data);

    void OnFetchFailed(string? error);

    void OnValuesUpdated(TResult data);
}

/// <summary>The object that an SDK calls back.</summary>
public interface INativeProxy<out TResult>
{
    void Build(IFirebaseFetchCallbacksHandler<TResult> handler);
}

/// <summary>For a build without a native side.</summary>
public sealed class DummyProxy : INativeProxy<string>
{
    public void Build(IFirebaseFetchCallbacksHandler<string> handler)
    {
    }
}
