using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Kestrum.Utility;

/// <summary>Finds and creates the types that configuration names and that the framework discovers. Any thread.</summary>
public static partial class ReflectionUtility
{
    private const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static DiscoveredTypes Registry => Session.State<DiscoveredTypes>();

    /// <summary>The types of the session's assemblies, without the engine's, tests' and tools', ordered by full name.</summary>
    public static IReadOnlyList<Type> GetAllTypes() => Registry.All;

    public static List<Type> GetInheritingTypes(
        Type baseType,
        bool includeAbstract = false,
        bool includeInterfaces = false,
        Assembly? customAssembly = null,
        IReadOnlyCollection<Type>? excludingDerivingFrom = null,
        bool includeBaseType = false)
    {
        List<Type> found = [];
        foreach (var type in customAssembly?.GetTypes() ?? GetAllTypes())
        {
            if (InheritsOrImplements(type, baseType)
                && (includeAbstract || !type.IsAbstract) && (includeInterfaces || !type.IsInterface)
                && (includeBaseType || type != baseType)
                && !IsAnyOf(type, excludingDerivingFrom ?? []))
            {
                found.Add(type);
            }
        }

        return found;
    }

    /// <summary>An open generic class counts as the base of all its constructed forms.</summary>
    public static bool InheritsOrImplements(Type checkedType, Type baseType) => baseType.IsGenericTypeDefinition && !baseType.IsInterface
        ? Lineage(checkedType).Where(type => type.IsGenericType).Select(type => type.GetGenericTypeDefinition()).Contains(baseType)
        : baseType.IsAssignableFrom(checkedType);

    public static Type? GetType(string? fullName) =>
        string.IsNullOrEmpty(fullName) ? null : Registry.Find(fullName) ?? Resolve(fullName, formerNames: false);

    public static bool TryGetType(string? fullName, [NotNullWhen(true)] out Type? type) => (type = GetType(fullName)) is not null;

    /// <summary>Takes "Full.Name" or "Full.Name, Assembly", and follows renamed types also inside arrays and generic arguments.</summary>
    public static Type? GetTypeIncludingFormerNames(string? typeName)
    {
        if (string.IsNullOrEmpty(typeName))
        {
            return null;
        }

        var name = StripAssemblyFullyQualifiedTypeName(typeName);
        var type = GetType(name) ?? Resolve(name, formerNames: true) ?? Resolve(AssemblyNames().Replace(name, ""), formerNames: true);
        if (type is null && name.EndsWith("]]", StringComparison.Ordinal))
        {
            Exceptions.Throw(new TypeLoadException(
                $"Invalid type name exception for type '{name}'. Generic types names are required to have assembly name specified"));
        }

        return type;
    }

    public static object? CreateInstance(string? typeFullName, params object?[] args) =>
        CreateInstance(GetTypeIncludingFormerNames(typeFullName), args);

    /// <summary>Data assets take no arguments. What a constructor throws comes out as it is.</summary>
    public static object? CreateInstance(Type? type, params object?[] args)
    {
        const BindingFlags constructors = BindingFlags.Instance | BindingFlags.Public
            | BindingFlags.NonPublic | BindingFlags.DoNotWrapExceptions;
        return type is null
            ? null
            : Activator.CreateInstance(type, constructors, null, type.IsAssignableTo(typeof(DataAsset)) ? [] : args, null);
    }

    /// <summary>Keeps an assembly out of discovery; too late once anything was looked up.</summary>
    public static bool TryRegisterIgnoredAssembly(string assemblyName)
    {
        if (!Registry.IsBuilt)
        {
            return Registry.Ignored.Add(assemblyName);
        }

        Log.WarningFormat(
            "Failed to register assembly '{0}' to be ignored because type cache is already loaded. Make sure you call '{1}' before Core is initialized",
            assemblyName,
            nameof(TryRegisterIgnoredAssembly));
        return false;
    }

    public static void AddFormerTypeName(Type type, string previousName) => Registry.AddFormerName(type, previousName);

