namespace Game.Accounts;

// Stand-in
/// <summary>Screens subscribe as they will have to; only tests raise the events.</summary>
public sealed class PlayFabRestoreManager
{
    public event Action? OnRestoreComplete;

    public event Action? OnPushComplete;

    public event Action<DataCompareResult>? OnCompareComplete;

    public static PlayFabRestoreManager Instance => Session.State<PlayFabRestoreManager>();

    internal void ReportRestore() => OnRestoreComplete?.Invoke();

    internal void ReportPush() => OnPushComplete?.Invoke();

    internal void ReportCompare(DataCompareResult result) => OnCompareComplete?.Invoke(result);
}

public sealed record DataCompareResult;
