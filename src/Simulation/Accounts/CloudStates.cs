using System.Globalization;
using Engine.Plugins;
using Engine.Runtime;
using Game.Accounts.CloudSave;
using Game.Accounts.Sdks;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Stats;
using Game.Shell.Home;

namespace Simulation.Accounts;

/// <summary>What a tester or a journey can find in the cloud at the next compare.</summary>
public enum CloudState
{
    Empty,

    /// <summary>Day 12, and this device has never synced.</summary>
    NewDevice,

    /// <summary>Three days further, and nothing is unsynced here.</summary>
    Newer,

    /// <summary>Three days further in the main story, and behind in a side story, which this device is given.</summary>
    Mixed,

    /// <summary>The service fails every request.</summary>
    Unreadable,

    /// <summary>No saved game, and an account with a legacy save of day 9 with 40 gems.</summary>
    Legacy,

    ZeroBytes,
    Cut,
    WrongTypes,
    Enormous,
    FromTheFuture,
    NewerVersion,
}

/// <summary>Writes those states. Each also puts the store's account on the device, so that the next silent sign-in succeeds.</summary>
public static class CloudStates
{
    private const int DaysFurther = 3;

    private static CloudFolder Cloud => CloudFolder.Current;

    private static FileInfo SaveFile => Cloud.SavedGame(PlayFabAutoSync.PGS_SAVE_FILE_NAME);

    private static DateTime Now => GameClock.DeviceUtc;

    public static void Set(CloudState state)
    {
        SimulatedStoreServices.DeviceHasAccount = true;
        PluginHost.Simulated<SimulatedSavedGames>().IsDown = state == CloudState.Unreadable;
        var further = SaveAt(Rurav.Marvane.SavedDay() + DaysFurther, gems: 75);
        switch (state)
        {
            case CloudState.Empty or CloudState.Legacy:
                SetEmpty(withLegacySave: state == CloudState.Legacy);
                break;
            case CloudState.NewDevice:
                Cloud.Replace(SaveFile, FileOf(SaveAt(12, gems: 75), Now.AddHours(-1)));
                CloudSaveState.ForgetSync();
                break;
            case CloudState.Mixed:
                var sideDay = RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, Rurav.DadOravuz);
                PlayerPrefsTracked.SetInt(sideDay, Math.Max(2, PlayerPrefsTracked.GetInt(sideDay)));
                var others = further.Where(pair => !pair.Key.EndsWith(nameof(Rurav.DadOravuz), StringComparison.Ordinal));
                ChangeSinceLastSync(FileOf(others.ToDictionary(), Now));
                break;
            case not CloudState.Unreadable:
                ChangeSinceLastSync(ChangedFile(state, further));
                break;
        }
    }

    /// <summary>As if another device had pushed these keys just now.</summary>
    public static void PushFromElsewhere(IReadOnlyDictionary<string, string> save) => Cloud.Replace(SaveFile, FileOf(save, Now));

    private static byte[] ChangedFile(CloudState state, Dictionary<string, string> save) => state switch
    {
        CloudState.ZeroBytes => [],
        CloudState.Cut => FileOf(save, Now)[..200],
        CloudState.WrongTypes => FileOf(new Dictionary<string, string>(save) { [SaveKey.CurrentDay] = "str:40" }, Now),
        CloudState.Enormous => FileOf(new Dictionary<string, string>(save) { ["ballast"] = "str:" + new string('x', 20 << 20) }, Now),
        CloudState.FromTheFuture => FileOf(save, Now.AddYears(30)),
        CloudState.NewerVersion => FileOf(SaveAt(900, gems: 75), Now),
        _ => FileOf(save, Now),
    };

    private static void ChangeSinceLastSync(byte[] file)
    {
        Cloud.Replace(SaveFile, file);
        CloudSaveState.MarkPushStarted("");
        CloudSaveState.MarkSynced(Stamp(Now.AddHours(-1)));
    }

    private static void SetEmpty(bool withLegacySave)
    {
        Cloud.SavedGames.Create();
        SaveFile.Delete();
        CloudSaveState.ForgetSync();
        var accounts = new PlayerAccounts();
        if (withLegacySave)
        {
            var id = PlayerAccounts.NewId();
            accounts.AccountOfMember[nameof(LoginProvider.Google)] = id;
            accounts.UserData[id] = new(SaveAt(9, gems: 40)) { [SaveKey.SaveStamp] = "str:" + Stamp(Now.AddYears(-1)) };
        }

        Cloud.Write(accounts);
    }

    /// <summary>This device's save, as it would be on that day of the main story.</summary>
    private static Dictionary<string, string> SaveAt(int day, int gems)
    {
        var save = PlayerPrefsTracked.ToDictionary();
        string[] ofTheOldDay = ["current_s_day", "LAST_CHOSEN_RURAV", SaveKey.MaxUnlockedDay, "RuravProgress.MaxDay.Marvane"];
        Array.ForEach(ofTheOldDay, key => save.Remove(key));
        Array.ForEach([HeroKeys.HeroIsSetUp, HomeKeys.Initialized, HomeKeys.Intro], key => save[key] = "int:1");
        save.TryAdd(HeroKeys.SelectedCharacter, "str:" + nameof(BodyType.AFRICAN));
        save[SaveKey.SelectedRurav] = "str:" + nameof(Rurav.Marvane);
        save[SaveKey.CurrentDay] = FormattableString.Invariant($"int:{day}");
        save[GemBalance.DIAMOND_PREFS_KEY] = FormattableString.Invariant($"int:{gems}");
        return save;
    }

    private static byte[] FileOf(IReadOnlyDictionary<string, string> save, DateTime utc) => TrackedPrefsPackage.Of(save, utc).ToBytes();

    private static string Stamp(DateTime utc) => utc.ToString("o", CultureInfo.InvariantCulture);
}
