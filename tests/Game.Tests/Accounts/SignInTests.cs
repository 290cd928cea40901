/*
 * Drives the sign-in, cloud save and achievement code end to end against simulated store, login
 * and cloud services. A test first arranges the simulation through Switch, which sets what a named
 * call answers, how late, or whether it stays silent. It then acts through Handler, Store, Sync or
 * PlayFabAuthManager, or by tapping the screen, and moves the game's clock on with Wait or
 * StepUntil, as answers arrive only while the game runs. Results are read from the log, the
 * journal of outside calls, the visible text and Save, the save held in the cloud.
 */
using Engine.Objects;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Game.Accounts;
using Game.Accounts.CloudSave;
using Game.Accounts.Screens;
using Game.Accounts.Sdks;
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.Tests.Support;
using Game.Tests.Testers;
using Simulation.Accounts;
using Simulation.Backend;
using static Game.Tests.Accounts.Cloud;

namespace Game.Tests.Accounts;

public sealed class SignInTests
{
    /// <summary>
    /// Both cases have a sign-in that waits for the player. With an answer the level is ready at
    /// 9.5 seconds; with silence it is still held then and is let go by 12.5.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_day_waits_for_a_silent_store_only_and_only_ten_seconds(bool isSilent)
    {
        using var play = Playthrough.Fresh(() =>
        {
            Switch("PlayGames").IsSilent = isSilent;
            Switch("PlayGames").WaitsForPlayer = true;
        });

        play.SetUpHero();
        // The clock is read from the moment the check is logged, so the time spent setting up the
        // hero does not eat into the ten seconds.
        play.Game.StepUntil(() => play.Logged("New install -- checking") > 0);
        play.Game.Wait(9.5);
        Assert.Equal(!isSilent, LevelManager.Current.isReady);
        play.Game.Wait(3);

        Assert.True(LevelManager.Current.isReady);
        Assert.Equal(isSilent, CloudRestoreGate.TimedOut);
        // Neither case may open the sign-in window by itself on a first day.
        Assert.Equal(0, play.Journalled("manuallyAuthenticate"));
    }

    [Fact]
    public void The_window_is_offered_on_three_launches_whose_silent_sign_in_was_cancelled()
    {
        using var profile = new TemporaryFolder();
        // Select is lazy, so the four launches run one by one when ToList asks for them. Each game
        // is disposed before the next one starts, and all share one profile folder, which carries
        // what earlier launches stored.
        var windows = Enumerable.Range(0, 4).Select(_ =>
        {
            // One chained assignment cancels both the silent sign-in and the window that follows
            // it.
            using var game = Alone(
                () => Switch("PlayGames.authenticate").NextResult = Switch("PlayGames.manuallyAuthenticate").NextResult = "cancel",
                profile.Path);
            Assert.True(IsSettled);
            return game.Logged("opening the Play Games sign-in window");
        });

        // The first three launches open the window once each; the fourth keeps quiet although its
        // silent sign-in was cancelled as well.
        Assert.Equal([1, 1, 1, 0], windows.ToList());
    }

    [Fact]
    public void An_unreadable_cloud_is_tried_five_more_times_and_never_pushed_to()
    {
        using var game = Alone(() => CloudStates.Set(CloudState.Unreadable));
        Assert.True(game.Shows("The cloud can't be reached"));

        // At 228 seconds all five repeats have been announced but the last has not given up. The
        // verdict falls within the next four seconds, so a change to the retry delays has to be
        // matched here.
        game.Wait(228);
        Assert.Equal((5, 0), (game.Logged("comparing again in"), game.Logged("cloud sync stays off")));
        game.Wait(4);
        Assert.True(game.Shows("still can't be reached"));

        PlayerPrefsTracked.SetInt("value", 1);
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
        // With the cloud never compared, the push must not even start, and the change has to stay
        // marked as unsynced so that it isn't forgotten.
        Assert.Equal((false, true), (Sync.IsSyncing, CloudSaveState.HasUnsyncedChanges));
    }

    /// <summary>
    /// The first case signs out while a repeat of the failed compare is pending, the second while
    /// the opening of the save is still two seconds from its answer.
    /// </summary>
    [Theory]
    [InlineData(CloudState.Unreadable, 0)]
    [InlineData(CloudState.NewDevice, 2)]
    public void A_cloud_that_answers_after_the_player_has_paused_it_is_left_alone(CloudState atSignIn, int delay)
    {
        using var game = Alone(() =>
        {
            CloudStates.Set(atSignIn);
            Switch("SavedGames.open").Delay = delay;
        });

        Store.SignOutUser();
        // From here a compare would find a save worth offering, so if the late answer were still
        // followed, the prompt checked below would appear.
        CloudStates.Set(CloudState.NewDevice);
        game.Wait(8);

        Assert.False(game.Shows("There is a save in the cloud"));
        Assert.False(Handler.savingAnimation.IsBusy);
    }

