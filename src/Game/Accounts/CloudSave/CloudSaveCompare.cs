/*
 * Decides which of two saves should win, from the progress in them and the sync stamps in
 * CloudSaveState. DecidePlayGames and DecideLegacyPlayFab first sort out an empty or fresh-start
 * cloud and a new install, then hand the result of CompareProgress to Decide or DecideFirstSync.
 * Decide needs a stamp to place the cloud copy in time; DecideFirstSync does without one. Saves
 * are text by key, and a null save or a missing key reads as 0. No preference is written here: the
 * answer is a RestoreCondition for the caller to act on.
 */
using System.Globalization;
using Game.Base.Saves;
using Game.DayPlay.Progress;
using Game.DayPlay.Stats;
using Save = System.Collections.Generic.IReadOnlyDictionary<string, string>;

namespace Game.Accounts.CloudSave;

/// <summary>The rules that hold the device's save against a cloud save. Progress is the furthest day reached in each story.</summary>
public static class CloudSaveCompare
{
    /// <summary>A completed story outranks any day of an unfinished one.</summary>
    private const int CompletedBonus = 100_000;

    /// <summary>
    /// Day 1, or no day at all, is what a new game shows, so neither counts as progress.
    /// </summary>
    private const int FirstDayOfProgress = 2;
    private const double SameCopySeconds = 10;

    public enum Progress
    {
        Equal = 0,
        LocalAhead = 1,
        ServerAhead = 2,

        /// <summary>Each is ahead in some story.</summary>
        Mixed = 3,
    }

    public enum CloudState
    {
        SameAsLastSync = 0,
        ChangedSinceLastSync = 1,
        OlderThanLastSync = 2,
    }

    public static IEnumerable<Rurav> Stories => Enum.GetValues<Rurav>().Where(story => story != Rurav.None);

    /// <summary>For the store's saved game. The minimum time as <paramref name="lastSync"/> says that there has been none.</summary>
    public static RestoreCondition DecidePlayGames(Save? local, Save? cloud, DateTime lastSync, DateTime serverTime)
    {
        if (cloud is not { Count: > 0 })
        {
            return LocalHasProgress(local) ? RestoreCondition.LocalIsNewer : RestoreCondition.NoAction;
        }

        // Without this step, a game just begun on another device would reach Decide as
        // ChangedSinceLastSync with LocalAhead, and the player would be asked about a DataConflict
        // over an empty save.
        if (LocalHasProgress(local) && IsFreshStartSave(cloud, local))
        {
            EngineLog.Info("[PGS Restore] Cloud save is only a fresh start -- keeping this device's progress.");
            return RestoreCondition.LocalIsNewer;
        }

        if (DecideForNewcomer(local, cloud) is { } forNewcomer)
        {
            return forNewcomer;
        }

        var progress = CompareProgress(local, cloud);
        var unsynced = CloudSaveState.HasUnsyncedChanges;
        EngineLog.Info(
            Invariant($"[PGS Restore] Progress: {progress}, unsynced: {unsynced}, last sync: {lastSync:o}, cloud saved: {serverTime:o}"));
        var pushStarted = ParseSaveTime(CloudSaveState.PushStarted);
        // Without the test for the minimum time, a missing push stamp and a cloud without a time
        // would be equal and pass for this device's own copy.
        var isOwn = pushStarted != DateTime.MinValue && IsSameCopy(pushStarted, serverTime);
        // A push that landed unconfirmed can leave lastSync unset, yet its start stamp identifies
        // the copy, so that case goes on to Decide.
        if (!isOwn && lastSync == DateTime.MinValue)
        {
            return DecideFirstSync(progress, CloudSaveState.IsFreshInstall);
        }

        var state = isOwn || IsSameCopy(lastSync, serverTime) ? CloudState.SameAsLastSync
            : serverTime > lastSync ? CloudState.ChangedSinceLastSync
            : CloudState.OlderThanLastSync;
        return Decide(state, progress, unsynced);
    }

    /// <summary>Legacy data is restored only by the player's choice, and never overwritten.</summary>
    public static RestoreCondition DecideLegacyPlayFab(Save? local, Save? cloud, string? serverStamp)
    {
        if (cloud is not { Count: > 0 } || CloudSaveState.IsLegacyPlayFabSaveDismissed(serverStamp)
            || (LocalHasProgress(local) && IsFreshStartSave(cloud, local)))
        {
            return RestoreCondition.NoAction;
        }

        // No sync stamp is kept for legacy data, so each compare with it is treated as a first
        // sync.
        var condition = DecideForNewcomer(local, cloud) ?? DecideFirstSync(CompareProgress(local, cloud), CloudSaveState.IsFreshInstall);
        return condition == RestoreCondition.LocalIsNewer ? RestoreCondition.NoAction : condition;
    }

