/*
 * Checks how tracked preferences travel to the cloud save and back, what happens when a transfer
 * overlaps, times out or meets a damaged file, and how two older save managers keep their own
 * formats. Each test starts a game with Alone, changes values through PlayerPrefsTracked or
 * Preferences, starts a push or fetch and then lets game time pass, since transfers finish on
 * later steps. Save and SaveFile show what reached the cloud.
 */
using System.Globalization;
using System.Text;
using Engine.Objects;
using Engine.Storage;
using Game.Accounts.CloudSave;
using Game.Accounts.Older;
using Game.Base.Saves;
using Simulation.Accounts;
using static Game.Tests.Accounts.Cloud;

namespace Game.Tests.Accounts;

public sealed class TransferTests
{
    /// <summary>
    /// Decimal commas, other calendars, the Swedish minus sign and the Turkish i all differ between
    /// these cultures, and each pair writes in one and reads in another. Text formatted by the
    /// current culture would not survive the trip.
    /// </summary>
    [Theory]
    [InlineData("de-DE", "en-US")]
    [InlineData("ar-SA", "sv-SE")]
    [InlineData("tr-TR", "fa-IR")]
    public void Every_tracked_key_comes_back_with_its_type_in_any_culture(string pushedIn, string fetchedIn)
    {
        using var game = Alone();
        // The boxed values keep their types, so 3f must not return as the integer 3. Strings such
        // as "12" and "int:5" look like other types or like the file's own notation and must still
        // come back as strings.
        object[] values = [-7, int.MaxValue, 0.1f, -1234.5f, 1e10f, 3f, float.Epsilon, "", "12", "int:5", "İı \"é\"\n<😀>", "1,5"];
        var keys = values.Select((_, index) => FormattableString.Invariant($"key {index}")).ToList();
        foreach (var (key, value) in keys.Zip(values))
        {
            // The key is only registered here; the value is then written through plain
            // Preferences. The switch picks a setter by type, and the trailing parentheses call
            // it.
            PlayerPrefsTracked.Track(key);
            (value switch
            {
                int whole => () => Preferences.SetInt(key, whole),
                float number => () => Preferences.SetFloat(key, number),
                _ => (Action)(() => Preferences.SetString(key, (string)value)),
            })();
        }

        var tracked = PlayerPrefsTracked.GetAllKeys();
        In(pushedIn, () => Sync.PushAllToGooglePlayGames());
        PlayerPrefsTracked.DeleteAll();
        // A tracked key that the cloud lacks has to vanish when the local data is replaced, while
        // the untracked one after it belongs to the device and must stay.
        PlayerPrefsTracked.SetInt("only here", 1);
        Preferences.SetInt("the device's", 1);
        In(fetchedIn, () => Sync.FetchAllFromGooglePlayGames(null, null, replaceLocal: true));

        Assert.Equal(values, keys.Select(Preferences.Store.Find));
        Assert.Equal(tracked, PlayerPrefsTracked.LoadKeys());
        Assert.Equal((false, true), (Preferences.HasKey("only here"), Preferences.HasKey("the device's")));
        // Only the date and time are compared. A culture with another calendar would change the
        // year if the stamp were formatted with it.
        Assert.Equal("2027-03-01T12:00:00", CloudSaveState.LastSync[..19]);

        void In(string culture, Action transfer)
        {
            var usual = CultureInfo.CurrentCulture;
            CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(culture);
            transfer();
            // The culture is kept through the wait because the transfer does its later work there,
            // not just in the call itself.
            game.Wait(0.3);
            CultureInfo.CurrentCulture = usual;
        }
    }

    [Fact]
    public void All_who_ask_during_a_push_share_one_more()
    {
        using var game = Alone();
        var answers = 0;
        foreach (var value in Enumerable.Range(1, 4))
        {
            PlayerPrefsTracked.SetInt("value", value);
            Sync.PushAllToGooglePlayGames(() => answers++);
        }

        game.Wait(1);

        // The first request starts a push at once and the other three share the one after it. That
        // makes two commits for four answers, and the last carries the newest value, 4.
        Assert.Equal((4, 2, "int:4"), (answers, game.Logged("Commit Success"), Save["value"]));
        Assert.False(CloudSaveState.HasUnsyncedChanges);
    }

    [Fact]
    public void A_push_that_has_timed_out_does_not_land_on_a_newer_one()
    {
        using var game = Alone();
        string? error = null;
        Switch("SavedGames.open").Delay = 60;
        PlayerPrefsTracked.SetInt("value", 1);
        Sync.PushAllToGooglePlayGames(onFail: message => error = message);
        // No error at 44 seconds and one at 46 place the time limit between them, well before the
        // late opening answers at 60.
        game.Wait(44);
        Assert.Null(error);
        game.Wait(2);
        Assert.Equal("Timed out waiting for Google Play Games.", error);
        Assert.True(game.Shows("Saving to the cloud didn't work") && CloudSaveState.HasUnsyncedChanges);

        Switch("SavedGames.open").Delay = 0;
        PlayerPrefsTracked.SetInt("value", 2);
        Sync.PushAllToGooglePlayGames();
        // The first push began 46 seconds ago, so its opening answers 14 seconds into this wait.
        // If it were still followed, its old value could replace the 2.
        game.Wait(20);

        Assert.Equal("int:2", Save["value"]);
    }

