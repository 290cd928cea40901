/*
 * Passes each message to the outputs whose filter accepts it. The Log methods and LogFormat lead
 * into Write, which asks Accepts for every output: first the severity mask, then the category
 * rules, matched against the caller's namespace, type and method. AddConfig and RemoveConfig swap
 * the whole array of entries through Change, which also keeps the built-in output out while
 * another configuration disables it. Write takes no lock and finishes with the array it started
 * with.
 */
using System.Diagnostics;

namespace Kestrum.FilteredLogger;

/// <summary>An ordered list of outputs, each behind its own filter.</summary>
public sealed class Logger
{
    public const uint DefaultPriority = 0;

    private readonly Lock _changing = new();
    private OutputConfiguration? _builtInOutputConfiguration;

    // Replaced, never changed, so that other threads can log meanwhile.
    private volatile OutputConfiguration[] _outputConfigurations = [];

    /// <summary>Takes its outputs from every <see cref="ILoggerOutputConfigLoader"/> that discovery finds.</summary>
    public Logger() => new LoggerOutputInitializer(this).LoadAll();

    internal Logger(ILoggerOutputConfig only) => AddConfig(only);

    /// <summary>Whether category rules apply: categories are then worked out from the calling method.</summary>
    public bool AutogenerateCategories { get; set; }

    /// <summary>
    /// Speaks for the whole logger in CanDisplayLog: the first configuration that displaces the
    /// built-in output, otherwise the built-in one, or null, which counts as accepting.
    /// </summary>
    public OutputConfiguration? DefaultOutputConfiguration =>
        Array.Find(_outputConfigurations, entry => entry.config.DisableBuiltInOutput) ?? _builtInOutputConfiguration;

    public void Log(object? message, uint priority, Severity severity, Thing? context = null) =>
        Write(message, static message => message, priority, severity, context);

    public void Log(Func<string> builder, uint priority, Severity severity, Thing? context = null) =>
        Write(builder, static builder => builder?.Invoke(), priority, severity, context);

    public void LogFormat(MessageArgs args, uint priority, Severity severity, Thing? context = null) =>
        Write(args, static args => args.GetMessage(), priority, severity, context);

    public bool CanDisplayLog(uint priority, Severity severity, ref string[]? categories) =>
        Accepts(DefaultOutputConfiguration, priority, severity, ref categories);

    public bool CanDisplayLog(ILoggerOutputConfig config, uint priority, Severity severity, ref string[]? categories) =>
        Accepts(Find(config), priority, severity, ref categories);

    public void AddConfig(ILoggerOutputConfig config)
    {
        if (Find(config) is not null)
        {
            Log("You are trying to load already loaded config.", DefaultPriority, Severity.Warning);
            return;
        }

        var added = ProcessConfig(config);
        // Remembered even if Change drops the entry from the array at once, because RemoveConfig
        // needs it to bring the built-in output back.
        _builtInOutputConfiguration ??= config is BuiltInOutputConfig ? added : null;
        Change(entries => entries.Append(added));
    }

    public void RemoveConfig(ILoggerOutputConfig config)
    {
        if (Find(config) is { } removed)
        {
            // The built-in output returns when the configuration that displaced it goes. Change
            // takes it out again if another one still disables it, and OfType drops a null.
            var restored = config.DisableBuiltInOutput ? _builtInOutputConfiguration : null;
            Change(entries => entries.Where(entry => entry != removed).Append(restored).OfType<OutputConfiguration>());
        }
    }

    /// <summary>Kestrum, Kestrum.Ads, Kestrum.Ads.Banner, Kestrum.Ads.Banner.Hide for a call from that method.</summary>
    private static string[]? GenerateCategoriesFromStack()
    {
        foreach (var frame in new StackTrace().GetFrames())
        {
            if (frame.GetMethod() is not { DeclaringType: { FullName: not null } type } method
                || type == typeof(Log) || type == typeof(Logger))
            {
                continue;
            }

            var name = type.Name.Split('`')[0];
            // A type without a namespace yields a single category, its own name, without the
            // method.
            var parts = type.Namespace is null ? [name] : $"{type.Namespace}.{name}.{method.Name}".Split('.');
            return [.. parts.Select((_, last) => string.Join('.', parts[..(last + 1)]))];
        }

        return null;
    }

