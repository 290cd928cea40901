/*
 * Checks in an order where each step relies on the last: numbers in range, no child listed twice,
 * then a walk down from the nodes without a parent. Model.Build recurses through children and
 * looks up bones by number, so it depends on this.
 */
namespace Engine.Rendering.Import;

/// <summary>Makes sure that the nodes of a file, which may come from a server, can be built into objects.</summary>
internal static class NodeTree
{
    private const int MostLevels = 64;

    /// <exception cref="InvalidDataException">They can't.</exception>
    public static void Check(ModelNode[] nodes)
    {
        if (nodes.SelectMany(node => node.Children.Concat(node.Bones)).Any(number => number < 0 || number >= nodes.Length))
        {
            throw GlbFile.NamesWhatItLacks();
        }

        var children = nodes.SelectMany(node => node.Children).ToArray();
        if (children.Distinct().Count() < children.Length)
        {
            throw new InvalidDataException("Its nodes are no tree: one has two parents.");
        }

        var reached = 0;
        var level = Enumerable.Range(0, nodes.Length).Except(children).ToArray();
        for (var depth = 1; level.Length > 0; depth++)
        {
            if (depth > MostLevels)
            {
                throw new InvalidDataException($"Its nodes are nested more than {MostLevels} levels deep.");
            }

            reached += level.Length;
            level = [.. level.SelectMany(number => nodes[number].Children)];
        }

        // A loop has no top node, so the walk misses it: if 1 and 2 are each other's child, only 0
        // of three nodes is reached.
        if (reached < nodes.Length)
        {
            throw new InvalidDataException("Its nodes are no tree: some form a loop.");
        }
    }
}
