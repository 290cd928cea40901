namespace Game.Shell.Home;

/// <summary>The save keys of the home screen and its buttons.</summary>
public static class HomeKeys
{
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
}