    /// <summary>
    /// The rows break the file at different depths: cut off, a value, the list or the root of the
    /// wrong kind, a number that isn't one, and a key with the wrong type. Some begin with a good
    /// entry, which must not be applied either.
    /// </summary>
    [Theory]
    [InlineData("""{"data":[{"key":"a","val":"int:1"},{"key":"b","val":""")]
    [InlineData("""{"data":[{"key":"a","val":{"int":1}}]}""")]
    [InlineData("""{"data":7}""")]
    [InlineData("""[1]""")]
    [InlineData("""{"data":[{"key":"a","val":"int:1"},{"key":"PlayerDiamond","val":"int:many"}]}""")]
    [InlineData("""{"data":[{"key":"a","val":"int:1"},{"key":"CASH_DadOravuz","val":"str:300"}]}""")]
    public void A_file_that_cannot_be_read_changes_nothing(string file)
    {
        using var game = Alone();
        PlayerPrefsTracked.SetInt("own", 1);
        CloudFolder.Current.Replace(SaveFile, Encoding.UTF8.GetBytes(file));
        List<string> errors = [];

        Sync.FetchAllFromGooglePlayGames(null, errors.Add, replaceLocal: true);
        // The second call is refused at once because the first is still running, so its error is
        // the first in the list.
        Sync.FetchAllFromGooglePlayGames(null, errors.Add, replaceLocal: true);
        game.Wait(0.3);

        Assert.Equal(["A fetch is already ", "JSON Parsing error:"], errors.Select(error => error[..19]));
        Assert.Equal((1, false), (Preferences.GetInt("own"), Preferences.HasKey("a")));
    }

    [Fact]
    public void A_change_of_many_keys_that_throws_is_taken_back()
    {
        using var game = Alone();
        PlayerPrefsTracked.SetFloat("own", 1.5f);
        var before = PlayerPrefsTracked.ToDictionary();

        Assert.Throws<IOException>(() => PlayerPrefsTracked.AllOrNothing(() =>
        {
            PlayerPrefsTracked.DeleteAll();
            PlayerPrefsTracked.SetInt("new", 1);
            throw new IOException();
        }));

        Assert.Equal(before, PlayerPrefsTracked.ToDictionary());
        // Values and the stored list of keys are compared separately, since a rollback of one
        // without the other would lose track of keys at the next load.
        Assert.Equal(before.Keys, PlayerPrefsTracked.LoadKeys());
        Assert.False(Preferences.HasKey("new"));
    }

    [Fact]
    public void The_older_managers_keep_their_own_layouts()
    {
        using var game = Alone();
        var oldest = new SceneObject("Oldest").Add<PGSCloudSaveManager>();
        var older = new SceneObject("Older").Add<PlayGamesCloudSaveManager_1>();
        // The older manager leaves these two keys out of its save, so they must still be missing
        // after the fetch, while "share" returns.
        Array.ForEach(["Firebase_Token", "MAX_UNLOCKED_DAY"], key => Preferences.SetInt(key, 1));
        Preferences.SetFloat("share", 0.5f);
        oldest.IncreaseGems();
        oldest.IncreaseLevel();
        oldest.IncreaseCoins();
        older.PushAllToGooglePlayGames_1();
        game.Wait(0.5);

        // Everything local is wiped first, so the values checked below can only have come from the
        // two cloud saves.
        Preferences.DeleteAll();
        oldest.LoadDataNow();
        game.Wait(0.5);
        Assert.Equal((50, 50, 50), (Preferences.GetInt("Coins"), Preferences.GetInt("Gems"), Preferences.GetInt("CurrentLevel")));
        older.FetchAllFromGooglePlayGames(null, null);
        game.Wait(0.5);
        Assert.Equal(0.5f, Preferences.GetFloat("share"));
        Assert.False(Preferences.HasKey("Firebase_Token") || Preferences.HasKey("MAX_UNLOCKED_DAY"));
        // Neither damaged item may make the restore throw; of the two, one is counted.
        Assert.Equal(1, older.RestoreAllPlayerPrefsFromJson("""{"items":[{"key":"a","type":"int","value":"x"},{"key":"b"}]}"""));

        // Even when the list of saves can't be fetched, the reset has to delete both the cloud
        // file and the local values.
        Switch("SavedGames.fetchAll").NextResult = "fail";
        older.DebugPrintClassifiedKeys();
        older.OnClickResetAccount();
        game.Wait(0.5);
        Assert.False(SaveFile.Exists || Preferences.HasKey("share"));
        Assert.Equal((1, 1), (game.Logged("[GAME] share (float) = \"0.5\""), game.Logged("Account successfully reset")));
    }
}
