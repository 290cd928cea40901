/*
 * Keeps the started routines in one list, from which only Resume drops those that are done. Start
 * runs a routine's first stretch at once, inside the call. Resume then polls them all, while the
 * other two passes step just those whose wait matches, even in the frame in which it began.
 */
using System.Collections;

namespace Engine.Runtime;

/// <summary>Holds the running routines and steps them in the order in which they began.</summary>
internal sealed class RoutineScheduler
{
    private readonly List<Routine> _running = [];
    private readonly List<Routine> _due = [];

    public Routine Start(Component starter, IEnumerator steps)
    {
        var routine = new Routine(starter, steps);
        if (starter.HasEnded || !starter.Owner.ActiveInTree)
        {
            EngineLog.Warning($"A routine of {starter.GetType().Name} was not started: \"{starter.Name}\" is inactive.");
            routine.Stop();
            return routine;
        }

        _running.Add(routine);
        routine.Step();
        return routine;
    }

    public void Stop(Predicate<Routine> which)
    {
        foreach (var routine in _running)
        {
            if (which(routine))
            {
                routine.Stop();
            }
        }
    }

    public void Resume()
    {
        // The count is taken first: if one of 3 routines starts a fourth, that one isn't polled in
        // this pass.
        for (int i = 0, count = _running.Count; i < count; i++)
        {
            _running[i].Poll();
        }

        _running.RemoveAll(static routine => routine.IsDone);
    }

    public void ResumeAfterFinishedWork() => StepThose(static routine => routine.WaitsForFinishedWork);

    public void ResumeAtFrameEnd() => StepThose(static routine => routine.WaitsForFrameEnd);

    private void StepThose(Predicate<Routine> isDue)
    {
        // Collected beforehand, since a step can add to _running, which would break a foreach over
        // it.
        foreach (var routine in _running)
        {
            if (isDue(routine))
            {
                _due.Add(routine);
            }
        }

        foreach (var routine in _due)
        {
            // Asked again, as an earlier step may have stopped this routine or moved it on.
            if (isDue(routine))
            {
                routine.Step();
            }
        }

        _due.Clear();
    }
}
