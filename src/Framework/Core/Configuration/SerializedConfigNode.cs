using Kestrum.Serialization.Json;

namespace Kestrum.Config;

/// <summary>A node with <see cref="GenericObjectAttribute"/> fields, whose authored values it keeps as JSON text.</summary>
public abstract class SerializedConfigNode : ConfigNode, IGenericDataProvider
{
    [DontSerializeToConfig]
    public string? serializedGenericData;

    private PropertyTree? _genericData;
    private bool _isDirty;

    public PropertyTree GenericData => _genericData ??= Json.GetPropertyTreeFromJson(serializedGenericData);

    public PropertyTree? GetGenericData(string path) =>
        path.Split('/').Aggregate((PropertyTree?)GenericData, (tree, name) => tree?.GetPropertyTree(name));

    public PropertyTree GetOrCreateGenericData(string path) =>
        path
            .Split('/')
            .Aggregate(GenericData, (tree, name) => tree.GetPropertyTree(name) ?? (tree.PropertyTrees[name] = new PropertyTree()));

    public void MarkDirty()
    {
        isUpToDateWithConfig = false;
        _isDirty = true;
    }

    public void UpdateIfDirty()
    {
        if (_isDirty && _genericData is not null)
        {
            serializedGenericData = Json.GetJsonFromPropertyTree(_genericData);
        }

        _isDirty = false;
    }

    public override void OnWillSerialize() => UpdateIfDirty();
}
