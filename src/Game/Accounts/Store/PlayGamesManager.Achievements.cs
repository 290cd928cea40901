/*
 * Reports achievements and scores to the store and opens its screens. Most requests pass through
 * WhenSignedIn, which signs in first if needed, and through Report, which turns the SDK's task
 * into a callback. Whether an achievement is unlocked is answered from a cached set of ids; the
 * first question while signed in loads that set, and questions asked meanwhile wait in
 * _pendingAchievementChecks.
 */
using Game.Accounts.Sdks;

namespace Game.Accounts.Store;

// Achievements and leaderboards. A failure is only logged: the next resync reports everything again.
public sealed partial class PlayGamesManager
{
    public const string LEADERBOARD_HIGH_SCORE = "furthest_day";

    private const double Unlocked = 100;

    /// <summary>The store's ids, in the order that <see cref="AchievementsController"/> counts on.</summary>
    public string[] ACHIEVEMENT_IDS = [];

    /// <summary>
    /// Holds the questions asked during a load. A count above zero also means that a load is
    /// running.
    /// </summary>
    private readonly List<Action> _pendingAchievementChecks = [];

    /// <summary>None until it has been loaded.</summary>
    private HashSet<string>? _unlockedAchievementIds;

    public string GetPlayerName() => IsSignedIn() ? StoreSdk.UserName : "Guest";

    /// <summary>Without a window, and without what follows the launch's sign-in.</summary>
    public void SignIn(Action<bool> onComplete) => Report(SignInAsync(), onComplete);

    /// <summary>
    /// The index must lie inside ACHIEVEMENT_IDS, or this throws; UnlockAchievementIfLocked logs a
    /// bad index instead.
    /// </summary>
    public void UnlockAchievement(int index) => UnlockAchievement(ACHIEVEMENT_IDS[index], null);

    public void UnlockAchievement(string achievementID, Action<bool>? onComplete)
    {
        // Only a log line: the request goes on, and WhenSignedIn tries to sign in.
        if (!IsSignedIn())
        {
            EngineLog.Routine(LogKind.Warning, "[PlayGames] Not signed in.");
        }

        WhenSignedIn(() => Report(StoreSdk.ReportProgressAsync(achievementID, Unlocked), success =>
        {
            EngineLog.Info($"[PlayGames] {(success ? "✅ Achievement unlocked" : "❌ Achievement failed")}: {achievementID}");
            if (success)
            {
                // Keeps a loaded set up to date without another load. While the set is null
                // nothing is added, so that a set of one id can't pass for the full list.
                _unlockedAchievementIds?.Add(achievementID);
            }

            onComplete?.Invoke(success);
        }));
    }

    public void UnlockAchievementIfLocked(int index)
    {
        // Gives null for an index outside the array on either side, so -1 is caught as well as one
        // past the end.
        if (ACHIEVEMENT_IDS.ElementAtOrDefault(index) is not { } id)
        {
            EngineLog.Error(Invariant($"[PlayGames] Invalid achievement index {index}."));
            return;
        }

        IsAchievementUnlocked(id, isUnlocked =>
        {
            if (isUnlocked)
            {
                EngineLog.Info("[PlayGames] Achievement already unlocked, skipping: " + id);
            }
            else
            {
                UnlockAchievement(id, null);
            }
        });
    }

    /// <summary>All who ask while the list is loading share that one load.</summary>
    public void IsAchievementUnlocked(string achievementID, Action<bool> onResult)
    {
        // Signed out, there is nothing to load: the answer comes at once, from the cached set if
        // there is one and otherwise as "locked".
        if (_unlockedAchievementIds is not null || !IsSignedIn())
        {
            Answer();
            return;
        }

        _pendingAchievementChecks.Add(Answer);
        // Only the first question in the list starts a load. A second one makes the count 2 and
        // just waits.
        if (_pendingAchievementChecks.Count == 1)
        {
            LoadAchievementsAsync().Forget();
        }

        // Reads the set when it is called, not when it is queued, so a queued question sees the
        // loaded ids. A null set gives false.
        void Answer() => onResult(_unlockedAchievementIds?.Contains(achievementID) == true);
    }

