using Game.Base.Extensions;
using Game.Base.Saves;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.Accounts.CloudSave;

/// <summary>What is wrong with a cloud save, as far as the player must hear of it.</summary>
public enum CloudTrouble
{
    None,

    /// <summary>It counts as no save at all.</summary>
    Damaged,

    /// <summary>Its stamp says nothing about which save is newer, so only the player may choose it.</summary>
    FromTheFuture,

    /// <summary>It has reached a day that this version lacks. It is neither restored nor overwritten.</summary>
    FromNewerVersion,
}

/// <summary>What a save from outside must pass before it may replace the device's.</summary>
internal static class SaveChecks
{
    /// <summary>How far two honest clocks can differ, with a wrong time zone on one.</summary>
    private static readonly TimeSpan ClockTolerance = TimeSpan.FromDays(1);

    /// <summary>The compare reads "str:12" as day 12, but the game would find no day there and begin at the first.</summary>
    public static string? FindMistypedKey(IReadOnlyDictionary<string, string> save) => CloudSaveCompare.Stories
        .SelectMany(CloudSaveCompare.DayKeys)
        .Concat([GemBalance.DIAMOND_PREFS_KEY, StatId.SkipTokens])
        .FirstOrDefault(key => save.TryGetValue(key, out var value) && TypedValue.Parse(value) is not int);

    public static bool IsFromTheFuture(DateTime utc) => utc - GameClock.DeviceUtc > ClockTolerance;

    /// <summary>Only the story that is loaded can be measured.</summary>
    public static bool IsFromNewerVersion(IReadOnlyDictionary<string, string> save) =>
        App.GetInstance()?.gameSO is { LevelsData: { } days } data && CloudSaveCompare.Stories.Any(story =>
            story.ToStringValue().Equals(data.RuravID, StringComparison.OrdinalIgnoreCase)
            && CloudSaveCompare.ReadInt(save, RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, story))
                > days.GetTotalLevelsCount());
}
