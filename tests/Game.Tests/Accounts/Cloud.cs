/*
 * Drives the account services against a simulated store and reads back what they left in the
 * cloud. A test starts with Alone for the bare services or SignedIn for a playthrough at home,
 * then usually calls Arrives to put a rival save in the cloud and Restore to run until the game is
 * rebuilt. The services and the save file are looked up again at each use, because a restore
 * replaces live instances. State lies in the simulation's statics, such as the device clock and
 * plugin switches, so arrangements must run before the step they are to affect.
 */
using Engine.Objects;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Testing;
using Game.Accounts;
using Game.Accounts.CloudSave;
using Game.Accounts.Store;
using Game.Character.SetUp;
using Game.DayPlay.Runner;
using Game.Tests.Support;
using Simulation;
using Simulation.Accounts;

namespace Game.Tests.Accounts;

/// <summary>What the tests of the accounts share.</summary>
internal static class Cloud
{
    public static LoginHandler Handler => LoginHandler.Instance ?? throw new InvalidOperationException("No accounts.");

    public static PlayGamesManager Store => PlayGamesManager.Instance ?? throw new InvalidOperationException("No accounts.");

    public static PlayFabAutoSync Sync => PlayFabAutoSync.Instance ?? throw new InvalidOperationException("No accounts.");

    public static FileInfo SaveFile => CloudFolder.Current.SavedGame(PlayFabAutoSync.PGS_SAVE_FILE_NAME);

    /// <summary>
    /// Each read parses the file again, so a value kept by a test is a snapshot that later pushes
    /// don't change.
    /// </summary>
    public static Dictionary<string, string> Save => TrackedPrefsPackage.Read(File.ReadAllBytes(SaveFile.FullName)).ToDictionary();

    public static bool IsSettled => Handler.isStartingFetchProcessComplete && !Sync.IsSyncing && !Handler.savingAnimation.IsBusy;

    public static void GiveAccount() => SimulatedStoreServices.DeviceHasAccount = true;

    public static PluginSwitches Switch(string name) => PluginHost.FindSwitches(name);

    /// <summary>The accounts without the game around them, half a second after their start.</summary>
    public static GameHarness Alone(Action? arrange = null, string? profile = null)
    {
        // An arrange given here takes the place of GiveAccount, so a caller that also wants an
        // account must call it itself; SignedIn adds its arrange after GiveAccount instead.
        var setup = (WholeGame.Setup with { ProfileFolder = profile }).Then(arrange ?? GiveAccount);
        var game = GameHarness.StartScene("""<scene><object from="ui/accounts/services"/></scene>""", setup);
        game.Wait(0.5);
        return game;
    }

    public static Playthrough SignedIn(int day, Action? arrange = null)
    {
        var play = Playthrough.AtHome(day, arrange: GiveAccount + arrange);
        play.Game.StepUntil(() => IsSettled);
        return play;
    }

    /// <summary>Another device pushes this save a minute from now, and this one compares.</summary>
    public static void Arrives(IReadOnlyDictionary<string, string> save)
    {
        // The clock moves first, so that the pushed copy is dated well past the ten seconds by
        // which CompareTests tells a changed copy from the same one. The offset adds up over
        // repeated calls.
        GameClock.DeviceOffset += TimeSpan.FromMinutes(1);
        CloudStates.PushFromElsewhere(save);
        Store.AuthenticateUser(isSilentAutoLogin: true);
    }

    /// <summary>Does what leads to a restore, and runs until the game has been rebuilt.</summary>
    public static void Restore(this Playthrough play, Action cause)
    {
        // Taken before the cause runs, since a rebuilt game is recognised by a ready LevelManager
        // that is not this one.
        var before = LevelManager.Instance;
        cause();
        play.Player.WaitUntil(() => LevelManager.Instance is { isReady: true } runner && runner != before);
        play.Game.Wait(2);
    }

    public static void SetUpHero(this Playthrough play)
    {
        play.Game.StepUntil(() => play.Game.Shows("Choose your hero"));
        Finder.First<CharacterSelectionHandler>()?.CompleteCharacterSelection();
    }

    public static int Logged(this GameHarness game, string part) =>
        game.Log.Count(line => line.Text.Contains(part, StringComparison.Ordinal));
}
