namespace Kestrum.TesterGui;

/// <summary>One captured line of the log, numbered from 1.</summary>
public sealed record ConsoleMessage(string Message, LogKind Type, int SequenceNumber)
{
    /// <summary>Only an exception keeps its stack trace.</summary>
    public ConsoleMessage(string message, string? stackTrace, LogKind type, int sequenceNumber)
        : this(
            type == LogKind.Exception && !string.IsNullOrEmpty(stackTrace) ? message + Environment.NewLine + stackTrace : message,
            type,
            sequenceNumber)
    {
    }
}

/// <summary>The newest items, oldest first.</summary>
/// <param name="capacity">0 or less keeps all.</param>
/// <param name="removeOverlap">So many items too many are let in, and then as many of the oldest are dropped in one step.</param>
public class LimitedList<T>(int capacity, int removeOverlap)
{
    public List<T> List { get; } = [];

    public int Count => List.Count;

    public void Add(T item)
    {
        List.Add(item);
        if (capacity > 0 && Count > capacity + Math.Max(0, removeOverlap))
        {
            // Without an overlap the list must not grow for ever.
            List.RemoveRange(0, Math.Max(1, removeOverlap));
        }
    }

    public void Clear() => List.Clear();
}

public sealed class MessageList(int capacity, int removeOverlap) : LimitedList<ConsoleMessage>(capacity, removeOverlap)
{
    /// <summary>Unbounded, with a plain message for each line.</summary>
    public MessageList(IEnumerable<string> lines)
        : this(0, 0) => List.AddRange(lines.Select((line, index) => new ConsoleMessage(line, LogKind.Log, index + 1)));
}
