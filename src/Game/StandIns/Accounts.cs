namespace Game.StandIns;

/// <summary>Nobody is signed in, so there is no cloud to push to.</summary>
public sealed class PlayFabAuthManager
{
    public static PlayFabAuthManager Instance => Session.State<PlayFabAuthManager>();

    public string PlayFabId => "";

    public void PushAllGameDataToPlayFab_Perfectly() => EngineLog.Info("[PlayFab] Not signed in -- progress stays on this device.");
}

/// <summary>No cloud save can arrive, so the gate is always open.</summary>
public static class CloudRestoreGate
{
    public static Task WaitForFirstLaunchRestore() => Task.CompletedTask;
}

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

public sealed class AchievementsController
{
    public static AchievementsController Instance => Session.State<AchievementsController>();

    public void UnlockAchievement_SpendGems(int SpentCount) => Reports.Note([SpentCount]);

    public void UnlockAchievement_Day() => Reports.Note([]);
}

/// <summary>Which sign-in the player has used: none.</summary>
public sealed class LoginHandler : App.IAppController
{
    public bool isGoogleLogin { get; internal set; }

    public bool isAppleLogin { get; internal set; }
}
