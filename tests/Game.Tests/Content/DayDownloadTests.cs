/*
 * Drives the whole simulated game through its day download: a Playthrough boots or resumes it,
 * faults set on the running LocalBackend disturb chosen routes, and named buttons are tapped as a
 * player would. Results are read from the screen, the log, the journal, the backend's request list
 * and the cache folder. Tests start either at AtOffer, which stops once the download button can be
 * tapped, or at home, from where SwitchTo asks for another day. A fault has to be set before the
 * tap or switch that should meet it, and cleared before the step that should succeed.
 */
using Engine.Content;
using Engine.Inputs;
using Engine.Languages;
using Engine.Objects;
using Engine.Runtime;
using Engine.Storage;
using Engine.Text;
using Engine.Ui;
using Game.Base.Back;
using Game.Base.Saves;
using Game.Content.Downloads;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;
using Simulation.Backend;

namespace Game.Tests.Content;

/// <summary>The download screen in the whole game, with everything that can go wrong on the way.</summary>
public sealed class DayDownloadTests
{
    /// <summary>
    /// Serves both as the exact bundle name that faults and Publish take and as the text searched
    /// for in request and cache paths.
    /// </summary>
    private const string Day8 = "Marvane-DAY08";
    private const string Failed = "The day did not arrive in one piece.";

    private static LocalBackend Backend => Session.Find<LocalBackend>() ?? throw new InvalidOperationException("No backend is running.");

    private static DayDownloadProgressView View =>
        LevelManager.Current.LoadingView ?? throw new InvalidOperationException("The screen is hidden.");

    /// <summary>
    /// The second star also takes in names that go on after ".zip", so unfinished files count too.
    /// A folder that does not exist yet gives an empty list.
    /// </summary>
    private static string[] Cached =>
        Directory.Exists(Files.Cache) ? Directory.GetFiles(Files.Cache, "*.zip*", SearchOption.AllDirectories) : [];

    [Fact]
    public void A_new_player_downloads_nothing_before_the_first_day()
    {
        using var play = Playthrough.Booting(day: 1);
        play.Game.StepUntil(() => LevelManager.Instance is { isReady: true });

        Assert.Equal(0, Requests(".zip"));
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData("offline", Failed, "FailedDueToInternet")]
    [InlineData("stalled-at-half", Failed, "FailedDueToInternet")]
    [InlineData("slow 20", Failed, "FailedDueToInternet")]
    [InlineData("broken", Failed, "FailedDueToInternet")]
    [InlineData("disk full", Failed, "FailedDueToInternet")]
    [InlineData("404", "This chapter isn't available right now.", "FailedContentMissing")]
    public void A_failed_download_says_why_keeps_nothing_and_works_on_retry(string fault, string text, string state)
    {
        using var play = AtOffer();
        // A full disk is no fault of the backend, so it is switched on in Files and the backend
        // gets Fault.None; the other names go through Fault.Parse.
        Files.SimulateDiskFull = fault == "disk full";
        Backend.Set("bundles", Files.SimulateDiskFull ? Fault.None : Fault.Parse(fault), only: Day8);
        play.Game.Tap("DownloadButton");
        play.Game.StepUntil(() => play.Game.Shows(text));

        // A 404 counts as failed and also as missing, so it journals two events where the other
        // faults journal one.
        Assert.Equal(1, play.Logged($"[Download] Day 8 failed ({state})"));
        Assert.Equal(1, play.Journalled("strory:marvane:addressable:failed:day8"));
        Assert.Equal(fault == "404" ? 1 : 0, play.Journalled("strory:marvane:addressable:missing:day8"));
        Assert.Null(LevelManager.Current.currentDay);
        Assert.Empty(Cached);

        // The two kinds of fault live in different places, so both are lifted before Retry;
        // otherwise the "disk full" case would fail again.
        Files.SimulateDiskFull = false;
        Backend.ClearFaults();
        play.Game.Tap("Retry");
        play.Game.StepUntil(() => Player.IsHome);
        Assert.False(GeneralDownloadingProgressView.IsBlockingScreenVisible);
    }

    [Fact]
    public void Two_quick_taps_on_retry_start_one_download_which_has_its_title_and_asks_nothing()
    {
        // With the ping offline, booting ends at a Retry button under "Connection lost" instead of
        // at the download offer.
        using var play = Playthrough.Booting(day: 8, arrange: () => Backend.Set("ping", Fault.Offline));
        AwaitButton(play, "Retry");
        Assert.True(play.Game.Shows("Connection lost"));
        Backend.ClearFaults();
        Backend.Set("bundles", Fault.Slow(2));

        // The position is read once, before the first tap, so that the second lands on the same
        // spot even if the button has gone by then.
        var retry = play.Game.Find<UiRect>("Retry").ScreenRect.Centre;
        play.Game.TapAt(retry);
        play.Game.TapAt(retry);
        play.Game.StepUntil(() => play.Game.Shows("Downloading…"));
        Assert.True(play.Game.Shows(new LocalisedText("Marvane", "title_8").Get()));

        play.Game.StepUntil(() => Player.IsHome);
        // DownloadButton is never tapped here, so the single request and the single start event
        // come from Retry alone.
        Assert.Equal((1, 1), (Requests(Day8), play.Journalled("addressable:started:day8")));
    }

