/*
 * Maps native class names to the plug-in types that stand in for them, and makes their objects.
 * The constructor fills the map from the game's assemblies; after that, Static hands out one
 * shared object for each class, made at its first use, and Create makes a new one for each call.
 * Switches are kept for each class and each member, and a member's are built on those of its
 * class.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine.Plugins;

/// <summary>The session's plug-in classes, the objects behind their static calls, and their switches. Any thread.</summary>
internal sealed class PluginClasses
{
    private readonly Dictionary<string, PluginObject> _statics = [];
    /// <summary>
    /// A null method stands for the class's own switches.
    /// </summary>
    private readonly ConcurrentDictionary<(string Class, string? Method), PluginSwitches> _switches = new();

    public PluginClasses()
    {
        var marked = TypeRegistry.GameAssemblies
            .SelectMany(Declarations.MarkedWith<PluginClassAttribute>)
            .OfType<Type>()
            .OrderBy(type => type.FullName, StringComparer.Ordinal);
        // The fixed order makes the same type win in each run when two claim one name: the first
        // stays and the later one is only reported.
        foreach (var type in marked)
        {
            if (type.IsSubclassOf(typeof(Plugin)) && type.GetCustomAttribute<PluginClassAttribute>() is { } mark
                && !Types.TryAdd(mark.Name, type))
            {
                EngineLog.Error($"{type} and {Types[mark.Name]} both stand in for {mark.Name}; the second is used.");
            }
        }
    }

    /// <summary>
    /// Read without a lock, so it must not change after the constructor.
    /// </summary>
    public Dictionary<string, Type> Types { get; } = [];

    /// <summary>The call that this thread is in.</summary>
    public ThreadLocal<(Plugin? Target, PluginSwitches Switches)> Calling { get; } = new();

    /// <param name="className">The native name.</param>
    /// <param name="member">As the plug-in's own class spells it.</param>
    public PluginSwitches SwitchesOf(string className, string? member) => _switches.GetOrAdd(
        (className, member),
        static (key, classes) => new PluginSwitches(key.Method is null ? null : classes.SwitchesOf(key.Class, null)),
        this);

    public Type TypeOf(string className) =>
        Types.GetValueOrDefault(className) ?? throw new PluginException($"There is no plug-in class {className}.");

    public PluginObject Static(string className)
    {
        // Held while the object is made, so that two threads can't each make one. If making it
        // throws, nothing is stored and the next call tries again.
        lock (_statics)
        {
            return _statics.GetValueOrDefault(className) ?? (_statics[className] = new PluginObject(Create(className, [])));
        }
    }

    public Plugin Create(string className, object?[] args)
    {
        // Unwrapped first, because the constructors are matched against the types of the plain
        // values.
        args = PluginObject.Unwrap(args);
        var constructor = Array.Find(TypeOf(className).GetConstructors(), candidate => NamedMembers.Takes(candidate.GetParameters(), args))
            ?? throw new PluginException($"{className} has no constructor for these arguments.");
        return (Plugin)constructor.Invoke(args);
    }
}
