/*
 * Drives the social network, crash report and messaging services against their simulated SDKs,
 * with no scene loaded. A test starts a harness first, because the services are looked up in the
 * running framework and the lookup throws if there is none. Strings such as "FB.shareLink=cancel"
 * choose the next answer of a plug-in call before the services start. The test then calls a
 * service and steps the game until a callback or flag shows that the answer has come. What reached
 * an SDK is read from its recorder or from the journal of plug-in calls.
 */
using Engine.Plugins;
using Engine.Testing;
using Kestrum.Facebook;
using Kestrum.Firebase;
using Simulation;
using Simulation.CrashReports;
using Simulation.Messaging;
using Simulation.SocialNetwork;

namespace Game.Tests.Privacy;

public sealed class SocialAndMessagingTests
{
    private static IFacebookService Social => Sdks.Service<IFacebookService>();

    /// <summary>
    /// Looked up at each use and not kept in a field, so that after a restart it gives the service
    /// of the present start.
    /// </summary>
    private static IFirebaseMessagingService Messaging => Sdks.Service<IFirebaseMessagingService>();

    /// <summary>
    /// The events are logged before the SDK is ready and must be held until it is. The purchase
    /// made between them is missing from the expected list, which fixes that purchases are not
    /// held.
    /// </summary>
    [Fact]
    public void Early_app_events_are_sent_after_the_consents_and_before_anyone_hears_of_the_start_but_a_purchase_is_lost()
    {
        using var game = Sdks.Start();
        string[] recorded = [];
        // The reports are copied inside the handler. Read after the wait, they could not show
        // whether the events went out before or after the announcement.
        Social.SdkInitialized += () => recorded = [.. PluginHost.Simulated<SimulatedSocialNetwork>().Recorder.Reports];
        Dictionary<string, object> parameters = new() { ["day"] = 3 };

        Social.LogLevelEvent("3");
        Social.LogPurchase(1f, "USD");
        Social.LogEvent("early", 2f, parameters);
        // Emptying the dictionary while the event is still held shows that the service took its
        // own copy: the journal must still say {day: 3}.
        parameters.Clear();
        game.StepUntil(() => Social.IsSdkInitialized);

        Assert.Equal(["the activation", "event fb_mobile_level_achieved", "event early"], recorded);
        Assert.Contains("logAppEvent(\"early\", 2, {day: 3})", game.CallsTo("FB"));
    }

    /// <summary>
    /// Of the three outcomes just one is set in each row: "agree" logs in, "cancel" only cancels,
    /// and an unreadable answer ends as an error.
    /// </summary>
    [Theory]
    [InlineData("agree", true, false, false)]
    [InlineData("cancel", false, true, false)]
    [InlineData("garbage", false, false, true)]
    public void A_login_ends_in_a_result_whose_tokens_no_log_would_show(string answer, bool isLoggedIn, bool isCancelled, bool hasError)
    {
        using var game = Sdks.Start($"FB.logInWithReadPermissions={answer}");
        game.StepUntil(() => Social.IsSdkInitialized);
        LoginResult? login = null;
        GraphApiResult? me = null;

        Social.FacebookLogin([FacebookLoginPermissions.Email], result => login = result);
        game.StepUntil(() => login is not null);
        // The graph call waits for the login to end, because its success depends on it: only the
        // "agree" row may come back without an error.
        Social.GraphApiCall("/me", GraphMethod.Get, result => me = result);
        game.StepUntil(() => me is not null);

        Assert.Equal((isLoggedIn, isCancelled, hasError), (login?.IsLoggedIn, login?.Cancelled, login?.Error is not null));
        Assert.Equal(isLoggedIn, me?.Error is null);
        Assert.Equal(isLoggedIn, login?.AccessTokenString is not null);
        // The result's own text is searched along with the journal. Without a token the search is
        // for a NUL character, since an empty search text is found in any line and would fail the
        // other two rows.
        Assert.DoesNotContain(
            game.Journal.Append($"{login}"), line => line.Contains(login?.AccessTokenString ?? "\0", StringComparison.Ordinal));
    }

    [Fact]
    public void Every_kind_of_report_and_request_has_the_form_that_the_sdk_knows()
    {
        using var game = Sdks.Start();
        game.StepUntil(() => Social.IsSdkInitialized);
        // Calls made during the start are counted here and skipped below, so that the list holds
        // only what this test asked for.
        var before = game.CallsTo("FB").Count;

        Social.LogCompletedTutorial("day-1", success: true);
        Social.LogSpentCreditsEvent(20, "outfit", "hat");
        Social.LogPurchase(1.5f, "USD", new() { ["day"] = 3 });
        // A missing callback is allowed here and in the graph calls: the SDK is still given a
        // ResultListener.
        Social.FacebookLogin([], readPermissions: false, null);
        Social.GraphApiCall("/me/feed", GraphMethod.Post, null, new Dictionary<string, string> { ["message"] = "Hello" });
        // The journal shows the form by its type name alone, so this checks that the form is
        // handed over, not what its fields hold.
        Social.GraphApiCall("/me/photos", GraphMethod.Post, null, new WebForm { Fields = { ["caption"] = "Hello" } });

        Assert.Equal(
            [
                "logAppEvent(\"fb_mobile_tutorial_completion\", null, {fb_content_id: \"day-1\", fb_success: true})",
                "logAppEvent(\"fb_mobile_spent_credits\", 20, {fb_content_id: \"hat\", fb_content_type: \"outfit\"})",
                "logPurchase(1.5, \"USD\", {day: 3})",
                "logInWithPublishPermissions([], ResultListener)",
                "api(\"/me/feed\", Post, ResultListener, {message: \"Hello\"})",
                "api(\"/me/photos\", Post, ResultListener, Kestrum.Facebook.WebForm)",
            ],
            game.CallsTo("FB").Skip(before));
    }

