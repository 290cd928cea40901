namespace Kestrum.Advertisements;

/// <summary>The base of every provider: a state that tells its subscribers each time it is set, also to the same value.</summary>
public abstract class StateEventBase : IAdState
{
    public AdState State { get; private set; }

    public Action<AdState>? StateChanged { get; set; }

    protected static AdvertisementsConfigNode ConfigNode => AdvertisementsExtensions.ConfigNode;

    protected void SetState(AdState newState)
    {
        if (ConfigNode.debugProviderStateChanges)
        {
            LogChange(newState);
        }

        State = newState;
        try
        {
            StateChanged?.Invoke(newState);
        }
        catch (InvalidOperationException failure)
        {
            Log.Error($"[Advertisements:{GetType().Name}] Exception captured {failure.Message}");
        }
    }

    protected void SetStateWithoutNotify(AdState newState)
    {
        Log.Info($"[Advertisements:{GetType().Name}] : SetState : {newState}: was {State} [silent state change]");
        State = newState;
    }

    private void LogChange(AdState newState)
    {
        var tag = $"[Advertisements:{GetType().Name}]";
        if (newState is AdState.WillShow or AdState.Showing or AdState.Finished)
        {
            Log.Info($"{tag} SetState {newState} subscribers={this.SubscriberCount()}");
        }

        Log.Info(newState == State ? $"{tag} Warning, state was already {newState}" : $"{tag} SetState -> setting state {newState} ");
    }
}