    /// <summary>
    /// Unlike an unlock or a score, this does not sign in first: when signed out the steps are
    /// dropped and onComplete is not called.
    /// </summary>
    public void IncrementAchievement(string achievementID, int steps, Action<bool>? onComplete)
    {
        if (IsSignedIn())
        {
            // Adding the delegates makes one that logs first and then calls onComplete; a null
            // onComplete leaves just the log.
            Report(StoreSdk.IncrementAchievementAsync(achievementID, steps), LogResult + onComplete);
        }

        void LogResult(bool success) => EngineLog.Info(success
            ? Invariant($"[PlayGames] ✅ Achievement incremented: {achievementID} +{steps}")
            : "[PlayGames] ❌ Increment failed: " + achievementID);
    }

    public void ShowAchievements() => WhenSignedIn(StoreSdk.ShowAchievements);

    public void ShowHighScoreLeaderboard() => ShowLeaderboard(LEADERBOARD_HIGH_SCORE);

    /// <summary>Without an id, all of them.</summary>
    public void ShowLeaderboard(string? leaderboardID) =>
        WhenSignedIn(() => StoreSdk.ShowLeaderboard(string.IsNullOrEmpty(leaderboardID) ? null : leaderboardID));

    public void SubmitHighScore(long score) => SubmitScore(LEADERBOARD_HIGH_SCORE, score, null);

    public void SubmitScore(string leaderboardID, long score, Action<bool>? onComplete)
    {
        WhenSignedIn(() => Report(StoreSdk.ReportScoreAsync(leaderboardID, score), LogResult + onComplete));

        void LogResult(bool success) =>
            EngineLog.Info(success ? Invariant($"[PlayGames] ✅ Score submitted: {score}") : "[PlayGames] ❌ Score submit failed.");
    }

    private static void Report(Task<bool> request, Action<bool> onComplete)
    {
        ReportAsync().Forget();

        async Task ReportAsync() => onComplete(await request);
    }

    /// <summary>
    /// Runs the action at once or after a successful sign-in. If the sign-in fails the action is
    /// dropped, and with it any onComplete that it would have called.
    /// </summary>
    private void WhenSignedIn(Action action)
    {
        if (IsSignedIn())
        {
            action();
            return;
        }

        SignIn(success =>
        {
            if (success)
            {
                action();
            }
        });
    }

    private async Task<bool> SignInAsync()
    {
        if (IsSignedIn())
        {
            EngineLog.Info("[PlayGames] Already signed in.");
            return true;
        }

        if (await StoreSdk.AuthenticateAsync() != SignInStatus.Success)
        {
            EngineLog.Routine(LogKind.Error, "[PlayGames] ❌ Sign-in failed.");
            return false;
        }

        EngineLog.Info("[PlayGames] ✅ Signed in: " + StoreSdk.UserName);
        return true;
    }

    private async Task LoadAchievementsAsync()
    {
        // A null list leaves the set null, so the waiting questions get "locked" and the next
        // question tries to load again.
        if (await StoreSdk.LoadAchievementsAsync() is { } achievements)
        {
            _unlockedAchievementIds = [.. achievements.Where(achievement => achievement.Completed).Select(achievement => achievement.Id)];
            EngineLog.Info(Invariant($"[PlayGames] Loaded achievements: {_unlockedAchievementIds.Count} unlocked."));
        }
        else
        {
            EngineLog.Warning("[PlayGames] Could not load achievements — treating as locked.");
        }

        // Copied and cleared before any check runs: a check may ask again, and after a failed load
        // that question must find the list empty to start a new load.
        var checks = _pendingAchievementChecks.ToArray();
        _pendingAchievementChecks.Clear();
        Array.ForEach(checks, check => check());
    }
}
