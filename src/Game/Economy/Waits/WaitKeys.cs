namespace Game.Economy.Waits;

/// <summary>The save keys of the wait between days.</summary>
public static class WaitKeys
{
    /// <summary>Global: when the wait before the next day ends, in UTC, in round-trip form.</summary>
    public const string WaitEnd = "premium_timer_end";

    /// <summary>Global: the seconds of a wait that began before the server's time was known. There only for such a wait.</summary>
    public const string UnverifiedTotal = "premium_timer_unverified_total";

    /// <summary>Global: how many of those the game has run through, up to its last pause.</summary>
    public const string UnverifiedElapsed = "premium_timer_unverified_elapsed";

    /// <summary>Global: 1 once the day's wait is over, 0 again on a day without one.</summary>
    public const string Completed = "premium_timer_completed";

    /// <summary>Per story: the last day whose wait is over. Unlike <see cref="Completed"/>, it outlasts a switch of story.</summary>
    public const string ServedDay = "premium_timer_served_day";

    /// <summary>Global: the videos counted towards ending a wait.</summary>
    public const string CountedVideos = "premium_pack_rv_count";

    /// <summary>Global: 1 when counted videos have ended the wait.</summary>
    public const string EndedByVideos = "purchased_rv_count";
}
