/*
 * Starts the whole game in a simulated host and checks the framework packaged with it: core
 * start-up, remote configuration, legal links, font fallback, scene waits and the update pop-up. A
 * test builds its own harness, either without a scene or with a small one written as markup, then
 * drives frames by stepping, waiting or tapping and reads the result from services, found objects
 * or the log. The remote configuration test also keeps a profile folder across a restart. The
 * `using` on each harness ends its game when the test returns.
 */
using System.Collections;
using System.Globalization;
using Engine.Hosting;
using Engine.Objects;
using Engine.Testing;
using Engine.Text;
using Kestrum;
using Kestrum.AppUpdate;
using Kestrum.Config;
using Kestrum.FilteredLogger;
using Kestrum.Firebase;
using Kestrum.Metadata;
using Kestrum.ModuleInfo;
using Kestrum.Utility;
using Kestrum.Waits;
using Rig.Backend;
using Simulation;
using Simulation.Backend;

namespace Game.Tests.Framework;

public sealed class PackagedFrameworkTests
{
    /// <summary>
    /// The `with` makes a copy, so the shared set-up keeps its scene while these tests start
    /// without one or bring their own.
    /// </summary>
    private static GameSetup Setup => WholeGame.Setup with { Scene = null };

    [Fact]
    public void The_core_is_up_before_the_first_frame_without_a_complaint()
    {
        using var game = GameHarness.Start(Setup);

        Assert.True(Core.IsInitialized);
        Assert.True(ConfigTools.IsHashValid);
        Assert.Equal("Linux", Platform.CurrentPlatformName);
        Assert.True(CoreModuleInfo.HasKey("core"));
        // Ordinary log lines and those marked routine are let through; any other kind, such as a
        // warning or an error, fails the test.
        Assert.DoesNotContain(game.Log, line => line is { Kind: not Engine.Runtime.LogKind.Log, IsRoutine: false });
    }

    [Fact]
    public void A_scene_without_the_boot_asks_for_no_update()
    {
        const string Scene = """
            <scene>
              <object name="Canvas" layer="UI">
                <Canvas/>
                <object name="Prompt" from="ui/update-popup" active="false"/>
              </object>
              <object><UpdateBootstrap popup="#Prompt"/></object>
            </scene>
            """;
        using var game = GameHarness.StartScene(Scene, Setup);

        game.Step(2);

        // Finding the bootstrap first shows that it really was in the scene, so the closed pop-up
        // isn't just the result of a scene that failed to load. The pop-up starts inactive, hence
        // the wider search.
        Assert.Single(Finder.All<UpdateBootstrap>());
        Assert.False(Assert.Single(Finder.All<UpdatePopupController>(inactive: true)).IsPopupActive);
    }

    [Fact]
    public void A_remote_diff_changes_the_log_filter_at_once_and_is_undone_by_the_next()
    {
        // Declared before the game, so it is disposed after it: the folder must outlive the game
        // that keeps its profile there.
        using var profile = new TemporaryFolder();
        using var game = GameHarness.Start(Setup with { ProfileFolder = profile.Path });
        game.Backend.RemoteValues.Set("CORE_CONFIG_DIFF", """{"logger":{"releaseBuildFilterSettings":{"typeFilter":7}}}""");
        Assert.False(Log.CanDisplayLog(Severity.Info));

        Assert.NotNull(Fetch(game));
        Assert.True(Log.CanDisplayLog(Severity.Info));

        game.Restart();
        // With the backend unreachable the fetch yields null, yet Info still shows. The filter
        // must therefore come from what the first run stored in the profile folder.
        game.Backend.Set(LocalBackend.AllRoutes, Fault.Offline);
        Assert.Null(Fetch(game));
        Assert.True(Log.CanDisplayLog(Severity.Info));

        game.Backend.ClearFaults();
        // The diff isn't set again after the restart, so this successful fetch has to take the
        // stored change back. Warning still shows, which proves that the filter returned to its
        // first state and didn't simply shut everything out.
        Fetch(game);
        Assert.False(Log.CanDisplayLog(Severity.Info));
        Assert.True(Log.CanDisplayLog(Severity.Warning));
    }

    /// <summary>
    /// The patch below has one entry, "PL". Both "pl-PL" and "pl" must find it, so region and
    /// letter case don't matter, while "pt-BR" has no entry and gets the default pair. Only the
    /// privacy link carries the mobile layout query, because only that call asks for it.
    /// </summary>
    [Theory]
    [InlineData("pl-PL", "https://legal.invalid/pl?layout=mobile", "https://legal.invalid/pl/terms")]
    [InlineData("pl", "https://legal.invalid/pl?layout=mobile", "https://legal.invalid/pl/terms")]
    [InlineData("pt-BR", "https://legal.marvane.invalid/privacy?layout=mobile", "https://legal.marvane.invalid/terms")]
    public void Legal_links_follow_the_device_language(string language, string privacy, string terms)
    {
        using var game = GameHarness.Start(Setup with { SystemLanguage = CultureInfo.GetCultureInfo(language) });
        ConfigTools.ApplyPatch(
            """
            {"core_applicationMetadata":{"localizedUrls":[
                {"isoLanguageCode":"PL","privacyPolicyUrl":"https://legal.invalid/pl","termsOfServiceUrl":"https://legal.invalid/pl/terms"}]}}
            """, permanent: false);
        var service = Core.GetService<IApplicationMetadataService>();

        Assert.Equal((privacy, terms), (service?.GetPrivacyPolicyUrl(shouldGetMobileView: true), service?.GetTermsOfServiceUrl()));
    }

