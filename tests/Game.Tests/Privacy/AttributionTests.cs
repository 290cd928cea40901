/*
 * Runs the game against a simulated attribution SDK and checks which calls reach it, in which
 * order and when. Start patches the configuration, registers extra service or data source types
 * and sets the SDKs' answers, all before the services initialise. The tests then step the clock
 * and read the recorded calls, whole through CallsTo or as bare names through Methods. The nested
 * classes stand in for a store login and for data sources that hang or throw, so that each wait
 * and fallback can be provoked.
 */
using Engine.Runtime;
using Engine.Testing;
using Kestrum;
using Kestrum.Attribution;
using Kestrum.GameServices;
using Kestrum.Privacy;
using Kestrum.Utility;
using Simulation;

namespace Game.Tests.Privacy;

public sealed class AttributionTests
{
    private const string Sdk = "AppsFlyer";

    /// <summary>As older configurations say it.</summary>
    private const string DeveloperProvided =
        """{"appsFlyer":{"startRequiresCustomUserId":true,"customerUserIdSourceMigrationCompleted":false}}""";

    /// <summary>
    /// Looked up at each use, because every test starts its own game and a kept reference would
    /// belong to an earlier one.
    /// </summary>
    private static IAttributionService Attribution => Sdks.Service<IAttributionService>();

