/*
 * Plays the whole boot, from launch to the home screen, against a simulated backend. A test
 * arranges its faults, remote values or damaged files before the boot begins, steps the game until
 * a log line or a text appears, and then judges by the log, the journal, the requests and the
 * objects left alive. Playthrough.Booting hands over a boot still under way, AtHome one that has
 * finished. Log texts serve as the clock of these tests, so rewording a boot message can break
 * them.
 */
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Game.Base.Saves;
using Game.Community;
using Game.Shell;
using Game.Shell.Boot;
using Game.Tests.Support;
using Kestrum;
using Kestrum.Utility;
using Rig.Backend;
using Rig.Playing;
using Simulation.Backend;

namespace Game.Tests.Shell.Boot;

public sealed class BootTests
{
    /// <summary>
    /// The start of the line that ends a boot; several tests step until it has been logged.
    /// </summary>
    private const string Complete = "[BOOT] ✔ boot complete in";

    [Fact]
    public void The_steps_come_in_their_order_and_the_bar_only_rises()
    {
        using var play = Playthrough.Booting(day: 1);
        var fills = new List<int>();

        play.Game.StepUntil(() =>
        {
            // The condition runs again and again while stepping, so it doubles as a sampler of the
            // bar. GameInit may not exist yet, and then nothing is added.
            fills.AddRange(Finder.First<GameInit>() is { } boot ? [boot.BarPercent] : []);
            return play.Logged(Complete) > 0;
        });

        string[] expected =
        [
            "[Mem] reporter armed", "Device RAM: ", "[BOOT] ▶ wait for internet |", "[BOOT] ▶ Core.IsInitialized |", "[SDK flow] 0",
            "[BOOT] addressable version in use: AV0", "[SDK flow] 5", "[BOOT] ▶ consent flow |", "[SDK flow] Consent flow finished.",
            "[BOOT] ▶ GameAnalytics init |", "[SDK flow] GameAnalytics initialized.",
            "[Game So flow]", "[BOOT] ▶ Addressables + GameSO (started early) |",
            "[BOOT] catalogs needing update: 0", "[BOOT] GameSO ready after",
            "[BOOT] ▶ gameSO.LoadAllSo |", "[BOOT] RuravSo loaded in", "[BOOT] ▶ GAAnalyticsController.Init |",
            "[BOOT] ▶ LocalizationSettings.InitializationOperation |", "==> Language en", "[BOOT] ▶ RemoteConfigController.Init |",
            "[SDK flow] 1", "[SDK flow] 3", "[SDK flow] 4", "ADDRESSABLE_VERSION Remote value : AV1", "config:  Key:interstitial_config_for_levels",
            "config:  Key:cool_down_config", "[BOOT] ▶ font download (en) |", "social Login - True",
            "[BOOT] ▶ wait for character selection (FIRST_TIME_KEY) |", "[BOOT] ▶ wait for scene preload |",
            "[BOOT] scene preload status=Succeeded", "[BOOT] ▶ scene ActivateAsync |",
            Complete, "[Mem] ===== boot complete =====",
        ];
        // Each log line is replaced by the expected start it matches, and lines without a match
        // drop out. What remains has to equal the list, so a missing, repeated or misplaced step
        // fails. To add a step to the boot's log here, put its start at the right place in the
        // list.
        Assert.Equal(expected, play.Game.Log
            .Select(line => Array.Find(expected, start => line.Text.StartsWith(start, StringComparison.Ordinal)))
            .OfType<string>());
        // Equal neighbours are allowed: the bar may rest but not fall.
        Assert.Equal(fills.Order(), fills);
        Assert.Equal(100, fills[^1]);
        Assert.Equal(0, play.Logged("did not reach 100%"));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_bar_stays_where_it_is_when_it_is_handed_a_lower_range()
    {
        using var play = Playthrough.Fresh();
        // The boot waits for the player at this choice, which gives a moment when the bar is well
        // up but not full.
        play.Game.StepUntil(() => play.Game.Shows("Choose your hero"));
        play.Game.Wait(2);
        var boot = Assert.IsType<GameInit>(GameInit.instance);
        var reached = boot.BarPercent;

        // This range would put the bar between 10 and 20 percent.
        boot.SetRange(new GameInit.FakeProgress(0.1f, 0.2f));
        play.Game.Wait(1);

        // At 50 or more the bar is clearly above the new range, so its staying put means
        // something.
        Assert.InRange(reached, 50, 99);
        Assert.Equal(reached, boot.BarPercent);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(6)]
    public void A_window_that_is_minimised_during_the_boot_trips_no_time_limit(int everyFrames)
    {
        using var play = Playthrough.Booting(day: 1);

        // Also stops on a failure; otherwise a boot that broke would keep the loop running.
        while (play.Logged(Complete) == 0 && play.Logged("✖ FAILED") == 0)
        {
            play.Game.Step(everyFrames);
            play.Game.Pause();
            // Each absence lasts 30 seconds. A time limit that counted them would run out after a
            // few rounds, although the game itself has only moved a few frames.
            play.Game.Resume(afterSeconds: 30);
        }

        Assert.Equal((0, 0, 0), (play.Logged("✖ FAILED"), play.Logged("timed out"), play.Logged("TimeoutException")));
    }

    [Fact]
    public void A_new_content_version_counts_from_the_next_launch_and_first_things_happen_once()
    {
        using var play = Playthrough.AtHome(day: 1);
        // The version that Remote Config names arrives after the catalogue has been loaded, so
        // this launch stays on AV0 and only the next one asks for AV1.
        Assert.Equal(1, play.Logged("loaded this session with 'AV0', Remote Config wants 'AV1'"));
        Assert.Single(play.Game.Journal, line => line.Contains("logEvent(\"first_game_open", StringComparison.Ordinal));

        play.Game.Restart();
        play.Player.ReachHome();

        Assert.Contains(play.Game.Backend.Requests, request => request.Contains("/AV1/catalogue", StringComparison.Ordinal));
        Assert.Equal(1, play.Logged("addressable version changed"));
        Assert.Equal(1, play.Logged("cleared older cached versions"));
        // The journal starts anew with the restart, so a second first_game_open would show here.
        Assert.DoesNotContain(play.Game.Journal, line => line.Contains("logEvent(\"first_game_open", StringComparison.Ordinal));
    }

    /// <summary>
    /// The rows cover a cut-off object, a list and a null in place of an object, no text, fields of
    /// the wrong type, and nulls inside lists.
    /// </summary>
    [Theory]
    [InlineData("{\"enable\": tr")]
    [InlineData("[1, \"secret\"]")]
    [InlineData("null")]
    [InlineData("")]
    [InlineData("""{"enable":"secret","values":"secret","octopus_enabled":"secret","isEnable":7,"premiumDayData":3,"enabled":true,"latestVersion":"x"}""")]
    [InlineData("""{"enable":null,"values":[null],"notificationDatas":[null],"premiumDayData":null}""")]
    public void Malformed_remote_values_leave_the_defaults_and_the_boot_goes_on(string value)
    {
        // The same text goes under every one of these keys, whatever shape each of them expects.
        string[] keys =
        [
            "social_login", "banner_ads_config", "octopus_config", "debug_allow_versions", "interstitial_config_for_levels", "cool_down_config",
            "subscription_data", "notification_config", "app_update_config_android", "default_gems", "ga_dimension3", "addressable_content_version",
            "CORE_CONFIG_DIFF",
        ];
        using var play = Playthrough.AtHome(day: 1, arrange: () => Array.ForEach(keys, key => Backend.RemoteValues.Set(key, value)));

        // These are the defaults: login on, banner off, reminders on and no community module.
        Assert.True(GameInit.instance?.isLoginEnable);
        Assert.False(GameInit.instance?.isBannerShow);
        Assert.NotNull(App.Current.notificationController);
        Assert.Null(Finder.First<OctopusModule>());
        Assert.Equal(0, play.Logged("FAILED during"));

        // The next launch starts on whatever content version that was.
        play.Game.Restart();
        play.Player.ReachHome();
    }

    [Fact]
    public void Remote_values_switch_features_and_no_community_record_reaches_the_log()
    {
        // Each value is the opposite of the default that holds when the remote value is
        // unreadable, so a setting that was ignored would show.
        using var play = Playthrough.AtHome(day: 1, arrange: () =>
        {
            Backend.RemoteValues.Set("social_login", """{"enable":false}""");
            Backend.RemoteValues.Set("octopus_config", """{"octopus_enabled":true,"api_key":"hunter2"}""");
            Backend.RemoteValues.Set("banner_ads_config", """{"enable":true}""");
            Backend.RemoteValues.Set("notification_config", """{"isEnable":false}""");
        });

        Assert.False(GameInit.instance?.isLoginEnable);
        Assert.True(GameInit.instance?.isBannerShow);
        Assert.Null(App.Current.notificationController);
        Assert.Equal("OctopusModule", Assert.Single(Finder.All<OctopusModule>()).Name);
        Assert.Equal(0, play.Logged("hunter2"));
    }

    /// <summary>
    /// The first row gives one module and one log line about the default record. The second gives
    /// neither, because a value that is there but unreadable does not fall back to the record.
    /// </summary>
    [Theory]
    [InlineData("", 1)]
    [InlineData("hunter2", 0)]
    public void The_default_community_record_holds_for_an_absent_one_not_for_a_garbled_one_and_stays_out_of_the_log_too(
        string value, int communities)
    {
        using var play = Playthrough.AtHome(day: 1, arrange: () =>
        {
            Backend.RemoteValues.Set("octopus_config", value);
            // Puts a default record into the game's data that would switch the community on, so a
            // missing module in the second row is due to the remote value.
            Assets.Mount(AssetSource.FromTexts(("data/game/community.json", """{"octopus_enabled":true,"api_key":"hunter2"}""")));
        });

        Assert.Equal(communities, Finder.All<OctopusModule>().Count);
        Assert.Equal(communities, play.Logged("the default record is used"));
        Assert.Equal(0, play.Logged("hunter2"));
    }

    [Theory]
    [InlineData("stalled")]
    [InlineData("500")]
    public void A_backend_that_fails_every_request_leaves_a_way_home(string fault)
    {
        using var play = Playthrough.Booting(day: 1, arrange: () => Backend.Set(LocalBackend.AllRoutes, Fault.Parse(fault)));

        // The boot has to complete with no answer from the backend at all; both the catalogue
        // update and the remote values are given up within the 22 seconds.
        play.Game.StepUntil(() => play.Logged(Complete) > 0, seconds: 22);
        play.Game.StepUntil(() => play.Game.Shows("Retry"));
        // The faults go first, since Retry could not succeed while requests still fail.
        Backend.ClearFaults();
        play.Game.Wait(1);
        play.Game.TapText("Retry");
        play.Player.ReachHome();

        Assert.Equal(1, play.Logged("catalog update skipped"));
        Assert.Equal(1, play.Logged("RC failed"));
    }

    [Fact]
    public void Quitting_during_the_fetch_is_no_failure_of_it()
    {
        using var play = Playthrough.Booting(day: 1, arrange: () => Backend.Set("remote", Fault.Parse("stalled")));
        // Two seconds in, the stalled fetch is still open, so the restart cancels it instead of
        // finding it finished.
        play.Game.Wait(2);

        // While an SDK owes an answer, frames go on after the quit, and the boot sees its fetch cancelled.
        _ = GameHost.OweAnswer();
        play.Game.Restart();

        Assert.Equal(0, play.Logged("RC failed"));
    }

    /// <summary>
    /// Each row damages one file and names the boot step that reads it, as the failure line reports
    /// it.
    /// </summary>
    [Theory]
    [InlineData("catalogue.json", "damaged", "Addressables + GameSO (started early)")]
    [InlineData("data/stories/Marvane/story.xml", "damaged", "gameSO.LoadAllSo")]
    [InlineData("scenes/main.xml", "<fragment/>", "scene ActivateAsync")]
    public void A_step_that_throws_asks_for_Retry_which_doubles_nothing(string file, string text, string step)
    {
        // While mounted, this text stands in place of the game's own file at the same path;
        // unmounting it brings the good file back.
        var damage = AssetSource.FromTexts((file, text));
        using var play = Playthrough.Booting(day: 1, arrange: () =>
        {
            Assets.Mount(damage);
            // Switches the community module on, so that there is one which a repeated step could
            // double.
            Backend.RemoteValues.Set("octopus_config", """{"octopus_enabled":true}""");
        });

        play.Game.StepUntil(() => play.Game.Shows("Loading problem"));
        play.Game.TapText("Retry");
        // The file is still damaged, so the first Retry has to fail in the same step and show the
        // notice again.
        play.Game.StepUntil(() => play.Logged("SDK Flow Failed: ") == 2);
        // Gives a watch left over from the failed step time to report that it is still waiting; no
        // such line may come.
        play.Game.Wait(5);
        Assert.True(play.Game.Shows("Loading problem"));
        Assert.Equal(2, play.Logged($"[BOOT] ✖ FAILED during '{step}'"));
        Assert.Equal(0, play.Logged("⏳"));

        Assets.Unmount(damage);
        play.Game.TapText("Retry");
        play.Player.ReachHome();

        // Three attempts were made in all. What the failed ones had created, registered or fetched
        // has to be kept and not made again, down to the single request for the remote values.
        Assert.Single(Finder.All<AppMonoHost>());
        Assert.Single(Finder.All<OctopusModule>());
        Assert.Single(Finder.All<NointernetConnection>());
        Assert.Single(play.Game.Log, line => line.Text == "RegisterNotification");
        Assert.Single(play.Game.Journal, line => line.Contains("logEvent(\"first_game_open", StringComparison.Ordinal));
        Assert.Single(play.Game.Backend.Requests, request => request.Contains("remote-values", StringComparison.Ordinal));
    }

    [Fact]
    public void Game_data_that_cannot_be_read_is_tried_again_every_two_seconds()
    {
        var damage = AssetSource.FromTexts(("data/game.xml", "damaged"));
        using var play = Playthrough.Booting(day: 1, arrange: () => Assets.Mount(damage));

        // Attempts at about 0 and 2 seconds have failed by now, and the next is due at about 4.
        play.Game.Wait(3.5);
        Assert.Equal(2, play.Logged("GameSO load failed on attempt"));
        Assert.Equal(1, play.Logged("⏳ still in 'Addressables + GameSO (started early)'"));
        Assert.True(play.Game.Shows("taking longer than usual"));

        Assets.Unmount(damage);
        // Nobody taps Retry here: once the file is good, the next attempt carries the boot on by
        // itself.
        play.Player.ReachHome();
    }

    [Fact]
    public void A_framework_service_that_fails_is_started_again_by_Retry()
    {
        // Adds the service to the types the framework will start, which has to happen before the
        // boot gets there.
        using var play = Playthrough.Booting(day: 1, arrange: () => Session.State<DiscoveredTypes>().Add(typeof(MoodyService)));
        var game = play.Game;

        game.StepUntil(() => game.Shows("Loading problem"));
        Assert.Contains(game.Log, line => line.Text.Contains("FAILED during 'Core.IsInitialized'", StringComparison.Ordinal));
        game.TapText("Retry");
        play.Player.ReachHome();

        Assert.True(Core.IsInitialized);
    }

    [Fact]
    public void A_damaged_preference_file_loses_no_progress()
    {
        using var play = Playthrough.AtHome(day: 1, arrange: () => PlayerPrefsTracked.SetString("NAME_CHARACTER", "Ann"));
        var file = Path.Combine(play.Game.Setup.ProfileFolder ?? "", "preferences", "preferences.json");
        // The game has to be closed first, so that it neither holds the file nor writes it again
        // after the cut.
        play.Game.Dispose();
        // Keeps the first 40 characters, which leaves JSON without its end.
        File.WriteAllText(file, File.ReadAllText(file)[..40]);

        // The same setup means the same profile folder, so this launch meets the cut file.
        using var again = GameHarness.Start(play.Game.Setup);
        new Player(again).ReachHome();

        Assert.Contains(again.Log, line => line.Text.Contains("is damaged", StringComparison.Ordinal));
        Assert.Equal("Ann", Preferences.GetString("NAME_CHARACTER"));
    }

    /// <summary>
    /// Looked up on each use, so it is the backend of the session that is current at that moment,
    /// also inside arrange.
    /// </summary>
    private static LocalBackend Backend => Session.Find<LocalBackend>() ?? throw new InvalidOperationException("No backend.");
}

/// <summary>Fails its first start.</summary>
[ServiceInitializationConfiguration(true)]
[RequiredServices]
public sealed class MoodyService : CoreService
{
    protected override void Initialize()
    {
        // The count goes up before the throw, so the first start fails and the next one passes.
        if (Session.State<Starts>().Count++ == 0)
        {
            throw new InvalidOperationException("Not today.");
        }
    }

    protected override void Deinitialize()
    {
    }

    /// <summary>
    /// Kept in the session and not in the service, so the count holds even if Retry creates a new
    /// instance.
    /// </summary>
    private sealed class Starts
    {
        public int Count { get; set; }
    }
}
