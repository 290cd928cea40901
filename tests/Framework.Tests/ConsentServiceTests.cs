/*
 * Tests how consent is asked for, stored and announced, and which age rule applies to a region.
 * Start writes a configuration that names the view classes, and the service creates those views
 * itself, so tests can't hand them anything directly. Instead both sides share a Script held by
 * the running session: tests put the answers in, and views record the steps they went through.
 * Start must therefore come before the script is touched. The two age rule tests need no game and
 * work on the configuration node alone.
 */
using Engine.Runtime;
using Engine.Testing;
using Kestrum;
using Kestrum.Privacy;

namespace Framework.Tests;

public sealed class ConsentServiceTests
{
    private const ConsentType AgeAndLegal = ConsentType.AgeCompliance | ConsentType.Legal;

    private static IConsentService Service => Core.GetService<IConsentService>() ?? throw new InvalidOperationException("It didn't start.");

    private static Script Views => Session.State<Script>();

    /// <summary>
    /// A denied age means a child and a granted one means not. An unknown age tells the later view
    /// nothing, so no "child" step appears.
    /// </summary>
    [Theory]
    [InlineData(ConsentStatus.Denied, "age, child: True, legal")]
    [InlineData(ConsentStatus.Granted, "age, child: False, legal")]
    [InlineData(ConsentStatus.Unknown, "age, legal")]
    public void The_age_is_asked_first_and_told_to_the_views_behind_it(ConsentStatus age, string steps)
    {
        using var game = Start();
        Views.Age = age;

        game.Finish(Service.AskForConsentAsync(AgeAndLegal));

        Assert.Equal(steps, string.Join(", ", Views.Steps));
        Assert.True(Service.DidAskForConsent(AgeAndLegal));
        // Having asked for some types doesn't count as having asked for all of them, and None is
        // never counted as asked.
        Assert.False(Service.DidAskForConsent(ConsentType.All) || Service.DidAskForConsent(ConsentType.None));
    }

    /// <summary>
    /// An error that the view itself returns still counts as asked, whereas an exception or an
    /// empty result doesn't, so the question remains open.
    /// </summary>
    [Theory]
    [InlineData("error", "No network.", true)]
    [InlineData("throw", "Exception while showing consent view.", false)]
    [InlineData("nothing", "Consent view returned invalid result: consents are missing.", false)]
    public void A_view_that_fails_costs_only_its_own_answer(string fault, string error, bool countsAsAsked)
    {
        using var game = Start();
        List<string> failures = [];
        Service.AskForConsentFailed += failures.Add;
        // Runs inside the view's task after its frame has passed, so the exception arrives through
        // the awaited task.
        Views.Legal = () => fault switch { "error" => new("No network."), "throw" => throw new IOException(), _ => default };

        var result = game.Finish(Service.AskForConsentAsync(AgeAndLegal));

        Assert.Equal([error], failures);
        Assert.Equal("Error while showing consents in at least one consent view.", result.Error);
        Assert.Equal(error, result.ConsentErrors?[ConsentType.Legal]);
        Assert.Equal(countsAsAsked, Service.DidAskForConsent(ConsentType.Legal));
        Assert.Equal(ConsentStatus.Granted, Service.StatusOf(ConsentType.AgeCompliance));
    }

    /// <summary>
    /// In the first case a requested type has no usable view; in the second the configuration gives
    /// LegalView a type that it doesn't support. Both are refused before the age view can leave an
    /// answer, although that view is set up correctly.
    /// </summary>
    [Theory]
    [InlineData(ConsentType.Legal, ConsentType.All, "Unable to ask for consent. Unsupported consent type.")]
    [InlineData(
        ConsentType.AdvertisingIdentifier, ConsentType.All & ~ConsentType.Legal, "Configuration error. Invalid consent type for view.")]
    public void A_request_that_the_configuration_cannot_serve_applies_nothing(ConsentType legalViewServes, ConsentType asked, string error)
    {
        using var game = Start(legalViewServes);

        Assert.Equal(error, game.Finish(Service.AskForConsentAsync(asked)).Error);
        Assert.False(Service.DidAskForConsent(ConsentType.AgeCompliance));
    }

