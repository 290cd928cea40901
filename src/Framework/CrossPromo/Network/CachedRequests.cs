namespace Kestrum.CrossPromo;

/// <summary>A few addresses that could not be sent, oldest first. They live in memory only.</summary>
public sealed class CachedRequests
{
    public const int Size = 15;

    private readonly Queue<string> _requests = new(Size);

    /// <summary>Dropped when the store is full or has it already.</summary>
    public void AddRequest(string url)
    {
        if (_requests.Count < Size && !_requests.Contains(url))
        {
            _requests.Enqueue(url);
        }
    }

    public string? ConsumeRequest() => _requests.TryDequeue(out var url) ? url : null;
}
