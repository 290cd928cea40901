using System.Reflection;
using Kestrum.Utility;

namespace Kestrum.FilteredLogger;

/// <summary>
/// The logger's way to types. It has a scan of its own, since a broken discovery is just what the log must be able to tell of.
/// </summary>
internal static class LoggerReflectionUtility
{
    public static List<Type> GetInheritingTypes(Type baseType) =>
        GetInheritingTypes(baseType, static type => ReflectionUtility.GetInheritingTypes(type));

    public static List<Type> GetInheritingTypes(Type baseType, Func<Type, List<Type>> discovery)
    {
        try
        {
            return discovery(baseType);
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            EngineLog.Warning(
                "Logger using internal implementation of ReflectionUtility. If Foundation module is not installed, ignore this warning. " +
                "Otherwise report this warning to tech support - this may slow down SDK initialization.");
            return Scan(baseType);
        }
    }

    private static List<Type> Scan(Type baseType)
    {
        var ignored = new ReflectionUtilityIgnoredAssemblies();
        return
        [
            .. AppDomain.CurrentDomain.GetAssemblies()
                .Where(assembly => !ignored.Contains(assembly) && Knows(assembly, baseType.Assembly))
                .SelectMany(TypesOf)
                .Where(type => type is { FullName: not null, IsAbstract: false } && type != baseType && type.IsAssignableTo(baseType))
                .OrderBy(type => type.FullName, StringComparer.Ordinal),
        ];
    }

    /// <summary>Passes over the platform's libraries without a list of their names.</summary>
    private static bool Knows(Assembly assembly, Assembly home) =>
        assembly == home || Array.Exists(assembly.GetReferencedAssemblies(), reference => reference.Name == home.GetName().Name);

    private static Type[] TypesOf(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException)
        {
            return [];
        }
    }
}
