/*
 * Exercises the client that fetches remote values through the simulated wrapper: shared fetches,
 * live updates, the cache, waiting for consent, overrides, time limits and shutdown. Tests that
 * need the fetch of the start to be over call Settle first; the others join in while it runs.
 * Finish steps the game until a fetch task ends, and null from that task means that no values
 * came. Journal counts then tell how often the SDK was really asked.
 */
using Engine.Plugins;
using Engine.Storage;
using Kestrum;
using Kestrum.Firebase;
using Simulation.Backend;
using static Game.Tests.RemoteConfig.ServicesRun;

namespace Game.Tests.RemoteConfig;

public sealed class RemoteValueClientTests
{
    [Fact]
    public void All_who_ask_meanwhile_share_one_fetch_and_one_map_even_if_one_of_them_throws()
    {
        using var run = new ServicesRun();
        List<object> maps = [];

        // The careless callback is registered first, so that its exception would stop the later
        // ones if it were not contained.
        Values.FetchRemoteConfig(_ => throw new InvalidOperationException("Careless"), null);
        Values.FetchRemoteConfig(maps.Add, null);
        Values.RemoteConfigLoadingSucceeded += maps.Add;
        Values.FetchRemoteConfig();
        var awaited = run.Game.Finish(Values.FetchRemoteConfigAsync());

        Assert.Equal(1, run.Journalled("Wrapper.fetch(false)"));
        Assert.Equal("40", awaited?["default_gems"]);
        // The callback and the event must both hand out the very map that the task returned, not
        // an equal copy. The values themselves stay out of the journal.
        Assert.Equal(2, maps.Count(map => ReferenceEquals(map, awaited)));
        Assert.Equal(0, run.Journalled("default_gems"));
    }

    [Fact]
    public void A_change_on_the_server_reaches_the_running_game_with_the_keys_that_changed_or_went()
    {
        using var run = new ServicesRun().Settle();
        List<string> changed = [];
        Values.RemoteConfigUpdated += (_, keys) => changed.AddRange(keys);

        Server.RemoteValues.Set("default_gems", "41");
        // Null removes the key on the server. It is reported among the changed keys and is gone
        // from the map.
        Server.RemoteValues.Set("social_login", null);
        run.Settle();

        Assert.Equal(["default_gems", "social_login"], changed);
        Assert.Equal(("41", false), (Values.RemoteConfig["default_gems"], Values.RemoteConfig.ContainsKey("social_login")));
    }

    [Fact]
    public void A_later_fetch_is_answered_from_the_cache_with_the_values_as_they_were()
    {
        using var run = new ServicesRun().Settle();
        // Values were fetched during the start, so "40" can only come from the cache now.
        Server.Set("remote", Fault.Offline);

        Assert.Equal("40", run.Game.Finish(Values.FetchRemoteConfigAsync())?["default_gems"]);
    }

    [Fact]
    public void A_new_version_ignores_the_cache_until_one_fetch_has_succeeded()
    {
        using var run = new ServicesRun("""{"core_firebaseRemoteConfig":{"forceFetchAfterApplicationUpdate":true}}""", () =>
        {
            // Differs from the running version, so fetches are forced until one succeeds. The
            // first forced fetch fails, the second succeeds and the third may use the cache again:
            // two with true, one with false.
            Preferences.SetString("firebaseRemoteConfig_lastForcedFetchApplicationVersion", "0.9");
            Fetching.NextResult = "fail";
        });

        for (var fetches = 0; fetches < 3; fetches++)
        {
            run.Game.Finish(Values.FetchRemoteConfigAsync());
        }

        Assert.Equal((2, 1), (run.Journalled("fetch(true)"), run.Journalled("fetch(false)")));
    }

    [Fact]
    public void A_fetch_that_waits_for_consent_has_no_limit_and_starts_on_a_refusal_too()
    {
        using var run = new ServicesRun("""{"core_firebaseRemoteConfig":{"delayFetchUntilConsent":true}}""", () =>
            PluginHost.FindSwitches("CoreUsercentrics").IsSilent = true);
        var fetch = Values.FetchRemoteConfigAsync();
        // Fifteen seconds is longer than the usual limit of 12, so a limit that ran during the
        // wait for consent would have ended the fetch by now. The configurator is not asked in
        // that time either.
        run.Game.Wait(15);
        Assert.Equal((0, 0, false), (run.Journalled("fetch("), run.Journalled("get-diff"), fetch.IsCompleted));

        Service<IFirebaseService>().SetConsent(false);

        Assert.NotNull(run.Game.Finish(fetch));
        Assert.Equal(1, run.Journalled("fetch("));
    }

