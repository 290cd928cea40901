using System.Reflection;

namespace Engine.Documents;

/// <summary>What a bound call passes. The numbers are stored in day files.</summary>
public enum ArgumentMode
{
    /// <summary>The event's own value, when the method takes one.</summary>
    EventOwn = 0,
    None = 1,
    Thing = 2,
    Whole = 3,
    Number = 4,
    Text = 5,
    Flag = 6,
}

/// <summary>Marks a method that calls from outside the package, such as those of a downloaded day file, may reach.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ContentHookAttribute : Attribute;

/// <summary>A call of a public method by name, with no argument or one.</summary>
public sealed record BoundCall(ThingRef Target, string Method, ArgumentMode Mode = ArgumentMode.None, object? Value = null)
{
    /// <summary>Such a call reaches only methods marked with <see cref="ContentHookAttribute"/>.</summary>
    public bool IsFromOutside { get; init; }

    /// <summary>A missing target or method is a warning; what the method throws reaches the caller.</summary>
    public void Invoke(object? eventValue = null, Type? eventType = null)
    {
        var target = Target.Resolve();
        if (target == null)
        {
            EngineLog.Warning($"The call of {Method} was skipped: its target {Target} is not there.");
        }
        else if (MethodOn(target.GetType(), eventType) is not { } method)
        {
            EngineLog.Warning($"The call of {Method} was skipped: {target.GetType().Name} has no such method.");
        }
        else if (IsFromOutside && !method.IsDefined(typeof(ContentHookAttribute), inherit: true))
        {
            EngineLog.Warning($"The call of {target.GetType().Name}.{Method} was refused: downloaded content may not call it.");
        }
        else
        {
            NamedCall.Run(method, target, Mode == ArgumentMode.EventOwn ? eventValue : Value);
        }
    }

    /// <summary>The method that this call would run on a target of the type.</summary>
    public MethodInfo? MethodOn(Type type, Type? eventType = null) => Mode switch
    {
        ArgumentMode.EventOwn => NamedCall.FindTakingOrNot(type, Method, eventType),
        ArgumentMode.None => NamedCall.Find(type, Method, null),
        _ => NamedCall.Find(type, Method, Value?.GetType() ?? (Mode == ArgumentMode.Text ? typeof(string) : typeof(Thing))),
    };

    internal BoundCall Remap(Func<Thing, Thing> remap) =>
        this with { Target = Target.Remap(remap), Value = Value is Thing thing ? remap(thing) : Value };
}

/// <summary>The target of a bound call: a thing itself, or a type and name that are looked up when the call runs.</summary>
public sealed class ThingRef
{
    private readonly Thing? _thing;

    /// <summary>Weak: the calls of a day's file outlive the day, and must not keep all of its scene in memory.</summary>
    private WeakReference<Thing>? _found;

    private ThingRef(Thing? thing, string? typeName, string? name) => (_thing, TypeName, Name) = (thing, typeName, name);

    /// <summary>None when the reference is to a thing itself.</summary>
    public string? TypeName { get; }

    public string? Name { get; }

    public static ThingRef To(Thing? thing) => new(thing, null, null);

    public static ThingRef ByName(string typeName, string name) => new(null, typeName, name);

    /// <summary>Looks the name up again whenever what it found has been destroyed.</summary>
    public Thing? Resolve()
    {
        if (TypeName is null || Name is null)
        {
            return _thing.Alive();
        }

        if (_found is not null && _found.TryGetTarget(out var known) && known != null && !known.IsMarked)
        {
            return known;
        }

        var found = LoadedThings.Find(TypeName, Name).Alive();
        _found = found is null ? null : new WeakReference<Thing>(found);
        return found;
    }

    public override string ToString() => TypeName is null ? $"{_thing}" : $"\"{Name}\" ({TypeName})";

    internal ThingRef Remap(Func<Thing, Thing> remap) => TypeName is null && _thing is not null ? To(remap(_thing)) : this;
}
