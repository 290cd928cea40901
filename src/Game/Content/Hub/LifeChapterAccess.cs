using Game.Base.Extensions;
using Game.Base.Saves;
using Game.Content.Stories;
using Game.DayPlay.Days;

namespace Game.Content.Hub;

/// <summary>Where the player stands in a story, selected or not, read anew at every call.</summary>
public static class LifeChapterAccess
{
    private const string TotalLevelsKey = "RURAV_TOTAL_LEVELS_";

    public enum State
    {
        Playable,
        ComingSoon,
    }

    public static int CurrentDay(Rurav rurav) => rurav.SavedDay();

    public static bool IsCompleted(Rurav rurav) => rurav.IsFinished();

    /// <summary>Part two gives away how the main story ends, so it stays announced until that is finished.</summary>
    public static Info Evaluate(RuravDetails story)
    {
        var hasOpened = story.lifeChapterRole == LifeChapterRole.MainRuravPart2 && IsCompleted(Rurav.Marvane);
        var state = story.isComingSoon && !hasOpened ? State.ComingSoon : State.Playable;
        return new Info(state, CurrentDay(story.rurav), IsCompleted(story.rurav));
    }

    /// <summary>The length of the story's day list. While that is not loaded, the length that it had last time, or 0.</summary>
    public static int TotalLevels(Rurav rurav, Levels_SO? loaded)
    {
        var key = TotalLevelsKey + rurav.ToStringValue();
        if (loaded != null)
        {
            Preferences.SetInt(key, loaded.GetTotalLevelsCount());
        }

        return Preferences.GetInt(key);
    }

    /// <summary>Every day has been played of a story that has no end yet.</summary>
    public static bool AtRuravEnd(Levels_SO? loaded, int day, int total) =>
        loaded != null ? loaded.IsRuravComplete(day) == RuravStatus.ComingSoon : total >= 1 && day >= total;

    public readonly record struct Info(State state, int currentDay, bool completed);
}
