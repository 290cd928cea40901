using System.Collections;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.DayPlay.Chat;

/// <summary>
/// Stands between a day's timeline and its conversation, which run independently. It keeps a signal that comes before its line, and
/// opens a menu whose signal never comes. All times are real seconds.
/// </summary>
public static class DialogueContinueRelay
{
    private const double HoldSeconds = 6;
    private const double WatchInterval = 0.5;
    private const double StalledLimit = 3;
    private const double WaitedLimit = 20;

    public static bool IsResponseMenuOpen => State.ResponseMenuOpen;

    /// <summary>-1 without a line.</summary>
    public static int CurrentConversationId => CurrentEntry?.ConversationId ?? -1;

    private static RelayState State => Session.State<RelayState>();

    private static DialogueEntry? CurrentEntry => Dialogue.CurrentState?.Line.Entry;

    private static TimelineDirector? CurrentDirector => LevelManager.Instance?.currentDay.Alive()?.currentActiveDirector.Alive();

    public static void SendFromTimeline()
    {
        if (!Dialogue.IsActive)
        {
            EngineLog.Warning("No active conversation to continue.");
        }
        else if (Dialogue.WaitsForContinue || IsResponseMenuOpen)
        {
            State.Held = null;
            Dialogue.Continue();
        }
        else
        {
            State.Held = new HeldContinue(GameClock.RealNow, CurrentConversationId);
            EngineLog.Info("[DialogueRelay] Timeline continue arrived while no line was waiting -- holding it for the next line.");
        }
    }

    /// <summary>The checks run as routines of the host, and end with it.</summary>
    public static void OnLineStarted(Component host, DialogueLine line)
    {
        State.ResponseMenuOpen = false;
        if (host.Alive() is { Owner.ActiveInTree: true })
        {
            host.StartRoutine(CheckLine(line.Entry));
        }
    }

    public static void OnResponseMenu()
    {
        State.ResponseMenuOpen = true;
        State.Held = null;
        State.PromptWatchId++;
    }

    public static void OnResponseChosen()
    {
        State.ResponseMenuOpen = false;
        State.Held = null;
    }

    private static bool IsWaitingAt(DialogueEntry entry) => Dialogue.WaitsForContinue && CurrentEntry == entry;

    private static IEnumerator CheckLine(DialogueEntry entry)
    {
        yield return null;
        if (!IsWaitingAt(entry))
        {
            yield break;
        }

        var held = State.Held;
        State.Held = null;
        if (held?.ConversationId == entry.ConversationId && GameClock.RealNow - held.At <= HoldSeconds)
        {
            EngineLog.Info(Invariant($"[DialogueRelay] Handing the held timeline continue to entry {entry.Id}."));
            Dialogue.Continue();
        }
        else if (Dialogue.CurrentState is { HasResponses: true, HasAutoResponse: false })
        {
            yield return WatchPrompt(entry, ++State.PromptWatchId);
        }
    }

    /// <summary>While the button shows its waiting look the player can't open the menu, so something else has to.</summary>
    private static IEnumerator WatchPrompt(DialogueEntry entry, int watchId)
    {
        var stalled = 0.0;
        var waited = 0.0;
        double? lastTime = null;

        // One wait for all rounds: a player may rest on a prompt, and resting allocates nothing.
        var round = Wait.RealSeconds(WatchInterval);
        while (stalled < StalledLimit && waited < WaitedLimit)
        {
            yield return round;
            if (watchId != State.PromptWatchId || !IsWaitingAt(entry))
            {
                yield break;
            }

            // The timeline stands because the player wants it to, or under a notice that holds the game.
            if (AutoPlaySettings.IsPaused || GameClock.Delta == 0f)
            {
                continue;
            }

            if (ScriptRegistry.Instance?.textGameController.advanceButton.IsShowingElipsis() != true)
            {
                stalled = 0;
                waited = 0;
                continue;
            }

            var time = CurrentDirector?.Time;
            var hasMoved = time is not null && lastTime is not null && time != lastTime;
            stalled = hasMoved ? 0 : stalled + WatchInterval;
            waited += WatchInterval;
            lastTime = time;
        }

        EngineLog.Warning(Invariant($"[DialogueRelay] Prompt entry {entry.Id} stranded for {waited:0.#}s ")
            + "(no signal left to open its menu) -- opening the choice menu from the prompt.");
        Dialogue.Continue();
    }

    private sealed record HeldContinue(double At, int ConversationId);

    private sealed class RelayState
    {
        public HeldContinue? Held;
        public bool ResponseMenuOpen;

        /// <summary>A watch ends when this is no longer its own.</summary>
        public int PromptWatchId;
    }
}
