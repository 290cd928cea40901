/*
 * Turns a native member name and a list of arguments into something that can be invoked, by
 * reflection over public instance members. Method takes the candidates for a type and name from a
 * cache in the session and returns the first whose parameters accept the arguments. The
 * NamedMethod that it returns makes the call and words arguments and result, through Describe,
 * which puts a placeholder where the declaration is marked secret.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Engine.Plugins;

/// <summary>Finds public members under their native spelling (fetchToken, SDK_INT), and words their values for the journal.</summary>
internal static class NamedMembers
{
    private const BindingFlags Reachable = BindingFlags.Instance | BindingFlags.Public;

    /// <summary>
    /// The first fit wins, methods before properties; overloads aren't ranked by how closely they
    /// fit. Null when nothing fits.
    /// </summary>
    public static NamedMethod? Method(object target, string name, object?[] args)
    {
        foreach (var method in Session.State<Known>().Methods.GetOrAdd((target.GetType(), name), MethodsCalled))
        {
            if (Takes(method.Parameters, args))
            {
                return method;
            }
        }

        return null;
    }

    /// <summary>How the type itself spells a member; none if it has no such member.</summary>
    public static string? Spelling(Type type, string name) => MethodsCalled((type, name)).FirstOrDefault()?.Member.Name;

    /// <summary>
    /// Property getters are special names and so left out, as are methods that only object
    /// declares; overloads give one name.
    /// </summary>
    public static IEnumerable<string> MethodsOf(Type type) => type.GetMethods(Reachable)
        .Where(method => !method.IsSpecialName && method.DeclaringType != typeof(object))
        .Select(method => method.Name)
        .Distinct()
        .Order(StringComparer.Ordinal);

    /// <summary>
    /// Nothing is converted or filled in: the count must match, even where a parameter has a
    /// default, and a boxed int fits int, int? or object but not long.
    /// </summary>
    public static bool Takes(ParameterInfo[] parameters, object?[] args)
    {
        if (parameters.Length != args.Length)
        {
            return false;
        }

        for (var i = 0; i < args.Length; i++)
        {
            var type = parameters[i].ParameterType;
            // Null has no type to test, so it fits only reference types and nullable value types.
            var fits = args[i] is null ? !type.IsValueType || Nullable.GetUnderlyingType(type) is not null : type.IsInstanceOfType(args[i]);
            if (!fits)
            {
                return false;
            }
        }

        return true;
    }

    public static string Describe(ICustomAttributeProvider source, object? value) =>
        source.IsDefined(typeof(SecretAttribute), inherit: false) ? Journal.Hidden : Describe(value);

    // A property is reached as a method without arguments.
    private static NamedMethod[] MethodsCalled((Type Type, string Name) wanted) =>
    [
        .. wanted.Type.GetMethods(Reachable)
            .Where(method => IsCalled(method, wanted.Name))
            .Select(method => new NamedMethod(method, method)),
        .. wanted.Type.GetProperties(Reachable)
            .Where(property => IsCalled(property, wanted.Name))
            .SelectMany(property => property.GetMethod is { } getter ? [new NamedMethod(property, getter)] : Array.Empty<NamedMethod>()),
    ];

    /// <summary>
    /// Underscores are dropped from the wanted name only: SDK_INT becomes SDKINT and finds SdkInt,
    /// while a member with an underscore in its own name is never found.
    /// </summary>
    private static bool IsCalled(MemberInfo member, string name) =>
        string.Equals(member.Name, name.Replace("_", "", StringComparison.Ordinal), StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The order matters: a string is also a sequence and a map also enumerates, so both must be
    /// caught before the IEnumerable arm. Items are worded in turn, so a list of 1 and true gives
    /// [1, true].
    /// </summary>
    private static string Describe(object? value) => value switch
    {
        null => "null",
        string text => $"\"{text}\"",
        bool flag => flag ? "true" : "false",
        DateTime moment => moment.ToString("s", CultureInfo.InvariantCulture),
        IDictionary map => $"{{{string.Join(", ", map.Keys.Cast<object>().Select(key => $"{key}: {Describe(map[key])}"))}}}",
        IEnumerable items => $"[{string.Join(", ", items.Cast<object?>().Select(Describe))}]",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    private sealed class Known
    {
        public ConcurrentDictionary<(Type Type, string Name), NamedMethod[]> Methods { get; } = new();
    }
}

/// <summary>A method, or a property with its getter.</summary>
internal sealed class NamedMethod(MemberInfo member, MethodInfo method)
{
    public MemberInfo Member => member;

    public ParameterInfo[] Parameters { get; } = method.GetParameters();

    public bool IsQuiet { get; } =
        member.IsDefined(typeof(QuietAttribute)) || member.DeclaringType?.IsDefined(typeof(QuietAttribute)) == true;

    public bool HasResult => method.ReturnType != typeof(void);

    /// <summary>
    /// An exception from the member reaches the caller as it was thrown, not inside a
    /// TargetInvocationException.
    /// </summary>
    public object? Invoke(object target, object?[] args) => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, args, null);

    /// <summary>
    /// Expects arguments that Takes has accepted, since each parameter looks up its own by
    /// position.
    /// </summary>
    public string DescribeArguments(object?[] args) =>
        string.Join(", ", Parameters.Select(parameter => NamedMembers.Describe(parameter, args[parameter.Position])));

    /// <summary>
    /// For a property the secret mark sits on the property itself, not on its getter's return
    /// value.
    /// </summary>
    public string DescribeResult(object? value) => NamedMembers.Describe(member is PropertyInfo ? member : method.ReturnParameter, value);
}