    [Fact]
    public void The_bar_moves_for_a_download_of_less_than_a_kilobyte()
    {
        Bundle? tiny = null;
        // The bundle is published while the game is being arranged, so the offer already concerns
        // the tiny one. Had that step not run, the size would fall back to 0 and fail the range
        // below.
        using var play = AtOffer(() => tiny = new Republisher(Backend).Publish(Day8, ["Marvane_Day8"], ("tiny.txt", "tiny")));
        Assert.InRange(tiny?.Size ?? 0, 1, 1023);
        Backend.Set("bundles", Fault.StalledAtHalf);
        play.Game.Tap("DownloadButton");
        play.Game.Wait(1);

        // The transfer stops at half, so the fill should be near 0.5; the range allows 0.05 either
        // way.
        Assert.InRange(View.downloadingProgress.progress_Image.FillAmount, 0.45f, 0.55f);
        Assert.Equal("under 1 MB", View.downloadingProgress.progressText_Label.Text);
    }

    [Fact]
    public void A_new_version_of_a_day_replaces_the_cached_one()
    {
        using var play = Playthrough.AtHome(day: 8, arrange: () => new Republisher(Backend).Enlarge(Day8, 1_500_000));
        // The Ballast object marks the enlarged version; inactive objects are searched as well, so
        // a hidden one is found too.
        Assert.Single(Finder.Named("Ballast", inactive: true));

        // The host is back at the built version.
        play.Game.Restart();
        // The offer appearing again shows that the cached copy no longer counts as the day's
        // current version.
        AwaitButton(play, "DownloadButton");
        play.Player.ReachHome();
        Assert.Empty(Finder.Named("Ballast", inactive: true));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void A_cached_day_that_has_rotted_is_fetched_again()
    {
        using var play = Playthrough.AtHome(day: 8);
        var cached = Assert.Single(Cached, path => path.Contains(Day8, StringComparison.Ordinal));
        // Zeros of the same length leave the file size right, so only a check of the contents can
        // notice the damage.
        File.WriteAllBytes(cached, new byte[new FileInfo(cached).Length]);
        play.Game.Restart();

        play.Game.StepUntil(() => Player.IsHome);
        Assert.Equal(1, Requests(Day8));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void A_game_killed_in_the_middle_of_a_download_asks_again()
    {
        using var play = AtOffer();
        Backend.Set("bundles", Fault.StalledAtHalf);
        play.Game.Tap("DownloadButton");
        // This second lets the transfer get under way, so that the kill lands in the middle of it.
        play.Game.Wait(1);
        play.Game.Restart(kill: true);

        AwaitButton(play, "DownloadButton");
        play.Player.ReachHome();
        Assert.Equal(1, Requests(Day8));
        // The finished download must leave no path with "incoming" in it behind, neither its own
        // nor one from the killed run.
        Assert.DoesNotContain(Cached, path => path.Contains("incoming", StringComparison.Ordinal));
    }

    [Fact]
    public void A_day_asked_for_in_the_middle_of_a_download_is_the_one_that_stands_afterwards()
    {
        using var play = Playthrough.AtHome(day: 1);
        Backend.Set("bundles", Fault.StalledAtHalf);
        // The task is kept and not awaited, because the stalled transfer holds it open while the
        // second switch begins.
        var first = SwitchTo(8);
        AwaitButton(play, "DownloadButton");
        play.Game.Tap("DownloadButton");
        play.Game.Wait(1);

        var second = SwitchTo(6);
        Backend.ClearFaults();
        // Waiting for both tasks also proves that the overtaken switch comes to an end instead of
        // hanging.
        play.Game.Finish(Task.WhenAll(first, second));

        Assert.StartsWith("DAY06", Assert.Single(LevelManager.Current.levelContentParent.Children).Name, StringComparison.Ordinal);
        Assert.DoesNotContain(ContentSystem.LoadedBundles, bundle => bundle.Name == Day8);
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_side_storys_failed_download_can_be_left_for_the_list(bool byBackKey)
    {
        using var play =
            Playthrough.Booting(day: 1, Rurav.DadOravuz, () => Backend.Set("bundles", Fault.NotFound, only: "DadOravuz-DAY01"));
        AwaitButton(play, "DownloadButton");
        // The language changes after the screen is already up, so the failure text has to be
        // looked up when it is shown. Were German not found, the old language would stay and the
        // wait below would not be met.
        Locales.Selected = Locales.Find("de") ?? Locales.Selected;
        play.Game.Tap("DownloadButton");
        play.Game.StepUntil(() => play.Game.Shows("Dieses Kapitel ist gerade nicht verfügbar."));
        play.Game.Screenshot("downloads/missing-german");
        Assert.Equal(StringTables.Get("LifeChaptersTable", "lc_title"), play.Game.Find<Label>("LeaveForStories/Label").Text);

        (byBackKey ? () => play.Game.Key(Key.Escape) : (Action)(() => play.Game.Tap("LeaveForStories")))();
        play.Game.StepUntil(() => LevelManager.Current.isReady);
        Assert.True(ScriptRegistry.Current.ruravSelection.uiObj.ActiveSelf);
        // The game was booted into the side story, so leaving has to put the selection back to
        // Marvane.
        Assert.Equal(Rurav.Marvane, RuravPlayerPrefs.SelectedRurav);
    }

    [Fact]
    public void While_the_notice_of_a_lost_connection_hides_the_screen_the_back_key_asks_whether_to_quit()
    {
        using var play = Playthrough.AtHome(day: 1);
        Backend.Set(LocalBackend.AllRoutes, Fault.Offline);
        play.Game.StepUntil(() => play.Game.Shows("No connection"));
        SwitchTo(8).Forget();
        // Being active is enough here, without the CanTap check of AwaitButton, because the notice
        // hides the screen.
        play.Game.StepUntil(() => Finder.Named("LeaveForStories", inactive: false).Any());

        play.Game.Key(Key.Escape);

        // A missing manager or panel yields null, which does not equal true, so the comparison
        // fails instead of throwing.
        Assert.Equal((true, false), (
            BackButtonManager.Instance?.QuitGamePanel?.ActiveSelf, ScriptRegistry.Current.ruravSelection.uiObj.ActiveSelf));
    }

    [Fact]
    public void The_loading_bar_waits_at_85_percent_among_changing_quotes_until_it_is_told_to_finish()
    {
        using var play = Playthrough.AtHome(day: 1);
        // With the clock's scale at zero, the bar and the quotes must still advance, so neither
        // may depend on scaled time.
        GameClock.Scale = 0f;
        LevelManager.Current.ShowLoadingScreen();
        // Sampling once a second for 35 seconds collects the distinct texts; a missing label would
        // add null as one of them.
        var quotes = new HashSet<string?>();
        for (var second = 0; second < 35; second++)
        {
            play.Game.Wait(1);
            quotes.Add(View.statusScreen.q_description_text?.Text);
        }

        Assert.True(play.Game.Shows("85%"));
        Assert.False(View.statusScreen.isProgressComplete);
        Assert.Equal(9, quotes.Count);

        // Going by its effect, this call completes the bar: it goes from 85% to 100% within a
        // second.
        View.CancelProgress();
        play.Game.StepUntil(() => View.statusScreen.isProgressComplete, seconds: 1);
        Assert.True(play.Game.Shows("100%"));
    }

    [Fact]
    public void Hiding_the_screen_cancels_whoever_waits_for_a_button()
    {
        using var play = Playthrough.AtHome(day: 1);
        LevelManager.Current.ShowLoadingScreen();
        var download = View.StartDownaload(8, canLeave: true);
        AwaitButton(play, "DownloadButton");
        LevelManager.Current.HideLoadingScreen();

        // Only cancellation satisfies this; a task that ended with a result or an exception would
        // not.
        play.Game.StepUntil(() => download.IsCanceled, seconds: 1);
        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// Matches any part of the request text, case included, so callers pass something distinctive
    /// such as a bundle name or ".zip".
    /// </summary>
    private static int Requests(string part) => Backend.Requests.Count(request => request.Contains(part, StringComparison.Ordinal));

    /// <summary>
    /// An active object is not enough: Player.CanTap must accept it too, so the tap that follows is
    /// one a player could make.
    /// </summary>
    private static void AwaitButton(Playthrough play, string name) =>
        play.Game.StepUntil(() => Finder.Named(name, inactive: false).Any(Player.CanTap));

    private static Playthrough AtOffer(Action? arrange = null)
    {
        var play = Playthrough.Booting(day: 8, arrange: arrange);
        AwaitButton(play, "DownloadButton");
        return play;
    }

    /// <summary>
    /// The download call takes no day, so the number reaches it through the saved value, which has
    /// to be written first. The task is handed back unawaited, which lets a test overlap two
    /// switches.
    /// </summary>
    private static Task SwitchTo(int day)
    {
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, day);
        return LevelManager.Current.DownloadNextContentAndCreateDay();
    }
}
