namespace Engine.Plugins;

/// <summary>A call into a plug-in failed: no such class or method, a refusal, or an error inside.</summary>
public sealed class PluginException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>
/// The bridge to the phone's native classes, which simulated <see cref="Plugin"/>s stand in for. Classes and members are called by
/// name, and every call and answer is a line of the <see cref="Journal"/>. Any thread.
/// </summary>
public static class PluginHost
{
    /// <summary>The native names of all classes that something stands in for.</summary>
    public static IReadOnlyCollection<string> ClassNames => Classes.Types.Keys;

    private static PluginClasses Classes => Session.State<PluginClasses>();

    public static bool Has(string className) => Classes.Types.ContainsKey(className);

    /// <summary>Each can have switches of its own.</summary>
    public static IEnumerable<string> MethodsOf(string className) => NamedMembers.MethodsOf(Classes.TypeOf(className));

    public static void CallStatic(string className, string method, params object?[] args) => Class(className).Call(method, args);

    public static T? CallStatic<T>(string className, string method, params object?[] args) => Class(className).Call<T>(method, args);

    public static T? GetStatic<T>(string className, string field) => Class(className).Get<T>(field);

    /// <summary>A new object of the class, from the constructor that takes these arguments.</summary>
    public static PluginObject New(string className, params object?[] args)
    {
        if (Classes.Types.GetValueOrDefault(className)?.IsDefined(typeof(QuietAttribute), inherit: false) != true)
        {
            Journal.Write($"new {PluginObject.ShortName(className)}");
        }

        SwitchesOf(className).ThrowIfRefusing(className);
        return new PluginObject(Classes.Create(className, args));
    }

    /// <summary>What a plug-in calls back through: it reaches the handler's methods by name.</summary>
    public static PluginListener Listener(string javaInterface, object handler) => new(javaInterface, handler);

    public static PluginSwitches SwitchesOf(string className) => Classes.SwitchesOf(className, null);

    /// <exception cref="PluginException">There is no such class or method.</exception>
    public static PluginSwitches SwitchesOf(string className, string method) => Classes.SwitchesOf(
        className,
        NamedMembers.Spelling(Classes.TypeOf(className), method) ?? throw new PluginException($"{className} has no method {method}."));

    /// <summary>By a name as testers write it: the class, with or without its package, and perhaps ".method" behind it.</summary>
    /// <exception cref="PluginException">It names nothing, or more than one class.</exception>
    public static PluginSwitches FindSwitches(string name)
    {
        if (FindClass(name) is { } className)
        {
            return SwitchesOf(className);
        }

        var dot = name.LastIndexOf('.');
        return dot > 0 && FindClass(name[..dot]) is { } owner
            ? SwitchesOf(owner, name[(dot + 1)..])
            : throw new PluginException($"There is no plug-in class {name}.");
    }

    /// <summary>The one object behind a class's static calls, for a test that plays the phone's part.</summary>
    public static T Simulated<T>() where T : Plugin => (T)Class(Plugin.ClassNameOf(typeof(T))).Target;

    private static string? FindClass(string name) =>
        Has(name) ? name : ClassNames.Where(known => PluginObject.ShortName(known) == name).ToArray() switch
        {
            [] => null,
            [var only] => only,
            var several => throw new PluginException($"{name} could be {string.Join(" or ", several)}."),
        };

    private static PluginObject Class(string className) => Classes.Static(className);
}
