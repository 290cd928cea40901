using System.Reflection;

namespace Engine.Runtime;

public enum StartStage
{
    Reset,
    Framework,
    BeforeFirstScene,
}

/// <summary>Marks a static method without parameters that runs once before the first scene: by stage, order, then full name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RunAtStartAttribute(StartStage stage, int order = 0) : Attribute
{
    public StartStage Stage { get; } = stage;

    public int Order { get; } = order;
}

/// <summary>Runs the methods marked with <see cref="RunAtStartAttribute"/>.</summary>
public static class StartStages
{
    /// <summary>Called once by whoever hosts the session. A hook that throws is logged and the next one runs.</summary>
    public static void Run()
    {
        foreach (var hook in FindHooks())
        {
            EngineLog.Guard(hook.CreateDelegate<Action>());
        }
    }

    /// <summary>
    /// The hooks in their order. Any thread: the host asks early, on a worker, so that they are known when it needs them.
    /// </summary>
    internal static MethodInfo[] FindHooks() => Session.State<Known>().Hooks.Value;

    private static MethodInfo[] Search() =>
        [.. TypeRegistry.GameAssemblies
            .SelectMany(Declarations.MarkedWith<RunAtStartAttribute>)
            .OfType<MethodInfo>()
            .Select(method => (Mark: method.GetCustomAttribute<RunAtStartAttribute>(inherit: false)!, Method: method))
            .OrderBy(hook => hook.Mark.Stage)
            .ThenBy(hook => hook.Mark.Order)
            .ThenBy(hook => $"{hook.Method.DeclaringType?.FullName}.{hook.Method.Name}", StringComparer.Ordinal)
            .Select(hook => hook.Method)];

    private sealed class Known
    {
        public Lazy<MethodInfo[]> Hooks { get; } = new(Search);
    }
}
