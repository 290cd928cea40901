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

    /// <summary>Types and members with this very attribute.</summary>
    public static IEnumerable<MemberInfo> MarkedWith<T>(Assembly assembly) where T : Attribute
    {
        var reader = ReaderOf(assembly);
        foreach (var handle in reader.CustomAttributes)
        {
            var attribute = reader.GetCustomAttribute(handle);
            if (attribute.Parent.Kind is HandleKind.TypeDefinition or HandleKind.MethodDefinition
                && reader.StringComparer.Equals(NameOf(attribute.Constructor, reader), typeof(T).Name)
                && assembly.ManifestModule.ResolveMember(MetadataTokens.GetToken(attribute.Parent)) is { } member
                && member.IsDefined(typeof(T), inherit: false))
            {
                yield return member;
            }
        }
    }

    private static StringHandle NameOf(EntityHandle constructor, MetadataReader reader)
    {
        var type = constructor.Kind == HandleKind.MethodDefinition
            ? reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()
            : reader.GetMemberReference((MemberReferenceHandle)constructor).Parent;
        return type.Kind switch
        {
            HandleKind.TypeDefinition => reader.GetTypeDefinition((TypeDefinitionHandle)type).Name,
            HandleKind.TypeReference => reader.GetTypeReference((TypeReferenceHandle)type).Name,
            _ => default,
        };
    }

    private static unsafe MetadataReader ReaderOf(Assembly assembly) => assembly.TryGetRawMetadata(out var start, out var length)
        ? new MetadataReader(start, length)
        : throw new NotSupportedException($"{assembly.GetName().Name} has no metadata to read.");
}
