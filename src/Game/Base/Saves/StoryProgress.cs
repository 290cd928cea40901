namespace Game.Base.Saves;

/// <summary>How far the player is in a story, whichever is selected.</summary>
public static class StoryProgress
{
    /// <summary>The day to be played next, from 1.</summary>
    public static int SavedDay(this Rurav story) =>
        PlayerPrefsTracked.GetInt(RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, story), 1);

    /// <summary>Its last day was reached at some time, and may be far behind a player who has begun it again.</summary>
    public static bool IsFinished(this Rurav story) =>
        PlayerPrefsTracked.GetInt(RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.RuravCompleted, story)) == 1;
}
