namespace Kestrum.FilteredLogger;

[Flags]
public enum Severity
{
    None = 0,
    Info = 1,
    Warning = 2,
    Error = 4,
    All = Info | Warning | Error,
}

/// <summary>One output of the logger and the filter before it.</summary>
public interface ILoggerOutputConfig
{
    List<CategoryConfig>? Categories { get; }

    /// <summary>Read anew for every message.</summary>
    Severity TypeFilter { get; }

    /// <summary>An <see cref="ILoggerOutput"/>; anything else means the engine's log.</summary>
    Type? OutputProviderType { get; }

    bool DisableBuiltInOutput { get; }
}

/// <summary>A source of one output configuration. Every implementation is found and created with the logger.</summary>
public interface ILoggerOutputConfigLoader
{
    /// <summary>Carries the new configuration, then the old.</summary>
    event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom;

    bool AutogenerateCategories { get; }

    ILoggerOutputConfig? Load();
}

/// <summary>The rule for messages from one namespace, type or method.</summary>
public sealed class CategoryConfig
{
    /// <summary>The mask that stored configurations use for "everything".</summary>
    public const Severity EverySeverity = (Severity)int.MaxValue;

    public string category = "";
    public Severity logTypeFilter = EverySeverity;
    public uint minimumPriority;
    public bool readOnlyCategory;

    public static Severity EvaluateSeverityFilter(bool logInfo, bool logWarning, bool logError) =>
        (logInfo ? Severity.Info : 0) | (logWarning ? Severity.Warning : 0) | (logError ? Severity.Error : 0);

    /// <param name="severityStates">Info, warning, error.</param>
    public static Severity EvaluateSeverityFilter(bool[] severityStates) =>
        EvaluateSeverityFilter(severityStates[0], severityStates[1], severityStates[2]);
}

/// <summary>The output that exists until a configuration turns it off: everything, to the engine's log.</summary>
public sealed class BuiltInOutputConfig : ILoggerOutputConfig
{
    public Type outputProviderType = typeof(VantryOutput);
    public List<CategoryConfig>? categories;
    public Severity typeFilter = CategoryConfig.EverySeverity;

    public List<CategoryConfig>? Categories => categories;

    public Severity TypeFilter => typeFilter;

    public Type OutputProviderType => outputProviderType;

    public bool DisableBuiltInOutput => false;
}

public sealed class BuiltInOutputConfigLoader : ILoggerOutputConfigLoader
{
    private readonly BuiltInOutputConfig _config = new();

    /// <summary>Never raised: the built-in output doesn't change.</summary>
    public event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom { add { } remove { } }

    public bool AutogenerateCategories => _config.Categories is { Count: > 0 };

    public ILoggerOutputConfig Load() => _config;
}
