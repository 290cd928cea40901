using Engine.Runtime;
using Engine.Testing.Journeys;
using Game.Accounts;
using Game.Accounts.CloudSave;
using Game.Accounts.Store;
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Rig.Playing;
using Simulation.Accounts;

namespace Rig.Accounts;

/// <summary>
/// Pushes and restores in turn, for a test that kills the process meanwhile. Every save has a number, which all its probe keys hold,
/// and one key that only that save has; so any mixture of two shows.
/// </summary>
public static class Churn
{
    public const string Probe = "probe.";
    public const int Probes = 200;

    /// <summary>As each begins, it makes a file named like "push 7" in the folder.</summary>
    [JourneyCommand("push and restore {count} times noting each in {folder}")]
    private static void PushAndRestore(JourneyRun run, int count, string folder)
    {
        // A restore can only do harm from the moment at which its keys are in memory and not yet on the disk.
        AwaitRest(run);
        PlayFabAutoSync.Instance?.OnFetchComplete += _ => Begin("restore", PlayerPrefsTracked.GetInt(Probe + "0"));
        for (var round = 0; round < count; round++)
        {
            AwaitRest(run);
            var number = PlayerPrefsTracked.GetInt(Probe + "0") + 1;
            PlayerPrefsTracked.DeleteKey(OwnKey(number - 1));
            Array.ForEach(KeysOf(number), key => PlayerPrefsTracked.SetInt(key, number));
            Begin("push", number);
            PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
            AwaitRest(run);

            var next = PlayerPrefsTracked.ToDictionary();
            next.Remove(OwnKey(number));
            Array.ForEach(KeysOf(number + 1), key => next[key] = FormattableString.Invariant($"int:{number + 1}"));
            GameClock.DeviceOffset += TimeSpan.FromMinutes(1);
            CloudStates.PushFromElsewhere(next);
            var before = LevelManager.Instance;
            PlayGamesManager.Instance?.AuthenticateUser(isSilentAutoLogin: true);
            run.Await(() => LevelManager.Instance != before ? null : "The game has not been rebuilt.");
        }

        void Begin(string what, int number)
        {
            GameClock.DeviceOffset += TimeSpan.FromMinutes(1);
            File.Create(Path.Combine(folder, FormattableString.Invariant($"{what} {number}"))).Dispose();
        }
    }

    /// <summary>All probe keys of the save with this number.</summary>
    public static string[] KeysOf(int number) =>
        [.. Enumerable.Range(0, Probes).Select(index => FormattableString.Invariant($"{Probe}{index}")), OwnKey(number)];

    private static string OwnKey(int number) => FormattableString.Invariant($"{Probe}only in {number}");

    private static void AwaitRest(JourneyRun run)
    {
        // The push that follows a restore begins a frame after the day stands.
        var quietFrames = 0;
        new Player(run.Game).WaitUntil(() =>
        {
            var isQuiet = LevelManager.Instance is { isReady: true } && !PlayerPrefsTracked.IsSealed
                && LoginHandler.Instance is { isStartingFetchProcessComplete: true } && PlayFabAutoSync.Instance is { IsSyncing: false };
            quietFrames = isQuiet ? quietFrames + 1 : 0;
            return quietFrames > 2;
        }, "the cloud save to come to rest");
    }
}
