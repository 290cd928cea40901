using System.Reflection;

namespace Engine.Runtime;

/// <summary>The types of the session's assemblies, for everything that names a type in data. Any thread.</summary>
public static class TypeRegistry
{
    /// <summary>The types of the assemblies that the session was started with, ordered by full name.</summary>
    public static IReadOnlyList<Type> GameTypes => Session.State<Table>().GameTypes.Value;

    /// <summary>The assemblies that the session was started with.</summary>
    internal static IEnumerable<Assembly> GameAssemblies => Session.Current.Options.Assemblies.Except([typeof(TypeRegistry).Assembly]);

    /// <summary>The engine's types, then the game's.</summary>
    public static IEnumerable<Type> AllTypes => Session.State<Table>().AllTypes;

    /// <summary>A type by simple or full name that can stand for <paramref name="kind"/>. The game's wins over the engine's.</summary>
    public static Type? Find(string name, Type kind) => Candidates(name, kind).LastOrDefault();

    /// <summary>As <see cref="Find"/>, but a name that fits two types throws <see cref="FormatException"/>, in words for an author.</summary>
    public static Type? FindOnly(string name, Type kind) => Candidates(name, kind).ToArray() switch
    {
        [] => null,
        [var only] => only,
        var several => throw new FormatException(
            $"\"{name}\" could be {string.Join(" or ", several.Select(type => type.FullName))}; rename one, or write the full name."),
    };

    /// <summary>An assembly's types that name an interface themselves. Unlike a look through all types, it loads no others.</summary>
    public static IEnumerable<Type> Naming<T>(Assembly assembly) where T : class => Declarations.Naming<T>(assembly);

    /// <summary>Lists all types now, for a worker that has time before the first document needs them.</summary>
    internal static void Prepare() => _ = Session.State<Table>().BySimpleName;

    private static IEnumerable<Type> Candidates(string name, Type kind)
    {
        var simpleName = name[(name.LastIndexOf('.') + 1)..];
        return Session.State<Table>().BySimpleName[simpleName]
            .Where(type => kind.IsAssignableFrom(type) && (simpleName.Length == name.Length || type.FullName == name));
    }

    private sealed class Table
    {
        private readonly Lazy<Type[]> _engineTypes;
        private readonly Lazy<ILookup<string, Type>> _bySimpleName;

        public Table()
        {
            // Loading the types is most of the cost. Services need only the game's; the engine's come when asked for.
            _engineTypes = new(() => [.. Declarations.TypesOf(typeof(Table).Assembly)]);
            _bySimpleName = new(() => AllTypes.ToLookup(type => type.Name));
            GameTypes = new(() =>
                [.. GameAssemblies.SelectMany(Declarations.TypesOf).OrderBy(type => type.FullName, StringComparer.Ordinal)]);
        }

        public Lazy<Type[]> GameTypes { get; }

        public IEnumerable<Type> AllTypes => _engineTypes.Value.Concat(GameTypes.Value);

        public ILookup<string, Type> BySimpleName => _bySimpleName.Value;
    }
}
