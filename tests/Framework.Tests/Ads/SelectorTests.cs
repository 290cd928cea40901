/*
 * Checks which ad provider each selector picks, and how stored settings decide which selector an
 * ad unit gets. The selection tests turn a short text into fake providers, run the selector until
 * its task ends, and turn the choice back into a letter, followed for cross promotion by the
 * reason the selector attached. The configuration tests build a node, call InitializeTypes and
 * then read the resolved types and the log. Both kinds rely on the game started for each test,
 * which holds the clock, the preferences and the discovered types.
 */
using System.Globalization;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Kestrum.Advertisements;
using Kestrum.Advertisements.Selectors;
using Kestrum.CrossPromo;
using Kestrum.Utility;

namespace Framework.Tests.Ads;

/// <summary>
/// A provider is written as its role's letter and how it loads: "m+" is ready, "c2" gets an ad after 2 s, "b-1" has none after 1 s,
/// "m1$0.02" expects that revenue, and "m!" throws when it is asked to load.
/// </summary>
public sealed class SelectorTests : IDisposable
{
    private readonly GameHarness _game = FrameworkRun.Start();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Readiness alone doesn't decide. In "m-3 b2 c1" cross promotion is ready after 1 second, yet
    /// the bidder that loads at 2 wins; with "b-2" instead, nobody better is left and cross
    /// promotion serves as pre-fill. Price works alike: a mediation ad below the threshold gives
    /// way to cross promotion that loads, as in "m1$0.005 c2", but is still used when cross
    /// promotion has none, as in "m1$0.005 c-2".
    /// </summary>
    [Theory]
    [InlineData("m", "m-1", "m")]
    [InlineData("m", "c-1", "c misconfiguration-fill")]
    [InlineData("m", "b+ c+", "b")]
    [InlineData("c", "m+ c+", "c pattern-fill")]
    [InlineData("b", "m+ c+", "m")]
    [InlineData("m", "m3 c+", "m")]
    [InlineData("m", "m-3 b2 c1", "b")]
    [InlineData("m", "m-3 b-2 c1", "c pre-fill")]
    [InlineData("m", "m-1 c-1", "none")]
    [InlineData("m", "m! c1", "c pre-fill")]
    [InlineData("c", "m+ c2", "m")]
    [InlineData("$", "m1$0.02 c+", "m")]
    [InlineData("$", "m1$0.005 b2$0.02 c+", "b")]
    [InlineData("$", "m1$0.005 c2", "c ecpm-fill")]
    [InlineData("$", "m1$0.005 c-2", "m")]
    public void A_video_waits_for_the_role_that_pays_best(string pattern, string providers, string expected) =>
        Assert.Equal(expected, Select<IRewardedAdResult>(pattern, providers, placement => new RewardedAdResult(placement)));

    /// <summary>
    /// With immediate set, loads are not waited for: "m3 c+" gives cross promotion here, though the
    /// same providers give mediation in a normal selection. A ready ad below the price threshold is
    /// also taken when cross promotion is still loading.
    /// </summary>
    [Theory]
    [InlineData("m", "m3 c+", "c pre-fill")]
    [InlineData("m", "m3 b+ c+", "b")]
    [InlineData("$", "m+$0.005 c3", "m")]
    public void A_show_takes_what_is_ready(string pattern, string providers, string expected) =>
        Assert.Equal(
            expected, Select<IRewardedAdResult>(pattern, providers, placement => new RewardedAdResult(placement), immediate: true));

