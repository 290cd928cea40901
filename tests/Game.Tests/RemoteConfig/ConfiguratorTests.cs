/*
 * Checks how a config diff is fetched from the simulated configurator, put in force, kept over
 * restarts and undone. Whatever must hold before the services start, such as seeds, faults and
 * remote values, goes into the arrange callback. Settle then gives the answers a second to arrive,
 * and the outcome is read from the settings and the journal. Without an experiment the server
 * answers with the diff "everyone-1"; Offer changes the audience and downloads again. A second
 * diff can come as the remote value CORE_CONFIG_DIFF. The journal begins anew with each restart,
 * so counts after one concern the latest start.
 */
using Engine.Plugins;
using Engine.Storage;
using Kestrum.Config;
using Kestrum.WebConfigurator;
using Microsoft.AspNetCore.Http;
using Simulation.Backend;
using Simulation.RemoteConfig;
using static Game.Tests.RemoteConfig.ServicesRun;

namespace Game.Tests.RemoteConfig;

public sealed class ConfiguratorTests
{
    private const string Experiment = "quick-banners";
    /// <summary>
    /// Paths as Setting takes them: the config node, a slash and the property.
    /// </summary>
    private const string Refresh = "AdvertisementsConfigNode/bannerRefreshTimeMs";
    private const string Diff = "diffInfo/diffUuid";

    [Fact]
    public void The_request_tells_the_device_and_the_diff_in_force_and_only_the_first_start_is_new()
    {
        using var run = new ServicesRun(arrange: () => Preferences.SetFloat("playerSeed", 0.25f)).Settle();
        // The seed is fixed above so that the request can be matched as text; only the OS version
        // is left open. The later raw strings begin with a space because a quote there would run
        // into the opening quotes, and Trim takes it off again.
        Assert.Matches(
            """get-diff \{"playerSeed":0.25,"hasConsent":true,"isEditor":false,"parameters":\{"tester-mode":"false","os-version":".+",""" +
            """ "culture":"en","country":"us","new-user":true},"experimentInfo":\{"iteration":0,"experimentUuid":"",""".Trim() +
            """ "experimentDiffUuid":""},"versionConfigUuid":"marvane-linux-1.0.0"}""".Trim(),
            Request(run));
        Assert.Equal(1, run.Journalled("""logEvent("groupDiff", {uuid: "everyone-1"})"""));

        run.Restart();
        // The second request names the diff that the first start received, which shows that it was
        // stored in the profile.
        Assert.Matches("\"new-user\":false.*\"experimentDiffUuid\":\"everyone-1\"", Request(run.Settle()));
    }

    /// <summary>
    /// The question fails at once or after three seconds. The wait is one second longer than the
    /// delay, so both rows see the failure and the request that follows it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_consent_question_that_fails_does_not_hold_the_diff_back(double after)
    {
        using var run = new ServicesRun(arrange: () =>
        {
            var question = PluginHost.FindSwitches("CoreUsercentrics.showFirstLayerIfNeeded");
            question.NextResult = "fail";
            question.Delay = after;
        });
        run.Game.Wait(after + 1);

        Assert.Equal((1, "everyone-1"), (run.Journalled("get-diff"), Setting(Diff)));
    }

    [Fact]
    public void An_experiment_keeps_its_player_in_one_variant_outlasts_an_offline_start_and_is_undone_when_it_ends()
    {
        using var run = new ServicesRun(arrange: () => Preferences.SetFloat("playerSeed", 0.9f)).Settle();
        // Kept to compare with at the end, when the experiment's 10000 has to give way to the
        // packaged value again.
        var packaged = Setting(Refresh);

        Offer(run, Audience.Everyone);
        Assert.Equal(("quick-banners-b", "10000"), (Setting(Diff), Setting(Refresh)));
        Assert.Equal(1, run.Journalled("""setUserProperty("diffUuid", "quick-banners-b")"""));

        // With the server out of reach, the value can only come from the diff stored by the
        // earlier start.
        run.Restart(() => Server.Set("configurator", Fault.Offline));
        run.Settle();
        Assert.Equal("10000", Setting(Refresh));

        // A different seed must not move a player who already has a variant.
        run.Restart(() => Preferences.SetFloat("playerSeed", 0.1f));
        run.Settle();
        Assert.Equal("quick-banners-b", Setting(Diff));

        // With no audience left, the next download brings "everyone-1", which empties the
        // experiment id and restores the packaged refresh time.
        Offer(run, Audience.Nobody);
        Assert.Equal(("everyone-1", "", packaged), (Setting(Diff), Setting("diffInfo/experimentUuid"), Setting(Refresh)));
    }

