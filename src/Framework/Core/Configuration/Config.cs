using Kestrum.Serialization.Json;
using Kestrum.Utility;

namespace Kestrum.Config;

/// <summary>
/// The live configuration: a sub-tree a module, under the module's node key. Modules ask for their node as a typed record. For as
/// long as anyone holds that record, patches change it in place and tell it so.
/// </summary>
public sealed class Config : PropertyTree
{
    private readonly Dictionary<PropertyTree, WeakReference> _deserializedObjectsReferences = [];
    private readonly Dictionary<string, WeakReference> _defaultObjectsReferences = [];

    public Config()
    {
    }

    /// <summary>Takes over the tree's contents without copying them.</summary>
    public Config(PropertyTree tree)
    {
        Properties = tree.Properties;
        PropertyTrees = tree.PropertyTrees;
        HasSequentialLayout = tree.HasSequentialLayout;
    }

    /// <summary>Only a <see cref="JsonConfigNode"/> has a key that follows from its type.</summary>
    public static string? GetConfigNodeKey(Type type) =>
        type.IsAssignableTo(typeof(JsonConfigNode)) ? JsonConfigNode.GetConfigKey(type) : null;

    public static string? GetConfigNodeKey<T>() => GetConfigNodeKey(typeof(T));

    /// <summary>Changes a live record in place, and tells it and every changed record inside it.</summary>
    public static void UpdateContents(object record, PropertyTree patch) => RecordPatcher.Update(record, patch);

    /// <summary>A record with default values when the node is missing; none when it can't be read.</summary>
    public T? GetConfigNode<T>(string key) where T : class => GetDeserializedPropertyTree<T>(key);

    public T? GetConfigNode<T>() where T : class
    {
        if (GetConfigNodeKey<T>() is { Length: > 0 } key)
        {
            return GetConfigNode<T>(key);
        }

        Log.ErrorFormat(
            "Unable to retrieve config node key for config node of type '{0}'. Please provide config node explicitly for this type.", typeof(T));
        return null;
    }

    public T? GetDeserializedPropertyTree<T>(string key) where T : class => GetDeserializedPropertyTree(typeof(T), key) as T;

    public object? GetDeserializedPropertyTree(Type type, string key)
    {
        try
        {
            if (GetPropertyTree(key) is { } tree)
            {
                return DeserializePropertyTree(tree, type);
            }
        }
        catch (Exception failure)
        {
            Log.ErrorFormat(
                "Error while deserializing config for key {0}:\n{1}\n{2}\n{3}. Defaulting values",
                key, failure.GetType().Name, failure.Message, failure.StackTrace);
        }

        return GetDefault(type, key);
    }

    public T? GetDeserializedContainer<T>(string key) where T : class => GetDeserializedPropertyTree<T>(key);

    public object? GetDeserializedContainer(Type type, string key) => GetDeserializedPropertyTree(type, key);

    public T? DeserializePropertyTree<T>(PropertyTree tree) where T : class => DeserializePropertyTree(tree, typeof(T)) as T;

    /// <summary>The same object for every caller while it lives.</summary>
    public object? DeserializePropertyTree(PropertyTree tree, Type type)
    {
        if (LiveRecordOf(tree) is { } cached)
        {
            if (type.IsInstanceOfType(cached))
            {
                return cached;
            }

            Log.ErrorFormat(
                "Requested property tree as type '{0}' is incompatible with instance cache (type '{1}'). This error might be caused " +
                "because an incorrect type or property tree key was selected for getting a deserialized property tree from Config.",
                type.FullName, cached.GetType().FullName);
        }

        var record = Deserialize(tree, type);
        _deserializedObjectsReferences[tree] = new WeakReference(record);
        return record;
    }

    public object? DeserializeContainer(PropertyTree tree, Type type) => DeserializePropertyTree(tree, type);

    /// <summary>Patches no longer reach the records handed out so far.</summary>
    public void ClearWeakReferences() => _deserializedObjectsReferences.Clear();

    public override void Update(PropertyTree patch)
    {
        base.Update(patch);
        foreach (var (key, nodePatch) in patch.PropertyTrees)
        {
            if (PropertyTrees.TryGetValue(key, out var node) && LiveRecordOf(node) is { } record)
            {
                // One module's listener must not keep the patch from the modules behind it.
                EngineLog.Guard(() => UpdateContents(record, nodePatch));
            }
        }
    }

    public override void OnObjectChanged()
    {
        base.OnObjectChanged();
        var record = LiveRecordOf(this);
        (record as IContainerUpdateWatcher)?.OwnerContainerUpdated();
        (record as IPropertyTreeUpdateWatcher)?.OwnerPropertyTreeUpdated();
    }

    private static object? Deserialize(PropertyTree tree, Type type)
    {
        try
        {
            var record = Json.DeserializeFromPropertyTree(type, tree);
            (record as ConfigNode)?.OnDeserialization(tree);
            return record;
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("Json deserialization exception.\n{0}", failure);
            return null;
        }
    }

    private object? LiveRecordOf(PropertyTree tree) => _deserializedObjectsReferences.GetValueOrDefault(tree)?.Target.Alive();

    private object? GetDefault(Type type, string key)
    {
        if (_defaultObjectsReferences.GetValueOrDefault(key)?.Target.Alive() is { } cached)
        {
            return cached;
        }

        Log.InfoFormat("Could not find property tree data under {0}. Defaulting values!", key);
        var record = ReflectionUtility.CreateInstance(type);
        _defaultObjectsReferences[key] = new WeakReference(record);
        return record;
    }
}