    /// <summary>
    /// Mediation that needs 3 seconds is within the limit and wins over cross promotion that is
    /// ready, while 99 seconds is beyond it. A candidate that fails early is replaced by whichever
    /// fallback has an ad.
    /// </summary>
    [Theory]
    [InlineData("m", "m3 c+", "m")]
    [InlineData("m", "m99 c+", "c pre-fill")]
    [InlineData("m", "m-1 c0.5", "c pre-fill")]
    [InlineData("m", "m-2 b1 c+", "b")]
    [InlineData("c", "m1 c-2", "m")]
    [InlineData("m", "m! c1", "c pre-fill")]
    [InlineData("$", "m1$0.005 c+", "c ecpm-fill")]
    public void A_banner_gives_its_candidate_the_limit_and_then_falls_back(string pattern, string providers, string expected) =>
        Assert.Equal(expected, Select<IBannerAdResult>(pattern, providers, placement => new BannerAdResult(placement)));

    /// <summary>
    /// The first selector takes whoever is ready soonest and ends with none when the only ad left
    /// needs 99 seconds. The other two wait for their preferred role even while another is ready,
    /// as "m+ c2" and "c+ m2" show, and use the other role only when the preferred one has no ad.
    /// </summary>
    [Theory]
    [InlineData(nameof(FirstReadySelector<>), "m-1 c2", "c")]
    [InlineData(nameof(FirstReadySelector<>), "m1 c+", "c")]
    [InlineData(nameof(FirstReadySelector<>), "m! c1", "c")]
    [InlineData(nameof(FirstReadySelector<>), "m-1 c99", "none")]
    [InlineData(nameof(CrossPromoFirstSelector<>), "m+ c2", "c")]
    [InlineData(nameof(CrossPromoFirstSelector<>), "m1 c-2", "m")]
    [InlineData(nameof(CrossPromoLastSelector<>), "c+ m2", "m")]
    [InlineData(nameof(CrossPromoLastSelector<>), "c1 m-2", "c")]
    public void The_simple_selectors_go_by_readiness(string name, string providers, string expected)
    {
        // A name that matches neither cross promotion selector falls to FirstReadySelector, so a
        // misspelt one would test the wrong class without an error.
        var selector = name switch
        {
            nameof(CrossPromoFirstSelector<>) => new CrossPromoFirstSelector<IAppOpenAdResult>(),
            nameof(CrossPromoLastSelector<>) => new CrossPromoLastSelector<IAppOpenAdResult>(),
            _ => new FirstReadySelector<IAppOpenAdResult>(),
        };
        var list = Providers<IAppOpenAdResult>(providers, placement => new AppOpenAdResult(placement));

        Assert.Equal(expected, Describe(_game.Finish(selector.SelectProvider(list, "x", immediate: false, CancellationToken.None))));
    }

    [Fact]
    public void Only_a_successful_show_moves_the_pattern_on()
    {
        var selector = new PatternSelector<IRewardedAdResult>(Parameters("mmc"));
        var providers = Providers<IRewardedAdResult>("m+ c+", placement => new RewardedAdResult(placement));
        var served = "";
        // The pattern "mmc" goes m, m (this show fails, so the position stays), m, c, and then
        // wraps round to m. Both providers stay ready throughout because they are never actually
        // shown.
        foreach (var succeeds in new[] { true, false, true, true, true })
        {
            var chosen = _game.Finish(selector.SelectProvider(providers, "x", immediate: false, CancellationToken.None));
            selector.OnFinished(new RewardedAdResult("x") { WasSuccess = succeeds, ProviderType = chosen?.GetType() });
            served += Describe(chosen)[0];
        }

        Assert.Equal("mmmcm", served);
    }

    [Theory]
    [InlineData(true, false, 2)]
    [InlineData(true, true, 0)]
    [InlineData(false, false, 0)]
    public void A_stored_payer_position_is_brought_into_the_pattern(bool persists, bool loops, int expected)
    {
        // Stored before the loader exists, so that it is there to be read. Position 5 lies outside
        // "cmm", whose last index is 2: a pattern that doesn't loop stops at that last step, one
        // that loops starts again at 0, and without persistence the stored number has no effect.
        Preferences.SetInt("PatternSelector_PayerPatternIndex_Interstitial", 5);
        var loader = new ParametersLoader(AdUnit.Interstitial);

        loader.ImportSelectorData(new() { payerPattern = "cmm", persistData = persists, loopPayerPattern = loops });

        Assert.Equal(expected, loader.PayerPatternPlayer?.Index);
    }