    [Fact]
    public void The_sdk_is_set_up_at_once_and_started_only_after_the_question()
    {
        using var game = GameHarness.Start(WholeGame.Setup with { Scene = null, HasPlayer = true });
        game.Wait(10);
        // The list is compared whole after ten seconds without an answer, so a start that merely
        // timed out of waiting for consent would fail here.
        Assert.Equal(["initSDK", "subscribeForDeepLink", "setIsDebug", "enableTCFDataCollection"], Methods(game));

        game.Tap("AcceptAll");
        game.StepUntil(() => Attribution.ConversionDataStatus == ConversionStatus.Received);

        // The first four calls are the setup checked above. The additional data must come before
        // the start, and the uninstall token after it.
        Assert.Equal(["setAdditionalData", "startSDK", "updateServerUninstallToken"], Methods(game).Skip(4).Take(3));
        Assert.Equal("test", Attribution.ConversionData?["media_source"]);
        Assert.Equal("startObservingTransactions()", game.CallsTo("AppsFlyerPurchaseConnector")[^1]);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void For_a_child_sharing_is_forbidden_before_the_start_whoever_comes_first(bool ageComesFirst)
    {
        // The Brazilian location and the denied age signal make the player a child. The
        // DeveloperProvided settings make the start require a custom user id, which lets the test
        // decide what comes first.
        using var game =
            Start(ageComesFirst ? DeveloperProvided : "{}", ["CoreUsercentrics.checkCountryAndRegion=BR", "UserAgeRangeManager=Denied"]);
        game.StepUntil(() => Sdks.Service<IConsentService>().DidAskForConsent(ConsentType.All));
        if (ageComesFirst)
        {
            // Given only once all consents are settled, so the age is known before the id that the
            // start requires.
            Attribution.SetCustomUserId("player");
        }

        game.StepUntil(() => Attribution.IsAttributionProviderStarted);

        Assert.Equal(ageComesFirst, Methods(game).Contains("setCustomerUserId"));
        // Comparing the whole filtered list proves both the order and that each of the two calls
        // is made just once.
        Assert.Equal(
            ["setSharingFilterForPartners([\"all\"])", "startSDK()"],
            game.CallsTo(Sdk).Where(call => call.Split('(')[0] is "setSharingFilterForPartners" or "startSDK"));
    }

    /// <summary>
    /// A login or a failure after one second ends the wait at that moment. Silence ends it at about
    /// 15 seconds, and setup then goes on without an id.
    /// </summary>
    [Theory]
    [InlineData("logs in", 1, true)]
    [InlineData("fails", 1, false)]
    [InlineData("is silent", 15, false)]
    public void The_sdk_waits_for_the_stores_player_id_but_not_for_ever(string login, int seconds, bool hasId)
    {
        using var game = Start("{}", [], typeof(GameServices));
        game.Wait(1);
        // Nothing at all may reach the SDK while the login is undecided, not even initSDK.
        Assert.Empty(Methods(game));

        Sdks.Service<GameServices>().End(login);
        game.StepUntil(() => Methods(game).Count > 0);
        Assert.InRange(GameClock.RealNow, seconds - 0.1, seconds + 0.1);
        // A login after setup has begun must not set the SDK up again. Where the first attempt
        // failed or stayed silent, this late one must not hand over an id either.
        Sdks.Service<GameServices>().End("logs in");

        Assert.Equal(hasId, Methods(game).Contains("setCustomerUserId"));
        Assert.Single(Methods(game), "initSDK");
    }

    [Fact]
    public void A_slow_source_gives_its_fallback_and_a_broken_one_nothing()
    {
        using var game = Start("{}", [], typeof(SlowSource), typeof(BrokenSource));

        game.StepUntil(() => Attribution.IsAttributionProviderStarted);

        // The slow source never completes, so the start comes only when its allowance of about
        // five seconds has run out.
        Assert.InRange(GameClock.RealNow, 5, 5.5);
        var data = Assert.Single(game.CallsTo(Sdk), call => call.StartsWith("setAdditionalData", StringComparison.Ordinal));
        Assert.Contains("slow: \"fallback\"", data, StringComparison.Ordinal);
        // Both fallback entries have the key "slow"; the first value is kept and the second
        // dropped.
        Assert.DoesNotContain("second", data, StringComparison.Ordinal);
        // The exception costs one logged error that names the source, and the start goes ahead
        // regardless.
        Assert.Contains(nameof(BrokenSource), Assert.Single(game.Errors).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_stop_of_the_services_cancels_a_start_that_is_collecting()
    {
        using var game = Start("{}", [], typeof(SlowSource));
        // Two seconds fall inside the roughly five that the slow source is given, so the stop
        // arrives while data is still being collected. The ten seconds after it go well past the
        // point where the start would have come.
        game.Wait(2);

        Core.Deinitialize();
        game.Wait(10);

        Assert.DoesNotContain("startSDK", Methods(game));
    }

    [Theory]
    [InlineData("fail", "The server did not answer.")]
    [InlineData("garbage", null)]
    public void An_install_that_cannot_be_traced_says_why(string answer, string? reason)
    {
        using var game = Sdks.Start($"{Sdk}.startSDK={answer}");
        string? told = null;
        Attribution.ConversionDataFailed += because => told = because;

        game.StepUntil(() => Attribution.ConversionDataStatus == ConversionStatus.Failed);

        // Where no exact reason is given, this compares the text with itself and passes; the next
        // assertion then demands that some reason was told.
        Assert.Equal(reason ?? told, told);
        Assert.NotEmpty(told ?? "");
        Assert.Null(Attribution.ConversionData);
    }

    [Theory]
    [InlineData("NOT_FOUND", DeepLinkStatus.NotFound, "Deep link not found")]
    [InlineData("timeout", DeepLinkStatus.Error, "Deep link Error:  TIMEOUT")]
    [InlineData("day-3", DeepLinkStatus.Found, "day-3")]
    public void A_deep_link_is_found_or_says_why_not(string answer, DeepLinkStatus status, string heard)
    {
        // NOT_FOUND is what the simulated SDK says by default, so that case sets no answer.
        using var game = Sdks.Start(answer == "NOT_FOUND" ? [] : [$"{Sdk}.subscribeForDeepLink={answer}"]);
        object? told = null;
        // Both events write to one variable, so the wait below ends whichever way the link turns
        // out, and the status shows which way it was.
        Attribution.DeepLinkDataFailed += reason => told = reason;
        Attribution.DeepLinkDataReceived += link => told = link["deep_link_value"];

        game.StepUntil(() => told is not null);

        Assert.Equal((status, heard), (Attribution.DeepLinkDataStatus, told));
    }

    [Theory]
    [InlineData(Store.google_play, 0)]
    [InlineData(Store.amazon, 1)]
    public void Revenue_is_sent_unless_the_connector_reports_it_or_the_sdk_lacks_its_network(Store store, int purchases)
    {
        // Three braces open and close the interpolated number and the last two belong to the JSON,
        // giving for example {"appsFlyer":{"storeVariant":1}} when the store's value is 1.
        using var game = Start($$$"""{"appsFlyer":{"storeVariant":{{{(int)store}}}}}""", []);
        // Calls made during startup are counted first and skipped below, leaving only what the
        // four reports cause.
        var before = game.CallsTo(Sdk).Count;

        Attribution.TrackPurchase(1234.5, "USD", "gems");
        Attribution.TrackCustomPurchase(1234.5, "USD", "gems", "web");
        Attribution.LogAdRevenue("house", AdRevenueMediation.CloudX, 0.05, "USD", null);
        Attribution.LogAdRevenue("house", AdRevenueMediation.Direct, 0.05, "USD", null);

        const string Purchase = "af_currency: \"USD\", af_revenue: \"1234.5\", af_quantity: \"1\", af_content_id: \"gems\"";
        // The plain purchase is sent for Amazon alone, as the connector reports it on Google Play.
        // The custom purchase goes out for both stores. Of the two ad revenues only the Direct one
        // arrives, under the SDK's own name for it; CloudX has no counterpart and is left out.
        Assert.Equal(
            [
                .. Enumerable.Repeat($"sendEvent(\"af_purchase\", {{{Purchase}}})", purchases),
                $"sendEvent(\"af_custom_purchase\", {{{Purchase}, purchase_source: \"web\"}})",
                "logAdRevenue(\"house\", \"DirectMonetization\", \"USD\", 0.05, null)",
            ],
            game.CallsTo(Sdk).Skip(before));
    }

    [Fact]
    public void An_invite_links_template_is_set_before_the_start()
    {
        using var game = Start("""{"appsFlyer":{"userInviteAttribution":true,"oneLinkId":"ab12","usePurchaseConnector":false}}""", []);

        game.StepUntil(() => Attribution.IsAttributionProviderStarted);

        // Taking two calls from the first that mentions an invite shows that the start follows
        // directly after the template.
        Assert.Equal(
            ["setAppInviteOneLinkID(\"ab12\")", "startSDK()"], game.CallsTo(Sdk).SkipWhile(call => !call.Contains("Invite")).Take(2));
        Assert.Empty(game.CallsTo("AppsFlyerPurchaseConnector"));
    }

    /// <summary>
    /// Cuts each call at its first parenthesis, so "startSDK()" becomes "startSDK" and tests can
    /// compare order without arguments.
    /// </summary>
    private static List<string> Methods(GameHarness game) => game.CallsTo(Sdk).ConvertAll(call => call.Split('(')[0]);

    private static GameHarness Start(string patch, string[] answers, params Type[] discovered) =>
        GameHarness.Start((WholeGame.Setup with { Scene = null }).Then(() =>
        {
            Array.ForEach(discovered, Session.State<DiscoveredTypes>().Add);
            Sdks.Answer(answers);
            // The patch has to be applied in this event, before the services initialise and read
            // their settings.
            Core.WillInitialize += () => Core.Config.Update(Kestrum.Serialization.Json.Json.GetPropertyTreeFromJson(patch));
        }));

    private sealed class GameServices : CoreService, IGameServicesService
    {
        public event Action? LogInSuccessful;

        public event Action? LogInFailed;

        /// <summary>
        /// Stays false even after a login, so the id can be learned only from the event.
        /// </summary>
        public bool IsLoggedIn => false;

        public string PlayerID => "player";

        /// <summary>
        /// Any other word, such as "is silent", selects no event, and nothing is raised.
        /// </summary>
        public void End(string login) => (login switch { "logs in" => LogInSuccessful, "fails" => LogInFailed, _ => null })?.Invoke();

        protected override void Initialize()
        {
        }

        protected override void Deinitialize()
        {
        }
    }

    private class BrokenSource : IAttributionAdditionalDataSource
    {
        public bool Enabled => true;

        public void Initialize()
        {
        }

        /// <summary>
        /// Throws at the call itself instead of returning a failed task, so a caller that guards
        /// only the await would miss it.
        /// </summary>
        public virtual Task<List<KeyValuePair<string, string>>?> GetAdditionalDataAsync() => throw new IOException("Broken.");
    }

    private sealed class SlowSource : BrokenSource, IAttributionAdditionalDataSourceWithTimeout
    {
        /// <summary>
        /// The task has no one to complete it, so only a timeout or a cancellation can end the
        /// wait.
        /// </summary>
        public override Task<List<KeyValuePair<string, string>>?> GetAdditionalDataAsync() =>
            new TaskCompletionSource<List<KeyValuePair<string, string>>?>().Task;

        public List<KeyValuePair<string, string>> GetAdditionalDataAfterTimeout() => [new("slow", "fallback"), new("slow", "second")];
    }
}
