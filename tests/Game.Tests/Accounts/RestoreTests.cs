/*
 * Checks that a cloud save takes over the running game completely, and that a cloud which can't be
 * used leaves the local game as it was. Most successful restores go through Cloud.Restore with a
 * save based on Elsewhere, then compare live objects, stored values and the cloud file with that
 * save. The failure cases set a cloud state or silence the store, then wait for the message and
 * check that day and save have stayed. GoTo brings the player to the place from which the first
 * test restores.
 */
using Engine.Conversations;
using Engine.Objects;
using Engine.Runtime;
using Engine.Storage;
using Game.Accounts;
using Game.Accounts.CloudSave;
using Game.Accounts.Screens;
using Game.Base.Back;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character.Businesses;
using Game.Character.Outfits;
using Game.Companion;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Minigames.Combat;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;
using Simulation.Accounts;
using static Game.Tests.Accounts.Cloud;

namespace Game.Tests.Accounts;

public sealed class RestoreTests
{
    /// <summary>
    /// Shared by the tests, so one that needs other values copies it first. Its numbers differ from
    /// each other, so that a mixed-up stat shows. Keys it lacks matter too: they must be gone or
    /// back at their defaults after a restore.
    /// </summary>
    private static readonly Dictionary<string, string> Elsewhere = new()
    {
        ["IsFirstTimePlayer"] = "int:1",
        ["INITIALIZED"] = "int:1",
        ["SELECTED_CHARACTER"] = "str:CAUCASIAN",
        ["START_CONVERSATION_ID"] = "int:15",
        ["START_CONVERSATION_ID_DadOravuz"] = "int:3",
        ["PlayerDiamond"] = "int:77",
        ["POWER"] = "int:61",
        ["CASH"] = "int:1234",
        ["MusicEnabled"] = "int:0",
    };

    [Theory]
    [InlineData("at home")]
    [InlineData("in a day")]
    [InlineData("at the card")]
    [InlineData("in a wait")]
    [InlineData("in the closet")]
    [InlineData("in her chat")]
    [InlineData("in a side story")]
    [InlineData("in the list of stories")]
    public void Wherever_the_player_is_a_restore_leaves_nothing_of_the_old_game(string place)
    {
        // The day is picked to suit the place: day 8 for the wait, day 3 for the card, and day 7
        // for the others.
        var day = place == "in a wait" ? 8 : place == "at the card" ? 3 : 7;
        // Elsewhere has no entry for skip tokens, so these 4 must have become 0 after the restore.
        using var play = SignedIn(day, () => PlayerPrefsTracked.SetInt(StatId.SkipTokens, 4));
        GoTo(play, place);
        // Going to a place can save and sync by itself. Waiting here lets that finish, so that
        // Arrives is met by a comparison of its own.
        play.Game.StepUntil(() => IsSettled);

        play.Restore(() => Arrives(Elsewhere));

        Assert.True(Player.IsHome && !Dialogue.IsActive);
        // Holds for the side-story case as well: Elsewhere names no last chosen story, so the
        // restore ends in Marvane at day 15.
        Assert.Equal((Rurav.Marvane, 15), (ScriptRegistry.Current.ruravSelection.selectedRurav, LevelManager.Current.CurrentDay()));
        Assert.Equal([77, 61, 1234, 0], ((string[])[StatId.Gems, StatId.Power, StatId.Cash, StatId.SkipTokens]).Select(Shown));
        // No screen may remain registered with the back key, and time must run at normal speed
        // again, whatever was open or paused before.
        Assert.Equal((0, 1f), (BackButtonManager.Instance?.OpenCount, GameClock.Scale));
        Assert.False(SoundManager.Instance?.IsMusicEnabled);
        // Neither key is in Elsewhere, so finding one would mean that a value of the old game
        // outlived the restore.
        Assert.False(Preferences.HasKey("premium_timer_end") || Preferences.HasKey("BABY_NAME"));
        // The cloud is checked as well, since a push of the old game during the rebuild would have
        // replaced these values.
        Assert.All(Elsewhere, pair => Assert.Equal(pair.Value, Save[pair.Key]));
        Assert.False(CloudSaveState.HasUnsyncedChanges);
        play.Player.BeginDay();
        play.Player.PlayToChoice();
        Assert.Empty(play.Game.Errors);

        // A missing element gives -1, which matches none of the expected numbers, not even the 0
        // for skip tokens.
        static int Shown(string stat) => ScriptRegistry.Current.textGameController.GetVariableUIElement(stat)?.currentValue ?? -1;
    }

