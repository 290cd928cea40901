using System.Collections.Concurrent;
using System.Reflection;

namespace Engine.Plugins;

/// <summary>A call into a plug-in failed: no such class or method, a refusal, or an error inside.</summary>
public sealed class PluginException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>
/// The bridge to the phone's native classes, which simulated <see cref="Plugin"/>s stand in for. Classes and members are called by
/// name, and every call and answer is a line of the <see cref="Journal"/>. Any thread.
/// </summary>
public static class PluginHost
{
    public static bool Has(string className) => Session.State<Classes>().Types.ContainsKey(className);

    public static void CallStatic(string className, string method, params object?[] args) => Class(className).Call(method, args);

    public static T? CallStatic<T>(string className, string method, params object?[] args) => Class(className).Call<T>(method, args);

    public static T? GetStatic<T>(string className, string field) => Class(className).Get<T>(field);

    /// <summary>A new object of the class, from the constructor that takes these arguments.</summary>
    public static PluginObject New(string className, params object?[] args)
    {
        Journal.Write($"new {PluginObject.ShortName(className)}");
        SwitchesOf(className).ThrowIfRefusing(className);
        return new PluginObject(Session.State<Classes>().Create(className, args));
    }

    /// <summary>What a plug-in calls back through: it reaches the handler's methods by name.</summary>
    public static PluginListener Listener(string javaInterface, object handler) => new(javaInterface, handler);

    public static PluginSwitches SwitchesOf(string className) => Session.State<Classes>().Switches.GetOrAdd(className, static _ => new());

    /// <summary>The one object behind a class's static calls, for a test that plays the phone's part.</summary>
    public static T Simulated<T>() where T : Plugin => (T)Class(Plugin.ClassNameOf(typeof(T))).Target;

    private static PluginObject Class(string className) => Session.State<Classes>().Static(className);

    private sealed class Classes
    {
        private readonly Dictionary<string, PluginObject> _statics = [];

        public Classes()
        {
            foreach (var type in TypeRegistry.GameTypes)
            {
                if (type.IsSubclassOf(typeof(Plugin)) && type.GetCustomAttribute<PluginClassAttribute>() is { } mark
                    && !Types.TryAdd(mark.Name, type))
                {
                    EngineLog.Error($"{type} and {Types[mark.Name]} both stand in for {mark.Name}; the second is used.");
                }
            }
        }

        public Dictionary<string, Type> Types { get; } = [];

        public ConcurrentDictionary<string, PluginSwitches> Switches { get; } = new();

        public PluginObject Static(string className)
        {
            lock (_statics)
            {
                return _statics.GetValueOrDefault(className) ?? (_statics[className] = new PluginObject(Create(className, [])));
            }
        }

        public Plugin Create(string className, object?[] args)
        {
            args = PluginObject.Unwrap(args);
            var type = Types.GetValueOrDefault(className) ?? throw new PluginException($"There is no plug-in class {className}.");
            var constructor = Array.Find(type.GetConstructors(), candidate => NamedMembers.Takes(candidate, args))
                ?? throw new PluginException($"{className} has no constructor for these arguments.");
            return (Plugin)constructor.Invoke(args);
        }
    }
}
