/*
 * Plays the game at random to find exceptions, dead ends and lost progress. Play alternates spells
 * of random acts with a recovery, in which Player must move the story on, and then has the Auditor
 * look for faults. Acts go through Do or Note into a short queue that a failure prints. Check
 * follows the steps of a spell and of a recovery: it turns a logged exception into a failure and
 * restarts a game that has quit. The random choices here come from one seeded generator, so the
 * seed is part of the failure message.
 */
using System.Numerics;
using Engine.Conversations;
using Engine.Hosting;
using Engine.Inputs;
using Engine.Net;
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Ui;
using Engine.Ui.Widgets;
using Game.Base.Back;
using Rig.Backend;
using Simulation.Backend;

namespace Rig.Playing;

/// <summary>
/// Does everything that a hand, a desktop and a network can do, in no order. After each spell a sensible player must be able to get
/// back into the story, with nothing lost. It fails at the first exception, dead end or loss, and tells what it did last.
/// </summary>
public sealed class Monkey(GameHarness game, int seed)
{
    private const int ActsInSpell = 60;
    /// <summary>
    /// Moves allowed without a new line. At six frames a move, 9000 of them are 54,000 frames, or
    /// 15 minutes at 60 frames a second.
    /// </summary>
    private const int RecoveryMoves = 9000;
    private const int ActsTold = 30;
    /// <summary>
    /// The auditor compares saved values, so the last change needs this time to be written.
    /// </summary>
    private const double SecondsToSave = 1.5;

    private static readonly string[] Texts = ["Ann", " ", "<b>{0}</b>\\n", "مرحبا 👩🏽‍🚀", "क्षत्रिय", new string('W', 90)];
    private static readonly (int Width, int Height)[] Windows = [(450, 975), (360, 800), (600, 800), (1600, 900), (180, 320)];

    private readonly Random _dice = new(seed);
    private readonly Player _player = new(game, seed);
    private readonly Auditor _auditor = new();
    private readonly Queue<string> _acts = [];
    /// <summary>
    /// The frame count starts anew with a restart, so the time played before it is kept here.
    /// </summary>
    private double _earlierRuns;

    /// <summary>Seconds of frames, across restarts and without the time spent away.</summary>
    private double Played => _earlierRuns + (GameClock.FrameNumber / 60.0);

    public void Play(double seconds)
    {
        // The time is looked at only between spells, so a spell and its recovery are finished even
        // when they run over.
        for (var end = Played + seconds; Played < end;)
        {
            for (var act = 0; act < ActsInSpell; act++)
            {
                Act();
                // One time in four a single frame passes, otherwise 0 to 44, so acts also come in
                // quick succession.
                game.Step(_dice.Next(4) == 0 ? 1 : _dice.Next(45));
                Check();
            }

            // Faults have to go first: a dead end counts only if the story is stuck with a working
            // connection.
            game.Backend.ClearFaults();
            Recover(lines: _dice.Next(2, 90));
            game.Wait(SecondsToSave);
            Check();
            if (_auditor.FindFault() is { } fault)
            {
                throw Failure(fault, _acts);
            }
        }
    }

    private void Act()
    {
        // Without a connection there is only a notice to tap.
        if (!Reachability.IsOnline && _dice.Next(8) == 0)
        {
            Do("online", game.Backend.ClearFaults);
        }

        // The bounds are running totals out of 200: taps on controls take 115, or 57.5 per cent,
        // Escape takes 25, and a kill takes the last 2.
        switch (_dice.Next(200))
        {
            case < 115:
                TapButton(times: _dice.Next(5) == 0 ? 2 : 1);
                break;
            case < 135:
                Do("tap anywhere", () => game.TapAt(Anywhere()));
                break;
            case < 150:
                Do("drag", () => game.Drag(Anywhere(), Anywhere(), _dice.NextDouble() / 2));
                break;
            case < 175:
                Do("Escape", () => game.Key(Key.Escape));
                break;
            case < 187:
                Do("type", () => game.Send(InputEvent.Typed(Any(Texts))));
                Do("Enter", () => game.Key(Key.Enter));
                break;
            case < 191:
                Do("pause", game.Pause);
                game.Resume(Any<double>([0, 40, 3600, 90_000]));
                break;
            case < 194:
                var (width, height) = Any(Windows);
                Do($"window {width}x{height}", () => game.Resize(width, height));
                break;
            case < 198:
                Do("offline", () => game.Backend.Set(LocalBackend.AllRoutes, Fault.Offline));
                break;
            default:
                Restart(kill: true);
                break;
        }
    }

