namespace Game.Shell.Keys;

/// <summary>The save keys that more than one corner of the game uses. A key of a single class stands in that class.</summary>
public static class SaveKey
{
    /// <summary>Per story: the day to be played next.</summary>
    public const string CurrentDay = "START_CONVERSATION_ID";

    /// <summary>Per story: 1 once its last day was reached.</summary>
    public const string RuravCompleted = "is_rurav_completed";

    /// <summary>Per story: the furthest day reached.</summary>
    public const string MaxUnlockedDay = "MAX_UNLOCKED_DAY";

    /// <summary>Per story: there once the closet has been opened by the story.</summary>
    public const string CostumesUnlocked = "COSTUMES_UNLOCKED";

    /// <summary>Per story: there once the hero has a business.</summary>
    public const string BusinessUnlocked = "BUSINESS_UNLOCKED";

    /// <summary>Per story: 1 once a first bill has been paid.</summary>
    public const string DuesUnlocked = "DUES_UNLOCKED";

    /// <summary>Global: 1 between the end of a day and the start of the next.</summary>
    public const string HomeScreenOpen = "HOME_SCREEN_OPEN";

    /// <summary>Per story: there once its first day has begun.</summary>
    public const string Intro = "INTRO";

    /// <summary>Global: there once the main scene has started for the first time.</summary>
    public const string Initialized = "INITIALIZED";

    /// <summary>Global: the value name of the story being played.</summary>
    public const string SelectedRurav = "selected_rurav";

    /// <summary>Global: despite its name, 1 once the hero has been set up.</summary>
    public const string HeroIsSetUp = "IsFirstTimePlayer";

    /// <summary>Global: the hero's body type, "AFRICAN" or "CAUCASIAN".</summary>
    public const string SelectedCharacter = "SELECTED_CHARACTER";

    /// <summary>Global.</summary>
    public const string BabyName = "BABY_NAME";

    /// <summary>Global: the device's local time of the last change of day, in round-trip form.</summary>
    public const string SaveStamp = "data_update_key";

    /// <summary>Global: when the wait before the next day ends, in UTC, in round-trip form.</summary>
    public const string WaitEnd = "premium_timer_end";
}
