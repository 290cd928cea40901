namespace Kestrum;

/// <summary>The field may hold any type that fits it; it is written from its owner's generic data, and names its type.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GenericObjectAttribute : Attribute;

/// <summary>A record that keeps the authored values of its <see cref="GenericObjectAttribute"/> fields, a tree a field path.</summary>
public interface IGenericDataProvider
{
    PropertyTree GenericData { get; }

    PropertyTree? GetGenericData(string path);

    PropertyTree GetOrCreateGenericData(string path);

    void MarkDirty();

    void UpdateIfDirty();
}