    public static void AddFormerTypeName(string currentName, string previousName)
    {
        if (GetTypeIncludingFormerNames(currentName) is { } type)
        {
            AddFormerTypeName(type, previousName);
        }
    }

    public static string StripAssemblyFullyQualifiedTypeName(string typeName) =>
        typeName.Contains('=') ? AssemblyDetails().Replace(typeName, "") : typeName;

    /// <summary>"Full.Name, Assembly": how stored data names a type.</summary>
    public static string GetStoredName(Type type) => StripAssemblyFullyQualifiedTypeName(type.AssemblyQualifiedName ?? type.Name);

    public static object? GetDefaultValue(Type type) =>
        type.IsValueType && !type.ContainsGenericParameters ? Activator.CreateInstance(type) : null;

    /// <summary>Of an array or a generic collection; none for anything else.</summary>
    public static Type? GetArrayTypeElementType(Type type) =>
        type.GetElementType() ?? GetGenericArguments(type, typeof(IEnumerable<>)).FirstOrDefault();

    public static bool IsListOrArray(Type type) => type.IsAssignableTo(typeof(IList));

    public static bool IsDictionary(Type type) => GetGenericArguments(type, typeof(IDictionary<,>)).Length > 0;

    /// <summary>The field that holds the value in an entry of the dictionary.</summary>
    public static FieldInfo? GetDictionaryValueFieldInfo(Type type) =>
        GetGenericArguments(type, typeof(IDictionary<,>)) is [_, _] pair
            ? GetAllFieldsForType(typeof(KeyValuePair<,>).MakeGenericType(pair))[1]
            : null;

    /// <summary>The instance fields, public or not, in the order of declaration; those of base types first.</summary>
    public static List<FieldInfo> GetAllFieldsForType(Type type) =>
        [.. Lineage(type).Reverse().SelectMany(owner => owner.GetFields(OwnFields).OrderBy(field => field.MetadataToken))];

    /// <summary>The arguments with which a type implements an open interface; empty when it doesn't.</summary>
    internal static Type[] GetGenericArguments(Type type, Type openInterface) =>
        type.GetInterfaces().Prepend(type).FirstOrDefault(found => found.IsGenericType && found.GetGenericTypeDefinition() == openInterface)
            ?.GetGenericArguments() ?? [];

    private static bool IsAnyOf(Type type, IEnumerable<Type> bases) => bases.Any(other => InheritsOrImplements(type, other));

    private static IEnumerable<Type> Lineage(Type? type)
    {
        for (; type is not null; type = type.BaseType)
        {
            yield return type;
        }
    }

    // A name may come from a server: it is looked up among the loaded assemblies and never loads one.
    private static Type? Resolve(string name, bool formerNames)
    {
        const int mostParts = 64;
        try
        {
            return System.Reflection.Metadata.TypeName.TryParse(name, out _, new() { MaxNodes = mostParts })
                ? Type.GetType(name, FindLoaded, FindType, throwOnError: false)
                : null;
        }
        catch (Exception failure) when (failure is ArgumentException or TypeLoadException or IOException)
        {
            return null;
        }

        static Assembly? FindLoaded(AssemblyName wanted) =>
            Array.Find(AppDomain.CurrentDomain.GetAssemblies(), assembly => assembly.GetName().Name == wanted.Name);

        Type? FindType(Assembly? assembly, string fullName, bool ignoreCase) =>
            (assembly is null ? Registry.Find(fullName) ?? typeof(object).Assembly.GetType(fullName) : assembly.GetType(fullName))
            ?? (formerNames ? Registry.FindFormer(fullName) : null);
    }

    [GeneratedRegex(@", ((Culture|PublicKeyToken)=\w*)|(, Version=\d+.\d+.\d+.\d+)")]
    private static partial Regex AssemblyDetails();

    /// <summary>A renamed type may have left an assembly that no longer exists.</summary>
    [GeneratedRegex(@", [\w.\-]+(?=\]|$)")]
    private static partial Regex AssemblyNames();
}
