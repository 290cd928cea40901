/*
 * Wraps the static calls of the store's game-services plug-in. Requests with an answer go through
 * `SdkCall.Ask` and `OrWhenLate`, so a refusal or a silence past the time limit comes back as an
 * ordinary failure value. Calls without an answer go through `SdkCall.Send`, which swallows a
 * refusal.
 */
namespace Game.Accounts.Sdks;

public enum SignInStatus
{
    Success,
    InternalError,
    Canceled,
}

public sealed record StoreAchievement(string Id, bool Completed);

/// <summary>The store's game services: the player, achievements and leaderboards. Every answer comes on the main thread.</summary>
public static class StoreSdk
{
    public const string ClassName = "com.google.games.PlayGames";

    /// <summary>
    /// Asks the plug-in anew at each read; a refusal reads as false.
    /// </summary>
    public static bool IsAuthenticated => SdkCall.Fact<bool>(ClassName, "isAuthenticated");

    public static string UserName => SdkCall.Fact<string>(ClassName, "getUserName") ?? "";

    public static void Activate(bool debugLog) => SdkCall.Send(ClassName, "activate", debugLog);

    /// <summary>Never shows a window.</summary>
    public static Task<SignInStatus> AuthenticateAsync() => SignInAsync("authenticate");

    public static Task<SignInStatus> ManuallyAuthenticateAsync() => SignInAsync("manuallyAuthenticate");

    /// <param name="id">The achievement.</param>
    /// <param name="progress">100 unlocks it.</param>
    public static Task<bool> ReportProgressAsync(string id, double progress) => ReportAsync("reportProgress", id, progress);

    public static Task<bool> IncrementAchievementAsync(string id, int steps) => ReportAsync("incrementAchievement", id, steps);

    public static Task<bool> ReportScoreAsync(string leaderboard, long score) => ReportAsync("reportScore", leaderboard, score);

    /// <summary>None on failure.</summary>
    public static Task<StoreAchievement[]?> LoadAchievementsAsync() =>
        SdkCall.Ask<StoreAchievement[]?>(ClassName, "loadAchievements", null).OrWhenLate(null);

    /// <summary>
    /// Returns nothing, so the caller does not learn whether the plug-in refused.
    /// </summary>
    public static void ShowAchievements() => SdkCall.Send(ClassName, "showAchievements");

    /// <summary>Without an id, all of them.</summary>
    public static void ShowLeaderboard(string? id) => SdkCall.Send(ClassName, "showLeaderboard", id);

    /// <summary>
    /// `InternalError` stands for a refusal, a late answer and the plug-in's own error alike. The
    /// limit of 45 seconds starts again as long as an overlay is open, so a player at a sign-in
    /// window is not cut off.
    /// </summary>
    private static Task<SignInStatus> SignInAsync(string method) =>
        SdkCall.Ask(ClassName, method, SignInStatus.InternalError).OrWhenLate(SignInStatus.InternalError);

    /// <summary>
    /// False also covers a refusal and a late answer. After a timeout it does not prove that the
    /// report failed, since the call had already been made.
    /// </summary>
    private static Task<bool> ReportAsync(string method, params object?[] args) =>
        SdkCall.Ask(ClassName, method, false, args).OrWhenLate(false);
}