    /// <summary>
    /// A curly apostrophe, a tab and an emoji must not cost the text its font, but the letter
    /// U+0915 must. The log gives that letter's code in decimal: 0x0915 is 2325.
    /// </summary>
    [Theory]
    [InlineData("It\u2019s\tfine \U0001F600", true)]
    [InlineData("Not \u0915", false)]
    public void A_font_that_lacks_a_letter_gives_way_to_the_default(string text, bool stays)
    {
        using var game = GameHarness.Start(Setup);
        var font = Assert.IsType<Font>(FontUtility.DefaultFont);
        // Makes a different font the default. Otherwise the font under test and its replacement
        // would be the same object, and the check below couldn't tell them apart.
        var other = FontUtility.DefaultFont = Assert.IsType<Font>(
            Typography.Current.Fonts.Select(setup => setup.Font).First(found => found != font));

        Assert.Same(stays ? font : other, FontUtility.ValidateText(font, text));
        Assert.Equal(!stays, game.Log.Any(line => line.Text.StartsWith("Unsupported character \u0915 (2325)", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_routine_waits_for_a_scene_to_come_and_to_go()
    {
        using var game = GameHarness.Start(Setup);
        List<string> heard = [];

        Core.FramewrightHost?.StartCoroutine(Visit());
        game.StepUntil(() => heard.Count > 0 && heard[^1].StartsWith("gone", StringComparison.Ordinal));

        // Compares just the last three entries, since the number of progress reports before the
        // final 1 doesn't matter here.
        Assert.Equal(["progress 1", "there True", "gone True"], heard[^3..]);

        IEnumerator Visit()
        {
            // Nothing else in this test loads or unloads the gallery, so the two wait objects have
            // to start that work themselves. The handler is attached before the yield, in time for
            // the reports.
            var load = new WaitForSceneLoad("gallery", SceneMode.Add);
            load.ProgressChangedTo += progress => heard.Add(FormattableString.Invariant($"progress {progress}"));
            yield return load;
            heard.Add($"there {Scenes.Find("gallery") is not null}");
            yield return new WaitForSceneUnload("gallery");
            heard.Add($"gone {Scenes.Find("gallery") is null}");
        }
    }

    [Fact]
    public void The_pop_up_serves_as_message_box_and_as_update_prompt()
    {
        using var game = GameHarness.StartScene(
            """<scene><object name="Canvas"><Canvas/><object name="Popup" from="ui/update-popup" active="false"/></object></scene>""", Setup);
        var popup = Assert.Single(Finder.All<UpdatePopupController>(inactive: true));
        var config = new AppUpdateConfig
        {
            title = "Update available",
            message = "A new version is ready.",
            storeUrl = "https://store.example/game"
        };
        var (retries, closes) = (0, 0);

        popup.ShowMessage(
            "Loading problem", "The game couldn't finish loading. Tap Retry to try again. If this keeps happening, please restart the app.", "Retry", () => retries++);
        game.Wait(0.5);
        game.Screenshot("update-popup/message");
        game.TapText("Retry");
        Assert.False(popup.IsPopupActive);

        popup.Show(config, isForce: true, () => closes++);
        game.Wait(0.5);
        game.TapText("Update");
        // A forced prompt must offer no way out, so the harness has to fail to tap Close.
        Assert.Throws<HarnessException>(() => game.Tap("Close"));
        // Exactly one address was opened, which also shows that Retry in the message box opened
        // none.
        Assert.Equal([config.storeUrl], Opener.Opened);

        popup.Show(config, isForce: false, () => closes++);
        game.Wait(0.5);
        game.Screenshot("update-popup/optional");
        game.Tap("Close");
        // The single close comes from the optional prompt, as the forced one couldn't be closed.
        // Retry ran once and wasn't called again by the later prompts that reuse the pop-up.
        Assert.Equal((1, 1, false), (retries, closes, popup.IsPopupActive));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Looks the service up on each call, because the caller restarts the game between fetches.
    /// Null is the result of a fetch that got no answer.
    /// </summary>
    private static IReadOnlyDictionary<string, string>? Fetch(GameHarness game) =>
        game.Finish(Assert.IsAssignableFrom<IFirebaseRemoteConfigService>(
            Core.GetService<IFirebaseRemoteConfigService>()).FetchRemoteConfigAsync());
}
