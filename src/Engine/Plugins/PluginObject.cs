namespace Engine.Plugins;

/// <summary>A handle on a native object. A plug-in that a call returns arrives as such a handle too.</summary>
public sealed class PluginObject
{
    internal PluginObject(Plugin target) => Target = target;

    internal Plugin Target { get; }

    public void Call(string method, params object?[] args) => Call<object>(method, args);

    /// <exception cref="PluginException">The call failed.</exception>
    public T? Call<T>(string method, params object?[] args)
    {
        args = Unwrap(args);
        var found = NamedMembers.Method(Target, method, args)
            ?? throw new PluginException($"{Target.ClassName} has no method {method} for these arguments.");
        if (!found.IsQuiet)
        {
            Journal.Write($"{this}.{method}({found.DescribeArguments(args)})");
        }

        return Run<T>(method, found, args);
    }

    /// <exception cref="PluginException">There is no such field.</exception>
    public T? Get<T>(string field) =>
        Run<T>(field, NamedMembers.Method(Target, field, []) ?? throw new PluginException($"{Target.ClassName} has no field {field}."), []);

    public override string ToString() => ShortName(Target.ClassName);

    /// <summary>An object that came from one plug-in reaches another as itself.</summary>
    internal static object?[] Unwrap(object?[] args) => Array.Exists(args, static arg => arg is PluginObject)
        ? Array.ConvertAll(args, static arg => arg is PluginObject wrapped ? wrapped.Target : arg)
        : args;

    /// <summary>A plug-in that an answer carries reaches the game as a handle.</summary>
    internal static object?[] Wrap(object?[] args) => Array.Exists(args, static arg => arg is Plugin)
        ? Array.ConvertAll(args, static arg => arg is Plugin plugin ? new PluginObject(plugin) : arg)
        : args;

    internal static string ShortName(string className) => className[(className.LastIndexOf('.') + 1)..];

    private T? Run<T>(string member, NamedMethod method, object?[] args)
    {
        var classes = Session.State<PluginClasses>();
        var switches = classes.SwitchesOf(Target.ClassName, method.Member.Name);
        switches.ThrowIfRefusing(Target.ClassName);
        var outerCall = classes.Calling.Value;
        classes.Calling.Value = (Target, switches);
        try
        {
            var value = method.Invoke(Target, args);
            value = value is Plugin plugin ? new PluginObject(plugin) : value;
            if (method.HasResult && !method.IsQuiet)
            {
                Journal.Write($"{this}.{member} = {method.DescribeResult(value)}");
            }

            return value is null ? default : (T)value;
        }
        catch (Exception failure) when (failure is not PluginException)
        {
            Journal.Write($"{this}.{member} fails with {failure.GetType().Name}");
            throw new PluginException($"{Target.ClassName}.{member} failed: {failure.Message}", failure);
        }
        finally
        {
            classes.Calling.Value = outerCall;
        }
    }
}

/// <summary>The game's side of a native callback interface.</summary>
public sealed class PluginListener
{
    private readonly string _javaInterface;
    private readonly object _handler;

    internal PluginListener(string javaInterface, object handler) => (_javaInterface, _handler) = (javaInterface, handler);

    /// <summary>Calls the handler's method of that name, on the calling thread. Plug-ins do so from inside an answer.</summary>
    public void Invoke(string method, params object?[] args)
    {
        args = PluginObject.Wrap(args);
        var found = NamedMembers.Method(_handler, method, args)
            ?? throw new PluginException($"{_handler.GetType().Name} lacks {method} of {_javaInterface}.");
        if (!found.IsQuiet)
        {
            Journal.Write($"answer {this}.{method}({found.DescribeArguments(args)})");
        }

        found.Invoke(_handler, args);
    }

    public override string ToString() => PluginObject.ShortName(_javaInterface);
}
