namespace Engine.Runtime;

/// <summary>The places in a frame, in their order.</summary>
public enum FrameStep
{
    /// <summary>Window events are read, then pointer and keys reach the UI.</summary>
    Input,

    /// <summary>Once for every 0.02 s of game time: <c>OnFixedStep</c>, then physics.</summary>
    Fixed,

    /// <summary><c>OnFrame</c> of all components.</summary>
    Frame,

    /// <summary>Routines, polled waits, then posted continuations.</summary>
    Waits,

    /// <summary>Tweens and delayed calls.</summary>
    Tweens,

    Animators,

    Timelines,

    /// <summary>Runs twice, before and after <see cref="LateFrame"/>, each time behind the first runs.</summary>
    Layout,

    /// <summary><c>OnLateFrame</c> of all components.</summary>
    LateFrame,

    /// <summary>Left out in frames that nobody looks at, so nothing that the game can observe belongs here.</summary>
    Draw,

    /// <summary>Frame-end waits.</summary>
    FrameEnd,

    /// <summary>Destroys take effect, then scene switches.</summary>
    Cleanup,
}

/// <summary>Runs one frame. Each system of the engine registers its work for a step, usually when it is first used.</summary>
public static class FrameLoop
{
    /// <summary>
    /// Within a step, low orders run first and equal ones as registered. The kernel's own work has order 0 and comes first.
    /// </summary>
    public static void Register(FrameStep step, Action action, int order = 0)
    {
        // By hand, since the code that a query needs for such pairs would be compiled at each start, and this runs early in it.
        var steps = Session.State<Schedule>().Steps;
        var known = steps[(int)step];
        var place = known.Length;
        while (place > 0 && known[place - 1].Order > order)
        {
            place--;
        }

        var entries = new (Action, int)[known.Length + 1];
        Array.Copy(known, entries, place);
        entries[place] = (action, order);
        Array.Copy(known, place, entries, place + 1, known.Length - place);
        steps[(int)step] = entries;
    }

    public static void Unregister(FrameStep step, Action action)
    {
        var steps = Session.State<Schedule>().Steps;
        steps[(int)step] = Array.FindAll(steps[(int)step], entry => entry.Action != action);
    }

    /// <summary>One whole frame, <paramref name="realDelta"/> seconds after the last.</summary>
    public static void RunFrame(double realDelta, bool draw = true)
    {
        var time = Session.State<FrameTime>();
        var components = Session.State<ComponentScheduler>();
        time.Advance(realDelta);

        Run(FrameStep.Input);
        components.RunFirstFrames();
        while (time.TakeFixedStep())
        {
            Run(FrameStep.Fixed);
        }

        Run(FrameStep.Frame);
        Run(FrameStep.Waits);
        Run(FrameStep.Tweens);
        Run(FrameStep.Animators);
        Run(FrameStep.Timelines);
        components.RunFirstFrames();
        Run(FrameStep.Layout);
        Run(FrameStep.LateFrame);
        components.RunFirstFrames();
        Run(FrameStep.Layout);
        if (draw)
        {
            Run(FrameStep.Draw);
        }

        Run(FrameStep.FrameEnd);
        Run(FrameStep.Cleanup);
    }

    /// <summary>Draws the game as the last frame has left it.</summary>
    internal static void DrawAgain() => Run(FrameStep.Draw);

    internal static void RegisterKernel()
    {
        var components = Session.State<ComponentScheduler>();
        var routines = Session.State<RoutineScheduler>();
        var waits = Session.State<Frames.Pending>();

        Register(FrameStep.Fixed, components.RunFixedStep);
        Register(FrameStep.Frame, components.RunFrame);
        Register(FrameStep.Waits, routines.Resume);
        Register(FrameStep.Waits, Session.State<FrameTime>().FireTimers);
        Register(FrameStep.Waits, waits.Poll);
        Register(FrameStep.Waits, Session.State<MainThread.Context>().RunPosted);
        Register(FrameStep.Waits, routines.ResumeAfterFinishedWork);
        Register(FrameStep.Tweens, Session.State<DelayedCalls>().RunDue);
        Register(FrameStep.LateFrame, components.RunLateFrame);
        Register(FrameStep.FrameEnd, routines.ResumeAtFrameEnd);
        Register(FrameStep.FrameEnd, waits.EndFrame);
        Register(FrameStep.Cleanup, Things.CarryOutDestroys);
        Register(FrameStep.Cleanup, Scenes.CarryOutSwitches);
    }

    private static void Run(FrameStep step)
    {
        foreach (var (action, _) in Session.State<Schedule>().Steps[(int)step])
        {
            EngineLog.Guard(action);
        }
    }

    private sealed class Schedule
    {
        // Each array is replaced, never changed, so a step may register more work while it runs.
        public (Action Action, int Order)[][] Steps { get; } = Array.ConvertAll(Enum.GetValues<FrameStep>(), _ => Array.Empty<(Action, int)>());
    }
}