    [Theory]
    [InlineData("IInterstitialAdResult", "FirstReadySelector", false, "PatternSelector")]
    [InlineData("IAppOpenAdResult", "FirstReadySelector", true, "FirstReadySelector")]
    [InlineData("IRewardedAdResult", "CrossPromoLastSelector", true, "PatternSelector")]
    [InlineData("IRewardedAdResult", "CrossPromoLastSelector", false, "CrossPromoLastSelector")]
    public void A_stored_selector_is_migrated_and_locked(string unit, string stored, bool isLocked, string expected)
    {
        var entry = new AdvertisementsAdUnitConfiguration { adUnitResultType = unit, selectorType = FullName(stored) };
        var node = new AdvertisementsConfigNode { adUnitConfigs = [entry], enableSelectorLocking = isLocked };

        // Rewrites the entry's selectorType in place, so the migrated name can be read from the
        // same object afterwards.
        node.InitializeTypes();

        Assert.Equal(FullName(expected), entry.selectorType);
        // Only one unit is configured, yet each known result type must still resolve to a
        // selector.
        Assert.All(AdvertisementsService.GetAdResultTypes(), each => Assert.NotNull(node.GetSelectorTypeForAdUnit(each)));
        Assert.Empty(_game.Errors);

        // The suffix `1 is how .NET names a generic type with one type parameter; without it the
        // name would not match.
        static string FullName(string name) => $"Kestrum.Advertisements.Selectors.{name}`1";
    }

    [Fact]
    public void A_selector_for_a_unit_that_the_build_lacks_is_pointed_out()
    {
        // The unit name lacks the "ed" of IRewardedAdResult, so it matches no result type. That
        // has to show up in the log rather than as an exception.
        var node = new AdvertisementsConfigNode { adUnitConfigs = [new() { adUnitResultType = "IRewardAdResult", selectorType = "Mine" }] };

        node.InitializeTypes();

        Assert.Contains(_game.Log, line => line.Text.Contains("Selector for IRewardAdResult is set to 'Mine'", StringComparison.Ordinal));
    }

