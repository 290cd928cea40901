namespace Engine.Documents;

/// <summary>Finds the object that "#Name" or "#Outer/Inner" means: of all that fit, the one nearest to where it is written.</summary>
internal sealed class ObjectNames(IReadOnlyList<SceneObject> roots)
{
    private readonly ILookup<string, SceneObject> _byName = roots.SelectMany(root => root.Walk(inactive: true)).ToLookup(item => item.Name);

    public SceneObject Find(string path, SceneObject? from)
    {
        if (from == null)
        {
            throw new FormatException($"A data asset can't refer to the object \"{path}\".");
        }

        if (path is "")
        {
            return from;
        }

        var names = path.Split('/');
        if (Array.TrueForAll(names, name => name is ".."))
        {
            return names.Aggregate(from, (item, _) =>
                item.Placement.Parent.Alive()?.Owner ?? throw new FormatException($"\"{path}\" leads above the root."));
        }

        if (names is [var name] && _byName[name] is IList<SceneObject> and [var only])
        {
            return only;
        }

        var nearest = _byName[names[^1]]
            .Where(item => LiesUnder(item.Placement.Parent, names.AsSpan(0, names.Length - 1)))
            .Select(item => (Item: item, Distance: Distance(from.Placement, item.Placement)))
            .OrderBy(candidate => candidate.Distance)
            .Take(2)
            .ToArray();
        return nearest switch
        {
            [] => throw new FormatException($"There is no object \"{path}\" in this document."),
            [var a, var b] when a.Distance == b.Distance =>
                throw new FormatException($"\"{path}\" could be {a.Item.Path} or {b.Item.Path}; write more of its path."),
            _ => nearest[0].Item,
        };
    }

    // A path may leave levels out.
    private static bool LiesUnder(Placement? placement, ReadOnlySpan<string> names) =>
        names.IsEmpty || (placement != null && LiesUnder(placement.Parent, placement.Name == names[^1] ? names[..^1] : names));

    private static (int Up, int Down) Distance(Placement from, Placement to)
    {
        var up = 0;
        var shared = from;
        for (; shared != null && !to.IsWithin(shared); shared = shared.Parent)
        {
            up++;
        }

        var down = 0;
        for (var step = to; step != null && step != shared; step = step.Parent)
        {
            down++;
        }

        return (up, down);
    }
}
