/*
 * Runs an iterator method in stretches, keeping nested iterators on a stack whose top is the one
 * advanced. Step goes on until a yielded value has to be waited for, which it keeps in _awaited;
 * Poll, or the scheduler by way of the wait properties, has it step again once that wait is over.
 * End tells the routines that wait for this one, while Stop only marks it done and stops the
 * routine it awaits.
 */
using System.Collections;

namespace Engine.Runtime;

/// <summary>A method that is stepped by the frames. It belongs to a scene object and ends when that is deactivated or destroyed.</summary>
public sealed class Routine : IWaitable
{
    private readonly Stack<IEnumerator> _frames = new();
    private object? _awaited;
    /// <summary>
    /// The frame in which the wait began. Poll skips that frame, so a null yielded in frame 10 goes
    /// on in frame 11 at the earliest.
    /// </summary>
    private long _waitingSince;
    private Action? _ended;

    internal Routine(Component starter, IEnumerator steps)
    {
        Starter = starter;
        Steps = steps;
        _frames.Push(steps);
    }

    public bool IsDone { get; private set; }

    internal Component Starter { get; }

    internal IEnumerator Steps { get; }

    internal bool WaitsForFrameEnd => _awaited == Wait.FrameEnd;

    internal bool WaitsForFinishedWork => IsFinishedWork(_awaited);

    /// <summary>Goes on if the wait is over.</summary>
    internal void Poll()
    {
        if (IsDone || _waitingSince == GameClock.FrameNumber)
        {
            return;
        }

        try
        {
            if (_awaited is null or WaitRule { KeepWaiting: false } || IsFinishedWork(_awaited))
            {
                Step();
            }
        }
        catch (Exception failure)
        {
            Fail(failure);
        }
    }

    /// <summary>Runs up to the next wait.</summary>
    internal void Step()
    {
        try
        {
            // IsDone is read again each round, because an iterator can get its own routine stopped
            // while it runs.
            while (!IsDone && _frames.TryPeek(out var steps))
            {
                _awaited = null;
                if (!steps.MoveNext())
                {
                    _frames.Pop();
                }
                else if (!IsDone && BeginWait(steps.Current))
                {
                    return;
                }
            }

            End();
        }
        catch (Exception failure)
        {
            Fail(failure);
        }
    }

    /// <summary>Whoever waits for this routine goes on at its next poll, so that one which is stopped along with it never does.</summary>
    internal void Stop()
    {
        var inner = _awaited as Routine;
        IsDone = true;
        _awaited = null;
        inner?.Stop();
    }

    private static bool IsFinishedWork(object? awaited) => awaited is Task { IsCompleted: true } or IWaitable { IsDone: true };

    private bool BeginWait(object? yielded)
    {
        switch (yielded)
        {
            // False keeps Step's loop going, so the inner iterator starts without losing a frame.
            case IEnumerator inner:
                _frames.Push(inner);
                return false;
            // Catches an ended routine too, before the next case would subscribe to an ending that
            // isn't told again.
            case var _ when IsFinishedWork(yielded):
                return false;
            case Routine inner:
                GoOnAfter(inner);
                break;
            case WaitRule rule:
                rule.Begin();
                break;
            case not (null or Task or IWaitable) when yielded != Wait.FrameEnd:
                throw new InvalidOperationException($"A routine can't wait for a {yielded.GetType().Name}.");
        }

        _awaited = yielded;
        _waitingSince = GameClock.FrameNumber;
        return true;
    }

    private void GoOnAfter(Routine inner) => inner._ended += () =>
    {
        // Stop clears _awaited, so a routine stopped in the meantime isn't stepped when its inner
        // one ends.
        if (_awaited == inner)
        {
            Step();
        }
    };

    /// <summary>
    /// A failure ends the whole stack, outer iterators included; whoever waits goes on as after a
    /// normal end.
    /// </summary>
    private void Fail(Exception failure)
    {
        EngineLog.Exception(failure);
        End();
    }

    private void End()
    {
        if (!IsDone)
        {
            IsDone = true;
            _awaited = null;
            _ended?.Invoke();
        }
    }
}
