using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Kestrum.Serialization.Json;

/// <summary>A description of records and of every type that can be reached from them, for editing tools.</summary>
public sealed class Schema
{
    /// <summary>The roots, by title.</summary>
    public Dictionary<string, SchemaFieldDefinition> fields = [];

    /// <summary>By <see cref="JsonSchemaGenerator.GetTypeRefForType"/>.</summary>
    public Dictionary<string, SchemaTypeDefinition> types = [];

    public SchemaTypeDefinition? GetTypeDefinitionForRef(string? reference) => types.GetValueOrDefault(reference ?? "");

    public SchemaTypeDefinition? GetTypeDefinition(Type type) => GetTypeDefinitionForRef(JsonSchemaGenerator.GetTypeRefForType(type));

    /// <summary>A root without an owner; the element, whatever the name, when the owner is a list.</summary>
    public SchemaFieldDefinition? GetFieldDefinition(string name, Type? owner = null) => owner is null
        ? fields.GetValueOrDefault(name)
        : GetTypeDefinition(owner) switch
        {
            ArraySchemaTypeDefinition array => array.element,
            ComplexSchemaTypeDefinition complex => complex.properties.GetValueOrDefault(name),
            _ => null,
        };
}

[SuppressMessage("Naming", "CA1720", Justification = "These are the schema's own names for its kinds.")]
public static class SchemaTypes
{
    public const string Object = "object";
    public const string Array = "array";
    public const string Enum = "enum";
    public const string String = "string";
    public const string Decimal = "decimal";
    public const string Boolean = "boolean";
    public const string Integer = "integer";
}

public sealed class SchemaFieldDefinition
{
    /// <summary>The references of <see cref="possibleTypes"/>, in the same order.</summary>
    public string[] possibleTypesId = [];

    public string title = "";
    public Type[] possibleTypes = [];

    /// <summary>None for a root.</summary>
    public FieldInfo? fieldInfo;

    /// <summary>The field is <see cref="NotAuthoredAttribute"/>.</summary>
    public bool hideInInspector;

    public bool isGeneric;
}

public class SchemaTypeDefinition(string kind)
{
    /// <summary>One of <see cref="SchemaTypes"/>.</summary>
    public string type = kind;

    public string assemblyType = "";
}

public sealed class ArraySchemaTypeDefinition() : SchemaTypeDefinition(SchemaTypes.Array)
{
    public SchemaFieldDefinition? element;
}

public sealed class ComplexSchemaTypeDefinition() : SchemaTypeDefinition(SchemaTypes.Object)
{
    public Dictionary<string, SchemaFieldDefinition> properties = [];
}

public sealed class EnumSchemaTypeDefinition() : SchemaTypeDefinition(SchemaTypes.Enum)
{
    public string insertType = SchemaTypes.Integer;

    /// <summary>Each member's number as text, by name.</summary>
    public Dictionary<string, string> values = [];
}
