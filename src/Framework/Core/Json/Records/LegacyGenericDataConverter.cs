/*
 * Rebuilds nested property trees from flat lists of nodes linked by guid. Convert indexes the
 * source's nodes by guid, lets ToTree follow the children down from each root, and updates the
 * target's data at the root's path. The target is marked dirty once, after all roots.
 */
namespace Kestrum.Serialization.Json;

public sealed class GenericObjectNode
{
    public string? propertyGuid;
    public string? path;
    public string? value;
    public string? type;
    public List<GenericObjectNodeChild> children = [];
}

public sealed class GenericObjectNodeChild
{
    public string? name;
    public string? propertyGuid;
}

/// <summary>Generic data in its older form: a flat list of nodes that name their children by guid.</summary>
public interface ILegacyGenericDataProvider
{
    IReadOnlyList<GenericObjectNode> RootGenericObjects { get; }

    IReadOnlyList<GenericObjectNode> GenericObjects { get; }
}

/// <summary>Turns the older list form of generic data into trees.</summary>
public static class LegacyGenericDataConverter
{
    public static void Convert(ILegacyGenericDataProvider source, IGenericDataProvider target)
    {
        var nodes = source.GenericObjects.ToLookup(node => node.propertyGuid);
        foreach (var root in source.RootGenericObjects)
        {
            target.GetOrCreateGenericData(root.path ?? "").Update(ToTree(root, nodes, [root]));
        }

        target.MarkDirty();
    }

    /// <summary>
    /// The last argument holds the nodes from the root down to this one, itself included. It stops
    /// circles: where A names B and B names A, the second A is left out.
    /// </summary>
    private static PropertyTree ToTree(GenericObjectNode node, ILookup<string?, GenericObjectNode> nodes, GenericObjectNode[] above)
    {
        var tree = new PropertyTree();
        // Text is kept only for a childless node, and then its type is not written. With children,
        // the type is kept and the text is not.
        if (node.children.Count == 0 && !string.IsNullOrEmpty(node.value))
        {
            tree.AddProperty(JsonSerializer.EncodedValueKey, node.value);
        }
        else if (!string.IsNullOrEmpty(node.type))
        {
            tree.AddProperty(JsonSerializer.EncodedTypeKey, node.type);
        }

        foreach (var child in node.children)
        {
            // An unknown guid gives an empty sequence, so the child is skipped. Among nodes with
            // the same guid, the first that is not an ancestor is taken.
            if (child.name is { } name && nodes[child.propertyGuid].Except(above).FirstOrDefault() is { } found)
            {
                tree.AddPropertyTree(name, ToTree(found, nodes, [.. above, found]));
            }
        }

        return tree;
    }
}