    private void Write<T>(T source, Func<T, object?> message, uint priority, Severity severity, Thing? context)
    {
        string[]? categories = null;
        foreach (var entry in _outputConfigurations)
        {
            if (!Accepts(entry, priority, severity, ref categories))
            {
                continue;
            }

            if (context is null)
            {
                entry.output.Log(message(source), priority, severity);
            }
            else
            {
                entry.output.Log(message(source), priority, severity, context);
            }
        }
    }

    private bool Accepts(OutputConfiguration? entry, uint priority, Severity severity, ref string[]? categories)
    {
        if (entry is null)
        {
            return true;
        }

        // The cheap test comes first. With the release mask Warning | Error, 6, an Info message
        // gives 1 & 6 = 0 and is refused without a look at the stack.
        if ((severity & entry.config.TypeFilter) == 0)
        {
            return false;
        }

        foreach (var rule in entry.sortedCategories)
        {
            // Worked out only when there is a rule, since walking the stack is slow, and then
            // shared by the outputs of one message through the ref parameter.
            categories ??= AutogenerateCategories ? GenerateCategoriesFromStack() : null;
            if (categories?.Contains(rule.category) == true)
            {
                // The first match decides, even against the message: a rule for Kestrum.Ads that
                // allows only errors refuses a warning, 2 & 4 = 0, though a rule for Kestrum might
                // let it through.
                return (severity & rule.logTypeFilter) != 0 && priority >= rule.minimumPriority;
            }
        }

        return true;
    }

    private OutputConfiguration? Find(ILoggerOutputConfig config) =>
        Array.Find(_outputConfigurations, entry => ReferenceEquals(entry.config, config));

    private void Change(Func<IEnumerable<OutputConfiguration>, IEnumerable<OutputConfiguration>> change)
    {
        // Without the lock two writers could copy the same old array, and one change would be
        // lost. ToList runs the lazy query while the lock is held.
        lock (_changing)
        {
            var entries = change(_outputConfigurations).ToList();
            if (_builtInOutputConfiguration is { } builtIn && entries.Exists(entry => entry.config.DisableBuiltInOutput))
            {
                entries.Remove(builtIn);
            }

            _outputConfigurations = [.. entries];
        }
    }

    /// <summary>
    /// Sorts by the number of dots, so Kestrum.Ads.Banner with 2 comes before Kestrum.Ads with 1.
    /// GroupBy keeps that order, and First takes the rule that the configuration lists first. The
    /// order stays fixed until the configuration is added again, while a rule's severity filter and
    /// minimum priority are read for each message.
    /// </summary>
    private OutputConfiguration ProcessConfig(ILoggerOutputConfig config)
    {
        // An undone patch leaves empty places in a list that it had lengthened.
        var rules = (config.Categories ?? []).Where(rule => rule?.category is not null)
            .OrderByDescending(rule => rule.category.AsSpan().Count('.'))
            .GroupBy(rule => rule.category)
            .ToList();
        if (rules.FindAll(group => group.Count() > 1) is { Count: > 0 } duplicates)
        {
            Log(
                () => $"Output config '{config.GetType().FullName}' contains duplicate categories:\n" +
                    string.Concat(duplicates.Select(group => group.Key + "\n")) +
                    "First found category will be used and duplicates will be removed. Remove duplicates from config to get rid of this warning.",
                DefaultPriority,
                Severity.Warning);
        }

        return new(config, OutputOfType(config.OutputProviderType), rules.ConvertAll(group => group.First()));
    }

    /// <summary>
    /// Configurations with the same output type share one instance. A null, abstract or unrelated
    /// type falls back to the engine's log; another type needs a public parameterless constructor.
    /// </summary>
    private ILoggerOutput OutputOfType(Type? type) =>
        Array.Find(_outputConfigurations, entry => entry.output.GetType() == type)?.output
        ?? (type is { IsAbstract: false } && type.IsAssignableTo(typeof(ILoggerOutput))
            ? Activator.CreateInstance(type) as ILoggerOutput
            : null)
        ?? new VantryOutput();

    public sealed class OutputConfiguration(ILoggerOutputConfig config, ILoggerOutput output, List<CategoryConfig> sortedCategories)
    {
        public readonly ILoggerOutputConfig config = config;
        public readonly ILoggerOutput output = output;

        /// <summary>The most specific rule first.</summary>
        public readonly List<CategoryConfig> sortedCategories = sortedCategories;
    }
}
