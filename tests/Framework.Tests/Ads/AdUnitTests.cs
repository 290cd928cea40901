/*
 * Drives an ad unit controller through loading, retrying and showing, with one fake provider in
 * place of an ad SDK. The constructor hands that provider to the unit and writes the unit's events
 * into a single list, so tests can compare their order. A test sets how loads will end, calls
 * Prepare or Show, lets game time pass, and ends a show itself by reporting Finished. Retry waits
 * are read from the start times the provider noted.
 */
using Engine.Testing;
using Kestrum.Advertisements;
using Kestrum.Advertisements.Selectors;

namespace Framework.Tests.Ads;

public sealed class AdUnitTests : IDisposable
{
    private readonly GameHarness _game = FrameworkRun.Start();
    private readonly FakeProvider<IRewardedAdResult> _provider = new(NewResult);
    private readonly Unit _unit = new();
    private readonly List<string> _events = [];

    public AdUnitTests()
    {
        // Field initialisers run before this body, so a game is already running when the unit gets
        // its provider. A failed show leaves two entries, ShowFailed and then Failed with the
        // reason, because Finished is raised for it too.
        _unit.Initialize([_provider], new PatternSelector<IRewardedAdResult>());
        _unit.Ready += () => _events.Add("Ready");
        _unit.ShowFailed += () => _events.Add("ShowFailed");
        _unit.Finished += result => _events.Add(result.WasSuccess ? "Finished" : $"Failed: {result.ErrorDescription}");
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_unit_tells_which_provider_is_ready_also_by_what_it_derives_from()
    {
        _unit.Prepare();
        _game.StepUntil(() => _provider.IsReady);

        // The fake derives from StateEventBase, so that base finds it only while derived types
        // count; its exact type is found without them.
        Assert.True(_unit.IsProviderReady<StateEventBase>());
        Assert.False(_unit.IsProviderReady<StateEventBase>(includeDerived: false));
        Assert.True(_unit.IsProviderReady(_provider.GetType(), includeDerived: false));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1)]
    [InlineData(0, true)]
    public void Failed_loads_wait_twice_as_long_each_time_up_to_a_ceiling_even_for_a_caller_who_keeps_asking(
        double loadSeconds, bool isBroken = false)
    {
        _provider.HasFill = false;
        _provider.IsBroken = isBroken;
        _provider.LoadSeconds = loadSeconds;
        // This handler asks again as soon as a load fails, which must not shorten the wait. The
        // nine gaps add up to 383 seconds and the next load would come 128 later, so 400 seconds
        // hold ten loads.
        _unit.PrepareFailed += _unit.Prepare;

        _unit.Prepare();
        _game.Wait(400);

        Assert.Equal([1, 2, 4, 8, 16, 32, 64, 128, 128], Gaps());
    }

    [Fact]
    public void An_ad_that_loads_resets_the_wait()
    {
        _provider.HasFill = false;
        _unit.Prepare();
        // Loads start at about 0, 1.1 and 3.2 seconds, so the wait has grown to 4 by now. Without
        // a reset, the gaps measured at the end would go on from there instead of starting at 1.
        _game.Wait(5);
        _provider.HasFill = true;
        _game.StepUntil(() => _unit.IsReady);
        _provider.Loads.Clear();
        _provider.HasFill = _provider.IsReady = false;

        _game.Step();
        _unit.Prepare();
        _game.Wait(4);

        Assert.Equal([1, 2], Gaps());
    }

    [Fact]
    public void A_unit_without_providers_fails_once_for_each_request_and_does_not_recurse()
    {
        var failures = 0;
        _unit.Deinitialize();
        _unit.PrepareFailed += () => failures++;
        _unit.PrepareFailed += _unit.Prepare;

        _unit.Prepare();
        _game.Wait(10);
        _unit.Show();

        // One failure belongs to Prepare and one to Show; the Prepare calls made by the handler
        // add none.
        Assert.Equal(2, failures);
        Assert.Equal(["ShowFailed", "Failed: No provider available"], _events);
    }

    [Fact]
    public void A_show_waits_for_a_quick_load_and_gives_up_on_a_slow_one_which_serves_the_next_show()
    {
        _provider.LoadSeconds = 2;
        _unit.Show();
        _game.Wait(1.6);
        Assert.Equal(["ShowFailed", "Failed: Show prepare timed out after 1500ms"], _events);

        // The load outlives the show that gave up at 1.5 seconds and ends at 2, so the next show
        // is served by it: one load, one show.
        _game.Wait(10);
        _unit.Show();
        Assert.Equal((1, 1), (_provider.Loads.Count, _provider.Shows));

        _provider.Report(AdState.Finished);
        _provider.LoadSeconds = 1;
        _unit.Show();
        _game.Wait(1.1);
        Assert.Equal(2, _provider.Shows);
    }

