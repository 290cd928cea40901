using System.Reflection;

namespace Game;

/// <summary>The assemblies besides the engine in which documents, services and start hooks are looked for.</summary>
public static class GameAssemblies
{
    public static IReadOnlyList<Assembly> All { get; } = [typeof(Kestrum.Core).Assembly, typeof(GameAssemblies).Assembly];
}
