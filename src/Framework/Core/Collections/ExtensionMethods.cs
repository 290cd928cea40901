namespace Kestrum.Utility;

/// <summary>Helpers for sequences. Without a random source of the caller's, they roll the session's dice.</summary>
public static class ExtensionMethods
{
    public static IEnumerable<T> Yield<T>(this T item) => [item];

    public static T? PickRandom<T>(this IList<T>? list, Random? random = null) =>
        list is { Count: > 0 } ? list[Draw(list.Count, random)] : default;

    // Neither this nor Last is an extension: both would collide with the standard library's.
    public static IEnumerable<T> DistinctBy<T, TKey>(IEnumerable<T> source, Func<T, TKey> keySelector) => source.DistinctBy(keySelector);

    public static T? Last<T>(IList<T> list) => list.Count > 0 ? list[^1] : default;

    public static void Swap<T>(this IList<T> list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);

    public static void Shuffle<T>(this IList<T> list, Random? random = null)
    {
        for (var i = list.Count; i > 1; i--)
        {
            list.Swap(i - 1, Draw(i, random));
        }
    }

    /// <summary>Each item after what it depends on, and otherwise in the given order. Dependencies are asked for once an item.</summary>
    /// <exception cref="CyclicDependencyException">With <paramref name="throwOnCycle"/> only.</exception>
    public static List<T> TopologicalSort<T>(this IEnumerable<T> source, Func<T, IEnumerable<T>> dependencies, bool throwOnCycle = false)
    {
        List<T> sorted = [];
        List<T> path = [];
        HashSet<T> visited = [];
        foreach (var item in source)
        {
            Visit(item);
        }

        return sorted;

        void Visit(T item)
        {
            if (visited.Add(item))
            {
                path.Add(item);
                foreach (var dependency in dependencies(item))
                {
                    Visit(dependency);
                }

                path.RemoveAt(path.Count - 1);
                sorted.Add(item);
            }
            else if (throwOnCycle && path.IndexOf(item) is >= 0 and var start)
            {
                throw new CyclicDependencyException([.. path[start..].Select(member => $"{member}")]);
            }
        }
    }

    /// <summary>The topmost <typeparamref name="T"/> of each branch below the component's object.</summary>
    public static List<T> GetFirstComponents<T>(this Component component) where T : class =>
        [.. component.Placement.Children.SelectMany(child => child.Owner.Get<T>() is { } found ? [found] : child.GetFirstComponents<T>())];

    private static int Draw(int end, Random? random) => random?.Next(end) ?? Chance.Range(0, end);
}

/// <summary>Items that wait for each other. Its full text names all of them.</summary>
public sealed class CyclicDependencyException(IReadOnlyList<string> cycle)
    : InvalidOperationException($"Cyclic dependency found on item '{cycle[0]}'")
{
    public override string ToString() => $"{Message}\nCycle: {string.Join(" -> ", cycle.Append(cycle[0]))}";
}