    /// <summary>
    /// The first start stores a good diff from each source. The second gets the same garbage from
    /// both, so nothing counts as downloaded, the stored diffs stay applied, and the complaint is
    /// logged twice.
    /// </summary>
    [Theory]
    [InlineData("<html>Please sign in</html>")]
    [InlineData("""{"diffInfo":{"diffUu""")]
    [InlineData("[1,2]")]
    public void Garbage_never_takes_the_place_of_the_last_good_diff(string garbage)
    {
        using var run = new ServicesRun("""{"diffInfo":{"groupName":"remote"}}""", () =>
        {
            Answer(garbage);
            Server.RemoteValues.Set("CORE_CONFIG_DIFF", garbage);
        }).Settle();

        Assert.Equal((false, true), (Diffs.HasDownloadedConfigDiff, Diffs.HasAppliedConfigDiff));
        Assert.Equal(("everyone-1", "remote"), (Setting(Diff), Setting("diffInfo/groupName")));
        Assert.Equal(2, run.Logged("no JSON object"));
    }

    /// <summary>
    /// The configurator sets both values to "web" and the remote diff only the group name. So the
    /// first row gives "web" and "remote", and the group name falls back to "web" once the remote
    /// diff goes. With the configurator offline both fall back to nothing.
    /// </summary>
    [Theory]
    [InlineData(true, "web")]
    [InlineData(false, "")]
    public void The_remote_values_diff_wins_where_both_speak_and_is_undone_when_it_goes(bool hasConfigurator, string rest)
    {
        using var run = new ServicesRun(arrange: () =>
        {
            Answer("""{"diffInfo":{"diffUuid":"web","groupName":"web"}}""");
            Server.Set("configurator", hasConfigurator ? Fault.None : Fault.Offline);
            Server.RemoteValues.Set("CORE_CONFIG_DIFF", """{"diffInfo":{"groupName":"remote"}}""");
        }).Settle();
        Assert.Equal((rest, "remote"), (Setting(Diff), Setting("diffInfo/groupName")));

        Server.RemoteValues.Set("CORE_CONFIG_DIFF", null);
        // No restart is needed: the removal reaches the running game.
        run.Settle();

        Assert.Equal(rest, Setting("diffInfo/groupName"));
    }

    [Fact]
    public void An_experiment_that_comes_after_attribution_has_given_up_is_turned_down_once()
    {
        using var run = new ServicesRun().Settle();
        var source = new WebConfiguratorAttributionAdditionalDataSource();

        // This call marks the point at which attribution stops waiting. An experiment offered next
        // is cancelled at the server, and "everyone-1" stays in force.
        Assert.Empty(source.GetAdditionalDataAfterTimeout());
        Offer(run, Audience.Everyone);
        Assert.Equal("everyone-1", Setting(Diff));
        Assert.Equal(1, run.Journalled("cancel-diff-distribution/quick-banners/quick-banners-"));

        Offer(run, Audience.Everyone);
        // The second offer is kept, and the only pair handed to attribution is "di". No seed is
        // set in this test, so the patterns leave the variant's letter open.
        Assert.Matches("^di=[AB]1$", string.Concat(run.Game.Finish(source.GetAdditionalDataAsync())!.Select(p => $"{p.Key}={p.Value}")));
    }

    /// <summary>
    /// Without a value the game asks, "true" counts in any case of letters, and "0" stops the
    /// request. No row may leave a download marked as running.
    /// </summary>
    [Theory]
    [InlineData(null, 1)]
    [InlineData("tRUE", 1)]
    [InlineData("0", 0)]
    public void A_remote_switch_can_keep_the_game_from_asking(string? value, int requests)
    {
        using var run = new ServicesRun(
            """{"ConfigServiceConfigNode":{"enableFirebaseFallback":true}}""",
            () => Server.RemoteValues.Set("ENABLE_OSTREL_REMOTE_CONFIG", value)).Settle();

        Assert.Equal((requests, false), (run.Journalled("get-diff"), Diffs.IsDownloadingConfigDiff));
    }

    [Fact]
    public void Callers_share_a_download_which_asks_by_name_for_a_version_that_was_not_uploaded()
    {
        using var run = new ServicesRun().Settle();
        // From here the request gives application, platform and version "2.0" by name. The request
        // made during the start does not match that text, so the count covers only the two calls
        // below.
        ConfigTools.ApplyPatch("""{"ConfigServiceConfigNode":{"useCustomVersionName":true,"customVersionName":"2.0"}}""", permanent: false);
        Diffs.TesterMode = true;
        List<string> heard = [];
        Diffs.ConfigDiffApplied += () => heard.Add("applied");

        Diffs.DownloadConfigDiff((success, _) => heard.Add($"first {success}"));
        Diffs.DownloadConfigDiff((success, _) => heard.Add($"second {success}"));
        run.Settle();

        // One answer serves both callers. The diff is applied first, then the callbacks run in the
        // order in which they were given.
        Assert.Equal(["applied", "first True", "second True"], heard);
        Assert.Equal(1, run.Journalled("""applicationId":"marvane","platformId":"linux","version":"2.0"}"""));
        Assert.Equal("talkative-log-on", Setting(Diff));
    }

