/*
 * Puts journeys at a chosen day, plays through it and checks where the game has got to. Starting
 * at a day goes through SavedGame inside Arrange, whereas the playing steps hand over to a new
 * Player. PlayerOf gives that player the answers to pick. The expect steps wait on a condition
 * that returns null when it holds, or a sentence saying what is wrong. The measure compares memory
 * before and after many day switches.
 */
using System.Globalization;
using Engine.Conversations;
using Engine.Testing;
using Engine.Testing.Journeys;
using Game.Base.Saves;
using Game.DayPlay.Runner;

namespace Rig.Playing;

/// <summary>How journeys get to a day and through it.</summary>
internal static class DayCommands
{
    /// <summary>
    /// One method serves both phrasings; without a story it takes Marvane.
    /// </summary>
    [JourneyCommand("start at day {number}")]
    [JourneyCommand("start at day {number} of {story}")]
    private static void StartAt(JourneyRun run, int day, Rurav story = Rurav.Marvane) => run.Arrange(() => SavedGame.At(story, day));

    [JourneyCommand("start at the last day")]
    private static void StartAtLast(JourneyRun run) => StartAt(run, SavedGame.LastDay);

    [JourneyCommand("reach home")]
    private static void ReachHome(JourneyRun run) => new Player(run.Game).ReachHome();

    [JourneyCommand("begin the day")]
    private static void BeginDay(JourneyRun run) => new Player(run.Game).BeginDay();

    [JourneyCommand("play until the day ends")]
    [JourneyCommand("play until the day ends picking {answers}")]
    private static void PlayDay(JourneyRun run, string picks = "") => PlayerOf(run, picks).PlayToCard();

    [JourneyCommand("play until {target} shows")]
    [JourneyCommand("play until {target} shows picking {answers}")]
    private static void PlayUntil(JourneyRun run, Target target, string picks = "") =>
        PlayerOf(run, picks).PlayUntil(() => target.Shown().Any(), $"{target} to show");

    [JourneyCommand("play until a choice")]
    private static void PlayToChoice(JourneyRun run) => new Player(run.Game).PlayToChoice();

    [JourneyCommand("go to the next day")]
    private static void NextDay(JourneyRun run) => new Player(run.Game).GoToNextDay();

    /// <summary>
    /// A day counts only when the level is ready and not being rebuilt. The pattern "is var built"
    /// always matches and merely names the pair, so story and day are compared together: day 3 of
    /// another story fails too.
    /// </summary>
    [JourneyCommand("expect day {number}")]
    [JourneyCommand("expect day {number} of {story}")]
    private static void ExpectDay(JourneyRun run, int day, Rurav story = Rurav.Marvane) => run.Await(() =>
        LevelManager.Instance is not { isReady: true, IsBuilding: false } runner ? "No day is built."
        : (RuravPlayerPrefs.SelectedRurav, runner.CurrentDay()) is var built
            && built != (story, day) ? $"It is day {built.Item2} of {built.Item1}."
        : null);

    /// <summary>
    /// The title is that of the last conversation, so it is accepted only while a conversation is
    /// active.
    /// </summary>
    [JourneyCommand("expect conversation {title}")]
    private static void ExpectConversation(JourneyRun run, string title) =>
        run.Await(() => Dialogue.IsActive && Dialogue.LastConversationTitle == title ? null : $"The conversation {title} is not running.");

    /// <summary>
    /// Builds the days from 1 to the last in turn, round and round, and reports what stays behind, on the heap and in all.
    /// </summary>
    [JourneyCommand("measure {count} day switches")]
    private static void MeasureSwitches(JourneyRun run, int count)
    {
        var player = new Player(run.Game);
        // This round sets the baseline, so that what the first builds leave behind isn't taken for
        // growth.
        var before = player.HeapAfterSwitches(LevelManager.Current.levels_SO.GetTotalLevelsCount() - 1);
        // Read after the baseline round, so the resident figure covers only the switches that were
        // asked for.
        var residentBefore = Environment.WorkingSet;
        var after = player.HeapAfterSwitches(count);
        run.Output.WriteLine(
            new Measure("day_switch_resident_growth", (Environment.WorkingSet - residentBefore) / (double)(1 << 20), "MB"));
        run.Output.WriteLine(new Measure("day_switch_growth", (after - before) / (double)(1 << 20), "MB"));
    }

    /// <summary>
    /// Commas and spaces both separate, and empty pieces are dropped: "2, 1 3" gives 2, 1, 3, and
    /// an empty string gives no picks. Anything that isn't a whole number throws.
    /// </summary>
    private static Player PlayerOf(JourneyRun run, string picks) => new(run.Game)
    {
        Picks = new(
            picks.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries).Select(pick => int.Parse(pick, CultureInfo.InvariantCulture))),
    };
}
