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
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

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

    private static MethodInfo[] Search()
    {
        var hooks = new List<(RunAtStartAttribute Mark, MethodInfo Method)>();
        foreach (var type in TypeRegistry.GameTypes)
        {
            foreach (var method in type.GetMethods(Statics))
            {
                if (method.GetCustomAttribute<RunAtStartAttribute>(inherit: false) is { } mark)
                {
                    hooks.Add((mark, method));
                }
            }
        }

        return [.. hooks
            .OrderBy(hook => hook.Mark.Stage)
            .ThenBy(hook => hook.Mark.Order)
            .ThenBy(hook => $"{hook.Method.DeclaringType?.FullName}.{hook.Method.Name}", StringComparer.Ordinal)
            .Select(hook => hook.Method)];
    }

    private sealed class Known
    {
        public Lazy<MethodInfo[]> Hooks { get; } = new(Search);
    }
}
