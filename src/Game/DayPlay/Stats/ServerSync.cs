using System.Collections;
using Game.Accounts;

namespace Game.DayPlay.Stats;

/// <summary>
/// Whether a cloud save may still replace the stats. Settled for one counter is settled for all, until the game is closed.
/// </summary>
internal sealed class ServerSync
{
    /// <summary>How long after a compare a restore may still follow.</summary>
    private const float PostCompareGraceSeconds = 1.5f;

    private bool _syncSettled;
    private bool _hookedSyncSignals;
    private double? _compareDoneAt;

    public static ServerSync Current => Session.State<ServerSync>();

    public bool IsSettled => _syncSettled;

    public IEnumerator Wait(string id, float timeout)
    {
        var deadline = GameClock.RealNow + timeout;
        HookSyncSignals();
        while (!_syncSettled && GameClock.RealNow < deadline)
        {
            if (GameClock.RealNow - _compareDoneAt >= PostCompareGraceSeconds)
            {
                EngineLog.Info($"[{id}] Server data compared and no restore followed -- showing the value.");
                break;
            }

            yield return null;
        }

        if (!_syncSettled && _compareDoneAt is null)
        {
            EngineLog.Info(Invariant($"[{id}] Server sync did not settle within {timeout}s -- showing the local value."));
        }

        _syncSettled = true;
    }

    private void HookSyncSignals()
    {
        if (_hookedSyncSignals)
        {
            return;
        }

        _hookedSyncSignals = true;
        PlayFabRestoreManager.Instance.OnRestoreComplete += () => _syncSettled = true;
        PlayFabRestoreManager.Instance.OnPushComplete += () => _syncSettled = true;
        PlayFabRestoreManager.Instance.OnCompareComplete += _ => _compareDoneAt = GameClock.RealNow;
    }
}
