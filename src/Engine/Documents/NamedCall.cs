using System.Globalization;
using System.Reflection;

namespace Engine.Documents;

/// <summary>Calls methods that data names: bound calls, clip events, timeline signals, notices, plug-in listeners.</summary>
public static class NamedCall
{
    /// <summary>
    /// An instance method, inherited ones included, without parameters or with one that takes <paramref name="argument"/>.
    /// </summary>
    public static MethodInfo? Find(Type type, string name, Type? argument, bool nonPublic = false)
    {
        var flags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly | (nonPublic ? BindingFlags.NonPublic : 0);
        MethodInfo? converting = null;
        for (var level = type; level is not null; level = level.BaseType)
        {
            foreach (var method in level.GetMember(name, MemberTypes.Method, flags).Cast<MethodInfo>())
            {
                // The look-up treats a closing star as a wildcard; data gets none.
                if (method.Name != name || method.IsGenericMethod)
                {
                    continue;
                }

                switch (method.GetParameters())
                {
                    case [] when argument is null:
                    case [var only] when only.ParameterType.IsAssignableFrom(argument):
                        return method;
                    case [var only] when argument is not null && Converts(argument, only.ParameterType):
                        converting ??= method;
                        break;
                }
            }
        }

        return converting;
    }

    /// <summary>As <see cref="Find"/>, but where no method takes the argument, one without parameters serves.</summary>
    public static MethodInfo? FindTakingOrNot(Type type, string name, Type? argument, bool nonPublic = false) =>
        Find(type, name, argument, nonPublic) ?? Find(type, name, null, nonPublic);

    /// <summary>Calls the method if the target has it. Given an argument, a method without parameters serves as well.</summary>
    public static bool TryInvoke(object target, string name, object? argument = null, bool nonPublic = false)
    {
        var method = FindTakingOrNot(target.GetType(), name, argument?.GetType(), nonPublic);
        if (method is not null)
        {
            Run(method, target, argument);
        }

        return method is not null;
    }

    /// <summary>As <see cref="TryInvoke"/>, with a warning when there is no such method.</summary>
    public static void Invoke(object target, string name, object? argument = null, bool nonPublic = false)
    {
        if (!TryInvoke(target, name, argument, nonPublic))
        {
            EngineLog.Warning($"{target.GetType().Name} has no method {name}.");
        }
    }

    /// <summary>Calls the method on each woken component of an object that has it; failures are logged. True when any had it.</summary>
    public static bool Send(SceneObject receiver, string name, object? argument = null)
    {
        var heard = false;
        foreach (var component in receiver.Components.Where(component => component.IsAwake).ToArray())
        {
            EngineLog.Guard(() => heard |= TryInvoke(component, name, argument, nonPublic: true));
        }

        return heard;
    }

    /// <summary>Runs a found method. A task that it returns runs on by itself.</summary>
    public static void Run(MethodInfo method, object target, object? argument)
    {
        object?[] arguments = method.GetParameters() is [var only] ? [ConvertTo(only.ParameterType, argument)] : [];
        (method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null) as Task)?.Forget();
    }

    private static bool Converts(Type from, Type to) =>
        (from == typeof(int) && (to == typeof(float) || to.IsEnum))
        || ((from == typeof(int) || from == typeof(float)) && to == typeof(double))
        || (from == typeof(Thing) && to.IsSubclassOf(from));

    private static object? ConvertTo(Type type, object? value) => value is null || type.IsInstanceOfType(value)
        ? value
        : type.IsEnum ? Enum.ToObject(type, value) : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
}
