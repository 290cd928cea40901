namespace Game.Base.Saves;

/// <summary>The save keys that say where the player is. A feature keeps its own keys in its own folder.</summary>
public static class SaveKey
{
    /// <summary>Per story: the day to be played next.</summary>
    public const string CurrentDay = "START_CONVERSATION_ID";

    /// <summary>Per story: 1 once its last day was reached.</summary>
    public const string RuravCompleted = "is_rurav_completed";

    /// <summary>Per story: the furthest day reached.</summary>
    public const string MaxUnlockedDay = "MAX_UNLOCKED_DAY";

    /// <summary>Global: the value name of the story being played.</summary>
    public const string SelectedRurav = "selected_rurav";

    /// <summary>Global: the device's local time of the last change of day, in round-trip form.</summary>
    public const string SaveStamp = "data_update_key";
}
