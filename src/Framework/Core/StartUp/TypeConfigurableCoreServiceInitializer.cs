using System.Reflection;
using Kestrum.Utility;

namespace Kestrum.Initialization;

/// <summary>A service whose class the configuration chooses for an interface.</summary>
public class TypeConfigurableCoreServiceInitializer<T> : CoreServiceInitializer<T> where T : class
{
    public TypeConfigurableCoreServiceInitializer(Type serviceIdentifyingType, Config.Config? config)
    {
        ArgumentNullException.ThrowIfNull(serviceIdentifyingType);
        ServiceIdentifyingType = serviceIdentifyingType;
        ServiceType = ResolveServiceType(config);
        Initialize();
    }

    public sealed override Type? ServiceType { get; }

    public sealed override Type ServiceIdentifyingType { get; }

    protected virtual Type TypeDefiningAttributeType => typeof(ServiceTypeKeyAttribute);

    protected virtual Type? ResolveServiceType(Config.Config? config)
    {
        if (ServiceIdentifyingType.GetCustomAttribute(TypeDefiningAttributeType) is not ServiceTypeKeyAttribute key)
        {
            Log.ErrorFormat("Cannot Initialize Service of type {0}. No 'ServiceTypeKeyAttribute' found on it.", ServiceIdentifyingType);
            return null;
        }

        // An undone patch leaves "null" under a key that the package lacks.
        var name = config?.GetProperty(key.TypeKey ?? "")?.Value;
        if (name is null or "" or PropertyTree.NullText)
        {
            return ReflectionUtility.GetType(key.DefaultType);
        }

        if (!ReflectionUtility.TryGetType(name, out var type))
        {
            Log.ErrorFormat(
                "The reflected type {0} was not found in Assembly. This might have happened because of namespace change. " +
                "Please verify your 'Services Facade Config'",
                name);
        }

        return type;
    }
}
