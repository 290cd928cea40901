using Engine.Testing;
using Game.Shell;

namespace Rig.Economy;

/// <summary>The rig's player neither pays nor watches videos to shorten a wait between days: it lets the time pass.</summary>
internal static class Sleeper
{
    /// <returns>Whether there was a wait.</returns>
    public static bool SleepOffWait(GameHarness game)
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
