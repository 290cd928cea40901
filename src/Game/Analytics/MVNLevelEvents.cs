using Kestrum.Attribution;

namespace Game.Analytics;

/// <summary>Tells attribution of every start of the days that marketing watches, in any story.</summary>
public static class MVNLevelEvents
{
    private static readonly int[] TrackedDays = [2, 4, 8, 11, 15, 21, 25, 29, 37, 42, 50, 63, 78, 89, 100, 113, 117, 122];

    public static void FireLevelStart(int day)
    {
        if (TrackedDays.Contains(day) && Kestrum.Core.GetService<IAttributionService>() is { } attribution)
        {
            var eventName = Invariant($"MVN_Level_{day:000}_Start");
            EngineLog.Info("[AppsFlyer] Event Fired: " + eventName);
            attribution.SendEvent(eventName);
        }
    }
}
