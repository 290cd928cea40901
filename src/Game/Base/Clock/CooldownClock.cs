using System.Globalization;
using Engine.Net;

namespace Game.Base.Clock;

/// <summary>
/// The time that real waits are measured with: the server's, carried on by the process's own clock, so that setting the device's
/// clock shortens nothing. Until the first sync it is the device's, and <see cref="IsTrusted"/> says so.
/// </summary>
public static class CooldownClock
{
    /// <summary>The accounts' server, whose every answer carries the date.</summary>
    public const string TimeUrl = "https://accounts.marvane.invalid/Client/GetTime";

    private const double ThrottleSeconds = 15;
    private const double RequestSeconds = 10;

    public static event Action? OnSynced
    {
        add => Clock.Synced += value;
        remove => Clock.Synced -= value;
    }

    public static bool IsTrusted => Clock.trusted;

    public static DateTime UtcNow =>
        IsTrusted ? Clock.serverUtcAtSync.AddSeconds(GameClock.RealNow - Clock.realtimeAtSync) : GameClock.DeviceUtc;

    /// <summary>Asks the signed-in account for the time; none while nobody is signed in.</summary>
    public static Func<Task<DateTime>>? AccountTime
    {
        get => Clock.AccountTime;
        set => Clock.AccountTime = value;
    }

    private static State Clock => Session.State<State>();

    /// <summary>What the device's own clock will show at that instant.</summary>
    public static DateTime ToDeviceLocal(DateTime utc) => GameClock.DeviceLocal + (utc - UtcNow);

    /// <summary>Cheap enough for every frame: it asks at most once in 15 s unless forced, and never twice at a time.</summary>
    public static void Sync(bool force = false)
    {
        if (!Clock.syncInFlight && (force || GameClock.HasReached(ClockKind.Real, Clock.lastAttemptRealtime + ThrottleSeconds)))
        {
            Clock.lastAttemptRealtime = GameClock.RealNow;
            Clock.syncInFlight = true;
            SyncAsync().Forget();
        }
    }

    [RunAtStart(StartStage.Reset)]
    public static void ResetStatics()
    {
        Clock.Synced = null;
        Clock.trusted = false;
        Clock.syncInFlight = false;
        Clock.lastAttemptRealtime = double.NegativeInfinity;
    }

    private static async Task SyncAsync()
    {
        if (AccountTime is { } ask && await AskAccountAsync(ask) is { } accountTime)
        {
            Apply(accountTime, "PlayFab GetTime");
        }
        else if (await ReadDateHeaderAsync() is { } headerTime)
        {
            Apply(headerTime, "PlayFab Date header");
        }
        else
        {
            Clock.syncInFlight = false;
            EngineLog.Warning("[CooldownClock] Could not read the server time -- will retry.");
        }
    }

    private static async Task<DateTime?> AskAccountAsync(Func<Task<DateTime>> ask)
    {
        try
        {
            return await ask().Within(RequestSeconds);
        }
        catch (Exception failure)
        {
            EngineLog.Warning($"[CooldownClock] GetTime failed ({failure.Message}) -- trying the Date header.");
            return null;
        }
    }

    // Any answer will do, an error too: they all carry the date.
    private static async Task<DateTime?> ReadDateHeaderAsync()
    {
        var answer = await Http.SendAsync(HttpRequest.Head(TimeUrl, RequestSeconds));
        const DateTimeStyles AsUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        return DateTime.TryParseExact(answer.Header("Date"), "r", CultureInfo.InvariantCulture, AsUtc, out var time) ? time : null;
    }

    private static void Apply(DateTime serverTime, string source)
    {
        var utc = serverTime.Kind == DateTimeKind.Local ? serverTime.ToUniversalTime() : DateTime.SpecifyKind(serverTime, DateTimeKind.Utc);
        Clock.serverUtcAtSync = utc;
        Clock.realtimeAtSync = GameClock.RealNow;
        Clock.trusted = true;
        Clock.syncInFlight = false;
        EngineLog.Info(Invariant(
            $"[CooldownClock] Synced from {source}: {utc:o} (device clock is off by {(GameClock.DeviceUtc - utc).TotalSeconds:0}s)."));
        Clock.Synced?.Invoke();
    }

    private sealed class State
    {
        public DateTime serverUtcAtSync;
        public double realtimeAtSync;
        public bool trusted;
        public bool syncInFlight;
        public double lastAttemptRealtime = double.NegativeInfinity;
        public Action? Synced;
        public Func<Task<DateTime>>? AccountTime;
    }
}
