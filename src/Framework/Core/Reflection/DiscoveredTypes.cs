using System.Collections.Concurrent;
using System.Reflection;

namespace Kestrum.Utility;

/// <summary>An earlier full name under which stored data may still call this type.</summary>
[AttributeUsage(AttributeTargets.All, AllowMultiple = true, Inherited = false)]
public sealed class FormerlyKnownAsAttribute(string previousFullName) : Attribute
{
    public string PreviousName { get; } = previousFullName;
}

/// <summary>The assemblies that discovery passes over although a session was started with them: tests and tools.</summary>
internal sealed class ReflectionUtilityIgnoredAssemblies
{
    private readonly HashSet<string> _names = ["Engine", "ContentBuild", "Bench"];

    public bool Add(string name) => _names.Add(name);

    public bool Contains(Assembly assembly) =>
        assembly.GetName().Name is not { } name || _names.Contains(name) || name.EndsWith(".Tests", StringComparison.Ordinal);
}

/// <summary>The session's types as the framework sees them, listed on first use.</summary>
internal sealed class DiscoveredTypes
{
    private readonly Lazy<OrderedDictionary<string, Type>> _byName;
    private readonly Lazy<ConcurrentDictionary<string, Type>> _byFormerName;

    public DiscoveredTypes() => (_byName, _byFormerName) = (new(List), new(ListFormerNames));

    public ReflectionUtilityIgnoredAssemblies Ignored { get; } = new();

    public bool IsBuilt => _byName.IsValueCreated;

    public IReadOnlyList<Type> All => _byName.Value.Values;

    public Type? Find(string fullName) => _byName.Value.GetValueOrDefault(fullName);

    public Type? FindFormer(string fullName) => _byFormerName.Value.GetValueOrDefault(fullName);

    public void AddFormerName(Type type, string previousName) => _byFormerName.Value[WithoutAssembly(previousName)] = type;

    /// <summary>Lets a test of the framework put single types of its own behind the discovered ones.</summary>
    public void Add(Type type) => Add(_byName.Value, type);

    /// <summary>Lets a test of the framework leave out what it is not about.</summary>
    public void Remove(Func<Type, bool> unwanted)
    {
        foreach (var (name, _) in _byName.Value.Where(entry => unwanted(entry.Value)).ToArray())
        {
            _byName.Value.Remove(name);
        }
    }

    private static void Add(OrderedDictionary<string, Type> types, Type type) => types.TryAdd(type.FullName ?? type.Name, type);

    private static string WithoutAssembly(string name) => name.Split(',')[0].Trim();

    private OrderedDictionary<string, Type> List()
    {
        HashSet<Assembly> assemblies = [];
        foreach (var assembly in Session.Current.Options.Assemblies)
        {
            if (!Ignored.Contains(assembly))
            {
                assemblies.Add(assembly);
            }
        }

        var types = new OrderedDictionary<string, Type>(TypeRegistry.GameTypes.Count);
        foreach (var type in TypeRegistry.GameTypes)
        {
            if (assemblies.Contains(type.Assembly))
            {
                Add(types, type);
            }
        }

        return types;
    }

    private ConcurrentDictionary<string, Type> ListFormerNames()
    {
        var names = new ConcurrentDictionary<string, Type>();
        foreach (var type in All)
        {
            foreach (var former in type.GetCustomAttributes<FormerlyKnownAsAttribute>(inherit: false))
            {
                names.TryAdd(WithoutAssembly(former.PreviousName), type);
            }
        }

        return names;
    }
}
