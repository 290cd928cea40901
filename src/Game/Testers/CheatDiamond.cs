using System.Collections;
using Game.DayPlay.Stats;

namespace Game.Testers;

/// <summary>An unseen spot that pays gems for a long press, in development builds only.</summary>
public sealed class CheatDiamond : Component, IPressHandler
{
    public int CheatDiamondAmount = 100;

    /// <summary>Seconds of game time.</summary>
    public float holdTime = 10f;

    private Routine? holdRoutine;

    public void OnPointerDown(PointerEvent press)
    {
        if (AppInfo.IsDebugBuild)
        {
            EngineLog.Info("Hold started...");
            StopRoutine(holdRoutine);
            holdRoutine = StartRoutine(PayAfterHold());
        }
    }

    public void OnPointerUp(PointerEvent press)
    {
        EngineLog.Info("Hold cancelled.");
        StopRoutine(holdRoutine);
    }

    private IEnumerator PayAfterHold()
    {
        yield return Wait.Seconds(holdTime);
        CounterCheats.Change(StatId.Gems, CheatDiamondAmount);
    }
}
