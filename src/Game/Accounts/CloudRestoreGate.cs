using Game.Accounts.CloudSave;

namespace Game.Accounts;

/// <summary>Holds the first day of a fresh install back until the cloud has had its chance to offer a save. It opens once a run.</summary>
public static class CloudRestoreGate
{
    private const double CheckLimitSeconds = 10;
    private const double RestoreLimitSeconds = 30;

    public static bool CanRestoreBeforeBoot => !Gate.IsReleased && CloudSaveState.IsFreshInstall;

    /// <summary>The last wait ended by its limit.</summary>
    public static bool TimedOut => Gate.TimedOut;

    private static Flags Gate => Session.State<Flags>();

    public static void Release() => Gate.IsReleased = true;

    /// <summary>Allows the wait more time.</summary>
    public static void BeginRestore() => Gate.IsRestoring = true;

    public static async Task WaitForFirstLaunchRestore()
    {
        if (!CanRestoreBeforeBoot)
        {
            return;
        }

        EngineLog.Info("[CloudRestoreGate] New install -- checking for a cloud save before loading the day.");
        var gate = Gate;
        var began = GameClock.RealNow;
        await Frames.Until(() => gate.IsReleased || GameClock.RealNow - began > gate.LimitSeconds);
        if (!gate.IsReleased)
        {
            gate.TimedOut = true;
            EngineLog.Warning("[CloudRestoreGate] Cloud save check took too long -- loading without it.");
        }

        Release();
    }

    private sealed class Flags
    {
        public bool IsReleased;
        public bool IsRestoring;
        public bool TimedOut;

        public double LimitSeconds => IsRestoring ? RestoreLimitSeconds : CheckLimitSeconds;
    }
}
