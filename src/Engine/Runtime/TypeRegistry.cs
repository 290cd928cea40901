using System.Reflection;

namespace Engine.Runtime;

/// <summary>The types of the session's assemblies, for everything that names a type in data. Any thread.</summary>
public static class TypeRegistry
{
    /// <summary>The types of the assemblies that the session was started with, ordered by full name.</summary>
    public static IReadOnlyList<Type> GameTypes => Session.State<Table>().GameTypes;

    /// <summary>The engine's types, then the game's.</summary>
    public static IEnumerable<Type> AllTypes => Session.State<Table>().AllTypes;

    /// <summary>A type by simple or full name that can stand for <paramref name="kind"/>. The game's wins over the engine's.</summary>
    public static Type? Find(string name, Type kind)
    {
        var simpleName = name[(name.LastIndexOf('.') + 1)..];
        return Session.State<Table>().BySimpleName[simpleName]
            .LastOrDefault(type => kind.IsAssignableFrom(type) && (simpleName.Length == name.Length || type.FullName == name));
    }

    private sealed class Table
    {
        public Table()
        {
            var engine = typeof(Table).Assembly;

            // Loading the types is most of the cost, and the two halves don't need each other.
            var engineTypes = Task.Factory.StartNew(
                () => Declared(engine), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
            GameTypes = [.. Session.Current.Options.Assemblies
                .Except([engine])
                .SelectMany(Declared)
                .OrderBy(type => type.FullName, StringComparer.Ordinal)];
            AllTypes = [.. engineTypes.GetAwaiter().GetResult(), .. GameTypes];
            BySimpleName = AllTypes.ToLookup(type => type.Name);
        }

        public Type[] GameTypes { get; }

        public Type[] AllTypes { get; }

        public ILookup<string, Type> BySimpleName { get; }

        // The compiler's own types begin with an angle bracket.
        private static IEnumerable<Type> Declared(Assembly assembly) => assembly.GetTypes().Where(type => type.Name[0] != '<');
    }
}
