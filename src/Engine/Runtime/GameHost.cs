namespace Engine.Runtime;

/// <summary>What happens to the process, for the game to hear. Live components get the same notices as hooks.</summary>
public static class GameHost
{
    /// <summary>True when the window is minimised, hidden or wholly covered, false when it is back.</summary>
    public static event Action<bool>? Paused
    {
        add => Notices.Paused += value;
        remove => Notices.Paused -= value;
    }

    public static event Action<bool>? FocusChanged
    {
        add => Notices.FocusChanged += value;
        remove => Notices.FocusChanged -= value;
    }

    public static event Action? Quitting
    {
        add => Notices.Quitting += value;
        remove => Notices.Quitting -= value;
    }

    public static event Action? LowMemory
    {
        add => Notices.LowMemory += value;
        remove => Notices.LowMemory -= value;
    }

    public static bool IsPaused => Notices.IsPaused;

    public static bool HasFocus => Notices.HasFocus;

    public static bool IsQuitting => Notices.IsQuitting;

    /// <summary>Whether an adapter still owes an answer. Frames then go on for a short while after a pause or a quit.</summary>
    public static bool OwesAnswers => Notices.OwedAnswers > 0;

    private static State Notices => Session.State<State>();

    /// <summary>Gives the quit notices at once; the host ends the session after the frame.</summary>
    public static void Quit()
    {
        if (!IsQuitting)
        {
            Notices.IsQuitting = true;
            Tell(Notices.Quitting, static listener => listener(), static component => component.OnQuitting());
        }
    }

    public static void ReportPause(bool paused)
    {
        if (paused != IsPaused)
        {
            Notices.IsPaused = paused;
            Tell(Notices.Paused, listener => listener(paused), component => component.OnPaused(paused));
        }
    }

    public static void ReportFocus(bool focused)
    {
        if (focused != HasFocus)
        {
            Notices.HasFocus = focused;
            Tell(Notices.FocusChanged, listener => listener(focused), component => component.OnFocusChanged(focused));
        }
    }

    public static void ReportLowMemory() => Tell(Notices.LowMemory, static listener => listener(), null);

    /// <summary>Notes an answer that is on its way; call the result once when it has been given. Any thread.</summary>
    public static Action OweAnswer()
    {
        var notices = Notices;
        Interlocked.Increment(ref notices.OwedAnswers);
        return () => Interlocked.Decrement(ref notices.OwedAnswers);
    }

    private static void Tell<T>(T? listeners, Action<T> call, Action<Component>? hook) where T : Delegate
    {
        if (hook is not null)
        {
            foreach (var component in Finder.All<Component>().Where(component => component.IsLive))
            {
                component.Run(hook);
            }
        }

        EngineLog.GuardEach(listeners, call);
    }

    private sealed class State
    {
        public Action<bool>? Paused;
        public Action<bool>? FocusChanged;
        public Action? Quitting;
        public Action? LowMemory;
        public bool IsPaused;
        public bool HasFocus = true;
        public bool IsQuitting;
        public int OwedAnswers;
    }
}
