namespace Game.DayPlay.Days;

public enum RuravStatus
{
    NotStarted = 0,
    Started = 1,
    ComingSoon = 2,
    Completed = 3,
}

/// <summary>The days of a story, in order. While the story has no end, the last record is not a day: it stands for "coming soon".</summary>
public sealed class Levels_SO : DataAsset
{
    /// <summary>The story's final day; −1 while it has none.</summary>
    public int ruravEndLevel = -1;

    [Items]
    public LevelSO[] levels { get; set; } = [];

    /// <summary>By index from 0. A miss is logged as an error.</summary>
    public Level? GetLevelData(int index)
    {
        var level = levels.ElementAtOrDefault(index)?.Level;
        if (level is null)
        {
            EngineLog.Error(Invariant($"{Name} has no day record at index {index}."));
        }

        return level;
    }

    /// <summary>By day number from 1.</summary>
    public Level? GetLevelDataByIndex(int day) => GetLevelData(day - 1);

    public int GetTotalLevelsCount() => levels.Length;

    public Clip? GetChapterMusicByIndex(int day) => GetLevelDataByIndex(day)?.chapterMusic;

    public RuravStatus IsRuravComplete(int day) =>
        ruravEndLevel != -1 && day == ruravEndLevel ? RuravStatus.Completed
        : ruravEndLevel == -1 && day == levels.Length ? RuravStatus.ComingSoon
        : day > 1 ? RuravStatus.Started
        : RuravStatus.NotStarted;
}