    [Fact]
    public void A_sign_in_for_an_achievement_opens_no_way_for_a_push_without_a_compare()
    {
        using var game = Alone(() =>
        {
            CloudStates.Set(CloudState.NewDevice);
            Preferences.SetInt("PGS_AutoLogin_Enabled", 1);
            // The sign-in at launch fails, which leaves it to the achievement call to sign in
            // again later, outside the usual path that compares saves.
            Switch("PlayGames.authenticate").NextResult = "fail";
        });

        Store.UnlockAchievement(0);
        game.Wait(0.5);
        PlayerPrefsTracked.SetInt("value", 1);
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
        game.Wait(1);

        // The cloud save still holds day 12. A push let through by the achievement's sign-in would
        // have replaced it with this device's progress before the player was asked.
        Assert.Equal((1, "int:12"), (game.Logged("Achievement unlocked: day_1"), Save[SaveKey.CurrentDay]));
        Assert.True(game.Shows("There is a save in the cloud"));
    }

    /// <summary>
    /// The same store option leads to different calls: without an account it opens the Play Games
    /// window, with one it goes through GoogleSignIn and then PlayFabClient. Each row breaks one of
    /// those steps.
    /// </summary>
    [Theory]
    [InlineData("StoreOption", false, "PlayGames.manuallyAuthenticate")]
    [InlineData("StoreOption", true, "GoogleSignIn.signIn")]
    [InlineData("StoreOption", true, "PlayFabClient.login")]
    [InlineData("SocialOption", false, "FB.logInWithReadPermissions")]
    public void However_a_sign_in_fails_the_player_is_told_and_the_overlay_goes(string option, bool hasAccount, string call)
    {
        using var play = hasAccount ? SignedIn(3) : Playthrough.AtHome(3);
        Handler.OnClickLoginButton();
        // Silence comes first, so the second round also shows that an attempt which timed out does
        // not block the next tap.
        foreach (var fault in (string[])["silence", "fail"])
        {
            Switch(call).IsSilent = fault == "silence";
            Switch(call).NextResult = "fail";
            play.Tap(option);
            // The limit has to be longer than the wait after which a silent call is given up.
            play.Game.StepUntil(() => play.Game.Shows("The sign-in didn't work"), seconds: 47);
            play.Game.Wait(7);
            Assert.DoesNotContain(Finder.All<FadingNote>(), note => note.Owner.ActiveInTree);
        }
    }

    [Fact]
    public void With_accounts_switched_off_the_settings_offer_no_log_in()
    {
        using var play = Playthrough.AtHome(
            3, arrange: () => Session.Find<LocalBackend>()?.RemoteValues.Set("social_login", """{"enable":false}"""));

        play.Tap("settings_button");
        // Waiting for another entry of the settings first makes sure the screen is open; otherwise
        // the missing log-in text would prove nothing.
        play.Game.StepUntil(() => play.Game.Shows("Music"));

        Assert.False(play.Game.Shows("Log in to save"));
    }

