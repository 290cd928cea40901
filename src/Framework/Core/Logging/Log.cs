using Kestrum.FilteredLogger;

namespace Kestrum;

/// <summary>
/// The framework's log; any thread. Texts pass the filter of the "logger" node and are written unchanged. A builder is called, and a
/// format filled, only for an output that accepts the message. A higher priority passes stricter category rules.
/// </summary>
public static class Log
{
    /// <summary>
    /// Priority 0 passes a category rule only if its minimumPriority is 0; a rule with 2 drops such
    /// a line and lets priority 2 through. Without a matching rule the priority has no effect.
    /// </summary>
    private const uint Usual = Logger.DefaultPriority;

    /// <summary>True except while the logger is being built; lines go straight to the engine's log then.</summary>
    public static bool IsCreated => !IsConstructing;

    public static bool IsConstructing => Session.Find<Holder>()?.IsConstructing == true;

    /// <summary>
    /// LoggerOutputInitializer works the value out again at each configuration change and then
    /// overwrites one set here.
    /// </summary>
    public static bool AutogenerateCategories
    {
        get => Logger.AutogenerateCategories;
        set => Logger.AutogenerateCategories = value;
    }

    /// <summary>Built on first use. A line that comes after its session has ended gets one without any output.</summary>
    public static Logger Logger =>
        Session.IsRunning ? Session.State<Holder>().Logger : new Logger(new BuiltInOutputConfig { typeFilter = Severity.None });

    public static void Info(object? message, uint priority = Usual, Thing? context = null) =>
        Logger.Log(message, priority, Severity.Info, context);

    public static void Info(object? message, Thing? context) => Info(message, Usual, context);

    /// <summary>
    /// The builder runs once for each accepting output, so twice with two of them, and should have
    /// no side effects. A null builder logs a null message.
    /// </summary>
    public static void Info(Func<string> builder, uint priority = Usual, Thing? context = null) =>
        Logger.Log(builder, priority, Severity.Info, context);

    public static void Info(Func<string> builder, Thing? context) => Info(builder, Usual, context);

    public static void InfoFormat(string format, params ReadOnlySpan<object?> args) => InfoFormat(Usual, null, format, args);

    public static void InfoFormat(uint priority, string format, params ReadOnlySpan<object?> args) =>
        InfoFormat(priority, null, format, args);

    public static void InfoFormat(Thing? context, string format, params ReadOnlySpan<object?> args) =>
        InfoFormat(Usual, context, format, args);

    public static void InfoFormat(uint priority, Thing? context, string format, params ReadOnlySpan<object?> args) =>
        Logger.LogFormat(new MessageArgs(format, args), priority, Severity.Info, context);

    public static void Warning(object? message, uint priority = Usual, Thing? context = null) =>
        Logger.Log(message, priority, Severity.Warning, context);

    public static void Warning(object? message, Thing? context) => Warning(message, Usual, context);

    public static void Warning(Func<string> builder, uint priority = Usual, Thing? context = null) =>
        Logger.Log(builder, priority, Severity.Warning, context);

    public static void Warning(Func<string> builder, Thing? context) => Warning(builder, Usual, context);

    public static void WarningFormat(string format, params ReadOnlySpan<object?> args) => WarningFormat(Usual, null, format, args);

    public static void WarningFormat(uint priority, string format, params ReadOnlySpan<object?> args) =>
        WarningFormat(priority, null, format, args);

    public static void WarningFormat(Thing? context, string format, params ReadOnlySpan<object?> args) =>
        WarningFormat(Usual, context, format, args);

    public static void WarningFormat(uint priority, Thing? context, string format, params ReadOnlySpan<object?> args) =>
        Logger.LogFormat(new MessageArgs(format, args), priority, Severity.Warning, context);

    public static void Error(object? message, uint priority = Usual, Thing? context = null) =>
        Logger.Log(message, priority, Severity.Error, context);

    public static void Error(object? message, Thing? context) => Error(message, Usual, context);

    public static void Error(Func<string> builder, uint priority = Usual, Thing? context = null) =>
        Logger.Log(builder, priority, Severity.Error, context);

    public static void Error(Func<string> builder, Thing? context) => Error(builder, Usual, context);

    public static void ErrorFormat(string format, params ReadOnlySpan<object?> args) => ErrorFormat(Usual, null, format, args);

    public static void ErrorFormat(uint priority, string format, params ReadOnlySpan<object?> args) =>
        ErrorFormat(priority, null, format, args);

    public static void ErrorFormat(Thing? context, string format, params ReadOnlySpan<object?> args) =>
        ErrorFormat(Usual, context, format, args);

    public static void ErrorFormat(uint priority, Thing? context, string format, params ReadOnlySpan<object?> args) =>
        Logger.LogFormat(new MessageArgs(format, args), priority, Severity.Error, context);

    /// <summary>A warning that belongs to the normal course, so that a test which wants a quiet log lets it pass.</summary>
    public static void RoutineWarning(string message)
    {
        // The line goes straight to the engine's log, whatever output type is configured, so the
        // filter has to be asked here. It is asked with the usual priority.
        if (CanDisplayLog(Severity.Warning))
        {
            EngineLog.Routine(LogKind.Warning, message);
        }
    }

    public static bool CanDisplayLog(Severity severity) => CanDisplayLog(Usual, severity);

    /// <summary>
    /// The answer is that of Logger.DefaultOutputConfiguration alone; another output may still
    /// decide otherwise.
    /// </summary>
    public static bool CanDisplayLog(uint priority, Severity severity)
    {
        string[]? categories = null;
        return Logger.CanDisplayLog(priority, severity, ref categories);
    }

    public static bool CanDisplayLog(ILoggerOutputConfig outputConfig, Severity severity) => CanDisplayLog(outputConfig, Usual, severity);

    /// <summary>
    /// A configuration that the logger doesn't hold, compared by reference, counts as accepting.
    /// </summary>
    public static bool CanDisplayLog(ILoggerOutputConfig outputConfig, uint priority, Severity severity)
    {
        string[]? categories = null;
        return Logger.CanDisplayLog(outputConfig, priority, severity, ref categories);
    }

    public static void AddConfig(ILoggerOutputConfig config) => Logger.AddConfig(config);

    public static void RemoveConfig(ILoggerOutputConfig config) => Logger.RemoveConfig(config);

    private sealed class Holder
    {
        // Stands in while the real one loads the configuration, which logs too.
        private volatile Logger _logger = new(new BuiltInOutputConfig());
        private int _begun;

        public bool IsConstructing { get; private set; }

        public Logger Logger
        {
            get
            {
                if (_begun == 0 && Interlocked.Exchange(ref _begun, 1) == 0)
                {
                    IsConstructing = true;
                    EngineLog.Guard(Construct);
                    IsConstructing = false;
                }

                return _logger;
            }
        }

        /// <summary>
        /// Assigned only when the constructor has returned, so that other threads don't see a
        /// logger with half of its outputs.
        /// </summary>
        private void Construct() => _logger = new Logger();
    }
}
