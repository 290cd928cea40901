using Engine.Conversations;
using Engine.Loading;
using Engine.Objects;
using Engine.Rendering.Import;
using Engine.Runtime;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Interaction;
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.DayPlay.DayEnd;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Rig.Playing;

/// <summary>
/// Plays the game for tests and journeys, by taps that go through the real router: what a player could not get past, it can't.
/// Every method fails with a <see cref="HarnessException"/> that says where it stood when its time ran out.
/// </summary>
public sealed class Player(GameHarness game, int seed = 1)
{
    private const int FramesBetweenMoves = 6;

    /// <summary>Frames without a new line after which a day counts as stuck. A ride fits in; time that is skipped costs none.</summary>
    private const int Patience = 120 * 60;

    private static readonly Func<GameHarness, bool>[] Steerers = Contributions.Of<SteersAttribute, Func<GameHarness, bool>>();

    private readonly Random _dice = new(seed);

    /// <summary>The answers to give, counted from 1. When they run out it picks at random among those it can afford.</summary>
    public Queue<int> Picks { get; init; } = new();

    /// <summary>The day's home screen is up and its start button can be tapped.</summary>
    public static bool IsHome => LevelManager.Instance is { isReady: true, IsBuilding: false }
        && ScriptRegistry.Current.homeScreenManager.homeScreenOpen && CanTap(ScriptRegistry.Current.dayCompleteHandler.nextDayButton.Owner);

    /// <summary>The day-complete card is up and its next button can be tapped.</summary>
    public static bool IsAtCard => ScriptRegistry.Instance is { } registry
        && ScriptRegistry.Panel(DayEndPanels.DayCompleted).isOpen && CanTap(registry.dayCompleteHandler.nextButton.Owner);

    private static IReadOnlyList<ChoiceButton> Answers => Dialogue.IsMenuOpen ? Dialogue.Ui?.Menu.Alive()?.Buttons ?? [] : [];

    public static bool CanTap(SceneObject item) =>
        item.ActiveInTree && item.Get<UiRect>() is { } rect && Pointer.Reaches(item, rect.ScreenRect.Centre, out _);

    /// <summary>Through the boot and the day's download, or whatever else stands before the home screen.</summary>
    public void ReachHome() => WaitUntil(() => IsHome, "the home screen");

    /// <summary>Gets past downloads and the like, but leaves the conversation alone.</summary>
    public void WaitUntil(Func<bool> condition, string what = "the condition") => Until(condition, what, converse: false);

    /// <summary>From the home screen, or on the way there, to the day's first line.</summary>
    public void BeginDay()
    {
        WaitUntil(() => IsHome || Dialogue.IsActive, "a day to begin");
        if (!Dialogue.IsActive)
        {
            Tap(ScriptRegistry.Current.dayCompleteHandler.nextDayButton.Owner);
            WaitUntil(() => Dialogue.IsActive, "the day's first line");
        }
    }

    /// <summary>Begins the day if it has not begun.</summary>
    public void PlayUntil(Func<bool> condition, string what = "the condition")
    {
        if (ScriptRegistry.Instance is not { homeScreenManager.isGamePlaying: true } && !IsAtCard)
        {
            BeginDay();
        }

        Until(condition, what, converse: true);
    }

    public void PlayToCard() => PlayUntil(() => IsAtCard, "the day-complete card");

    /// <summary>Stops when a menu's answers can be tapped.</summary>
    public void PlayToChoice() => PlayUntil(() => Answers.Any(answer => CanTap(answer.Owner)), "a choice");

    /// <summary>From the card until the next day is built, and at home unless the story has run out of days.</summary>
    public void GoToNextDay()
    {
        WaitUntil(() => IsAtCard, "the day-complete card");
        Tap(ScriptRegistry.Current.dayCompleteHandler.nextButton.Owner);
        WaitUntil(
            () => IsHome || (!LevelManager.Current.IsBuilding && ScriptRegistry.Current.ruravSelection.uiObj.ActiveSelf), "the next day");
    }

    /// <summary>Builds another day of the selected story and goes home, as a tester's jump does.</summary>
    public void JumpToDay(int day)
    {
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, day);
        var building = LevelManager.Current.DownloadNextContentAndCreateDay();
        WaitUntil(() => building.IsCompleted, $"day {day} to be built");
        game.Finish(building);
        ScriptRegistry.Current.initializationManager.ShowHomeScreen();
    }

    /// <summary>Jumps through the story's days so many times, ends on day 1, and gives the bytes that are alive then.</summary>
    public long HeapAfterSwitches(int count)
    {
        var days = LevelManager.Current.levels_SO.GetTotalLevelsCount() - 1;
        for (var left = count - 1; left >= 0; left--)
        {
            JumpToDay((left % days) + 1);
        }

        game.Wait(2);
        return HeapAtRest();
    }

    /// <summary>What is left when the game has come to rest, in bytes.</summary>
    public long HeapAtRest()
    {
        game.Finish(Packaged.ReleaseUnused());
        game.Finish(MeshPacking.Current.RunAsync());
        for (var i = 0; i < 5; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }

        return GC.GetTotalMemory(forceFullCollection: true);
    }

    /// <summary>The one thing that brings it on from here, if there is any.</summary>
    internal void Move(bool converse)
    {
        if (!(converse && Array.Exists(Steerers, steer => steer(game))) && !Interruptions.Handle(game) && converse)
        {
            Converse();
        }
    }

    private void Until(Func<bool> condition, string what, bool converse)
    {
        var line = Dialogue.CurrentState;
        var since = GameClock.FrameNumber;
        for (Canvas.LayoutNow(); !condition(); game.Step(FramesBetweenMoves))
        {
            if (line != Dialogue.CurrentState)
            {
                line = Dialogue.CurrentState;
                since = GameClock.FrameNumber;
            }
            else if (GameClock.FrameNumber - since > Patience)
            {
                var errors = string.Concat(game.Errors.TakeLast(3).Select(error => $"\nLogged meanwhile: {error.Text}"));
                throw new HarnessException(
                    $"Waited in vain for {what}. The last line: {line?.Line.Entry.Id} \"{line?.Line.Entry.DialogueText}\".{errors}");
            }

            Move(converse);
        }

        if (converse)
        {
            Cyclist.Hold(game, down: false);
        }
    }

    private void Converse()
    {
        if (Answers is { Count: > 0 } answers)
        {
            var open = answers.Where(answer => CanTap(answer.Owner)).ToList();
            var answer = Picks.TryPeek(out var pick) ? answers[pick - 1] : open.ElementAtOrDefault(_dice.Next(open.Count));
            if (answer != null && open.Contains(answer))
            {
                Tap(answer.Owner);
                _ = !Answers.Contains(answer) && Picks.TryDequeue(out _);
            }
        }
        else if (Finder.First<AdvanceButton>() is { button: { On: true } next } && CanTap(next.Owner))
        {
            Tap(next.Owner);
        }
    }

    private void Tap(SceneObject item) => game.TapAt(item.Require<UiRect>().ScreenRect.Centre);
}