    /// <summary>
    /// The first matching case wins. An unchanged cloud yields to the device even at ServerAhead,
    /// since no other copy has come in between. A changed cloud is restored silently only if the
    /// device leads nowhere and has nothing unsynced: with ServerAhead that gives ServerIsNewer,
    /// but one unsynced change turns it into DataConflict.
    /// </summary>
    public static RestoreCondition Decide(CloudState cloud, Progress progress, bool localUnsynced) => (cloud, progress) switch
    {
        (CloudState.SameAsLastSync, Progress.Equal) when !localUnsynced => RestoreCondition.NoAction,
        (CloudState.SameAsLastSync, _) => RestoreCondition.LocalIsNewer,
        (CloudState.ChangedSinceLastSync, Progress.Equal or Progress.ServerAhead) when !localUnsynced => RestoreCondition.ServerIsNewer,
        (CloudState.OlderThanLastSync, Progress.Equal or Progress.LocalAhead) => RestoreCondition.LocalIsNewer,
        _ => RestoreCondition.DataConflict,
    };

    /// <summary>
    /// Equal progress on a fresh install still asks, because equal days say nothing about the other
    /// keys of the two saves.
    /// </summary>
    public static RestoreCondition DecideFirstSync(Progress progress, bool freshInstall) => progress switch
    {
        Progress.LocalAhead => RestoreCondition.LocalIsNewer,
        Progress.Equal when !freshInstall => RestoreCondition.NoAction,
        _ => RestoreCondition.DataConflict,
    };

    public static Progress CompareProgress(Save? local, Save? cloud) =>
        (StoriesAhead(local, cloud).Any(), StoriesAhead(cloud, local).Any()) switch
        {
            (true, true) => Progress.Mixed,
            (true, false) => Progress.LocalAhead,
            (false, true) => Progress.ServerAhead,
            (false, false) => Progress.Equal,
        };

    /// <summary>
    /// Only a strict lead counts. A tied story appears in neither direction, so saves tied in all
    /// stories compare as Equal.
    /// </summary>
    public static IEnumerable<Rurav> StoriesAhead(Save? save, Save? other) =>
        Stories.Where(story => Furthest(save, story) > Furthest(other, story));

    public static bool LocalHasProgress(Save? local) => SaveHasProgress(local);

    public static bool SaveHasProgress(Save? save) => Stories.Any(story => Furthest(save, story) >= FirstDayOfProgress);

    /// <summary>A new game, with nothing that the device lacks.</summary>
    public static bool IsFreshStartSave(Save? cloud, Save? local) => cloud is { Count: > 0 } && !SaveHasProgress(cloud)
        && Gems(cloud) <= Gems(local) && ReadInt(cloud, StatId.SkipTokens) <= ReadInt(local, StatId.SkipTokens);

    /// <summary>
    /// The bonus is added to the highest of the day keys: a story completed at day 12 gives 100012
    /// and beats an unfinished one at day 40, while two completed ones still compare by day.
    /// </summary>
    public static int Furthest(Save? save, Rurav story) => DayKeys(story).Max(key => ReadInt(save, key))
        + (ReadInt(save, RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.RuravCompleted, story)) == 1 ? CompletedBonus : 0);

    /// <summary>
    /// The first key wins whenever it is present, even with the value 0; the other is read only in
    /// its absence.
    /// </summary>
    public static int Gems(Save? save) =>
        ReadInt(save, save?.ContainsKey(GemBalance.DIAMOND_PREFS_KEY) == true ? GemBalance.DIAMOND_PREFS_KEY : StatId.Gems);

    /// <summary>A fraction is cut off; what is missing or no number gives 0.</summary>
    public static int ReadInt(Save? save, string key)
    {
        var text = PlayerPrefsTracked.StripTypePrefix(save?.GetValueOrDefault(key));
        // The invariant culture keeps the point as decimal sign on devices whose language uses a
        // comma.
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole
            : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? (int)number
            : 0;
    }

    /// <summary>In UTC; the minimum time for a text that is none.</summary>
    public static DateTime ParseSaveTime(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time)
            ? time.ToUniversalTime()
            : DateTime.MinValue;

    /// <summary>
    /// Furthest takes the highest of these, so a save that lacks some of them is still measured by
    /// the rest.
    /// </summary>
    internal static string[] DayKeys(Rurav story) =>
    [
        RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, story),
        RuravProgressService.MaxDayKey(story),
        RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.MaxUnlockedDay, story),
    ];

    /// <summary>None unless this is a fresh install without progress.</summary>
    private static RestoreCondition? DecideForNewcomer(Save? local, Save cloud) =>
        LocalHasProgress(local) || !CloudSaveState.IsFreshInstall ? null
        : SaveHasProgress(cloud) ? RestoreCondition.NewDevice
        : RestoreCondition.NoAction;

    /// <summary>
    /// The order of the two times does not matter. A gap of 9.9 seconds is the same copy, one of 10
    /// is not.
    /// </summary>
    private static bool IsSameCopy(DateTime one, DateTime other) => Math.Abs((one - other).TotalSeconds) < SameCopySeconds;
}
