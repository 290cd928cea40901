using Game.Base.Saves;
using Game.Content.Stories;
using Game.DayPlay.Stats;
using Game.Shell;
using Save = System.Collections.Generic.IReadOnlyDictionary<string, string>;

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

    private static readonly string[] WholeNumbersOfAStory =
        [SaveKey.RuravCompleted, StatId.Hp, StatId.Power, StatId.Cash, StatId.Reputation];

    private static RuravSelection? Selection => ScriptRegistry.Instance?.ruravSelection.Alive();

    /// <summary>The compare reads "str:12" as day 12, but the game would find no day there and begin at the first.</summary>
    public static string? FindMistypedKey(Save save) => CloudSaveCompare.Stories
        .SelectMany(story => CloudSaveCompare.DayKeys(story).Concat(WholeNumbersOfAStory.Select(key => KeyOf(key, story))))
        .Concat([GemBalance.DIAMOND_PREFS_KEY, StatId.SkipTokens])
        .FirstOrDefault(key => save.TryGetValue(key, out var value) && TypedValue.Parse(value) is not int);

    public static bool IsFromTheFuture(DateTime utc) => utc - GameClock.DeviceUtc > ClockTolerance;

    /// <summary>Only a story that is loaded can be measured: see <see cref="LoadStoriesAhead"/>.</summary>
    public static bool IsFromNewerVersion(Save save) =>
        CloudSaveCompare.Stories.Any(story => DayOf(save, story) > Selection?.LoadedStory(story)?.LevelsData?.GetTotalLevelsCount());

    /// <summary>A day that the device has reached exists, so an ordinary start loads nothing here. What fails stays unmeasured.</summary>
    public static async Task LoadStoriesAhead(Save save)
    {
        try
        {
            var ahead = CloudSaveCompare.Stories.Where(story => DayOf(save, story) > story.SavedDay());
            await Task.WhenAll(ahead.Select(story => Selection?.PreloadStoryAsync(story) ?? Task.CompletedTask));
        }
        catch (Exception failure)
        {
            EngineLog.Warning("[PGS Restore] The stories of the cloud save did not load: " + failure.Message);
        }
    }

    private static int DayOf(Save save, Rurav story) => CloudSaveCompare.ReadInt(save, KeyOf(SaveKey.CurrentDay, story));

    private static string KeyOf(string key, Rurav story) => RuravPlayerPrefs.GetRuravSpecificKey(key, story);
}
