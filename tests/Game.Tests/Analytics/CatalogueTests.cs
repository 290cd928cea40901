/*
 * Pins the exact names and parameters of the analytics the game sends. Tests call the reporting
 * classes directly, run Lua or play a day, then compare the journal of the simulated SDKs with the
 * expected text. Stored values set at the start of a test feed the general parameters and the
 * story paths, so they must be written before the reports.
 */
using Engine.Conversations;
using Engine.Storage;
using Game.Analytics;
using Game.Base.Saves;
using Game.Shell;
using Game.Tests.RemoteConfig;
using Game.Tests.Support;

namespace Game.Tests.Analytics;

public sealed class CatalogueTests
{
    /// <summary>
    /// Follows from what the first test stores: current day 7 gives level_007, BINGE_PASS 2 the
    /// tokens and PlayerDiamond 30 the gems.
    /// </summary>
    private const string General = "boot_count: 1, rurav_id: \"marvane\", chapter: \"level_007\", token_balance: 2, gem_balance: 30, "
        + "real_time_hour: 0, play_time_min: 0, streak: 0, max_streak: 0";

    /// <summary>
    /// An expected event is its name, a space and its parameters, where * stands for the general
    /// ones and ' for a double quote. Rows without * expect no general ones. IsForwarded tells
    /// whether OnEventCall must fire too. Day 7 is a replay because day 9 is unlocked, while day 9
    /// itself is not. Numbers are padded to three digits but never cut, so 1000 stays level_1000.
    /// </summary>
    private static readonly (Action<GAAnalyticsController> Report, string Event, bool IsForwarded)[] Events =
    [
        (ga => ga.ChapterStart("x", 7, 0, 0), "chapter_start * is_replay: 'true'", true),
        (ga => ga.ChapterComplete("x", 9), "chapter_complete * time_spent_sec: 0, is_replay: 'false'", true),
        (ga => ga.RuravSelected_FirebaseEvent("x", "organic", false, 1),
            "rurav_selected * entry_source: 'organic', is_replay: 'false'", false),
        (ga => ga.RuravSelected_FirebaseEvent("x", "s", true, 1000),
            "rurav_selected * entry_source: 's', is_replay: 'true', chapter_resumed: 'level_1000'", false),
        (ga => ga.RuravPlay_FirebaseEvent("Organic", "a", "b", 0),
            "rurav_play trigger: 'organic', from_rurav_id: 'a', to_rurav_id: 'b', from_chapter: 'level_000'", false),
        (ga => ga.OutfitPurchased_FirebaseEvent("x", 1, 4, "rv", 0),
            "outfit_purchased * outfit_id: 'outfit_004', currency_type: 'rv', amount: 0", true),
        (ga => ga.ShowRVEvent("x", 1, "shop", "", 3), "rv_shown * placement: 'shop'", false),
        (ga => ga.RVCompleted_FirebaseEvent("x", 1, "shop", "s", 3),
            "rv_completed * placement: 'shop', rv_session_id: 's', rv_left: 3", true),
        (ga => ga.RvSessionReset_FirebaseEvent("s", 1, 4),
            "rv_session_reset * rv_session_id: 's', rv_limit: 0, purchased: 1, rv_used: 4", false),
        (ga => ga.CooldownActions_FirebaseEvent("x", 1, "Gem", 2, 5),
            "cooldown_action * cooldown_index: '2', method: 'gem', gems_spent: 5", true),
        (ga => ga.CooldownActions_FirebaseEvent("x", 1, "skip_token", 2, 1),
            "cooldown_action * cooldown_index: '2', method: 'skip_token'", true),
        (ga => ga.DailyRewardShowFirebaseEvent(3), "daily_reward_shown * reward_day: 'day3'", false),
        (ga => ga.rivirChatBotEvent.Chat_bot_Open(Rurav.DadOravuz, 2, default, 4),
            "chatbot_open rurav_id: 'dadoravuz', chapter: 2, how_many_time_open: 4", false),
    ];

    [Fact]
    public void Events_reach_the_SDK_with_their_own_parameters_behind_the_general_ones()
    {
        using var run = new ServicesRun();
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, 7);
        RuravPlayerPrefs.SetInt(SaveKey.MaxUnlockedDay, 9);
        PlayerPrefsTracked.SetInt("BINGE_PASS", 2);
        PlayerPrefsTracked.SetInt("PlayerDiamond", 30);
        var catalogue = new GAAnalyticsController();
        List<string> forwarded = [];
        GAAnalyticsController.OnEventCall += (name, _) => forwarded.Add(name);

        foreach (var (report, expected, isForwarded) in Events)
        {
            // Leaves only the names that the next report forwards.
            forwarded.Clear();
            report(catalogue);

            // Splits at the first space only, as the parameters contain spaces too. "rv_shown *
            // placement: 'shop'" becomes the name rv_shown and the general parameters followed by
            // placement: "shop".
            var parts = expected.Replace('\'', '"').Replace("*", General + ",").Split(' ', 2);
            Assert.Equal($"Analytics.logEvent(\"{parts[0]}\", {{{parts[1]}}})", run.Game.Journal.Last(line => line.Contains("logEvent")));
            Assert.Equal(isForwarded ? [parts[0]] : [], forwarded);
        }

