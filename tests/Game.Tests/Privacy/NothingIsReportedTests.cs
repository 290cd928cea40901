/*
 * Plays the whole game with simulated SDKs and reads the journal to see who recorded data and who
 * dropped it. PlayDayAndReport plays one day and then calls Report, which offers something to the
 * SDKs; AssertNothingRecorded then checks the journal from a given position on. One theory turns
 * to faults instead, breaking one SDK at a time to show that the game still starts and logs what
 * it does without.
 */
using Engine.Plugins;
using Game.Economy.Ads;
using Game.Tests.Support;
using Kestrum.Attribution;
using Kestrum.Facebook;
using Kestrum.Firebase;
using Kestrum.Privacy;

namespace Game.Tests.Privacy;

/// <summary>
/// The whole game against every recorder of every simulated SDK, each of which writes "records" or "drops" into the journal.
/// </summary>
public sealed class NothingIsReportedTests
{
    /// <summary>
    /// The spaces around the word keep it from matching inside a longer one.
    /// </summary>
    private const string Records = " records ";

    [Theory]
    [InlineData("CoreUsercentrics.showFirstLayerIfNeeded=refuse")]
    [InlineData(
        "CoreUsercentrics.checkCountryAndRegion=BR", "UserAgeRangeManager=Denied", "CoreUsercentrics.showFirstLayerIfNeeded=accept")]
    public void Who_refuses_or_is_a_child_plays_days_and_videos_and_nothing_is_recorded(params string[] answers)
    {
        // The answers are set before the game starts, and checking from position 0 includes
        // whatever is written during the boot.
        using var play = Playthrough.AtHome(day: 3, arrange: () => Sdks.Answer(answers));
        PlayDayAndReport(play);
        AssertNothingRecorded(play, since: 0);

        // A restart sends every SDK through its setup again, where a refusal could be forgotten.
        play.Game.Restart();
        play.Player.ReachHome();
        PlayDayAndReport(play);
        AssertNothingRecorded(play, since: 0);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void From_the_moment_of_a_withdrawal_nothing_is_recorded()
    {
        using var play = Playthrough.AtHome(day: 3);
        Report(play);
        // With consent given, all six recorders write. Without this the later check would prove
        // little, as SDKs that never record would pass it too.
        Assert.Equal(
            ["Analytics", "Attribution", "Community", "CrashReports", "GameAnalytics", "SocialNetwork"], Recorders(play.Game.Journal, Records));

        play.Game.Wait(15);
        // After 15 seconds no fallback may have been logged, so the SDKs are working when consent
        // is withdrawn.
        Assert.Equal(0, play.Logged("Going on without"));

        var managing = Sdks.Service<IConsentService>().OpenConsentManagementAsync();
        play.Tap("RefuseAll");
        // The position is taken right after the tap and before the request finishes, so records
        // written while the dialog is closing count as a breach.
        var withdrawal = play.Game.Journal.Count;
        play.Game.Finish(managing);
        PlayDayAndReport(play);

        AssertNothingRecorded(play, withdrawal);
    }

    /// <summary>
    /// A name alone breaks a whole SDK; a name with a method breaks just that call. The last value
    /// is the log line that must appear.
    /// </summary>
    [Theory]
    [InlineData("CoreUsercentrics", "refuses", "Exception while showing consent view.")]
    [InlineData("CoreUsercentrics", "is silent", "Consent not finished within 3s")]
    [InlineData("CoreUsercentrics", "is late", "Consent not finished within 3s")]
    [InlineData("CoreUsercentrics.checkCountryAndRegion", "fail", "The location is unknown.")]
    [InlineData("CoreUsercentrics.showFirstLayerIfNeeded", "fail", "The consent settings could not be loaded.")]
    [InlineData("CoreUsercentrics.showFirstLayerIfNeeded", "garbage", "The consent platform's answer can't be read")]
    [InlineData("CoreUsercentrics.showFirstLayerIfNeeded", "empty", "Consent not finished within 3s")]
    [InlineData("GoogleAdvertisingId", "refuses", "Exception while showing consent view.")]
    [InlineData("GoogleAdvertisingId", "is silent", "Consent not finished within 3s")]
    [InlineData("AppsFlyer", "refuses", "Going on without install attribution")]
    [InlineData("AppsFlyer", "is silent", "Going on without the install's source")]
    [InlineData("AppsFlyer.startSDK", "garbage", "Exception while parsing conversion data")]
    [InlineData("AppsFlyerPurchaseConnector", "refuses", "Going on without reports of store purchases")]
    [InlineData("FB", "refuses", "Going on without the social network")]
    [InlineData("FB", "is late", "Going on without the social network: no answer")]
    [InlineData("QXFirebaseMessagingService", "is silent", "Going on without a token for push messages")]
    [InlineData("QXFirebaseMessagingService", "refuses", "Going on without push messages")]
    [InlineData("QXFirebaseMessagingService.fetchToken", "fail", "TokenFetchFailed 'No connection'.")]
    [InlineData("FCrashlytics", "refuses", "Going on without crash reports")]
    [InlineData("PermissionRequester", "refuses", "Going on without the system's permissions")]
    public void The_game_starts_whatever_an_sdk_does_and_says_what_it_went_without(string sdk, string fault, string line)
    {
        using var play = Playthrough.AtHome(day: 3, arrange: () =>
        {
            var switches = PluginHost.FindSwitches(sdk);
            // Each fault word sets just one of these four switches and leaves the others at rest.
            switches.Refuse = fault == "refuses";
            switches.IsSilent = fault == "is silent";
            // Twenty seconds is far beyond the three that consent is given, so the late answer
            // arrives after the game has moved on.
            switches.Delay = fault == "is late" ? 20 : 0;
            switches.NextResult = fault is "fail" or "garbage" or "empty" ? fault : null;
        });

        play.Game.StepUntil(() => play.Logged(line) > 0, seconds: 15);
        // Some expected lines begin with the word "Exception", but they must be logged as
        // messages, not as exceptions that escaped.
        Assert.DoesNotContain(play.Game.Log, logged => logged.Kind == Engine.Runtime.LogKind.Exception);
        // Reads as an implication: if the consent platform is the one at fault, nothing may be
        // recorded, since no consent was obtained. For other SDKs the second half isn't required.
        Assert.True(!sdk.StartsWith("CoreUsercentrics", StringComparison.Ordinal) || play.Journalled(Records) == 0);
    }

    [Fact]
    public void A_player_who_has_answered_before_holds_the_boot_for_a_frame_a_question()
    {
        using var game = Sdks.Start();

        // The game is stepped a fixed three times rather than until done, so a question that takes
        // longer to settle fails the test.
        game.Step(3);

        Assert.True(Sdks.Service<IConsentService>().DidAskForConsent(ConsentType.All));
    }

    private static void PlayDayAndReport(Playthrough play)
    {
        play.Player.BeginDay();
        // The day has to be played to its card before the next one can be entered.
        play.Player.PlayToCard();
        play.Player.GoToNextDay();
        Report(play);
    }

    /// <summary>A video pays, and every SDK is offered something, also those that an ordinary day leaves alone.</summary>
    private static void Report(Playthrough play)
    {
        var isPaid = false;
        VXSDKAdsManager.instance?.ShowRewardAd(() => isPaid = true, "test");
        // Waits for the reward before going on, so the video's own reports are in the journal when
        // the caller reads it.
        play.Game.StepUntil(() => isPaid);
        Sdks.Service<IFirebaseService>().SetUserId("player");
        Sdks.Service<IFirebaseCrashlyticsService>().LogException("A failure");
        Sdks.Service<IAttributionService>().SendEvent("milestone");
        Sdks.Service<IFacebookService>().LogLevelEvent("3");
    }

    private static void AssertNothingRecorded(Playthrough play, int since)
    {
        // Lines before the given position are left out, as they may hold records made while
        // consent still stood.
        var journal = play.Game.Journal.Skip(since).ToList();
        Assert.DoesNotContain(journal, line => line.Contains(Records, StringComparison.Ordinal));
        // An empty journal would pass the check above, so these five must also be seen dropping
        // something. Others may drop too: GameAnalytics isn't required here.
        Assert.Superset(
            new HashSet<string> { "Analytics", "Attribution", "Community", "CrashReports", "SocialNetwork" },
            Recorders(journal, " drops ").ToHashSet());
        // Neither the advertising id nor the attribution service's device id may identify the
        // player, so both must be the empty Guid.
        Assert.Equal(Guid.Empty.ToString(), play.Game.Finish(Sdks.Service<IAdvertisingIdService>().GetAdvertisingIdInfoAsync()).Id);
        Assert.Equal(Guid.Empty.ToString(), Sdks.Service<IAttributionService>().UniqueDeviceId);
    }

    /// <summary>
    /// Takes the first word of each matching line as the recorder's name, so "Analytics drops ..."
    /// gives "Analytics". Names are made distinct and sorted by ordinal value, which lets a test
    /// compare them with a fixed list whatever order they were written in.
    /// </summary>
    private static IEnumerable<string> Recorders(IEnumerable<string> journal, string verb) =>
        journal.Where(line => line.Contains(verb, StringComparison.Ordinal))
            .Select(line => line.Split(' ')[0]).Distinct()
            .Order(StringComparer.Ordinal);
}
