using Engine.Documents;

namespace ContentBuild.Story;

/// <summary>
/// Holds the contract against the game's code: a hook that the game would refuse is otherwise only a line in a log.
/// </summary>
internal static class HookCheck
{
    /// <summary>A type that the game lacks altogether is passed over: its calls are logged and the day goes on.</summary>
    public static IEnumerable<string> Faults(StoryContract contract, IEnumerable<Type> gameTypes)
    {
        var types = gameTypes.ToLookup(type => type.Name);
        var shared = contract.Targets.Values.SelectMany(target => target.Methods.Select(method => (target.Type, method.Key, method.Value)));
        var daily = contract.Days.Values.SelectMany(day => day.Hooks.Select(hook => (day.Handler, hook.Key, hook.Value.Takes)));
        return
            from hook in shared.Concat<(string Type, string Method, string Takes)>(daily).Distinct()
            from type in types[hook.Type]
            where NamedCall.Find(
                type, hook.Method, ArgumentType(hook.Takes))?.IsDefined(typeof(ContentHookAttribute), inherit: true) != true
            select $"{hook.Type} has no public [ContentHook] method {hook.Method} that takes {hook.Takes}";
    }

    private static Type? ArgumentType(string takes) => takes switch
    {
        "int" => typeof(int),
        "float" => typeof(float),
        "text" => typeof(string),
        "flag" => typeof(bool),
        _ => null,
    };
}
