namespace Kestrum.Serialization.Json;

/// <summary>Writes and reads a field that is not public, or is marked <see cref="NonSerializedAttribute"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeToJsonAttribute : Attribute;

/// <summary>Neither written nor read. A patch of a live record still reaches the field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DontSerializeToJsonAttribute : Attribute;

/// <summary>The field's key. Reading accepts its name as well.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeToJsonAsAttribute(string alias) : Attribute
{
    public string Alias { get; } = alias;
}

/// <summary>Numbers, flags and characters in quotes; an enumeration by its name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Enum)]
public sealed class SerializeToJsonAsStringAttribute : Attribute;

/// <summary>A collection that is written as an object with its fields.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SerializeToJsonDirectlyAttribute : Attribute;

/// <summary>The written object names its concrete type under <see cref="JsonSerializer.EncodedTypeKey"/>.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class EncodeInstanceTypeToJsonAttribute : Attribute;

/// <summary>A record that is written and read by its own code instead of field by field.</summary>
public interface ICustomJsonSerialization
{
    PropertyTree Serialize();

    void Deserialize(PropertyTree tree);
}

public enum StringNullTreatment
{
    /// <summary>The text "null" reads as none.</summary>
    Default = 0,

    /// <summary>Text fields keep the text "null".</summary>
    NullToString = 1,
}