    [Fact]
    public void The_later_of_two_answers_holds_and_reaches_listeners_behind_one_that_throws()
    {
        using var game = Start();
        List<string> heard = [];
        // Subscribed first, so that the listener behind it proves the exception doesn't end the
        // round.
        Service.ConsentChanged += _ => throw new InvalidOperationException("Broken.");
        Service.ConsentChanged += type => heard.Add($"{type} changed");
        Service.ConsentStatusChanged += (_, id, status) => heard.Add($"{id} {status}");
        // Both answers have the same type and id. Each is announced as a status, but only the last
        // is kept, and the type as a whole is announced once.
        Views.Legal = () => new([new(ConsentType.Legal, "A", ConsentStatus.Granted), new(ConsentType.Legal, "A", ConsentStatus.Denied)]);

        game.Finish(Service.OpenConsentManagementAsync());

        Assert.Equal(["A Granted", "A Denied", "Legal changed"], heard);
        Assert.Equal(ConsentStatus.Denied, Assert.Single(Service.GetConsents(ConsentType.Legal)).Status);
        Assert.Equal(ConsentStatus.Unavailable, Service.StatusOf(ConsentType.AdvertisingIdentifier));
        // Consents are looked up by a single type; the combined value matches none of them.
        Assert.Empty(Service.GetConsents(ConsentType.All));
    }

    [Fact]
    public void A_regions_rule_goes_before_its_countrys_once_the_list_is_sorted()
    {
        // Until the setup is switched below, the first match in list order wins, which is the
        // country's 16. Afterwards the Texas entry comes first with 13, matching despite its
        // spaces and lower case, and California still falls back to 16. The entry with a blank
        // country doesn't answer even a blank query.
        var node = new UserAgeRangeConfigNode { regulations = [new("us", 16), new(" ", 1), new(" US", "ustx ", 13)] };
        Assert.Equal(16, node.RegulationFor("US", "USTX")?.requiredAge);

        node.usePredefinedSetup = false;

        Assert.Equal(13, node.RegulationFor("US", "USTX")?.requiredAge);
        Assert.Equal(16, node.RegulationFor("US", "USCA")?.requiredAge);
        Assert.Null(node.RegulationFor("", ""));
    }

    /// <summary>
    /// A region of only spaces is treated as no region, so it matches any region of the country.
    /// </summary>
    [Fact]
    public void A_rule_whose_region_is_left_blank_protects_the_whole_country() =>
        Assert.Equal(14, new UserAgeRangeConfigNode { regulations = [new("DE", " ", 14)] }.RegulationFor("DE", "DEBY")?.requiredAge);

    // The legal view stands first here, and a class that is no view last.
    private static GameHarness Start(ConsentType legalViewServes = ConsentType.Legal) => FrameworkRun.Start(
        FrameworkRun.Talkative + $$"""
            ,"consent":{"consentTypeViewConfigurations":[
              {"consentType":{{(int)legalViewServes}},"consentViewTypeName":"{{typeof(LegalView)}}"},
              {"consentType":4,"consentViewTypeName":"{{typeof(AgeView)}}"},
              {"consentType":1,"consentViewTypeName":"System.Object"}]}
            """,
        typeof(ConsentService), typeof(LegalView), typeof(AgeView));

    /// <summary>
    /// Defaults to a granted age and a granted legal consent, so a test sets only what it wants to
    /// differ.
    /// </summary>
    private sealed class Script
    {
        public List<string> Steps { get; } = [];

        public ConsentStatus Age { get; set; } = ConsentStatus.Granted;

        public Func<ConsentViewResult> Legal { get; set; } = () => new(new Consent(ConsentType.Legal, "A", ConsentStatus.Granted));
    }

    private abstract class View(ConsentType type, string name, Func<ConsentViewResult> answer) : IConsentView
    {
        public ConsentType SupportedConsentTypes => type;

        public void SetUserUnderChildProtection(bool isProtected) => Views.Steps.Add($"child: {isProtected}");

        public async Task<ConsentViewResult> Show()
        {
            // Recorded before the frame is awaited, so Steps gives the order in which views were
            // opened. The answer is fetched only after it.
            Views.Steps.Add(name);
            await Frames.Next();
            return answer();
        }

        public Task<ConsentViewResult> ShowLegalConsentManagement() => Show();
    }

    /// <summary>
    /// Needs no constructor arguments because the service creates it from its type name. The age is
    /// read when the view answers, so a test may set it after Start.
    /// </summary>
    private sealed class AgeView() : View(ConsentType.AgeCompliance, "age", () => new(new Consent(ConsentType.AgeCompliance, Views.Age)));

    /// <summary>
    /// Wraps the call in a lambda so that the script's delegate is looked up at answer time;
    /// passing Views.Legal itself would fix the one present when the view was created.
    /// </summary>
    private sealed class LegalView() : View(ConsentType.Legal, "legal", () => Views.Legal());
}
