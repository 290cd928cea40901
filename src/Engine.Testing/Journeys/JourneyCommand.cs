using System.Globalization;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using Engine.Hosting;
using Engine.Inputs;

namespace Engine.Testing.Journeys;

/// <summary>
/// Makes a method of a static class, in any assembly of the game, a command of journeys. It takes the <see cref="JourneyRun"/>,
/// then one parameter for each {place} of the pattern: a text, a number, an enumeration, a <see cref="Target"/>, a
/// <see cref="Literal"/>, keys ("Control+A") or a size ("450x975"). It fails by throwing <see cref="HarnessException"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class JourneyCommandAttribute(string pattern) : Attribute
{
    public string Pattern { get; } = pattern;
}

/// <summary>A value whose spelling gives its type: 3 is an <see cref="int"/>, 3.0 a <see cref="float"/>, "3" a text.</summary>
public readonly record struct Literal(object Value)
{
    public override string ToString() => Value switch
    {
        string text => $"\"{text}\"",
        float number => number.ToString("0.0######", CultureInfo.InvariantCulture),
        _ => Convert.ToString(Value, CultureInfo.InvariantCulture) ?? "",
    };
}

/// <summary>A pattern with the method that carries it out.</summary>
internal sealed class JourneyCommand(string pattern, MethodInfo method)
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly string[] _words = pattern.Split(' ');

    public string Pattern => pattern;

    public string Verb => _words[0];

    /// <summary>Those with more fixed words come first, so that "tap at 0.5 0.5" is never read as anything looser.</summary>
    public static List<JourneyCommand> AllIn(IEnumerable<Assembly> assemblies) =>
    [
        .. assemblies.Append(typeof(JourneyCommand).Assembly).Distinct()
            .SelectMany(StaticClassesOf)
            .SelectMany(type => type.GetMethods(Statics))
            .SelectMany(method =>
                method.GetCustomAttributes<JourneyCommandAttribute>().Select(mark => new JourneyCommand(mark.Pattern, method)))
            .OrderByDescending(command => command._words.Count(word => word[0] != '{')),
    ];

    /// <summary>None when the words are not this command.</summary>
    public Action<JourneyRun>? Bind(IReadOnlyList<Word> words)
    {
        if (words.Count != _words.Length)
        {
            return null;
        }

        var parameters = method.GetParameters();
        var values = new List<object>();
        foreach (var (expected, word) in _words.Zip(words))
        {
            if (expected[0] == '{' && Read(word, parameters[values.Count + 1].ParameterType) is { } value)
            {
                values.Add(value);
            }
            else if (!word.Is(expected))
            {
                return null;
            }
        }

        var defaults = parameters.Skip(values.Count + 1).Select(parameter => parameter.DefaultValue);
        return run => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [run, .. values, .. defaults], null);
    }

    // Asking for all types would load them all, and a measured start would wait for that.
    private static unsafe List<Type> StaticClassesOf(Assembly assembly)
    {
        const TypeAttributes Static = TypeAttributes.Abstract | TypeAttributes.Sealed;
        var metadata = assembly.TryGetRawMetadata(out var bytes, out var length) ? new MetadataReader(bytes, length) : null;
        var classes = new List<Type>();
        foreach (var handle in metadata?.TypeDefinitions ?? default)
        {
            if ((metadata?.GetTypeDefinition(handle).Attributes & Static) == Static)
            {
                classes.Add(assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(handle)));
            }
        }

        return classes;
    }

    private static object? Read(Word word, Type type) => type switch
    {
        _ when type == typeof(string) => word.Text,
        _ when type == typeof(Target) => new Target(word.Text, IsText: word.Quote == '"'),
        _ when type == typeof(int) => Whole(word.Text),
        _ when type == typeof(double) => Number(word.Text),
        _ when type == typeof(Literal) => word.Quote != 0 ? new Literal(word.Text)
            : Whole(word.Text) is { } whole ? new Literal(whole)
            : Number(word.Text) is { } number ? new Literal((float)number) : null,
        _ when type == typeof((int, int)) => WindowSize.Parse(word.Text),
        _ when type == typeof(Key[]) => Keys(word.Text),
        { IsEnum: true } => Member(word.Text, type),
        _ => throw new NotSupportedException($"A journey command can't take a {type.Name}."),
    };

    private static int? Whole(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;

    private static double? Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && double.IsFinite(value) ? value : null;

    // "not-found" is NotFound.
    private static object? Member(string text, Type type) =>
        Enum.TryParse(type, text.Replace("-", "", StringComparison.Ordinal), ignoreCase: true, out var value) && Enum.IsDefined(type, value)
            ? value
            : null;

    private static Key[]? Keys(string text)
    {
        var keys = text.Split('+').Select(name => Member(Whole(name) is null ? name : "Digit" + name, typeof(Key))).ToArray();
        return keys.Contains(null) ? null : [.. keys.Cast<Key>()];
    }
}
