/*
 * Exercises CooldownClock against a simulated server and a device clock that the tests shift
 * through GameClock and a faked Date header. Each test starts a game without a scene, calls Sync,
 * then lets frames pass, because the answer comes in later and IsTrusted turns true only with it.
 * Until then UtcNow is simply the device's time.
 */
using System.Globalization;
using Engine.Runtime;
using Engine.Testing;
using Game.Accounts;
using Game.Base.Clock;
using Rig.Backend;
using Simulation;
using Simulation.Backend;

namespace Game.Tests.Shell.Boot;

public sealed class TrustedClockTests
{
    /// <summary>From now on the device's clock is so many seconds ahead of the server's, whose answers are errors with a date.</summary>
    internal static void RunDeviceFast(GameHarness game, double seconds) => game.Backend.Map("time", "/Client/GetTime", context =>
    {
        context.Response.StatusCode = 405;
        // The "r" format writes whole seconds, so up to a second is cut off the server's time; the
        // first test's tolerance of 1.1 allows for that.
        context.Response.Headers.Date = Session.Find<LocalBackend>()?.Now.AddSeconds(-seconds).ToString("r", CultureInfo.InvariantCulture);
        return Task.CompletedTask;
    });

    [Fact]
    public void After_a_sync_the_servers_time_counts_and_goes_on_while_game_time_stands()
    {
        using var game = Start();
        RunDeviceFast(game, 600);
        var syncs = 0;
        CooldownClock.OnSynced += () => syncs++;
        Assert.Equal((false, GameClock.DeviceUtc), (CooldownClock.IsTrusted, CooldownClock.UtcNow));

        CooldownClock.Sync();
        // Time is stopped before the answer is handled. If the synced clock stood still with it,
        // the five seconds waited would widen the gap from 600 to about 605.
        GameClock.Scale = 0f;
        game.Wait(5);

        Assert.Equal((true, 1), (CooldownClock.IsTrusted, syncs));
        Assert.Equal(600, (GameClock.DeviceUtc - CooldownClock.UtcNow).TotalSeconds, tolerance: 1.1);
        // ToDeviceLocal puts the 600 seconds back on, so a moment one trusted hour ahead also
        // reads as one hour ahead on the device's own clock.
        Assert.Equal(
            3600, (CooldownClock.ToDeviceLocal(CooldownClock.UtcNow.AddHours(1)) - GameClock.DeviceLocal).TotalSeconds, tolerance: 0.01);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Setting_the_device_clock_skips_no_wait_but_time_away_counts(bool onTheMachinesClock)
    {
        var setup = WholeGame.Setup with { Scene = null };
        using var game = GameHarness.Start(onTheMachinesClock ? setup with { DeviceTime = null } : setup);
        var start = GameClock.DeviceUtc;
        // On the machine's clock the test stays away for no time; on the simulated one it is away
        // for two hours. The device then reads 8 hours later, of which only the 2 away count as
        // trusted.
        var hoursAway = onTheMachinesClock ? 0 : 2;

        GameClock.DeviceOffset = TimeSpan.FromHours(6);
        game.Pause();
        game.Resume(afterSeconds: hoursAway * 3600);
        CooldownClock.Sync();
        game.StepUntil(() => CooldownClock.IsTrusted);

        Assert.Equal(hoursAway + 6, (GameClock.DeviceUtc - start).TotalHours, tolerance: 0.05);
        Assert.Equal(hoursAway, (CooldownClock.UtcNow - start).TotalHours, tolerance: 0.05);
    }

    [Fact]
    public void It_asks_once_in_fifteen_seconds_unless_forced_and_never_twice_at_a_time()
    {
        using var game = Start();
        int RequestsAfter(double seconds, bool force)
        {
            game.Wait(seconds);
            CooldownClock.Sync(force);
            CooldownClock.Sync(force);
            game.Step(5);
            return game.Backend.Requests.Count(request => !request.Contains("diff") && !request.Contains("remote-values"));
        }

        // The calls run from left to right and the count adds up. The second Sync of a pair finds
        // the first still under way, so a pair sends one request at most; 5 and 14 seconds after a
        // request are too soon, and one more second passes the fifteen.
        Assert.Equal(
            [1, 1, 2, 2, 3],
            [RequestsAfter(0, false), RequestsAfter(5, false), RequestsAfter(0, true), RequestsAfter(14, false), RequestsAfter(1, false)]);
    }

    [Fact]
    public void A_lost_answer_of_the_account_server_blocks_no_later_sync()
    {
        using var game = Start();
        AccountBackend.IsSignedIn = true;
        game.Backend.Set("time", Fault.Stalled);

        CooldownClock.Sync();
        // Long enough for both the account server and the Date header to be given up, and also
        // past the fifteen-second limit, so the plain Sync below may ask again.
        game.Wait(20.5);
        Assert.False(CooldownClock.IsTrusted);
        Assert.Collection(game.Log.TakeLast(2),
            line => Assert.EndsWith("-- trying the Date header.", line.Text, StringComparison.Ordinal),
            line => Assert.EndsWith("-- will retry.", line.Text, StringComparison.Ordinal));

        game.Backend.ClearFaults();
        CooldownClock.Sync();
        game.Wait(1);
        Assert.Contains(game.Log, line => line.Text.StartsWith("[CooldownClock] Synced from PlayFab GetTime: ", StringComparison.Ordinal));
    }

    private static GameHarness Start() => GameHarness.Start(WholeGame.Setup with { Scene = null });
}
