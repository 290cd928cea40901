using Game.Base.Saves;

namespace Game.Accounts.CloudSave;

/// <summary>How this device's save stands to the cloud's. The keys are not tracked, so they never travel and outlast a restore.</summary>
public static class CloudSaveState
{
    private const string FreshInstallKey = "CLOUD_SAVE_FRESH_INSTALL";
    private const string LastSyncKey = "LOCAL_SAVE_TIMESTAMP";
    private const string UnsyncedKey = "CLOUD_SAVE_UNSYNCED";
    private const string PushStartedKey = "CLOUD_SAVE_PUSH_STARTED";
    private const string LegacyDismissedKey = "CLOUD_SAVE_LEGACY_PLAYFAB_DISMISSED";

    /// <summary>This install has never completed a sync.</summary>
    public static bool IsFreshInstall => Preferences.GetInt(FreshInstallKey) == 1;

    /// <summary>The stamp of the cloud copy that the device last matched.</summary>
    public static string LastSync => Preferences.GetString(LastSyncKey);

    public static bool HasUnsyncedChanges => Preferences.GetInt(UnsyncedKey) == 1;

    /// <summary>Written before the file is sent, so that a push whose end was never heard of is still known as this device's.</summary>
    public static string PushStarted => Preferences.GetString(PushStartedKey);

    // First of its stage: the others may write tracked keys.
    [RunAtStart(StartStage.BeforeFirstScene, order: -100)]
    public static void DetectFreshInstall()
    {
        if (!Preferences.HasKey(PlayerPrefsTracked.ListKey) && !Preferences.HasKey(LastSyncKey))
        {
            Preferences.SetInt(FreshInstallKey, 1);
            Preferences.Flush();
        }
    }

    /// <summary>The device is new to the cloud again, so that the next compare asks before either save gives way.</summary>
    public static void ForgetSync()
    {
        Array.ForEach([LastSyncKey, UnsyncedKey, PushStartedKey], Preferences.DeleteKey);
        Preferences.SetInt(FreshInstallKey, 1);
        Preferences.Flush();
    }

    public static void MarkPushStarted(string stamp)
    {
        Preferences.SetString(PushStartedKey, stamp);
        Preferences.Flush();
    }

    public static void MarkUnsynced() => Preferences.SetInt(UnsyncedKey, 1);

    public static void MarkSynced(string? stamp)
    {
        if (string.IsNullOrEmpty(stamp))
        {
            return;
        }

        Preferences.SetString(LastSyncKey, stamp);
        Preferences.SetInt(UnsyncedKey, 0);
        Preferences.DeleteKey(FreshInstallKey);
        Preferences.Flush();
    }

    public static void DismissLegacyPlayFabSave(string? playFabStamp) => Preferences.SetString(LegacyDismissedKey, playFabStamp);

    public static bool IsLegacyPlayFabSaveDismissed(string? playFabStamp) =>
        Preferences.HasKey(LegacyDismissedKey) && Preferences.GetString(LegacyDismissedKey) == (playFabStamp ?? "");

    /// <summary>No save from outside may write it.</summary>
    internal static bool IsDeviceKey(string key) =>
        key is PlayerPrefsTracked.ListKey or FreshInstallKey or LastSyncKey or UnsyncedKey or PushStartedKey or LegacyDismissedKey;
}
