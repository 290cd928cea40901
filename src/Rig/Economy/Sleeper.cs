using Engine.Testing;
using Game.Base.Saves;
using Game.Economy.Waits;
using Game.Shell;
using Rig.Playing;

namespace Rig.Economy;

/// <summary>The rig's player neither pays nor watches videos to shorten a wait between days: it lets the time pass.</summary>
internal static class Sleeper
{
    [SavedByDay]
    private static void HasWaitedFor(Rurav story, int day) => RuravPlayerPrefs.SetInt(WaitKeys.ServedDay, day);

    [PlayerMove]
    private static bool SleepOffWait(GameHarness game)
    {
        if (ScriptRegistry.Instance?.premiumScreenManager is not { isTimerRunning: true, remainingTime.TotalSeconds: > 0 and var seconds })
        {
            return false;
        }

        game.Loop.Skip(seconds);
        game.Step();
        return true;
    }
}
