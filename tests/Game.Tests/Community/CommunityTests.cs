/*
 * Covers the link between the game and its community service: signing the user's token, working
 * out entitlements from story progress, choosing a language, and the badge, sessions and push
 * notifications. The first tests call the pure functions with the harness alone. The others run a
 * playthrough against simulated plugins, whose journal records the calls that reach them, while
 * the log holds the game's own messages. Waits are therefore tied to a journal or log entry rather
 * than to a guessed time.
 */
using Engine.Plugins;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Engine.Text;
using Game.Analytics;
using Game.Base.Saves;
using Game.Community;
using Game.Tests.Accounts;
using Game.Tests.Support;
using Simulation.Community;
using Simulation.Plugins;

namespace Game.Tests.Community;

public sealed class CommunityTests
{
    private static OctopusModule Module => OctopusModule.instance ?? throw new InvalidOperationException("No community.");

    // The tokens were made by another implementation, for 13:00 on the harness's day.
    [Theory]
    [InlineData("a,b",
        "eyJzdWIiOiJ1c2VyIiwiZXhwIjoxODAzOTA2MDAwLCJlbnRpdGxlbWVudHMiOlsiYSIsImIiXX0"
        + ".ofk-aOVc4zbHSCfmSy7lU4XCrQRbk6aTom1Sd53uYos")]
    [InlineData("",
        "eyJzdWIiOiJ1c2VyIiwiZXhwIjoxODAzOTA2MDAwLCJlbnRpdGxlbWVudHMiOlsiIl19"
        + ".cKgQgnUh-XncLToP24JD7IDKsQ7LOWwR8bGZg2swGgw")]
    [InlineData("x\"],\"admin\":[\"\\",
        "eyJzdWIiOiJ1c2VyIiwiZXhwIjoxODAzOTA2MDAwLCJlbnRpdGxlbWVudHMiOlsieFwiXSxcImFkbWluXCI6W1wiXFwiXX0"
        + ".ELs22AGn_eS1vN8ywJVYtr_R_S1AZ5H1nElfUuuXKzc")]
    public void The_token_is_the_standard_one(string entitlements, string payloadAndSignature)
    {
        using var game = GameHarness.Start();
        // Only "a,b" is split into two names. The last case stays one name, although it contains a
        // comma, quotes and a backslash, so they must come out escaped instead of adding fields to
        // the payload.
        var names = entitlements is "a,b" ? entitlements.Split(',') : entitlements is "" ? [] : [entitlements];

        // The header is the same in all cases, so the data lists only payload and signature. The
        // expiry follows the harness's clock, which makes the result repeatable.
        Assert.Equal("eyJhbGciOiJIUzI1NiIsInR5cCI6IkpXVCJ9." + payloadAndSignature, JwtHelper.GenerateToken("user", names, "key"));
    }

    /// <summary>
    /// Progress 5 fits both 1 to 5 and 5 to 20, and the first range wins: early. With records of 2
    /// and 6 the higher one counts: late. Day 21 is past the last range and earns nothing.
    /// RizuVazud and Vozaz_Ezovi earn nothing at all until a record of DadOravuz or the completed
    /// flag is there, whereas LoveRurav without a record counts as day 0.
    /// </summary>
    [Theory]
    [InlineData(Rurav.Marvane, "", "early")]
    [InlineData(Rurav.Marvane, "START_CONVERSATION_ID=2 MAX_UNLOCKED_DAY=6", "late")]
    [InlineData(Rurav.Marvane, "START_CONVERSATION_ID=5", "early")]
    [InlineData(Rurav.Marvane, "START_CONVERSATION_ID=21", null)]
    [InlineData(Rurav.RizuVazud, "", null)]
    [InlineData(Rurav.RizuVazud, "START_CONVERSATION_ID_DadOravuz=9", "early")]
    [InlineData(Rurav.DadOravuz, "is_rurav_completed=1", "early")]
    [InlineData(Rurav.Vozaz_Ezovi, "START_CONVERSATION_ID_Vozaz_Ezovi=9", null)]
    [InlineData(Rurav.Vozaz_Ezovi, "START_CONVERSATION_ID_Vozaz_Ezovi=9 is_rurav_completed=1", "late")]
    [InlineData(Rurav.LoveRurav, "", "unopened")]
    public void Progress_opens_the_first_range_that_fits(Rurav story, string keys, string? earned)
    {
        using var game = GameHarness.Start();
        foreach (var pair in keys.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(pair => pair.Split('=')))
        {
            Preferences.SetInt(pair[0], int.Parse(pair[1], provider: null));
        }

        List<Octopus.DayRange?> ranges = [Range(0, 0, "unopened"), Range(1, 5, "early"), Range(5, 20, "late")];
        var table = new Octopus.RuravEntitle { rurav = story, day_ranges = ranges };

        // A missing table and one without ranges must be passed over. Two entitlements for the one
        // story would make the call throw.
        Assert.Equal(earned, Entitlements.Earned([null, new() { rurav = story }, table]).SingleOrDefault());

        static Octopus.DayRange Range(int first, int last, string name) => new() { min_day = first, max_day = last, entitle = name };
    }