    [Fact]
    public void A_build_without_the_pattern_selector_keeps_the_others_and_says_what_is_missing()
    {
        // Must come before InitializeTypes, which resolves selectors from the types discovered so
        // far.
        Session.State<DiscoveredTypes>().Remove(type => type == typeof(PatternSelector<>));
        var node = new AdvertisementsConfigNode
        {
            adUnitConfigs =
            [
                new() { adUnitResultType = nameof(IInterstitialAdResult), selectorType = AdvertisementsConfigNode.AppOpenSelectorTypeName },
                new() { adUnitResultType = nameof(IRewardedAdResult), selectorType = "Mine" },
            ],
        };

        node.InitializeTypes();

        // Three outcomes are told apart: units that use FirstReadySelector still resolve, an
        // unknown name gives null and a single error, and a unit without an entry that needs the
        // missing default throws when asked.
        Assert.Equal(typeof(FirstReadySelector<>), node.GetSelectorTypeForAdUnit<IInterstitialAdResult>());
        Assert.Equal(typeof(FirstReadySelector<>), node.GetSelectorTypeForAdUnit<IAppOpenAdResult>());
        Assert.Null(node.GetSelectorTypeForAdUnit<IRewardedAdResult>());
        Assert.EndsWith("Please set a valid selector.", Assert.Single(_game.Errors).Text, StringComparison.Ordinal);
        var failure = Assert.Throws<InvalidOperationException>(node.GetSelectorTypeForAdUnit<IBannerAdResult>);
        Assert.StartsWith("PatternSelector not available", failure.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void An_editing_tool_offers_the_mediation_sdks_by_their_names()
    {
        var choices = new MediationProviderSourceSelectorAttribute();

        Assert.Equal(["AppLovin Max", "Dummy", "Metica"], choices.Elements);
        // The inserted values are type names, unlike the display names above, so each must lead
        // back to a type.
        Assert.All(choices.InsertElements, name => Assert.NotNull(AdvertisementsConfigNode.FindType(name)));
    }

    /// <summary>
    /// Writes each step as its letter and reads it back. Two steps sharing a letter would come back
    /// as the same step, and a new enum member fails the comparison until it is listed here.
    /// </summary>
    [Fact]
    public void Every_step_of_a_pattern_has_a_letter_of_its_own_that_is_read_back() => Assert.Equal(
        [PatternEntry.Mediation, PatternEntry.CrossPromotion, PatternEntry.Bidding],
        Enum.GetValues<PatternEntry>().Except([PatternEntry.Invalid]).Select(entry => entry.GetChar().ToPatternEntry()));

    /// <summary>"$" is the price rule, at 10 dollars for a thousand.</summary>
    private static ParametersLoader Parameters(string pattern)
    {
        // Ten dollars for a thousand shows is 0.01 for one, so "$0.005" falls short and "$0.02"
        // clears it. The price rule runs on the pattern "m", so mediation is the candidate being
        // priced.
        var loader = new ParametersLoader(AdUnit.Rewarded);
        var isPriced = pattern == "$";
        loader.ImportSelectorData(
            new() { defaultPattern = isPriced ? "m" : pattern, ecpmOn = isPriced, ecpmThreshold = 10, timeoutMs = 5000 });
        return loader;
    }

    /// <summary>
    /// Keeps the order of the words. For example "m1$0.005" splits into "1" and "0.005": a
    /// mediation ad after 1 second with that revenue. "b-2" becomes a bidder whose load ends
    /// without an ad after 2 seconds, the sign going to HasFill and the size to LoadSeconds.
    /// </summary>
    private static List<IAdUnitProvider<T>> Providers<T>(string words, Func<string, T> newResult) where T : class, IAdResult =>
        [.. words.Split(' ').Select(word =>
        {
            var provider = word[0] switch
            {
                'c' => new FakeCrossPromo<T>(newResult),
                'b' => new FakeBidder<T>(newResult),
                _ => new FakeProvider<T>(newResult),
            };
            var parts = word[1..].Split('$');
            provider.IsBroken = parts[0] == "!";
            provider.IsReady = parts[0] == "+";
            // Needs at least one character after the role letter; a bare "m" would throw here.
            provider.HasFill = parts[0][0] != '-';
            // "+" and "!" are not numbers and would make Parse throw, so they are sorted out
            // first. The invariant culture keeps "0.5" the same on machines that write a decimal
            // comma.
            provider.LoadSeconds = provider.IsReady || provider.IsBroken ? 0 : Math.Abs(double.Parse(parts[0], CultureInfo.InvariantCulture));
            provider.ExpectedRevenue = parts.Length > 1 ? double.Parse(parts[1], CultureInfo.InvariantCulture) : 0;
            return provider;
        })];

    /// <summary>
    /// The derived fakes are matched before the fallback, since both are FakeProviders too and
    /// would otherwise read as "m". Trim drops the space left when no reason was given.
    /// </summary>
    private static string Describe<T>(IAdUnitProvider<T>? provider) where T : class, IAdResult => provider switch
    {
        null => "none",
        FakeCrossPromo<T> crossPromo => $"c {crossPromo.Reason}".Trim(),
        FakeBidder<T> => "b",
        _ => "m",
    };

    private string Select<T>(string pattern, string providers, Func<string, T> newResult, bool immediate = false) where T : class, IAdResult
    {
        var selector = new PatternSelector<T>(Parameters(pattern));
        return Describe(_game.Finish(selector.SelectProvider(Providers(providers, newResult), "x", immediate, CancellationToken.None)));
    }
}