    /// <summary>Plays on for so many lines, or to the home screen. Where the shortest way does nothing, it tries what a person would.</summary>
    private void Recover(int lines)
    {
        Note("recover");
        var line = Dialogue.CurrentState;
        var idle = 0;
        // A copy, because the recovery's own acts would soon push the ones that led to the dead
        // end out of the queue.
        string[] actsBefore = [.. _acts];
        for (var moves = 0; lines > 0 && !Player.IsHome; moves++)
        {
            // A new line is the only sign of progress. It resets both counters, so the limit
            // applies to each line and not to the whole recovery.
            if (line != Dialogue.CurrentState)
            {
                line = Dialogue.CurrentState;
                moves = 0;
                idle = 0;
                actsBefore = [.. _acts];
                lines--;
            }

            // If it can, it gives up with nothing open that would hide the dead end from the picture.
            if (moves > RecoveryMoves * (BackButtonManager.IsAnyOpen ? 2 : 1))
            {
                throw Failure($"A dead end, at the line \"{line?.Line.Entry.DialogueText}\"", actsBefore);
            }

            _player.Move(converse: true);
            // After every 20 moves on the same line it tries something else: Escape one time in
            // three, otherwise a random control. "Quit" is spared, since leaving the game wouldn't
            // lead back into the story.
            if (++idle % 20 == 0 && _dice.Next(3) == 0)
            {
                Do("Escape", () => game.Key(Key.Escape));
            }
            else if (idle % 20 == 0)
            {
                TapButton(times: 1, spared: "Quit");
            }

            game.Step(6);
            Check();
        }

        // A ride steered on the way can leave the press held, and it would carry over into the
        // next acts.
        Cyclist.Hold(game, down: false);
    }

    private void TapButton(int times, string spared = "")
    {
        var controls = Finder.All<Control>().FindAll(control => control.Owner.Name != spared && Player.CanTap(control.Owner));
        if (controls.Count > 0)
        {
            var control = controls[_dice.Next(controls.Count)].Owner;
            // Taken once, so the second tap of a double lands on the same spot even if the first
            // has moved or closed the control.
            var centre = control.Require<UiRect>().ScreenRect.Centre;
            for (var tap = 0; tap < times && !GameHost.IsQuitting; tap++)
            {
                Do($"tap {control.Path}", () => game.TapAt(centre));
            }
        }
    }

    /// <summary>
    /// Forgetting the log means that each check sees only what was logged since the last one. The
    /// exception is looked for before the restart, so a crash on quitting is still reported.
    /// </summary>
    private void Check()
    {
        if (game.Errors.FirstOrDefault(line => line.Kind == LogKind.Exception) is { } thrown)
        {
            throw Failure($"{thrown.Text}\n{thrown.Stack}", _acts);
        }

        // Without a connection, errors are what the game is right to log.
        game.ForgetLog();
        if (GameHost.IsQuitting)
        {
            Restart(kill: false);
        }
    }

    private void Restart(bool kill)
    {
        // Must come before the restart, while the frame count still holds this run's time.
        _earlierRuns = Played;
        Do(kill ? "kill" : "start again", () => game.Restart(kill));
    }

    private void Do(string act, Action action)
    {
        // Noted before it runs, so an act that throws is already in the list.
        Note(act);
        action();
    }

    private void Note(string act)
    {
        _acts.Enqueue(act);
        if (_acts.Count > ActsTold)
        {
            _acts.Dequeue();
        }
    }

    /// <summary>
    /// Formats in the invariant culture, so the minutes read the same on every machine.
    /// </summary>
    private HarnessException Failure(string what, IEnumerable<string> acts) => new(FormattableString.Invariant(
        $"{what}\nThe monkey with seed {seed} had played for {Played / 60:F1} minutes. Its last acts:\n{string.Join('\n', acts)}"));

    /// <summary>
    /// The factors run from 0 up to but not including 1, so the point lies on the screen at its
    /// present size.
    /// </summary>
    private Vector2 Anywhere() => new Vector2(_dice.NextSingle(), _dice.NextSingle()) * Screen.Size;

    private T Any<T>(T[] choices) => choices[_dice.Next(choices.Length)];
}

internal static class MonkeyCommands
{
    /// <summary>
    /// The two numbers are the minutes, which may be a fraction, and the seed: 2.5 minutes become
    /// 150 seconds.
    /// </summary>
    [JourneyCommand("let a monkey play for {number} minutes with seed {number}")]
    private static void LetPlay(JourneyRun run, double minutes, int seed) => new Monkey(run.Game, seed).Play(minutes * 60);
}