    /// <summary>
    /// Case and the part after a hyphen or underscore do not matter, but Chinese is returned with
    /// its region. Korean, Swedish and a missing code fall back to English.
    /// </summary>
    [Theory]
    [InlineData("pt-BR", "pt")]
    [InlineData("ZH-hans", "zh-CN")]
    [InlineData("de_AT", "de")]
    [InlineData("ko", "en")]
    [InlineData("sv", "en")]
    [InlineData(null, "en")]
    public void The_community_speaks_the_nearest_language(string? code, string language) =>
        Assert.Equal(language, OctopusModule.ToOctopusLanguage(code));

    [Fact]
    public void A_visit_clears_the_badge_is_reported_and_leaks_no_key()
    {
        using var play = Playthrough.AtHome(7);
        List<(string Name, EventParameters Values)> reports = [];
        GAAnalyticsController.OnEventCall += (name, values) => reports.Add((name, values));
        PluginHost.Simulated<SimulatedCommunity>().Notify(97);
        play.Game.Wait(0.5);
        Assert.Equal("99+", play.Game.Find<Label>("Badge/Count").Text);

        play.Tap("OctopusButton");
        play.Game.Wait(5);
        Assert.True(play.Game.Shows("Marvane 6-20"));
        play.Tap("CommunityPanel/Panel/Head/Close");
        play.Game.Wait(0.5);
        // The panel's closing has ended the session already, so this second stop finds none
        // running.
        Module.Owner.Require<OctopusEventTracker>().OnEvent(OctopusEventKind.SessionStopped);
        play.Game.Step(2);

        Assert.False(play.Game.Shows("99+"));
        Assert.Equal(
            ["octopus_session_start", "octopus_event", "octopus_session_stopped", "octopus_session_stopped"],
            reports.Select(report => report.Name));
        // The first stop carries the five seconds of the visit; the extra one has no duration to
        // give.
        Assert.InRange((double)(reports[2].Values["time_spent_sec"] ?? 0), 5, 6);
        Assert.False(reports[3].Values.ContainsKey("time_spent_sec"));
        Assert.Equal(1, play.Journalled("Community records the game's octopus_session_start"));
        // Neither the two keys nor the beginning of a token may turn up in the log or the journal.
        Assert.All((string[])["sample-signing-key", "sample-api-key", "eyJhbGci"], secret =>
            Assert.Equal(0, play.Logged(secret) + play.Journalled(secret)));
        play.AssertQuiet();
    }

    [Fact]
    public void The_button_is_back_after_a_day_that_was_left_and_a_restore_brings_the_member_back()
    {
        using var play = Cloud.SignedIn(3);
        play.Player.BeginDay();
        Assert.Equal(1, play.Journalled("disconnectUser"));
        // Counted before the restore, so that the check below sees exactly one new connection,
        // made for the other user.
        var connections = play.Journalled(".connectUser");

        play.Restore(() => Cloud.Arrives(new Dictionary<string, string>(Cloud.Save) { ["OctopusUserId"] = "str:other" }));

        play.AwaitTappable("OctopusButton");
        Assert.Equal(("other", connections + 1), (OctopusModule.GetUserId(), play.Journalled(".connectUser")));
    }

    [Fact]
    public void Its_notification_opens_it_at_the_start_and_at_every_focus()
    {
        // Android asks for leave to notify at run time only from level 33, so at 32 no prompt
        // stands between the start and the registration.
        using var play = Playthrough.AtHome(3, arrange: () => PluginHost.Simulated<SimulatedBuildVersion>().SdkInt = 32);
        play.Game.StepUntil(() => play.Journalled("registerNotificationsToken") > 0);
        SimulatedCommunity.LaunchNextByNotification();

        play.Game.Restart();
        // Nobody has tapped the community's button: the panel is open because the notification
        // launched the game.
        play.Tap("CommunityPanel/Panel/Head/Close");
        play.Player.ReachHome();
        GameHost.ReportFocus(false);
        // Losing and regaining the focus must open the panel once more.
        GameHost.ReportFocus(true);

        play.AwaitTappable("CommunityPanel/Panel/Head/Close");
        // The journal counts afresh after the restart, so zero means that the token was not
        // registered again.
        Assert.Equal(0, play.Journalled("registerNotificationsToken"));
    }
    [Fact]
    public void A_push_token_that_the_phone_gets_late_is_registered_all_the_same()
    {
        using var play = Playthrough.AtHome(3, arrange: () =>
        {
            PluginHost.Simulated<SimulatedBuildVersion>().SdkInt = 32;
            // Holds the token back for a minute, so the wait for its registration below needs more
            // than the 60 seconds.
            PluginHost.FindSwitches("QXFirebaseMessagingService.fetchToken").Delay = 60;
        });
        // Shows that the game has begun to wait for the token before it arrives.
        play.Game.StepUntil(() => play.Logged("TokenReceived ka wait kar raha hoon") > 0);

        play.Game.StepUntil(() => play.Journalled("registerNotificationsToken") > 0, seconds: 70);

        Assert.Equal(1, play.Logged("[Push] Naya token mila"));
    }
}
