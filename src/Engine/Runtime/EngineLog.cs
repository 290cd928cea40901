namespace Engine.Runtime;

public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>The one log. Writing is allowed from any thread; a line written after the session has ended is dropped.</summary>
public static class EngineLog
{
    /// <summary>
    /// Text, stack and kind of each main-thread line, inside the logging call. Lines that a subscriber logs don't raise it.
    /// </summary>
    public static event Action<string, string, LogKind> Written
    {
        add => Session.State<Listeners>().OnMainThread.Add(value);
        remove => Session.State<Listeners>().OnMainThread.Remove(value);
    }

    /// <summary>Adds a receiver of every line, called on the writer's thread, one line at a time: the log file, a test's record.</summary>
    public static void AddSink(Action<LogLine> sink)
    {
        var sinks = Session.State<Listeners>().Sinks;
        lock (sinks)
        {
            sinks.Add(sink);
        }
    }

    public static void Info(string text) => Write(LogKind.Log, text);

    public static void Warning(string text) => Write(LogKind.Warning, text);

    public static void Error(string text) => Write(LogKind.Error, text);

    public static void Exception(Exception failure) =>
        Write(LogKind.Exception, $"{failure.GetType().Name}: {failure.Message}", failure.ToString());

    /// <summary>An error or warning that belongs to the game's normal course: see <see cref="LogLine.IsRoutine"/>.</summary>
    public static void Routine(LogKind kind, string text) => Write(new LogLine(kind, text, "") { IsRoutine = true });

    public static void Write(LogKind kind, string text, string stack = "") => Write(new LogLine(kind, text, stack));

    public static void Write(LogLine line)
    {
        if (Session.Find<Listeners>() is not { } listeners)
        {
            return;
        }

        listeners.Record(line);
        if (MainThread.IsCurrent)
        {
            listeners.Raise(line.Text, line.Stack, line.Kind);
        }
    }

    /// <summary>Runs foreign code whose failure must not stop the caller: what it throws is logged.</summary>
    public static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            Exception(failure);
        }
    }

    /// <summary>Raises an event so that a listener which throws is logged, and the next one is still called.</summary>
    public static void GuardEach(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            Guard(listener);
        }
    }

    /// <inheritdoc cref="GuardEach(Action?)"/>
    public static void GuardEach<T>(T? listeners, Action<T> call) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            Guard(() => call(listener));
        }
    }

    private sealed class Listeners
    {
        private bool _raising;

        public List<Action<LogLine>> Sinks { get; } = [];

        public List<Action<string, string, LogKind>> OnMainThread { get; } = [];

        public void Record(LogLine line)
        {
            lock (Sinks)
            {
                foreach (var sink in Sinks)
                {
                    sink(line);
                }
            }
        }

        public void Raise(string text, string stack, LogKind kind)
        {
            if (_raising || OnMainThread.Count == 0)
            {
                return;
            }

            _raising = true;
            foreach (var subscriber in OnMainThread.ToArray())
            {
                Guard(() => subscriber(text, stack, kind));
            }

            _raising = false;
        }
    }
}
