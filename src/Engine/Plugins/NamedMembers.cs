using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Engine.Plugins;

/// <summary>Finds public members under their native spelling (fetchToken, SDK_INT), and words their values for the journal.</summary>
internal static class NamedMembers
{
    private const BindingFlags Reachable = BindingFlags.Instance | BindingFlags.Public;

    public static MethodInfo? Method(object target, string name, object?[] args) =>
        Array.Find(target.GetType().GetMethods(Reachable), method => IsCalled(method, name) && Takes(method, args));

    public static PropertyInfo? Property(object target, string name) =>
        Array.Find(target.GetType().GetProperties(Reachable), property => IsCalled(property, name));

    public static bool Takes(MethodBase method, object?[] args) =>
        method.GetParameters() is var parameters && parameters.Length == args.Length
        && parameters.All(p => args[p.Position] is { } arg ? p.ParameterType.IsInstanceOfType(arg) : !p.ParameterType.IsValueType);

    public static object? Invoke(MethodInfo method, object target, object?[] args) =>
        method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, args, null);

    public static string Describe(MethodInfo method, object?[] args) =>
        string.Join(", ", method.GetParameters().Select(parameter => Describe(parameter, args[parameter.Position])));

    public static string Describe(ICustomAttributeProvider source, object? value) =>
        source.IsDefined(typeof(SecretAttribute), inherit: false) ? Journal.Hidden : Describe(value);

    private static bool IsCalled(MemberInfo member, string name) =>
        string.Equals(member.Name, name.Replace("_", "", StringComparison.Ordinal), StringComparison.OrdinalIgnoreCase);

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
}
