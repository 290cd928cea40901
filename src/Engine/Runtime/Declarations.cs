/*
 * Reads an assembly's metadata tables directly and resolves just the rows whose names fit. The
 * public methods are iterators, so nothing is read, and ReaderOf can't throw, until the caller
 * enumerates. The two that search for T compare simple names first, found through TypeOf and
 * NameOf, then check the resolved type or member itself, since names without a namespace can
 * coincide.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Engine.Runtime;

/// <summary>
/// Finds what an assembly declares in its metadata. Asking the runtime instead would load every type, and half of them are the compiler's.
/// Any thread.
/// </summary>
internal static class Declarations
{
    /// <summary>The types that people have written.</summary>
    public static IEnumerable<Type> TypesOf(Assembly assembly)
    {
        var reader = ReaderOf(assembly);
        foreach (var handle in reader.TypeDefinitions)
        {
            // The compiler's own types begin with an angle bracket.
            if (!reader.StringComparer.StartsWith(reader.GetTypeDefinition(handle).Name, "<"))
            {
                yield return assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(handle));
            }
        }
    }

    /// <summary>The types that name this very interface themselves, and don't inherit it.</summary>
    public static IEnumerable<Type> Naming<T>(Assembly assembly) where T : class
    {
        var reader = ReaderOf(assembly);
        foreach (var handle in reader.TypeDefinitions)
        {
            foreach (var named in reader.GetTypeDefinition(handle).GetInterfaceImplementations())
            {
                // The name test spares loading the other types; IsAssignableTo then drops those
                // that name a namesake from another namespace.
                if (reader.StringComparer.Equals(NameOf(reader.GetInterfaceImplementation(named).Interface, reader), typeof(T).Name)
                    && assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(handle)) is var type
                    && type.IsAssignableTo(typeof(T)))
                {
                    yield return type;
                }
            }
        }
    }

    /// <summary>Types and members with this very attribute.</summary>
    public static IEnumerable<MemberInfo> MarkedWith<T>(Assembly assembly) where T : Attribute
    {
        var reader = ReaderOf(assembly);
        foreach (var handle in reader.CustomAttributes)
        {
            var attribute = reader.GetCustomAttribute(handle);
            // Attributes on anything but a type or method, such as a property or the assembly, are
            // passed over. IsDefined rules out a namesake attribute.
            if (attribute.Parent.Kind is HandleKind.TypeDefinition or HandleKind.MethodDefinition
                && reader.StringComparer.Equals(NameOf(TypeOf(attribute.Constructor, reader), reader), typeof(T).Name)
                && assembly.ManifestModule.ResolveMember(MetadataTokens.GetToken(attribute.Parent)) is { } member
                && member.IsDefined(typeof(T), inherit: false))
            {
                yield return member;
            }
        }
    }

    /// <summary>
    /// An attribute class declared in this assembly is reached through a method definition, one
    /// from elsewhere through a member reference.
    /// </summary>
    private static EntityHandle TypeOf(EntityHandle constructor, MetadataReader reader) => constructor.Kind == HandleKind.MethodDefinition
        ? reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()
        : reader.GetMemberReference((MemberReferenceHandle)constructor).Parent;

    /// <summary>
    /// A constructed generic type is of neither kind and gives the nil handle, which equals no
    /// type's name.
    /// </summary>
    private static StringHandle NameOf(EntityHandle type, MetadataReader reader) => type.Kind switch
    {
        HandleKind.TypeDefinition => reader.GetTypeDefinition((TypeDefinitionHandle)type).Name,
        HandleKind.TypeReference => reader.GetTypeReference((TypeReferenceHandle)type).Name,
        _ => default,
    };

    /// <summary>
    /// The reader uses the runtime's own memory without copying it, so it is valid only while the
    /// assembly stays loaded.
    /// </summary>
    private static unsafe MetadataReader ReaderOf(Assembly assembly) => assembly.TryGetRawMetadata(out var start, out var length)
        ? new MetadataReader(start, length)
        : throw new NotSupportedException($"{assembly.GetName().Name} has no metadata to read.");
}
