namespace Game.Accounts.Store;

// Whether there is a cloud file at all. Only the testers' panel asks.
public sealed partial class PlayGamesManager
{
    private readonly LoggedDownload _presence = new();

    public event Action<string>? OnSyncError
    {
        add => _presence.Failed += value;
        remove => _presence.Failed -= value;
    }

    public bool IsFetching => _presence.IsRunning;

    /// <summary>Succeeds when the file has at least one byte. It applies nothing.</summary>
    public void FetchAllFromGooglePlayGames(Action? onSuccess, Action<string>? onFail) => _presence.Start(onFail, answer =>
    {
        if (answer.Bytes is [])
        {
            _presence.Fail($"Failed to read binary data: {answer.Status}", onFail);
        }
        else
        {
            onSuccess?.Invoke();
        }
    });
}
