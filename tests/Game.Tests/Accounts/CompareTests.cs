/*
 * Checks the rules that choose between a local and a cloud save, mostly by calling
 * CloudSaveCompare directly on small dictionaries. Save builds those dictionaries from a short
 * text, while the sync flags go through Preferences or CloudSaveState, which the comparison reads
 * besides its arguments. The remaining tests cover the time limit on a first-launch restore and
 * the parsing of typed values. The harness is started for each test case and disposed after it.
 */
using System.Globalization;
using Engine.Storage;
using Engine.Testing;
using Game.Accounts;
using Game.Accounts.CloudSave;
using static Game.Accounts.CloudSave.RestoreCondition;

namespace Game.Tests.Accounts;

public sealed class CompareTests : IDisposable
{
    private static readonly DateTime Noon = new(2027, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly GameHarness _game = GameHarness.Start();

    public void Dispose() => _game.Dispose();

    // The outcomes are for: a first sync, the same on a fresh install; the same copy, with local changes; a changed copy, with local
    // changes; an older copy.
    [Theory]
    [InlineData("5 3", "5 3", NoAction, DataConflict, NoAction, LocalIsNewer, ServerIsNewer, DataConflict, LocalIsNewer)]
    [InlineData("6 3", "5 3", LocalIsNewer, LocalIsNewer, LocalIsNewer, LocalIsNewer, DataConflict, DataConflict, LocalIsNewer)]
    [InlineData("5 3", "5 4", DataConflict, DataConflict, LocalIsNewer, LocalIsNewer, ServerIsNewer, DataConflict, DataConflict)]
    [InlineData("6 3", "5 4", DataConflict, DataConflict, LocalIsNewer, LocalIsNewer, DataConflict, DataConflict, DataConflict)]
    public void Progress_and_the_age_of_the_copy_decide(string local, string cloud, params RestoreCondition[] outcomes)
    {
        // The order here must match the outcomes in each row. For "6 3" against "5 3", a copy 10
        // seconds newer gives DataConflict, as the local day 6 would be lost, while 9.9 seconds
        // still counts as the same copy and gives LocalIsNewer.
        RestoreCondition[] decided =
        [
            Decide(null), Decide(null, fresh: true), Decide(9.9), Decide(-9.9, unsynced: true), Decide(10), Decide(10, unsynced: true),
            Decide(-10),
        ];

        Assert.Equal(outcomes, decided);

        RestoreCondition Decide(double? secondsNewer, bool fresh = false, bool unsynced = false)
        {
            // Both flags are written on each call, so none carries over from the case before.
            Preferences.SetInt("CLOUD_SAVE_FRESH_INSTALL", fresh ? 1 : 0);
            Preferences.SetInt("CLOUD_SAVE_UNSYNCED", unsynced ? 1 : 0);
            // Null stands for a device that has not synced yet: the last sync is then MinValue and
            // the cloud copy is dated Noon.
            var lastSync = secondsNewer is null ? DateTime.MinValue : Noon;
            return CloudSaveCompare.DecidePlayGames(Save(local), Save(cloud), lastSync, Noon.AddSeconds(secondsNewer ?? 0));
        }
    }

    /// <summary>
    /// The rows differ in small ways that turn the result. Day 5 beats a cloud at "1 1", but a
    /// single diamond there makes it a DataConflict, and a completed story at day 5 beats a cloud
    /// at day 80. The empty cloud text becomes a save without keys.
    /// </summary>
    [Theory]
    [InlineData("5 0", "", LocalIsNewer, NoAction)]
    [InlineData("1 1", "", NoAction, NoAction)]
    [InlineData("1 1", "12 0", NewDevice, NewDevice)]
    [InlineData("1 0", "1 1", NoAction, NoAction)]
    [InlineData("5 0", "1 1", LocalIsNewer, NoAction)]
    [InlineData("5 0", "1 1 PlayerDiamond=int:1", DataConflict, DataConflict)]
    [InlineData("5 0 is_rurav_completed=int:1", "80 0", LocalIsNewer, NoAction)]
    [InlineData("5 0", "2 0 RuravProgress.MaxDay.Marvane=float:6.7", DataConflict, DataConflict)]
    public void A_fresh_install_by_both_sets_of_rules(string local, string cloud, RestoreCondition savedGame, RestoreCondition legacy)
    {
        CloudSaveState.ForgetSync();

        Assert.Equal(savedGame, CloudSaveCompare.DecidePlayGames(Save(local), Save(cloud), DateTime.MinValue, Noon));
        Assert.Equal(legacy, CloudSaveCompare.DecideLegacyPlayFab(Save(local), Save(cloud), "stamp"));
        // The dismissal comes after the first legacy decision, since from then on the same stamp
        // gives NoAction whatever the saves hold.
        CloudSaveState.DismissLegacyPlayFabSave("stamp");
        Assert.Equal(NoAction, CloudSaveCompare.DecideLegacyPlayFab(Save(local), Save(cloud), "stamp"));
    }

    [Fact]
    public void A_push_whose_end_was_never_heard_of_is_still_this_devices_own()
    {
        CloudSaveState.MarkUnsynced();
        // The push is marked with the very time that the cloud copy carries. Without that mark, a
        // copy an hour newer than the last sync, met with unsynced changes, would be a
        // DataConflict, as the table above has it for equal progress.
        CloudSaveState.MarkPushStarted(Noon.ToString("o", CultureInfo.InvariantCulture));

        Assert.Equal(LocalIsNewer, CloudSaveCompare.DecidePlayGames(Save("5 0"), Save("5 0"), Noon.AddHours(-1), Noon));
    }

    [Fact]
    public void A_restore_that_has_begun_may_hold_the_first_day_for_thirty_seconds()
    {
        CloudSaveState.ForgetSync();
        CloudRestoreGate.BeginRestore();
        var wait = CloudRestoreGate.WaitForFirstLaunchRestore();
        // The two waits add up to 30.5 seconds and so lie on either side of the limit. TimedOut
        // tells this end of the wait from one brought about by a finished restore.
        _game.Wait(29.5);
        Assert.False(wait.IsCompleted);

        _game.Wait(1);
        Assert.True(wait.IsCompleted && CloudRestoreGate.TimedOut);
    }

    /// <summary>
    /// The type prefix is matched by case, so "Int:3" stays text, though the value in "bool:TRUE"
    /// is not. The first colon ends the prefix, which keeps "a:b" whole, and a number that can't be
    /// parsed gives back the full text. Without a prefix, "7" becomes an int and "7.0" a float.
    /// </summary>
    [Theory]
    [InlineData("int:12", 12)]
    [InlineData("int:abc", "int:abc")]
    [InlineData("float:1,5", 1.5f)]
    [InlineData("float:1E+10", 1e10f)]
    [InlineData("bool:TRUE", 1)]
    [InlineData("str:a:b", "a:b")]
    [InlineData("7", 7)]
    [InlineData("7.0", 7f)]
    [InlineData("1,000", 1000f)]
    [InlineData("Int:3", "Int:3")]
    public void A_value_comes_back_with_its_type(string text, object value) => Assert.Equal(value, TypedValue.Parse(text));

    /// <summary>The day of the main story, the day of a side story, then keys with values.</summary>
    private static Dictionary<string, string> Save(string text)
    {
        // The pattern needs at least two parts. Splitting "" gives one empty part, so it ends here
        // with an empty save.
        if (text.Split(' ') is not [var main, var side, .. var more])
        {
            return [];
        }

        // Each further part must hold an equals sign and no space within its value, and a repeated
        // key throws. "5 0 PlayerDiamond=int:1" gives the diamond entry plus the two days, int:5
        // and int:0.
        var save = more.Select(pair => pair.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
        save["START_CONVERSATION_ID"] = "int:" + main;
        save["START_CONVERSATION_ID_RizuVazud"] = "int:" + side;
        return save;
    }
}
