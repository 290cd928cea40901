/*
 * Fonts for other scripts are downloaded when a language is chosen, and these tests cover that
 * path with a working, slow, broken or missing backend. A test sets a fault on a backend route,
 * changes the language or calls the downloader directly, steps simulated time and looks at the
 * shown locale, the body font's fallbacks and the log. Until a language has its font the game
 * stays in English, though the wish is remembered. Faults have to be set after any language that
 * should install normally, since they hold from then on.
 */
using Engine.Languages;
using Engine.Loading;
using Engine.Objects;
using Engine.Storage;
using Engine.Testing;
using Engine.Text;
using Game.Content.Downloads;
using Game.Localisation;
using Game.Shell;
using Game.Shell.Boot;
using Game.Tests.Support;
using Rig.Backend;
using Rig.Languages;
using Simulation.Backend;

namespace Game.Tests.Localisation;

public sealed class FontTests
{
    private static FontDownloader Downloader => GameInit.instance!.fontDownloader;

    /// <summary>
    /// A downloaded font is hung onto this one as a fallback, and HasAll looks through the
    /// fallbacks too, so it tells whether a text can be drawn.
    /// </summary>
    private static Font Body => Assets.Require<Font>("fonts/barlow-500");

    [Fact]
    public void An_English_start_asks_for_no_font_and_reads_no_other_language()
    {
        using var play = Playthrough.AtHome(2);
        play.Player.PlayToChoice();

        Assert.Equal(0, play.Logged("Checking Size"));
        Assert.False(Body.HasAll("あ"));
        // Loaded assets are searched by name, which catches string files that were read but not
        // used.
        Assert.DoesNotContain(Assets.Loaded, asset => asset is TextAsset { Name: "de" or "ja" });
    }

    [Fact]
    public void Each_language_can_show_all_its_texts_with_its_own_fonts_alone()
    {
        using var play = Playthrough.AtHome(2);
        // A copy of the project's own fallbacks. Each round starts from a fresh list of them and
        // an empty body list, so that no language is helped out by a font an earlier one has
        // installed.
        var shipped = Fonts.ProjectFallbacks!.ToList();
        foreach (var code in SupportedLocalesSO.Active!.locales.Select(locale => locale.Code))
        {
            Fonts.ProjectFallbacks = [.. shipped];
            Body.Fallbacks.Clear();

            play.Game.SwitchLanguage(code);

            Assert.Equal(code, Locales.Shown.Code);
            string[] files = [StringFile.PathOf(code), Engine.Conversations.LineTranslations.PathOf(code)];
            // A language without one of the two files adds no lines from it instead of failing.
            var lines = files.SelectMany(path => Assets.Load<TextAsset>(path)?.Text.Split('\n') ?? []);
            // Lines that cannot be drawn are listed with their language code, so a failure names
            // each one.
            Assert.Empty(lines.Where(line => !Body.HasAll(line)).Select(line => $"{code}: {line}"));
        }

        play.AssertQuiet();
    }

    [Theory]
    [InlineData("all", "offline")]
    [InlineData("bundles", "stalled-at-half")]
    [InlineData("bundles", "broken")]
    [InlineData("bundles", "404")]
    public void Without_its_font_a_language_is_selected_but_reads_English_until_the_font_comes(string route, string fault)
    {
        using var play = Playthrough.AtHome(2);
        // The first row cuts off every route; the others spoil just the font bundles, by stalling,
        // by damage or by a missing file.
        play.Game.Backend.Set(route, Fault.Parse(fault));

        play.Game.SwitchLanguage("ko");
        play.Game.Step(2);

        // The stored preference already says Korean while English is on show; the two part ways
        // for as long as the font is missing.
        Assert.Equal(("ko", "en"), (Preferences.GetString(DeviceLocaleListSelector.Preference), Locales.Shown.Code));
        Assert.Null(Finder.FindActive("FontDownload(Clone)"));
        Assert.Empty(Proofreader.Faults());

        play.Game.Backend.Set(route, Fault.Parse("none"));
        // The language is not chosen a second time: once the fault is lifted, the downloader must
        // come back to the font by itself within 60 seconds.
        play.Game.StepUntil(() => Downloader.IsApplied("ko"), seconds: 60);

        Assert.Equal(("ko", "ko"), (Locales.Shown.Code, Engine.Conversations.Dialogue.Language));
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData("ja", "zh-Hant")]
    [InlineData("zh-Hant", "ja")]
    [InlineData("en", "ar")]
    public void A_font_that_only_spells_a_languages_name_does_not_pass_for_its_own(string installed, string wanted)
    {
        using var play = Playthrough.AtHome(2);
        play.Game.SwitchLanguage(installed);
        // The fault comes after the first switch, so that one gets its font and only the second
        // goes without. With ja at hand and zh-Hant refused, the game must show English rather
        // than make do with the Japanese font.
        play.Game.Backend.Set("bundles", Fault.Parse("404"));

        play.Game.SwitchLanguage(wanted);

        Assert.Equal(Locales.English, Locales.Shown.Code);
    }

