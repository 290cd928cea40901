/*
 * Lets journeys set the cloud's state, give the device an account, push and compare saves, and
 * check what was stored. The cloud is a folder, and a device is a profile folder, so a second
 * device is a second profile pointed at the same cloud. A journey typically pushes on one device,
 * switches, compares, and then reads the saved package straight from the folder.
 */
using Engine.Testing.Journeys;
using Game.Accounts;
using Game.Accounts.CloudSave;
using Game.Accounts.Store;
using Game.Base.Saves;
using Simulation.Accounts;

namespace Rig.Accounts;

/// <summary>How journeys get a cloud, an account and a second device.</summary>
internal static class CloudCommands
{
    private const string DevicesFolder = "devices";

    [JourneyCommand("set the cloud to {state}")]
    private static void SetCloud(JourneyRun run, CloudState state) => run.Arrange(() => CloudStates.Set(state));

    [JourneyCommand("give this device an account")]
    private static void GiveAccount(JourneyRun run) => run.Arrange(() => SimulatedStoreServices.DeviceHasAccount = true);

    /// <summary>As at a launch.</summary>
    [JourneyCommand("compare with the cloud")]
    private static void Compare(JourneyRun run) => run.Arrange(() => PlayGamesManager.Instance?.AuthenticateUser(isSilentAutoLogin: true));

    [JourneyCommand("push to the cloud")]
    private static void Push(JourneyRun run) => run.Arrange(() => PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly());

    /// <summary>Quits, and goes on with a profile of that name that shares the cloud. The journey's first profile is "first".</summary>
    [JourneyCommand("switch to device {name}")]
    private static void SwitchDevice(JourneyRun run, string name)
    {
        // The session ends before its setup is replaced, so the next profile starts afresh.
        run.Stop();
        var profile = new DirectoryInfo(run.Setup.ProfileFolder ?? "");
        // Finds the first profile from whichever one is current, so that switches don't nest: from
        // "p/devices/tablet" it goes two levels up to "p", while "p" itself has no parent named
        // "devices" and stays.
        var first = profile.Parent is { Name: DevicesFolder, Parent: { } above } ? above.FullName : profile.FullName;
        // The cloud lies under the first profile for each device, which is what makes them share
        // it. Going back to a name used before finds its folder and saves again, as
        // CreateDirectory accepts one that exists.
        run.Configure(setup => setup.Then(() => CloudFolder.Current.Location = Path.Combine(first, "cloud")) with
        {
            ProfileFolder = name == "first" ? first : Directory.CreateDirectory(Path.Combine(first, DevicesFolder, name)).FullName,
        });
    }

    /// <summary>
    /// Waits, since a push may still be under way; null ends the wait and a text says what is
    /// missing. The stored value carries a type prefix, which is stripped before comparing, but the
    /// message shows it as stored.
    /// </summary>
    [JourneyCommand("expect {key} in the cloud is {value}")]
    private static void ExpectInCloud(JourneyRun run, string key, string value) => run.Await(() =>
        ReadCloud().GetValueOrDefault(key) is var found && PlayerPrefsTracked.StripTypePrefix(found) != value
            ? $"The cloud has {found ?? "nothing"} under {key}."
            : null);

    /// <summary>
    /// Without a saved file the result is empty, so a key then counts as absent instead of failing
    /// the read.
    /// </summary>
    private static Dictionary<string, string> ReadCloud() =>
        CloudFolder.Current.SavedGame(PlayFabAutoSync.PGS_SAVE_FILE_NAME) is { Exists: true } file
            ? TrackedPrefsPackage.Read(File.ReadAllBytes(file.FullName)).ToDictionary()
            : [];
}