    [Fact]
    public void A_crash_report_carries_keys_and_notes()
    {
        using var game = Sdks.Start();
        var crashes = Sdks.Service<IFirebaseCrashlyticsService>();
        game.StepUntil(() => PluginHost.Simulated<SimulatedCrashReports>().Recorder.IsOpen);

        crashes.SetCustomKey("scene", "cafe");
        crashes.SetCustomKey("day", 3);
        crashes.SetCustomKey("scale", 0.5f);
        crashes.SetCustomKey("paid", true);
        crashes.LogMessage("The ride began.");
        crashes.SetUserId("player-7");

        // Values are recorded as text: 0.5f becomes "0.5" and true becomes "True". The user id is
        // noted without its value, and the journal must not show it either.
        Assert.Equal(
            ["key scene=cafe", "key day=3", "key scale=0.5", "key paid=True", "message The ride began.", "the user id"],
            PluginHost.Simulated<SimulatedCrashReports>().Recorder.Reports);
        Assert.DoesNotContain(game.Journal, line => line.Contains("player-7", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("agree", "100001_1", "100002", false)]
    [InlineData("cancel", null, null, true)]
    public void Sharing_and_inviting_tell_what_came_of_it(string answer, string? post, string? guest, bool isCancelled)
    {
        using var game = Sdks.Start($"FB.shareLink={answer}", $"FB.appRequest={answer}");
        game.StepUntil(() => Social.IsSdkInitialized);
        ShareResult? share = null;
        InviteResult? invitation = null;
        // Both dialogs are asked for before the game is stepped. The order shown, closed, shown,
        // closed proves that the second opens only after the first has gone.
        List<string> screens = [];
        Social.ViewWillShow += () => screens.Add("shown");
        Social.ViewClosed += () => screens.Add("closed");

        Social.ShareLink(new Uri("https://marvane.invalid/"), result => share = result);
        Social.Invite("Play with me", result => invitation = result);
        game.StepUntil(() => share is not null && invitation is not null);

        Assert.Equal((post, guest), (share?.PostId, invitation?.Recipients?.Single()));
        Assert.Equal((isCancelled, isCancelled), (share?.Cancelled, invitation?.Cancelled));
        Assert.Equal(["shown", "closed", "shown", "closed"], screens);
    }

    /// <summary>
    /// In the first row the number 3 arrives as the text "3" and "from" is left out. No data, no
    /// JSON and a key given twice all end the same way: the event is raised with null.
    /// </summary>
    [Theory]
    [InlineData("""{"data":{"ostrel.day":3,"from":"x"}}""", "3")]
    [InlineData("""{"notification":{}}""", null)]
    [InlineData("<html>", null)]
    [InlineData("""{"data":{"ostrel.day":3,"ostrel.day":4}}""", null)]
    public void A_push_message_passes_on_the_publishers_keys_or_that_it_cannot_be_read(string json, string? day)
    {
        using var game = Sdks.Start();
        // With framework errors thrown and not just reported, an unreadable message must still
        // reach the handler as null.
        Sdks.ThrowFrameworkErrors();
        List<Dictionary<string, string>?> messages = [];
        Messaging.MessageReceived += messages.Add;

        PluginHost.Simulated<SimulatedMessaging>().Push(json);
        game.StepUntil(() => messages.Count > 0);

        Assert.Equal(day is null ? null : new() { ["ostrel.day"] = day }, Assert.Single(messages));
    }

    [Fact]
    public void The_message_that_opened_the_game_is_reported_once()
    {
        // Declared before the game so that it is disposed after it. The folder carries the tapped
        // message over both restarts.
        using var profile = new TemporaryFolder();
        using var game = GameHarness.Start(WholeGame.Setup with { Scene = null, ProfileFolder = profile.Path });
        PluginHost.Simulated<SimulatedMessaging>().Tap("m1", new() { ["ostrel.day"] = "3", ["from"] = "x" });

        game.Restart();
        Assert.Equal(new() { ["ostrel.day"] = "3" }, Messaging.LastMessageData);
        // Subscribed only after the message was read from LastMessageData, so a further delivery
        // through FetchMessages fails the test.
        Messaging.MessageReceived += _ => Assert.Fail("It was reported again.");
        Messaging.FetchMessages();
        Messaging.ClearMessages();
        Assert.Contains("clearNotifications()", game.CallsTo("QXFirebaseMessagingService"));

        game.Restart();
        // After the second restart the data is an empty dictionary, not null.
        Assert.Equal([], Messaging.LastMessageData);
    }
}
