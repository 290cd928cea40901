/*
 * Turns a day number into a range name, then sends that name as a design event and sets it as
 * custom dimension 1.
 */
using Game.Analytics;

namespace Game.DayPlay.Days;

/// <summary>Reports in which group of five days the player is.</summary>
public static class GALevelEvent
{
    private const int BucketSize = 5;
    private const int LastDay = 120;

    public static void OnlevelChanged(int day)
    {
        // Integer division drops the remainder, so day 5 gives 0 and "Level_1_5", while day 6
        // gives 5 and "Level_6_10".
        var start = (day - 1) / BucketSize * BucketSize;
        SendEvent(Invariant($"Level_{start + 1}_{Math.Min(start + BucketSize, LastDay)}"));
    }

    public static void SendEvent(string eventName)
    {
        GameAnalyticsController.Miscellaneous.NewDesignEvent("CD:" + eventName);
        GameAnalyticsController.SetCustomDimension(1, eventName);
    }
}
