/*
 * Checks that a day's environment packs are fetched ahead of need, one at a time and without
 * repeats. Start publishes two packs; WarmAsync then takes the day's own labels and the background
 * ones, while WarmCurrentAsync is the call a day build makes. Download counts, log lines and the
 * pending list show what happened.
 */
using Engine.Content;
using Game.Content.Downloads;
using Game.Content.Environments;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Content;

public sealed class EnvironmentPrefetchTests : ContentHostTest
{
    /// <summary>
    /// The empty label is there to be passed over, and "Absent" is not published, so it stands for
    /// a pack the catalog lacks.
    /// </summary>
    private readonly AddressableBundleData _day = new() { label = ["", "Now", "Absent"], backgroundLabel = ["Next"] };

    protected override void Start()
    {
        base.Start();
        // 1,572,864 characters are 1.5 times 1,048,576, which gives the "1.5 MB" expected in the
        // log.
        Host.Publish("now", ["Common_Env_Now"], ("now.txt", new string('x', 1_572_864)));
        Host.Publish("next", ["Common_Env_Next"], ("next.txt", "next"));
        Announce();
    }

    [Fact]
    public void Packs_are_fetched_once_however_many_ask_and_one_at_a_time()
    {
        Start();
        Game.Backend.Set("bundles", Fault.Slow(2));
        var warming = Task.WhenAll(EnvironmentPrefetch.WarmAsync(_day), EnvironmentPrefetch.WarmAsync(_day));
        Game.Wait(1);
        // Two calls are running and two packs are wanted, yet only one request may have gone out
        // so far.
        Assert.Equal(1, Downloads("now") + Downloads("next"));

        Game.Finish(warming);
        Game.Finish(EnvironmentPrefetch.WarmAsync(_day));
        Assert.Equal((1, 1), (Downloads("now"), Downloads("next")));
        Assert.Equal(1, Logged("current pack 'Common_Env_Now': 1.5 MB to fetch"));
        Assert.Equal(1, Logged("'Common_Env_Absent': not in the catalog"));
        // The absent pack is tracked as well. Sorting makes the comparison independent of the
        // order of tracking.
        Assert.Equal(["Common_Env_Absent", "Common_Env_Next", "Common_Env_Now"], PendingDownloads.Tracked.Order(StringComparer.Ordinal));

        Game.Restart();
        Game.Finish(EnvironmentPrefetch.WarmAsync(_day));
        Assert.Equal(2, Logged("ALREADY ON DISK"));
    }

    [Fact]
    public void A_failed_pack_frees_the_gate_and_is_tried_again_by_the_next_call()
    {
        Start();
        Game.Backend.Set("bundles", Fault.ServerError, only: "now");
        Game.Finish(EnvironmentPrefetch.WarmAsync(_day));
        Assert.Equal(1, Logged("'Common_Env_Now': download did not finish (Failed)."));
        Assert.Equal(1, Logged("next pack 'Common_Env_Next': DONE"));

        Game.Backend.ClearFaults();
        Game.Finish(EnvironmentPrefetch.WarmAsync(_day));
        // A size of 0 means that nothing is left to fetch, so the second call did bring the pack
        // in.
        Assert.Equal(0, Game.Finish(ContentSystem.Size("Common_Env_Now").Task));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void A_day_build_waits_for_the_pack_that_the_background_is_fetching()
    {
        Start();
        Game.Backend.Set("bundles", Fault.Stalled, only: "now");
        var background = EnvironmentPrefetch.WarmAsync(_day);
        // The callback fails the test if it is called, so the build may only wait for the
        // background's fetch and not report one of its own.
        var build = EnvironmentPrefetch.WarmCurrentAsync(_day, _ => Assert.Fail("It has no download of its own."), waitIfRunning: true);
        Game.Wait(5);
        Assert.False(build.IsCompleted);

        Game.Backend.ClearFaults();
        Game.Finish(Task.WhenAll(build, background));
        Assert.Equal(1, Downloads("now"));
    }
}