    /// <summary>
    /// A failed question counts as a refusal: consent is set to false once, and that releases the
    /// fetch.
    /// </summary>
    [Fact]
    public void A_fetch_that_waits_for_consent_goes_on_when_the_question_fails()
    {
        using var run = new ServicesRun("""{"core_firebaseRemoteConfig":{"delayFetchUntilConsent":true}}""", () =>
            PluginHost.FindSwitches("CoreUsercentrics.showFirstLayerIfNeeded").NextResult = "fail");

        Assert.NotNull(run.Game.Finish(Values.FetchRemoteConfigAsync()));
        Assert.Equal(1, run.Journalled("Analytics.setConsent(false)"));
    }

    [Theory]
    [InlineData(false, "40")]
    [InlineData(true, "7")]
    public void Overrides_count_only_for_a_tester_who_has_switched_them_on(bool isOn, string gems)
    {
        using var run = new ServicesRun();
        var node = FirebaseRemoteConfigConfigNode.Current;
        // The disabled entry repeats the key after the enabled one and must not cancel it. The
        // blank entry must not add an empty key.
        node.overrideValues = [new() { key = "default_gems", value = "7" }, new() { key = "default_gems", enabled = false }, new()];
        if (isOn)
        {
            node.UseOverrideValues = true;
        }

        var values = run.Game.Finish(Values.FetchRemoteConfigAsync());

        Assert.Equal((gems, false), (values?["default_gems"], values?.ContainsKey("")));
        // Keeps the changed node reachable until here, so that it cannot be collected while the
        // fetch runs.
        GC.KeepAlive(node);
    }

    [Fact]
    public void An_answer_that_comes_after_the_limit_still_brings_its_values()
    {
        // Twenty seconds exceeds the limit of 12: the waiting task ends with null and one failure
        // is reported, yet the late answer is still taken in.
        using var run = new ServicesRun(arrange: () => Fetching.Delay = 20);
        var failures = 0;
        Values.RemoteConfigLoadingFailed += () => failures++;
        Values.FetchRemoteConfig();

        Assert.Null(run.Game.Finish(Values.FetchRemoteConfigAsync()));
        Assert.Equal(1, failures);
        run.Game.StepUntil(() => Values.IsRemoteConfigLoaded);
    }

    [Fact]
    public void A_stop_cancels_the_fetch_without_calling_it_a_failure()
    {
        using var run = new ServicesRun(arrange: () => Fetching.IsSilent = true).Settle();
        var fetch = Values.FetchRemoteConfigAsync();
        Values.FetchRemoteConfig(null, () => Assert.Fail("Nothing has failed."));

        Core.Deinitialize();

        // The task has to end within two seconds, far sooner than the time limit would end it. The
        // failure callback stays silent and no error is logged.
        Assert.Null(run.Game.Finish(fetch, seconds: 2));
        Assert.Empty(run.Game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Services_that_wait_for_the_patch_start_behind_it_and_also_without_it(bool isSilent)
    {
        const string Waiting = """
            "servicesFacade":{"remoteConfigHandlerTypeName":"Kestrum.Firebase.FirebaseRemoteConfigHandler","waitForRemoteConfig":true}
            """;
        using var run = new ServicesRun($"{{{Waiting}}}", () =>
        {
            // Takes the place of the patch that the first start used, so it repeats the waiting
            // settings and adds the group name. The name shows whether this patch arrived before
            // the services started.
            Server.RemoteValues.Set("CORE_CONFIG_DIFF", $$$"""{{{{Waiting}}},"diffInfo":{"groupName":"early"}}""");
            PluginHost.FindSwitches("FirebaseRemoteConfigWrapper").IsSilent = isSilent;
        });
        Assert.Null(Core.GetService<IFirebaseService>());

        // Forty seconds leaves room for the silent row, in which the services start only once the
        // wait has been given up.
        run.Game.StepUntil(() => Core.GetService<IFirebaseService>() is not null, seconds: 40);

        Assert.Equal(!isSilent, Setting("diffInfo/groupName") == "early");
        run.Game.StepUntil(() => Core.IsInitialized);
    }
}