    [Fact]
    public void A_new_account_pays_once_a_second_provider_joins_it_and_no_address_is_logged()
    {
        using var play = SignedIn(3);
        // The balance is taken before either provider is linked, so the total checked after the
        // restart covers both sign-ins: 2 gems for the pair, not 2 for each.
        var gems = Preferences.GetInt("PlayerDiamond");
        Handler.OnClickGoogleLogin();
        play.Game.Wait(1);
        Handler.OnClickFBLogin();
        play.Game.Wait(1);
        Assert.True(IsSettled);
        Assert.Equal((1, 1), (play.Logged("FACEBOOK LINKED SUCCESSFULLY"), play.Logged("Profile Picture URL")));
        var id = PlayFabAuthManager.Instance.PlayFabId;

        play.Game.Restart();
        play.Player.ReachHome();
        play.Restore(() => Arrives(Save));
        // The same id after the restart shows that the second provider joined the existing account
        // instead of making another.
        Assert.Equal((id, gems + 2), (PlayFabAuthManager.Instance.PlayFabId, Preferences.GetInt("PlayerDiamond")));
        Assert.Equal(0, play.Logged("@mail.invalid"));

        // Pressing the Facebook button while signed in signs out. With Google gone too, no
        // provider is left and the client session has to end.
        Handler.OnClickFBLogin();
        Handler.googleLogin_Script.Logout();
        Assert.False(AccountClient.IsClientLoggedIn || Preferences.HasKey("GoogleEmail"));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_testers_panel_joins_every_provider_to_one_account_and_the_last_to_go_takes_the_credentials()
    {
        using var play = SignedIn(3, () => PluginHost.Simulated<SimulatedAppleSignIn>().IsSupported = true);
        var panel = PanelTest.Fill(new CloudFoldout());
        Handler.OnClickFBLogin();
        play.Game.Wait(1);

        // The store's own sign-in counts as Google's, so the first press ends it.
        Press("Google: sign in or out");
        Press("Google: sign in or out");
        Press("Apple: sign in or out");
        Assert.Equal((1, 1), (play.Logged("GOOGLE LINKED SUCCESSFULLY"), play.Logged("APPLE LINKED SUCCESSFULLY")));

        Press("Facebook: sign out");
        Press("Google: sign in or out");
        // Facebook and Google have left, yet Apple alone keeps the account signed in. Only its own
        // sign-out, next, may clear the session and the stored identity token.
        Assert.Equal((true, true), (Handler.isAppleLogin, AccountClient.IsClientLoggedIn));
        Press("Apple: sign in or out");
        Assert.Equal((false, null), (AccountClient.IsClientLoggedIn, SecureStore.Get("identityToken")));

        // Facebook is already out, so this press is only logged and must not disturb the guest
        // sign-in that follows.
        Press("Facebook: sign out");
        Press("Guest: sign in");
        Assert.Equal((1, 1), (play.Logged("Not logged in to Facebook"), play.Logged("Guest Login Success")));
        Press("Is there a cloud file?");
        Assert.True(play.Game.Shows("There is."));
        Press("Refresh entitlements");
        Assert.Equal(1, play.Logged("[Octopus] Entitlements refreshed"));
        Press("Take the account off this device");
        Assert.False(Store.IsSignedIn());

        void Press(string button)
        {
            PanelTest.Press(panel, button);
            // The simulated answers arrive on later steps, so each press gets a second to finish
            // before the next one relies on its result.
            play.Game.Wait(1);
        }
    }

    [Fact]
    public void An_accounts_legacy_save_that_cannot_be_fetched_is_asked_for_again()
    {
        using var play = SignedIn(3);
        Switch("PlayFabClient.getUserData").NextResult = "fail";
        Handler.OnClickFBLogin();
        // The failed fetch must lead to a new compare. Its outcome, logged as "Result - ", is then
        // awaited for up to a minute.
        play.Game.StepUntil(() => play.Logged("[PlayFab] Cloud save fetch failed -- comparing again") == 1);
        play.Game.StepUntil(() => play.Logged("Result - ") > 0, seconds: 60);

        Assert.True(IsSettled);
    }

    [Theory]
    [InlineData("fail", true)]
    [InlineData("reject", false)]
    public void A_saved_apple_sign_in_is_retried_unless_it_was_rejected(string answer, bool staysSignedIn)
    {
        using var profile = new TemporaryFolder();
        // The braces end the first launch before the second opens the same profile folder, where
        // the Apple sign-in has to be found again.
        using (var first = Alone(() => PluginHost.Simulated<SimulatedAppleSignIn>().IsSupported = true, profile.Path))
        {
            Handler.OnClickAppleLogin();
            first.Wait(1);
            Assert.Equal(PlayFabAuthManager.Instance.PlayFabId, Preferences.GetString("AppsFlyer.ReportedRegistrations"));
        }

        using var game = Alone(() => Switch("PlayFabClient.login").NextResult = answer, profile.Path);
        // Both answers leave the player signed out at first. The difference shows after 5.5
        // seconds, when the failed login has been repeated and the rejected one has not.
        Assert.False(AccountClient.IsClientLoggedIn);
        game.Wait(5.5);

        bool[] facts = [AccountClient.IsClientLoggedIn, Handler.isAppleLogin, SecureStore.Get("identityToken") is not null];
        // Session, Apple flag and stored token must agree: a rejection clears all three, a passing
        // failure ends with all three in place.
        Assert.All(facts, fact => Assert.Equal(staysSignedIn, fact));
    }

    [Fact]
    public void Achievements_follow_from_the_save_and_known_ones_are_not_reported_again()
    {
        // Day 11 is past days 1, 5 and 10, which gives three achievements. The 95 gems already
        // spent stop just short of gems_100.
        using var play = SignedIn(11, () => PlayerPrefsTracked.SetInt("spentgems", 95));
        Assert.Equal(["day_1", "day_10", "day_5"], Earned());

        AchievementsController.Instance?.UnlockAchievement_Day();
        // Spending is passed as a negative amount: 95 and 5 more make the 100 that earns gems_100.
        AchievementsController.Instance?.UnlockAchievement_SpendGems(-5);
        play.Game.Wait(1);

        Assert.Equal(["day_1", "day_10", "day_5", "gems_100"], Earned());
        // The three skips are the day achievements, which the store already knows and which are
        // therefore not sent again.
        Assert.Equal((1, 3), (play.Logged("Loaded achievements"), play.Logged("already unlocked, skipping")));

        Store.SubmitHighScore(11);
        Store.IncrementAchievement("day_20", 40, null);
        play.Game.Wait(0.5);
        var records = CloudFolder.Current.Read<PlayerRecords>();
        Assert.Equal((11, 40), (Assert.Single(records.Scores).Value, records.Progress["day_20"]));
        Assert.Equal((false, false), (Store.ShouldShowLoginPopup(), Store.GetPlayerName() is "" or "Guest"));

        // Ordinal order puts day_10 before day_5, as the expected lists do. The keys include
        // achievements with partial progress, so this is read before day_20 is raised to 40.
        static IEnumerable<string> Earned() => CloudFolder.Current.Read<PlayerRecords>().Progress.Keys.Order(StringComparer.Ordinal);
    }
}