        // A parameter of the event's own replaces the general one of that name and keeps its
        // place, between rurav_id and token_balance.
        catalogue.OctopusEventSend("octopus_event", new EventParameters { ["chapter"] = "own" });
        Assert.Equal(1, run.Journalled("""rurav_id: "marvane", chapter: "own", token_balance"""));
    }

    [Theory]
    [InlineData(Rurav.Marvane, 7,
        "level_007:nextbutton_1 rurav:marvane:day7:nextbutton_1 level_007:nextbutton_2 rurav:marvane:day7:nextbutton_2 "
        + "level_007:lock rurav:marvane:level_007:lock day7:choicegroup2_start rurav:marvane:level_007:choicegroup2_start "
        + "day7:choicegroup2_end rurav:marvane:level_007:choicegroup2_end rurav:marvane:walk:day7 Fail_level_027 Fail_rurav:marvane:level_027")]
    [InlineData(Rurav.DadOravuz, 2, "rurav:dadoravuz:level_002:nextbutton_1 rurav:dadoravuz:level_002:nextbutton_2 "
        + "rurav:dadoravuz:level_002:lock rurav:dadoravuz:level_002:choicegroup2_start rurav:dadoravuz:level_002:choicegroup2_end "
        + "rurav:dadoravuz:walk:day2 Fail_rurav:dadoravuz:level_022")]
    public void Scripts_and_losses_name_the_story_and_the_main_one_has_its_short_form_too(Rurav story, int day, string paths)
    {
        using var play = Playthrough.AtHome(day, story);
        // With these two values a loss on day 7 is expected as level_027 and one on day 2 as
        // level_022, while the script paths keep the plain day.
        RuravPlayerPrefs.SetInt("COMPLETED", 1);
        RuravPlayerPrefs.SetInt("RESET_COUNT", 2);
        // Leaves out what the launch itself has journalled.
        var before = play.Game.Journal.Count;

        // The second DayEvents call gives nextbutton_2, as lines are counted up. DayChoicesEvents
        // has no path in the expected list.
        Lua.Run("""DayEvents(); DayEvents(); DayChoicesEvents("3", "1"); DayMinigameEvents("lock")""");
        Lua.Run("""DayChoiceGroupStart("2"); DayChoiceGroupEnd("2")""");
        AnalyticsEvents.instance.RuravEventWithDay(day, "walk");
        AnalyticsEvents.instance.OnLevelEndFail(day);
        AnalyticsEvents.instance.OnLevelEndSuccess(day);

        // Drops the first three words of a line and joins the rest, so one that ends in "Fail
        // level_027" after those words becomes Fail_level_027.
        Assert.Equal(paths, string.Join(' ', play.Game.Journal.Skip(before).Select(line => string.Join('_', line.Split(' ')[3..]))));
        Assert.Equal(1, play.Logged("Level num should start from 1"));
    }

    [Fact]
    public void A_replayed_day_counts_its_lines_and_choices_anew_and_each_once()
    {
        using var play = Playthrough.AtHome(3);

        for (var round = 1; round <= 2; round++)
        {
            play.Player.BeginDay();
            play.Player.PlayToCard();

            // The $ keeps nextbutton_1 from matching nextbutton_10 as well; the pattern without it
            // leaves the end of the path open.
            string[] once =
            [
                "design level_003:nextbutton_1$", "level_003:choice_start_1$", "level_003:choicesgroup_1_", "day3:choicegroup1_end$",
                "progression Complete marvane level_003",
            ];
            // The journal runs on through both rounds, so a total equal to the round means one
            // more entry from each.
            Assert.All(once, pattern => Assert.Equal(
                round, play.Game.Journal.Count(line => System.Text.RegularExpressions.Regex.IsMatch(line, pattern))));
            play.Tap("dayCompleted/Replay");
            // Until the old card has gone, PlayToCard could take it for the end of the new round.
            play.Game.StepUntil(() => Dialogue.IsActive && !Rig.Playing.Player.IsAtCard);
        }
    }

    [Theory]
    [InlineData(" TRUE ", 1)]
    [InlineData("1", 1)]
    [InlineData("yes", 0)]
    [InlineData(null, 0)]
    public void What_the_player_writes_to_the_companion_is_reported_only_when_a_remote_value_says_so(string? value, int reports)
    {
        // Set before the game starts, so that the launch already fetches it. Case and spaces
        // around the value don't matter, but "yes" is not a yes.
        using var play = Playthrough.AtHome(3, arrange: () => ServicesRun.Server.RemoteValues.Set("chatbot_message_event_enabled", value));

        App.Current.GetController<GAAnalyticsController>()?.rivirChatBotEvent.ChatBotMessageSent(Rurav.Marvane, 3, 2, "Why?");

        // The event and the design path hang on the same switch, so both are sent or neither.
        Assert.Equal(
            (reports, reports),
            (play.Journalled("question: \"Why?\""), play.Journalled("chatbot_message_sent:marvane: chapter:3")));
    }

    [Theory]
    [InlineData(null, GameAnalyticsController.AppStateType.First_Open)]
    [InlineData("1.0.0", GameAnalyticsController.AppStateType.Normal_Open)]
    [InlineData("0.9", GameAnalyticsController.AppStateType.Version_Update)]
    public void A_launch_is_known_by_the_version_of_the_last(string? last, GameAnalyticsController.AppStateType kind)
    {
        const string Key = "com.kestrum.marvane_version_0987654321";
        using var run = new ServicesRun();
        if (last is not null)
        {
            // Stands in for the previous launch and has to be there before AppState is read.
            // Without it the launch counts as the first.
            Preferences.SetString(Key, last);
        }

        // Afterwards the running version is stored, which the next launch compares with its own.
        Assert.Equal((kind, "1.0.0"), (GameAnalyticsController.AppState, Preferences.GetString(Key)));
    }
}
