using Kestrum.Utility;

namespace Kestrum.Initialization;

/// <summary>Puts services behind those they declare, and otherwise keeps the order of discovery.</summary>
/// <param name="records">In the order of discovery.</param>
/// <param name="configurableTypes">What a service that declares no requirements waits for.</param>
internal sealed class StartOrder<T>(List<CoreServiceInitializer<T>> records, List<Type> configurableTypes) where T : class
{
    /// <summary>After <see cref="Sort"/>: every required service has exactly one provider.</summary>
    public bool IsSatisfied { get; private set; } = true;

    public List<CoreServiceInitializer<T>> Sort()
    {
        try
        {
            return records.TopologicalSort(DependenciesOf, throwOnCycle: true);
        }
        catch (CyclicDependencyException cycle)
        {
            throw new InvalidOperationException(
                $"Core initialization failed. Cyclic dependency between services found. Details can be found in inner exception:\n'{cycle}'", cycle);
        }
    }

    private static bool IsMatchingDependency(CoreServiceInitializer<T> record, Type type) =>
        record.ServiceType == type || record.ServiceIdentifyingType == type
        || ((record.ServiceIdentifyingType.IsAssignableFrom(type) || type.IsAssignableFrom(record.ServiceIdentifyingType))
            && type.IsDefined(typeof(ObsoleteAttribute), inherit: false));

    private static string Quoted(IEnumerable<string?> names) => string.Join(", ", names.Select(name => $"'{name}'"));

    private List<CoreServiceInitializer<T>> ProvidersOf(IReadOnlyList<Type> types) =>
        records.FindAll(record => types.Any(type => IsMatchingDependency(record, type)));

    private IEnumerable<CoreServiceInitializer<T>> DependenciesOf(CoreServiceInitializer<T> record)
    {
        if (record.RequiredServices is { } required
            && (record.UnknownRequiredServices.Count > 0 || required.Any(type => ProvidersOf([type]).Count != 1)))
        {
            IsSatisfied = false;
            Log.Error(() => Complaint(record, required));
        }

        // A chosen service that declares nothing must not wait for the chosen ones: it is one of them.
        var ordering = record.RequiredServices ?? (configurableTypes.Contains(record.ServiceIdentifyingType) ? [] : configurableTypes);
        return ProvidersOf(record.InitializeAfterServices ?? []).Concat(ProvidersOf(ordering));
    }

    private string Complaint(CoreServiceInitializer<T> record, IReadOnlyList<Type> required)
    {
        var missing = required
            .Where(type => ProvidersOf([type]).Count == 0)
            .Select(type => type.FullName)
            .Concat(record.UnknownRequiredServices)
            .ToList();
        var redundant = string.Concat(required
            .Where(type => ProvidersOf([type]).Count > 1)
            .Select(type => $"\n'{type.FullName}': {Quoted(ProvidersOf([type]).Select(provider => provider.ServiceType?.FullName))}"));
        return $"Cannot Initialize Core. Services required by '{record.ServiceType?.FullName}' are not set up correctly."
            + (missing.Count > 0 ? $"\nMissing required services: {Quoted(missing)}." : "")
            + (redundant.Length > 0 ? $"\nRedundant implementations found of required service types:{redundant}" : "")
            + "\nCheck Service Facade Config Node, install missing services or remove redundant implementations of services.";
    }
}
