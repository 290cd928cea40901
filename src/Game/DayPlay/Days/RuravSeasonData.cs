using Game.DayPlay.Import;

namespace Game.DayPlay.Days;

/// <summary>The seasons that group a story's days.</summary>
public sealed class RuravSeasonData : DataAsset
{
    public RuravInfo ruravInfo = new();
}

/// <summary>The seasons in their order.</summary>
public sealed class RuravInfo
{
    [Items]
    public List<SeasonData> ruravInfos = [];

    /// <summary>A day outside all seasons belongs to the last.</summary>
    public SeasonData? GetSeason(int day) =>
        ruravInfos.Find(season => season.day.X <= day && day <= season.day.Y) ?? ruravInfos.LastOrDefault();

    /// <summary>Names the actor field that holds a speaker's portrait for the day.</summary>
    public string GetSeasonKey(int day) => GetSeason(day)?.seasonKey ?? DialogueContract.FirstSeasonKey;
}

/// <summary>One season.</summary>
public sealed class SeasonData
{
    public string seasonName = "";
    public LocalisedText seasonNameText = LocalisedText.Empty;
    public string? seasonKey;

    /// <summary>The season's number as the player reads it.</summary>
    public int listIndex;

    /// <summary>The first and the last day.</summary>
    public Vector2 day;

    /// <summary>Loaded when the chapter picker shows the season.</summary>
    public ContentRef<Sprite> bannerSprite = new();

    /// <summary>The season's first day is 1.</summary>
    public int GetRelativeDay(int storyDay) => storyDay - (int)day.X + 1;
}