    [Fact]
    public void A_service_may_ask_for_the_diff_and_have_it_in_force_when_it_is_told()
    {
        // With no handler type named, nothing applies a diff during the start, so what is in force
        // later comes from the call below.
        using var run = new ServicesRun("""{"servicesFacade":{"remoteConfigHandlerTypeName":""}}""").Settle();
        string? inForce = null;
        Assert.False(Diffs.HasAppliedConfigDiff);
        Diffs.TesterMode = true;

        // The setting is read inside the callback, which proves that the diff is in force by then
        // and not just downloaded.
        Diffs.DownloadAndApplyConfigDiff(success => inForce = $"{success} {Setting(Diff)}");
        run.Settle();

        Assert.Equal("True talkative-log-on", inForce);
        Assert.NotEmpty(Diffs.GetLastDownloadedConfigDiff() ?? "");

        ConfigDiffCache.ClearCache();
        Assert.Null(Diffs.GetLastDownloadedConfigDiff());
    }

    /// <summary>
    /// The node keeps the id of the latest upload only: after "2.0" was stored, asking for "1.0"
    /// finds nothing and does not return "old".
    /// </summary>
    [Theory]
    [InlineData("2.0", "new")]
    [InlineData("1.0", null)]
    public void An_upload_counts_for_the_version_that_it_was_made_for(string version, string? id)
    {
        using var run = new ServicesRun();
        var node = new WebConfiguratorConfigNode { useCustomVersionName = true };

        node.SetVersionConfigUuid("Linux", "1.0", "old");
        node.SetVersionConfigUuid("Linux", "2.0", "new");
        node.ApplicationVersionName = version;

        Assert.Equal(id, node.GetVersionConfigUuid("Linux"));
    }

    [Fact]
    public void The_configurator_alone_can_be_the_handler_and_serves_the_tool_that_reports_again()
    {
        const string Handler = """
            {"servicesFacade":{"remoteConfigHandlerTypeName":"Kestrum.WebConfigurator.WebConfiguratorRemoteConfigHandler"}}
            """;
        using var run = new ServicesRun(Handler, () => new Configurator(Server).SetAudience(Experiment, Audience.Everyone)).Settle();
        Assert.Equal((true, Experiment), (WebConfiguratorRemoteConfigHandler.IsRemoteConfigLoaded, Setting("diffInfo/experimentUuid")));

        // Creating the object is enough to start its work. The counts below include the request
        // and the reports made during the start.
        _ = new TrackEventsBehaviour(new AnalyticsWrapper(Service<Kestrum.Firebase.IFirebaseService>()));
        run.Settle();

        Assert.Equal((2, 3), (run.Journalled("get-diff"), run.Journalled("setUserProperty(\"diffUuid\", \"quick-banners-")));
    }

    [Fact]
    public void Remote_switches_upload_the_patch_once_for_each_install_and_report_when_a_new_diff_was_written()
    {
        using var run = new ServicesRun().Settle();
        Assert.Equal(0, run.Journalled("test/upload"));

        run.Restart(SwitchOn);
        run.Settle();
        Assert.Equal(1, run.Journalled("""upload-config-diff/marvane-linux-1.0.0 {"diffInfo":"""));

        // Restart uses an arrangement for one start only, so the switches are passed again. The
        // upload must not be repeated, since the profile has outlasted the restart.
        run.Restart(SwitchOn);
        run.Settle();
        Offer(run, Audience.Everyone);
        Assert.Equal(0, run.Journalled("upload-config-diff"));
        Assert.Single(run.Game.Journal, line => line.Contains("upload-time-diff/quick-banners-") && line.Contains("modificationTimeStamp"));

        static void SwitchOn()
        {
            Server.RemoteValues.Set("SEND_CONFIG", "true");
            Server.RemoteValues.Set("SEND_TIME_DIFF", "true");
        }
    }

    /// <summary>
    /// Fails unless the present start has made exactly one request, so call it before a further
    /// download.
    /// </summary>
    private static string Request(ServicesRun run) => Assert.Single(run.Game.Journal, line => line.Contains("get-diff"));

    /// <summary>
    /// Sends the body as it stands in place of the server's own answer, so that a test can serve
    /// broken text.
    /// </summary>
    private static void Answer(string body) => Server.Map(
        "configurator", "POST https://configurator.marvane.invalid/api/v1/runtime/get-diff", context => context.Response.WriteAsync(body));

    /// <summary>
    /// Changes who gets the experiment and downloads without a restart. It settles before
    /// returning, so callers can read the settings straight away.
    /// </summary>
    private static void Offer(ServicesRun run, Audience audience)
    {
        new Configurator(Server).SetAudience(Experiment, audience);
        Diffs.DownloadConfigDiff(null);
        run.Settle();
    }
}
