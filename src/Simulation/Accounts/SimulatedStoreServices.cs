using Engine.Net;
using Engine.Plugins;
using Game.Accounts.Sdks;
using Simulation.Plugins;

namespace Simulation.Accounts;

/// <summary>
/// The store's game services. A device has no account until the player has once agreed in the window, so a newcomer's silent sign-in
/// fails without being cancelled and no window follows. Next results: "cancel" for a sign-in, "fail" for any request.
/// </summary>
[PluginClass(StoreSdk.ClassName)]
public sealed class SimulatedStoreServices : AccountPlugin
{
    private const string MemoryName = "store-account";

    [Quiet]
    public bool IsAuthenticated { get; private set; }

    internal static bool DeviceHasAccount
    {
        get => Phone.Memory.Read<Account>(MemoryName) is { IsOnDevice: true };
        set => Phone.Memory.Write(MemoryName, new Account(value));
    }

    public void Activate(bool debugLog)
    {
    }

    public string GetUserName() => IsAuthenticated ? SignInWindow.MemberName : "";

    public void Authenticate(PluginListener listener)
    {
        var next = Switches.TakeNextResult();
        Reply(listener, () => next == Cancel ? SignInStatus.Canceled
            : next == Fail || !DeviceHasAccount ? SignInStatus.InternalError
            : SignIn());
    }

    public void ManuallyAuthenticate(PluginListener listener) =>
        AskToSignIn(listener, "store", SignIn, SignInStatus.Canceled, SignInStatus.InternalError);

    public void ReportProgress(string id, double progress, PluginListener listener) =>
        Record(listener, records => records.Progress, id, before => Math.Max(before, (long)progress));

    public void IncrementAchievement(string id, int steps, PluginListener listener) =>
        Record(listener, records => records.Progress, id, before => before + steps);

    public void ReportScore(string leaderboard, long score, PluginListener listener) =>
        Record(listener, records => records.Scores, leaderboard, before => Math.Max(before, score));

    public void LoadAchievements(PluginListener listener)
    {
        var works = Works();
        ReplyFromCloud(listener, () => works ? Cloud.Read<PlayerRecords>().ToAchievements() : null, failure: null);
    }

    public void ShowAchievements() => RecordsWindow.ShowAchievements();

    /// <summary>The game has one board.</summary>
    public void ShowLeaderboard(string? id) => RecordsWindow.ShowLeaderboard();

    /// <summary>As when the player takes the account off the device in the system's settings.</summary>
    internal void RemoveAccount()
    {
        DeviceHasAccount = false;
        IsAuthenticated = false;
    }

    private SignInStatus SignIn()
    {
        if (!DeviceHasAccount)
        {
            DeviceHasAccount = true;
        }

        IsAuthenticated = true;
        return SignInStatus.Success;
    }

    private bool Works() => Switches.TakeNextResult() != Fail && IsAuthenticated && Reachability.IsOnline;

    private void Record(PluginListener listener, Func<PlayerRecords, Dictionary<string, long>> tableOf, string id, Func<long, long> change)
    {
        var works = Works();
        ReplyFromCloud(listener, () => works && Store(), failure: false);

        bool Store()
        {
            var records = Cloud.Read<PlayerRecords>();
            var before = tableOf(records).GetValueOrDefault(id);
            if (change(before) != before)
            {
                tableOf(records)[id] = change(before);
                Cloud.Write(records);
            }

            return true;
        }
    }

    private sealed record Account(bool IsOnDevice);
}

/// <summary>What the store keeps of the player, by the id of an achievement or a leaderboard.</summary>
internal sealed class PlayerRecords
{
    private const long Complete = 100;

    public Dictionary<string, long> Progress { get; set; } = [];

    public Dictionary<string, long> Scores { get; set; } = [];

    public bool HasEarned(string id) => Progress.GetValueOrDefault(id) >= Complete;

    public StoreAchievement[] ToAchievements() => [.. Progress.Keys.Select(id => new StoreAchievement(id, HasEarned(id)))];
}
