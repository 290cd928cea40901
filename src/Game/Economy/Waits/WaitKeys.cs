namespace Game.Economy.Waits;

/// <summary>The save keys of the wait between days.</summary>
public static class WaitKeys
{
    /// <summary>Global: when the wait before the next day ends, in UTC, in round-trip form.</summary>
    public const string WaitEnd = "premium_timer_end";
}
