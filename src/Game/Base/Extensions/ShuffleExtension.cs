namespace Game.Base.Extensions;

/// <summary>Puts a list in a random order.</summary>
public static class ShuffleExtension
{
    /// <summary>Shuffles in place and returns the same list.</summary>
    public static IList<T> Shuffle<T>(this IList<T> list)
    {
        for (var left = list.Count; left > 1; left--)
        {
            var drawn = Chance.Range(0, left);
            (list[drawn], list[left - 1]) = (list[left - 1], list[drawn]);
        }

        return list;
    }
}
