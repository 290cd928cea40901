using System.Reflection;

namespace ContentBuild.Frame;

/// <summary>The assemblies besides the engine whose types content may name.</summary>
public static class GameAssemblies
{
    internal static IReadOnlyList<string> Names { get; } = ["Kestrum.Foundation", "Game"];

    public static IReadOnlyList<Assembly> Load() => [.. Names.Select(Assembly.Load)];
}