    [Fact]
    public void A_played_game_that_is_erased_comes_back_whole_when_the_player_chooses_the_cloud()
    {
        using var play = SignedIn(6);
        play.Player.BeginDay();
        play.Player.PlayToCard();
        play.Player.GoToNextDay();
        // The cloud must hold the whole played game before it is copied as the yardstick for the
        // rest of the test.
        play.Game.StepUntil(() => IsSettled);
        var played = Save;

        ScriptRegistry.Current.dayCompleteHandler.ResetGame();
        play.SetUpHero();
        play.Player.WaitUntil(() => play.Game.Shows("There is a save in the cloud"));
        // A push is asked for while the choice is still open. It must write nothing, which the
        // comparison with the copy confirms before the restore starts.
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
        play.Tap("Cloud/Choose");
        Assert.Equal(played, Save);
        play.Restore(() => play.Tap("Keep"));

        var restored = PlayerPrefsTracked.ToDictionary();
        // Lists the played keys whose restored value is missing or different. The stamp must be
        // the single one: an unchanged stamp fails the test just as a lost key does.
        Assert.Equal([SaveKey.SaveStamp], played.Keys.Where(key => restored.GetValueOrDefault(key) != played[key]));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void Outfits_and_businesses_are_those_of_the_restored_save()
    {
        using var play = SignedIn(7);
        var shop = Businesses().businessConfigs[0];
        var save = new Dictionary<string, string>(Elsewhere)
        {
            [CharacterCustomizerManager.OutfitData] = """str:{"uploadClothDetails":[{"id":3,"isPurchased":true}]}""",
            [BusinessController.SAVE_KEY] = $$"""str:{"businesses":[{"businessId":"{{shop.businessId}}","isUnlocked":true,"level":4}]}""",
        };

        play.Restore(() => Arrives(save));

        // The controller is fetched again here, since the restore has rebuilt the game, and is
        // initialised before its income is read.
        Businesses().EnsureInitialized();
        // The total must equal the income of this one shop at level 4, so a business left over
        // from the old game would show in the sum.
        Assert.Equal(BusinessController.ComputeIncome(shop, new BusinessState { level = 4 }), Businesses().GetTotalDailyIncome());
        Assert.True(CharacterCustomizerManager.Instance?.clothPurchaseSaveData.IsPurchased(3));

        static BusinessController Businesses() => BusinessController.instanse ?? throw new InvalidOperationException("No businesses.");
    }

    [Fact]
    public void The_crew_her_chat_and_every_storys_day_and_flags_are_those_of_the_restored_save()
    {
        using var play = SignedIn(3);
        var save = new Dictionary<string, string>(Elsewhere)
        {
            [CrewManager.SaveKey] = "str:player,Tully",
            [ChatKeys.OpenedOnce] = "int:1",
            [ChatKeys.MessageCount] = "int:2",
            ["STORY_FLAGS"] = """str:{"2":{"kept_in_main":1}}""",
            ["STORY_FLAGS_DadOravuz"] = """str:{"1":{"kept_aside":4}}""",
            ["START_CONVERSATION_ID_RizuVazud"] = "int:2",
        };

        play.Restore(() => Arrives(save));

        play.Tap("OpenChat");
        play.Game.Wait(8);
        Assert.Equal(2, AumiGameBridge.MessagesRemaining());
        AumiChatManager.Instance?.Close();
        // The search includes inactive objects, and Single fails unless there is exactly one
        // manager.
        var crew = Finder.All<CrewManager>(inactive: true).Single();
        crew.LoadHiredCrewMembers();
        Assert.Equal(["player", "Tully"], crew.hiredCrewMembers.Select(member => member.characterName));
        // Each tuple is the day, the main story's flag and the side story's flag. Marvane shows 1
        // and 0 and DadOravuz 0 and 4, so flags don't leak between stories; RizuVazud has none
        // stored and shows zeros. The stories are played in this order as the assertion runs
        // through the sequence.
        Assert.Equal([(15, 1, 0), (3, 0, 4), (2, 0, 0)], ((Rurav[])[Rurav.Marvane, Rurav.DadOravuz, Rurav.RizuVazud]).Select(Morning));
        Assert.Empty(play.Game.Errors);

        (int, int, int) Morning(Rurav story)
        {
            play.SwitchTo(story);
            play.Player.BeginDay();
            play.Player.PlayToChoice();
            return (LevelManager.Current.CurrentDay(), Dialogue.Variables.GetInt("kept_in_main"), Dialogue.Variables.GetInt("kept_aside"));
        }
    }

    [Fact]
    public void A_save_at_the_end_of_its_story_opens_the_list_of_stories()
    {
        using var play = SignedIn(3);

        // One past the last day is a finished story, with no day left to begin.
        play.Restore(() => Arrives(new Dictionary<string, string>(Elsewhere) { [SaveKey.CurrentDay] = $"int:{SavedGame.LastDay + 1}" }));

        Assert.Equal((true, false), (ScriptRegistry.Current.ruravSelection.uiObj.ActiveInTree, LevelManager.Current.IsLoadingScreenUp));
    }

    [Fact]
    public void The_story_that_was_chosen_last_is_the_one_that_is_restored()
    {
        using var play = SignedIn(3);

        // The side story's day 3 is already in Elsewhere, so this one key moves the restore from
        // Marvane at day 15 to DadOravuz at day 3.
        play.Restore(() => Arrives(new Dictionary<string, string>(Elsewhere) { ["LAST_CHOSEN_RURAV"] = "str:DadOravuz" }));

        Assert.Equal((Rurav.DadOravuz, 3), (ScriptRegistry.Current.ruravSelection.selectedRurav, LevelManager.Current.CurrentDay()));
    }

    [Fact]
    public void Progress_that_is_made_during_a_slow_fetch_turns_it_into_a_choice()
    {
        using var play = SignedIn(3);
        Switch("SavedGames.readBinaryData").Delay = 3;
        Arrives(Elsewhere);
        // The push below must fall inside the slowed read, so the test goes on as soon as the
        // fetch is under way. Had the fetch ended first, the newer save would have been restored
        // without a question.
        play.Game.StepUntil(() => Sync.IsFetching);

        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();

        play.Game.StepUntil(() => play.Game.Shows("hold different saves"));
        Assert.Equal(3, LevelManager.Current.CurrentDay());
    }

    /// <summary>
    /// The flag says whether a later push may replace the cloud file. It does for damaged saves,
    /// while one that is dated in the future, comes from a newer version or can't be reached must
    /// keep its bytes. Null stands for a sound, newer save behind a store that doesn't answer.
    /// </summary>
    [Theory]
    [InlineData(CloudState.ZeroBytes, "is damaged", true)]
    [InlineData(CloudState.Cut, "is damaged", true)]
    [InlineData(CloudState.WrongTypes, "is damaged", true)]
    [InlineData(CloudState.Enormous, "is damaged", true)]
    [InlineData(CloudState.FromTheFuture, "dated in the future", false)]
    [InlineData(CloudState.NewerVersion, "newer version", false)]
    [InlineData(null, "can't be reached", false)]
    public void A_bad_cloud_is_named_and_leaves_the_save_alone(CloudState? state, string word, bool isReplaced)
    {
        using var play = SignedIn(5);
        var before = PlayerPrefsTracked.ToDictionary();
        CloudStates.Set(state ?? CloudState.Newer);
        Switch("SavedGames").IsSilent = state is null;
        // Read after the cloud was spoiled, so the comparison at the end is with the bad file and
        // not with the push made at sign-in.
        var file = File.ReadAllBytes(SaveFile.FullName);

        Store.AuthenticateUser(isSilentAutoLogin: true);
        play.Game.StepUntil(() => play.Game.Shows(word), seconds: 47);
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
        // Besides giving the push time to finish, these seconds let the fading notes go, as none
        // may still be active at the end.
        play.Game.Wait(7);

        Assert.Equal(before, PlayerPrefsTracked.ToDictionary());
        Assert.Equal(isReplaced, !file.SequenceEqual(File.ReadAllBytes(SaveFile.FullName)));
        Assert.DoesNotContain(Finder.All<FadingNote>(), note => note.Owner.ActiveInTree);
    }

    [Theory]
    [InlineData(CloudState.ZeroBytes)]
    [InlineData(CloudState.Cut)]
    [InlineData(null)]
    public void A_chosen_restore_that_fails_gives_the_choice_back(CloudState? spoiled)
    {
        using var play = SignedIn(3);
        CloudStates.Set(CloudState.NewDevice);
        Store.AuthenticateUser(isSilentAutoLogin: true);
        play.Tap("Cloud/Choose");
        // The cloud is spoiled between choosing it and confirming with Keep, so the choice is
        // offered for a good save and the restore then fails. With null the save stays good, but
        // the store falls silent.
        CloudStates.Set(spoiled ?? CloudState.Newer);
        Switch("SavedGames").IsSilent = spoiled is null;

        play.Tap("Keep");
        play.Game.StepUntil(() => play.Game.Shows("couldn't be loaded"), seconds: 60);

        // The choice must be tappable again, with day 3 still running and no loading screen left
        // over it.
        play.AwaitTappable("Device/Choose");
        Assert.Equal((3, false), (LevelManager.Current.CurrentDay(), LevelManager.Current.IsLoadingScreenUp));
    }

    [Fact]
    public void Closing_the_window_at_the_card_pushes_the_finished_day()
    {
        using var play = SignedIn(3);
        play.Player.BeginDay();
        play.Player.PlayToCard();

        play.Game.Restart();

        // Day 3 was finished at the card, so the cloud must name day 4 even though the player did
        // not go on to it. The cleared flag shows that the device also counts the push as done.
        Assert.Equal(("int:4", false), (Save[SaveKey.CurrentDay], CloudSaveState.HasUnsyncedChanges));
    }

    /// <summary>
    /// A place without a case, such as "at home", leaves the player where SignedIn put them.
    /// </summary>
    private static void GoTo(Playthrough play, string place)
    {
        switch (place)
        {
            case "in a day":
                play.Player.BeginDay();
                play.Player.PlayToChoice();
                break;
            case "at the card":
                play.Player.BeginDay();
                play.Player.PlayToCard();
                break;
            case "in a wait":
                // Clearing the day that was already served lets the home screen start the wait
                // anew; the timer's key appearing shows that it has begun.
                PlayerPrefsTracked.DeleteKey("premium_timer_served_day");
                ScriptRegistry.Current.initializationManager.ShowHomeScreen();
                play.Game.StepUntil(() => Preferences.HasKey("premium_timer_end"));
                break;
            case "in the closet":
                play.Tap("Closet/Press");
                play.Game.Wait(2);
                break;
            case "in her chat":
                play.Tap("OpenChat");
                play.Game.Wait(5);
                break;
            case "in a side story":
                play.SwitchTo(Rurav.DadOravuz);
                play.Player.BeginDay();
                play.Player.PlayToChoice();
                break;
            case "in the list of stories":
                ScriptRegistry.Current.ruravSelection.OpenFromHome();
                play.Game.Wait(1);
                break;
        }
    }
}
