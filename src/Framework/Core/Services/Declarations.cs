namespace Kestrum;

/// <summary>On a service interface: the configuration chooses the one class that serves it.</summary>
/// <param name="typeKey">The path of the class's full name in the configuration.</param>
/// <param name="defaultType">The full name to use when the configuration names none.</param>
[AttributeUsage(AttributeTargets.Interface, Inherited = false)]
public sealed class ServiceTypeKeyAttribute(string? typeKey = null, string? defaultType = null) : Attribute
{
    public string? TypeKey { get; } = typeKey;

    public string? DefaultType { get; } = defaultType;
}

/// <summary>The interface by which a plain service is known to others' declarations.</summary>
[AttributeUsage(AttributeTargets.Interface, Inherited = false)]
public sealed class ServiceIdentifyingTypeAttribute : Attribute;

/// <summary>Whether this service's failure ends the whole start. That of its interface wins over that of its class.</summary>
[AttributeUsage(AttributeTargets.Interface | AttributeTargets.Class, Inherited = false)]
public sealed class ServiceInitializationConfigurationAttribute(bool failCoreInitializationOnServiceInitializationFail = false) : Attribute
{
    public bool FailCoreInitializationOnServiceInitializationFail { get; } = failCoreInitializationOnServiceInitializationFail;
}

/// <summary>A list of services, given as types or as full names. Like all declarations, it does not count for subclasses.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public abstract class ServiceListAttribute(object[] services) : Attribute
{
    internal IReadOnlyList<string> Names { get; } = Array.ConvertAll(services, service => (service as Type)?.FullName ?? (string)service);
}

/// <summary>
/// Services that must exist exactly once, and start before this one. A service without this attribute starts after all that the
/// configuration chooses; with an empty one it need not.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class RequiredServicesAttribute(params object[] services) : ServiceListAttribute(services)
{
    public IReadOnlyList<string> RequiredServicesTypeNames => Names;
}

/// <summary>Services that start before this one if they exist.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InitializeAfterServicesAttribute(params object[] services) : ServiceListAttribute(services)
{
    public IReadOnlyList<string> ServicesTypeNames => Names;
}

/// <summary>The older form of <see cref="RequiredServicesAttribute"/>.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class RequiredModulesAttribute(params object[] services) : ServiceListAttribute(services)
{
    public IReadOnlyList<string> RequiredModulesTypeNames => Names;
}

/// <summary>The older form of <see cref="InitializeAfterServicesAttribute"/>.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InitializeAfterModulesAttribute(params object[] services) : ServiceListAttribute(services)
{
    public IReadOnlyList<string> ModulesTypeNames => Names;
}
