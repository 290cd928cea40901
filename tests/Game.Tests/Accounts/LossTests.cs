/*
 * Plays out the moments at which one save could overwrite another: leaving and returning, a late
 * sign-in, an unanswered commit, a wipe during a push, a cloud from a newer version and a quit in
 * the middle of a restore. The usual course is to sign in, move the device clock on, push a save
 * from another device and then trigger a sync. Each test then checks what the cloud file holds,
 * the prompt that is shown, or both. Plugin switches make store calls slow or silent, so that the
 * step under test falls inside them.
 */
using Engine.Inputs;
using Engine.Runtime;
using Game.Accounts;
using Game.Accounts.CloudSave;
using Game.Base.Back;
using Game.Base.Saves;
using Game.Character.Outfits;
using Game.Companion;
using Game.Shell;
using Game.Tests.Support;
using Simulation.Accounts;
using static Game.Tests.Accounts.Cloud;

namespace Game.Tests.Accounts;

/// <summary>The roads on which a save could go without the player's choice.</summary>
public sealed class LossTests
{
    [Theory]
    [InlineData("pause")]
    [InlineData("quit")]
    public void A_game_that_was_left_open_asks_before_it_overwrites_another_devices_save(string exit)
    {
        using var play = SignedIn(3);
        // An hour puts the other device's copy clearly after this one's last sync. The copy
        // differs from the present save in its day alone, so the day is what the comparison has to
        // go by.
        GameClock.DeviceOffset += TimeSpan.FromHours(1);
        CloudStates.PushFromElsewhere(new Dictionary<string, string>(Save) { [SaveKey.CurrentDay] = "int:9" });

        if (exit == "quit")
        {
            play.Game.Restart();
        }
        else
        {
            play.Game.Pause();
            play.Game.Resume();
        }

        play.Game.StepUntil(() => play.Game.Shows("hold different saves"));
        // Read while the prompt is up: day 9 must still be there, and becomes day 3 only after the
        // choice of this device is confirmed with Keep.
        Assert.Equal("int:9", Save[SaveKey.CurrentDay]);
        play.Tap("Device/Choose");
        play.Tap("Keep");
        play.Game.StepUntil(() => Save[SaveKey.CurrentDay] == "int:3");
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_choice_between_two_saves_waits_for_the_end_of_a_chat()
    {
        using var play = SignedIn(7);
        GameClock.DeviceOffset += TimeSpan.FromHours(1);
        CloudStates.PushFromElsewhere(new Dictionary<string, string>(Save) { [SaveKey.CurrentDay] = "int:9" });

        // Opening the chat saves the game, and so finds the other device's save.
        play.Tap("OpenChat");
        play.Game.Wait(5);
        // The clock has to run on while the chat is open. A prompt raised beneath it would stop
        // the game with nothing to tap, so the choice is expected only after Close.
        var now = GameClock.Now;
        play.Game.Wait(1);
        Assert.True(GameClock.Now > now, "She stands still under a choice that lies out of sight.");

        AumiChatManager.Instance?.Close();
        play.Game.StepUntil(() => play.Game.Shows("hold different saves"));
    }

    [Fact]
    public void Behind_the_choice_between_two_saves_the_back_key_closes_nothing()
    {
        using var play = SignedIn(8);
        play.Tap("Closet/Press");
        play.Game.StepUntil(() => play.Game.Shows("Raincoat"));
        Arrives(new Dictionary<string, string>(Save) { [SaveKey.CurrentDay] = "int:9" });
        // Pending local changes make the newer cloud copy a conflict that needs a prompt; without
        // them it would be a plain ServerIsNewer.
        CloudSaveState.MarkUnsynced();
        play.Game.StepUntil(() => play.Game.Shows("hold different saves"));

        play.Game.Key(Key.Escape);

        // Escape brings up the quit panel, and the closet that was opened before the prompt stays
        // open behind it.
        Assert.True(BackButtonManager.Instance?.QuitGamePanel?.ActiveSelf);
        Assert.True(CharacterCustomizerManager.Instance?.isCustmisationScreenOpen);
    }

    [Fact]
    public void A_sign_in_that_succeeds_after_it_was_given_up_pushes_nothing_unseen()
    {
        using var play = SignedIn(3);
        GameClock.DeviceOffset += TimeSpan.FromHours(1);
        CloudStates.PushFromElsewhere(new Dictionary<string, string>(Save) { [SaveKey.CurrentDay] = "int:9" });
        play.Game.Restart(kill: true);
        // The sign-in is slowed so that the player is home before it succeeds. The limit of 60
        // below leaves room for the delay of 50.
        Switch("PlayGames.authenticate").Delay = 50;
        play.Player.ReachHome();
        play.Game.StepUntil(Store.IsSignedIn, seconds: 60);

        // This push is the first after the late sign-in, and it must end in the prompt with day 9
        // untouched.
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
        play.Game.Wait(2);

        Assert.Equal("int:9", Save[SaveKey.CurrentDay]);
        Assert.True(play.Game.Shows("hold different saves"));
    }

    [Fact]
    public void A_commit_that_was_never_answered_is_not_taken_for_another_devices()
    {
        using var game = Alone();
        Switch("SavedGames.commitUpdate").IsSilent = true;
        PlayerPrefsTracked.SetInt("value", 1);
        Sync.PushAllToGooglePlayGames();
        // The first commit gets no answer in all this time, so the device can't know whether its
        // value arrived. The second push must still go through as its own, which shows as int:2 in
        // the cloud with no conflict in between.
        game.Wait(46);

        Switch("SavedGames.commitUpdate").IsSilent = false;
        PlayerPrefsTracked.SetInt("value", 2);
        Sync.PushAllToGooglePlayGames();
        game.Wait(1);

        Assert.Equal("int:2", Save["value"]);
    }

    [Theory]
    [InlineData("SavedGames.open")]
    [InlineData("SavedGames.commitUpdate")]
    public void A_wipe_during_a_slow_push_leaves_the_cloud_to_the_players_choice(string slowCall)
    {
        using var play = SignedIn(6);
        Switch(slowCall).Delay = 1;
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
        // A second push is asked for while the first is held up by the slow call. After half a
        // second of a delay of 1 the wipe falls in the middle, and neither push may then write the
        // wiped game over day 6.
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
        play.Game.Wait(0.5);

        ScriptRegistry.Current.dayCompleteHandler.ResetGame();
        play.SetUpHero();

        play.Player.WaitUntil(() => play.Game.Shows("There is a save in the cloud"));
        Assert.Equal("int:6", Save[SaveKey.CurrentDay]);
    }

    [Theory]
    [InlineData("START_CONVERSATION_ID")]
    [InlineData("START_CONVERSATION_ID_DadOravuz")]
    public void A_new_device_finds_out_at_its_start_that_any_story_is_beyond_this_version(string dayKey)
    {
        using var play = Playthrough.Fresh(() =>
        {
            GiveAccount();
            // The cloud is filled in the arrange step, so that the new device meets it at its
            // first look. The save holds a single day key, which shows that a side story alone is
            // enough for the warning.
            CloudStates.PushFromElsewhere(new Dictionary<string, string> { [dayKey] = "int:900" });
        });

        play.SetUpHero();
        play.Game.StepUntil(() => play.Game.Shows("newer version"));
        // The restart gives the device a chance to push its fresh game, which must leave day 900
        // in place.
        play.Game.Restart();

        Assert.Equal("int:900", Save[dayKey]);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(12)]
    public void Closing_the_window_while_the_restored_game_is_built_changes_nothing_of_it(int frames)
    {
        using var play = SignedIn(3);
        var save = new Dictionary<string, string>(Save) { [SaveKey.CurrentDay] = "int:5" };
        // One number shared by the four stats makes the restored entries easy to pick out in the
        // last check.
        Array.ForEach(["CASH", "PlayerDiamond", "POWER", "HP"], key => save[key] = "int:61");
        Arrives(save);
        // The saved day turns to 5 once the restored values are stored, which can be before the
        // game is rebuilt from them. The frame counts then close the window at several points of
        // that rebuild, where stats still held by the old game could be saved over the new ones.
        play.Game.StepUntil(() => Rurav.Marvane.SavedDay() == 5);
        play.Game.Step(frames);

        play.Game.Restart();

        // Picks the entries that hold one of the marker values and requires each both in the cloud
        // and on the device.
        Assert.All(save.Where(pair => pair.Value is "int:61" or "int:5"), pair =>
            Assert.Equal((pair.Value, pair.Value), (Save[pair.Key], PlayerPrefsTracked.ToDictionary()[pair.Key])));
    }
}