    [Fact]
    public void The_bar_fills_as_the_font_comes_and_keeps_nobody_from_the_game()
    {
        using var play = Playthrough.AtHome(2);
        play.Game.Backend.Set("bundles", Fault.Parse("stalled-at-half"));

        // The manager is called directly, so that the test can look at the game while the download
        // is still stuck.
        App.Current.GetController<LanguageManager>()!.SetLanguage("ja");
        play.Game.Wait(3);

        // The backend stops at half, so the bar has to stand near 0.5; Assert.Single also makes
        // sure that there is just one download screen.
        Assert.InRange(Assert.Single(Finder.All<DownloadScreen>()).fill_Image!.FillAmount, 0.4f, 0.6f);
        Assert.Equal((Locales.English, true), (Locales.Selected.Code, play.Game.Shows("Fetching the letters")));
        play.Player.PlayToChoice();
    }

    [Fact]
    public void Offline_it_tries_four_times_then_fifteen_rounds_in_the_background()
    {
        using var play = Playthrough.AtHome(2);
        play.Game.Backend.Set("all", Fault.Offline);
        play.Game.Wait(3);

        // A budget of 0 does not end the call at once: it is still open after 11.5 seconds and
        // gives false within one more, with four tries in the log.
        var call = Downloader.DownloadAndApplyFont("th", GameInit.instance!.fontAssetsHolder, showProgressUI: false, waitBudgetSeconds: 0);
        play.Game.Wait(11.5);
        Assert.False(call.IsCompleted);
        Assert.False(play.Game.Finish(call, seconds: 1));
        Assert.Equal(4, play.Logged("offline -- waiting"));

        Downloader.EnsureAppliedInBackground("th");
        // The background rounds are counted apart from the four tries above; the count is taken
        // only after the downloader has logged that it gives up.
        play.Game.StepUntil(() => play.Logged("could not be applied after 15") > 0, seconds: 330);
        Assert.Equal(15, play.Logged("retrying in the background"));
    }

    [Fact]
    public void A_spent_budget_hands_the_download_over_and_the_font_is_installed_when_it_lands()
    {
        using var play = Playthrough.AtHome(2);
        play.Game.Backend.Set("bundles", Fault.Parse("slow 4"));

        var call = Downloader.DownloadAndApplyFont("th", GameInit.instance!.fontAssetsHolder, showProgressUI: false, waitBudgetSeconds: 1);

        // The call gives false when its one second is spent, but the download it began goes on:
        // the Thai letters turn up later without another request.
        Assert.False(play.Game.Finish(call, seconds: 2));
        play.Game.StepUntil(() => Body.HasAll("น้ำ"), seconds: 5);
        Assert.Equal(1, play.Logged("landed in the background"));
    }

    [Fact]
    public void Of_two_quick_choices_the_later_holds_whichever_font_comes_last()
    {
        using var play = Playthrough.AtHome(2);
        // Arabic is installed first and then left, so that choosing it again needs no download
        // while the slow Japanese one is still under way.
        play.Game.SwitchLanguage("ar");
        play.Game.SwitchLanguage("en");
        play.Game.Backend.Set("bundles", Fault.Parse("slow 5"));

        App.Current.GetController<LanguageManager>()!.SetLanguage("ja");
        play.Game.Step();
        Assert.NotNull(Finder.FindActive("FontDownload(Clone)"));
        play.Game.SwitchLanguage("ar");
        // The Japanese font has to land before the check, or the test would not see whether a late
        // font pushes out the later choice.
        play.Game.StepUntil(() => Downloader.IsApplied("ja"));
        play.Game.Wait(1);

        Assert.Equal(("ar", "arabic-500"), (Locales.Selected.Code, Assert.Single(Body.Fallbacks).Name));
        // A restart shows that the later choice was also the one saved.
        play.Game.Restart();
        play.Player.ReachHome();
        Assert.Equal("ar", Locales.Shown.Code);
    }
}