    [Fact]
    public void A_show_that_takes_over_from_a_running_prepare_ends_once()
    {
        _provider.LoadSeconds = 2;
        _unit.Prepare();
        _unit.Show();
        _game.StepUntil(() => _unit.IsShowing);
        _provider.Report(AdState.Finished);

        Assert.Equal("Finished", Assert.Single(_events, name => name != "Ready"));
        Assert.Contains(_game.Log, line => line.Text.Contains("Ignoring stale prepare result", StringComparison.Ordinal));
    }

    [Fact]
    public void A_second_show_is_ignored_and_its_callback_gets_the_first_ones_result_once()
    {
        List<IRewardedAdResult> results = [];
        _provider.IsReady = true;
        _unit.Show(results.Add, "first");
        _unit.Show(results.Add, "second");

        _provider.Report(AdState.Finished);
        _provider.Report(AdState.Finished);

        Assert.Equal(1, _provider.Shows);
        Assert.Equal(["first", "first"], results.Select(result => result.Placement));
        Assert.Equal(_provider.GetType(), results[0].ProviderType);
        Assert.Equal(["Finished"], _events);
    }

    [Fact]
    public void A_show_that_begins_in_the_callback_of_another_has_an_end_of_its_own()
    {
        List<string?> ended = [];
        _provider.IsReady = true;
        _unit.Show(
            first =>
            {
                ended.Add(first.Placement);
                // Showing cleared this flag, so it is set again to let the second show start at
                // once, inside the callback.
                _provider.IsReady = true;
                _unit.Show(second => ended.Add(second.Placement), "second");
            },
            "first");

        _provider.Report(AdState.Finished);
        Assert.Equal((2, true), (_provider.Shows, _unit.IsShowing));
        Assert.Equal(["first"], ended);

        _provider.Report(AdState.Finished);
        Assert.Equal(["first", "second"], ended);
    }

    [Fact]
    public void An_ad_that_loads_during_a_show_is_announced_after_it()
    {
        _provider.IsReady = true;
        _unit.Show();
        _provider.Report(AdState.Ready);
        _provider.Report(AdState.Finished);
        _game.Step(2);

        Assert.Equal(["Finished", "Ready"], _events);
    }

    [Fact]
    public void A_subscriber_that_throws_keeps_nobody_from_the_result_and_the_unit_loads_again()
    {
        var paid = 0;
        // The thrower subscribes first: a plain multicast call would stop there and never reach
        // the handler that counts.
        _unit.Finished += _ => throw new FormatException("broken");
        _unit.Finished += _ => paid++;
        _provider.IsReady = true;
        _unit.Show();

        _provider.Report(AdState.Finished);
        _game.Wait(2);

        Assert.Equal((1, true), (paid, _unit.IsReady));
        Assert.Contains("broken", Assert.Single(_game.Errors).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_provider_that_never_answers_holds_the_selection_for_45_seconds_only()
    {
        var silent = new FakeCrossPromo<IRewardedAdResult>(NewResult) { LoadSeconds = double.PositiveInfinity };
        _unit.Initialize([_provider, silent], new PatternSelector<IRewardedAdResult>());
        _provider.HasFill = false;
        _unit.Prepare();
        // The provider's own load has failed long ago, but the silent one keeps the selection
        // open. After it is dropped at 45 seconds, the retry waits about 1 more and loads in 0.1,
        // so the unit is ready near 46, within the 47 waited.
        _game.Wait(44);
        _provider.HasFill = true;
        Assert.False(_unit.IsReady);

        _game.Wait(3);

        Assert.Same(_provider, _unit.CurrentProvider);
    }

    private static RewardedAdResult NewResult(string placement) => new(placement);

    /// <summary>
    /// Pairs each load's start with the next one's. Rounding removes the load time itself: a wait
    /// of 1 second after a 0.1 second load measures 1.1 and counts as 1.
    /// </summary>
    private IEnumerable<int> Gaps() => _provider.Loads.Zip(_provider.Loads.Skip(1), (before, after) => (int)Math.Round(after - before));

    private sealed class Unit : AdUnitController<IRewardedAdResult>
    {
        public Unit()
        {
            retryPrepareOnFailed = true;
            prepareOnFinished = true;
        }

        protected override IRewardedAdResult GetDefaultResult() => NewResult(currentPlacement);
    }
}
