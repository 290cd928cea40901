namespace Game.Accounts;

// Stand-in
/// <summary>Nobody is signed in, so there is no cloud to push to.</summary>
public sealed class PlayFabAuthManager
{
    public static PlayFabAuthManager Instance => Session.State<PlayFabAuthManager>();

    public string PlayFabId => "";

    public void PushAllGameDataToPlayFab_Perfectly() => EngineLog.Info("[PlayFab] Not signed in -- progress stays on this device.");
}
