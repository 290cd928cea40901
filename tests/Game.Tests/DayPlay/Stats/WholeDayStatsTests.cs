/*
 * Plays whole days in the running game and compares the counters with the sums that StatSheet
 * works out from transcripts or recorded bubbles. AtHomeFor saves the starting sheet before launch
 * and queues the transcript's picks; the player then goes through the day to its closing card.
 * Several tests break in with a replay, a kill or a lost connection, to show that a day's changes
 * count once and that gems already paid stay paid. The queue of picks is used up by playing, so
 * Pick must run again before each new attempt.
 */
using System.Globalization;
using Engine.Conversations;
using Engine.Hosting;
using Engine.Inputs;
using Engine.Objects;
using Engine.Storage;
using Engine.Ui.Widgets;
using Game.Base.Saves;
using Game.DayPlay.Import;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Support;
using Rig.Backend;
using Rig.Playing;
using Simulation.Backend;
using Transcripts;

namespace Game.Tests.DayPlay.Stats;

public sealed class WholeDayStatsTests
{
    private const int TramDriverGems = 4;

    private static readonly StatSheet Start = StatSheet.Comfortable;

    /// <summary>
    /// The menu is tested first because the current state is read without a null check.
    /// </summary>
    private static bool GemAnswerIsOffered =>
        Dialogue.IsMenuOpen && Dialogue.CurrentState!.Responses.Any(answer => answer.Destination.IsPaidBy(StatId.Gems));

