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

        var ordered = hooks
            .OrderBy(hook => hook.Mark.Stage)
            .ThenBy(hook => hook.Mark.Order)
            .ThenBy(hook => $"{hook.Method.DeclaringType?.FullName}.{hook.Method.Name}", StringComparer.Ordinal);
        foreach (var (_, method) in ordered)
        {
            EngineLog.Guard(method.CreateDelegate<Action>());
        }
    }
}
