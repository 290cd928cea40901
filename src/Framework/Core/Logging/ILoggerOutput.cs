namespace Kestrum.FilteredLogger;

/// <summary>Where accepted messages go. Called on the writer's thread.</summary>
public interface ILoggerOutput
{
    void Log(object? message, uint priority, Severity severity, Thing? context);

    void Log(object? message, uint priority, Severity severity);
}

/// <summary>The engine's log. The context stands where a stack would, so that the text stays as it was given.</summary>
public sealed class VantryOutput : ILoggerOutput
{
    public void Log(object? message, uint priority, Severity severity, Thing? context)
    {
        if (severity is Severity.Info or Severity.Warning or Severity.Error)
        {
            var kind = severity switch { Severity.Info => LogKind.Log, Severity.Warning => LogKind.Warning, _ => LogKind.Error };
            EngineLog.Write(kind, Convert.ToString(message ?? "Null", CultureInfo.InvariantCulture) ?? "", context?.ToString() ?? "");
        }
    }

    public void Log(object? message, uint priority, Severity severity) => Log(message, priority, severity, null);
}

public sealed class ConsoleOutput : ILoggerOutput
{
    public void Log(object? message, uint priority, Severity severity, Thing? context) => Log(message, priority, severity);

    public void Log(object? message, uint priority, Severity severity)
    {
        if (severity is Severity.Info or Severity.Warning or Severity.Error)
        {
            Console.WriteLine(message);
        }
    }
}

/// <summary>The log as methods of one text, for events to bind to.</summary>
public static class LogEvents
{
    public static void Info(string text) => Log.Info(text);

    public static void Warning(string text) => Log.Warning(text);

    public static void Error(string text) => Log.Error(text);
}