    [Theory]
    [MemberData(nameof(Transcript.Names), MemberType = typeof(Transcript))]
    public void A_transcript_plays_in_the_whole_game_and_the_counters_end_on_its_sums(string name)
    {
        var transcript = Transcript.Read(name);
        using var play = AtHomeFor(transcript);
        // Created before the day begins, so that it sees the first line.
        var recorder = new TranscriptRecorder();

        play.Player.PlayToCard();
        play.Game.Wait(3);

        Assert.Equal(transcript.WithoutCalls, recorder.Lines);
        Assert.Equal(Start.After(transcript.Lines), StatSheet.OnScreen);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_day_bar_fills_exactly_and_starts_over_with_a_replay_whose_gem_answer_is_free()
    {
        var transcript = Transcript.Read("day04-lavish");
        using var play = AtHomeFor(transcript);
        var bar = Finder.First<DayProgressUIE>()!; // The main scene has one.
        play.Player.PlayToCard();
        var firstRun = StatSheet.OnScreen;
        Assert.Equal((1f, Start.Gems - TramDriverGems), (bar.progress, firstRun.Gems));

        StartOver(play, kill: false);
        // A replay puts back the starting values except for gems, which stay at 35 - 4 = 31, and
        // empties the bar.
        Assert.Equal((Start with { Gems = firstRun.Gems }, 0f, "DAY 4"), (StatSheet.OnScreen, bar.progress, bar.dayText.Text));
        Pick(play, transcript);
        play.Player.PlayToCard();

        // Equal gems show that the second run, with the same picks, wasn't charged for the answer
        // again.
        Assert.Equal(firstRun, StatSheet.OnScreen);
    }

    /// <summary>
    /// With 0 frames the kill comes before the charge is recorded, so all 35 gems remain; from 1
    /// frame on, 31 remain and the record exists. Either way the full replay must end on the same
    /// sums, with the 4 gems paid once.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(90)]
    public void Killed_in_the_middle_of_a_gem_answer_the_player_pays_for_it_once(int framesAfterChoosing)
    {
        var transcript = Transcript.Read("day04-lavish");
        using var play = AtHomeFor(transcript);
        play.Player.PlayUntil(() => GemAnswerIsOffered);
        play.Game.Wait(1);
        // Invoked directly, so that the number of frames before the kill is exactly the one given.
        play.Game.Find<Button>("Dressing").Click.Invoke();
        play.Game.Step(framesAfterChoosing);

        play.Game.Restart(kill: true);
        play.Player.ReachHome();
        var isRecorded = Preferences.HasKey("DAY_GEM_CHARGED_CHOICES");
        Assert.Equal(framesAfterChoosing > 0, isRecorded);
        Assert.Equal(Start with { Gems = Start.Gems - (isRecorded ? TramDriverGems : 0) }, StatSheet.OnScreen);

        Pick(play, transcript);
        play.Player.PlayToCard();
        Assert.Equal(Start.After(transcript.Lines), StatSheet.OnScreen);
    }

    [Theory]
    [InlineData("day01-lavish")]
    [InlineData("day03-lavish")]
    [InlineData("day05-lavish")]
    public void Killed_or_closed_after_any_change_the_day_begins_again_from_its_starting_values(string name)
    {
        var transcript = Transcript.Read(name);
        using var play = AtHomeFor(transcript);
        var day = RuravPlayerPrefs.CurrentDay;
        var bubbles = transcript.Lines.Where(line => line is not ['=' or ' ', ..]).ToList();
        // Finds after how many bubbles each change has been shown: a change in the bubble at index
        // 4 gives 5. Each bubble is tried on the starting sheet alone, so one that leaves that
        // sheet as it was is passed over.
        var changes = bubbles.Index().Where(line => Start.After([line.Item]) != Start).Select(line => line.Index + 1).ToList();
        Assert.NotEmpty(changes);

        foreach (var (round, shown) in changes.Index())
        {
            var recorder = new TranscriptRecorder();
            Pick(play, transcript);
            // Reaching the card also ends the wait, in case the count is never met.
            play.Player.PlayUntil(() => recorder.Lines.Count(line => line is not ['=' or ' ', ..]) >= shown || Player.IsAtCard);
            play.Game.Wait(1.5);
            // Every third round closes the game in the normal way; the others kill it.
            play.Game.Restart(kill: round % 3 != 2);
            play.Player.ReachHome();
            Assert.Equal((day, Start), (RuravPlayerPrefs.CurrentDay, StatSheet.OnScreen));
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_careless_player_is_charged_just_what_the_bubbles_say(int seed)
    {
        using var play = Playthrough.AtHome(4, arrange: Start.Save, seed: seed);
        var (dice, recorder) = (new Random(seed), new TranscriptRecorder());
        play.Player.BeginDay();

        // Ends at the card, or after 20,000 moves if the random input gets stuck, which the first
        // assertion below then reports. Two in sixty moves are the back key or a new window size,
        // the rest taps. The seed makes the moves repeatable.
        for (var move = 0; move < 20_000 && !ScriptRegistry.Current.dayCompleteHandler.isShowDayCompleteUI; move++)
        {
            switch (dice.Next(60))
            {
                case 0:
                    play.Game.Key(Key.Escape);
                    play.Game.Key(Key.Escape);
                    break;
                case 1:
                    play.Game.Resize(dice.Next(360, 900), dice.Next(700, 1000));
                    break;
                default:
                    // Mostly where the continue button and the answers are; right of the auto-play switch.
                    play.Game.TapAt(Screen.Size * new Vector2(0.5f + (dice.NextSingle() * 0.45f), 0.03f + (dice.NextSingle() * 0.22f)));
                    break;
            }
        }

        Assert.True(ScriptRegistry.Current.dayCompleteHandler.isShowDayCompleteUI);
        // The route is random, so the expected sums come from the lines that were recorded, not
        // from a transcript.
        Assert.Equal(Start.After(recorder.Lines), StatSheet.OnScreen);
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData("straight")]
    [InlineData("replay")]
    [InlineData("kill")]
    public void Five_days_end_on_the_scripts_sums_and_the_hospital_is_paid_once(string atTheCardOfPayday)
    {
        // With these picks the first installment is full on day 3.
        const int payday = 3;
        const int installment = 500;
        using var play = Playthrough.AtHome(1, arrange: Start.Save);
        var expected = Start;
        for (var day = 1; day <= 5; day++)
        {
            var transcript = Transcript.Read($"day0{day}-lavish");
            Pick(play, transcript);
            play.Player.PlayToCard();
            // Plays payday twice, yet the expected sheet below takes its lines and the 500 only
            // once. A replay or kill that kept the first run's changes, or paid again, would show
            // in the cash.
            if (day == payday && atTheCardOfPayday != "straight")
            {
                StartOver(play, kill: atTheCardOfPayday == "kill");
                Pick(play, transcript);
                play.Player.PlayToCard();
            }

            play.Player.GoToNextDay();
            expected = expected.After(transcript.Lines);
            expected = expected with { Cash = expected.Cash - (day == payday ? installment : 0) };
            Assert.Equal(expected, StatSheet.OnScreen);
        }
    }

    [Fact]
    public void A_finished_days_stats_survive_a_failed_download_and_a_kill()
    {
        var transcript = Transcript.Read("day04-lavish");
        using var play = AtHomeFor(transcript);
        play.Player.PlayToCard();
        // The connection is cut only at the card, so the day itself plays normally and only the
        // step to day 5 meets the failure.
        play.Game.Backend.Set("all", Fault.Parse("offline"));

        play.Game.Tap("NextDay");
        play.Game.Wait(2);
        play.Game.Restart(kill: true);
        play.Player.ReachHome();

        Assert.Equal((5, Start.After(transcript.Lines)), (RuravPlayerPrefs.CurrentDay, StatSheet.OnScreen));
    }

    private static Playthrough AtHomeFor(Transcript transcript)
    {
        // A day named DAY04 is split at DAY, and the rest, 04, is read as 4.
        var play = Playthrough.AtHome(int.Parse(transcript.Day.Split("DAY")[^1], CultureInfo.InvariantCulture), arrange: Start.Save);
        Pick(play, transcript);
        return play;
    }

    /// <summary>From the day's card to its first line.</summary>
    private static void StartOver(Playthrough play, bool kill)
    {
        // A kill goes through home and begins the day afresh. The replay button leads through a
        // reward, so that has to be granted before the wait for the first line.
        if (kill)
        {
            play.Game.Restart(kill: true);
            play.Player.BeginDay();
        }
        else
        {
            play.Game.Tap("Replay");
            play.Game.StepUntil(() => play.Logged("Reward granted") > 0);
            play.Game.StepUntil(() => Dialogue.IsActive);
        }
    }

    private static void Pick(Playthrough play, Transcript transcript)
    {
        // Clears what an interrupted attempt left over, which would otherwise be used for the next
        // day's menus. Transcripts count answers from 0 and the player from 1, so pick 0 is queued
        // as 1.
        play.Player.Picks.Clear();
        transcript.Picks.ToList().ForEach(pick => play.Player.Picks.Enqueue(pick + 1));
    }
}
