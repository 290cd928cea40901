using System.Collections;

namespace Game.Economy.Arcade;

/// <summary>Calls after a delay in game time, for as long as a component runs routines.</summary>
public static class FramewrightExtainsion
{
    /// <param name="interval">Above 0, the call is repeated at this distance.</param>
    public static Routine? wait(this Component host, Action? action, float delay, float interval = 0f) =>
        action is null ? null : host.StartRoutine(ExecuteAction(action, delay, interval));

    public static IEnumerator ExecuteAction(Action action, float delay, float interval)
    {
        yield return Wait.Seconds(delay);
        action();
        while (interval > 0f)
        {
            yield return Wait.Seconds(interval);
            action();
        }
    }
}
