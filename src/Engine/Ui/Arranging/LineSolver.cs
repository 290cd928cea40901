namespace Engine.Ui.Arranging;

/// <summary>Shares a length among the items of a row or column.</summary>
public static class LineSolver
{
    /// <summary>
    /// Short of room, all items shrink from preferred towards minimum by the same fraction, and never below it. Spare room goes
    /// to the flexible ones by their shares, up to their maximum. Returns the length used.
    /// </summary>
    public static float Solve(ReadOnlySpan<LayoutSize> items, float room, Span<float> lengths)
    {
        var (min, preferred) = (0f, 0f);
        foreach (var item in items)
        {
            min += item.Min;
            preferred += item.Preferred;
        }

        var fraction = preferred > min ? Maths.InverseLerp(min, preferred, room) : 1f;
        var used = 0f;
        for (var i = 0; i < items.Length; i++)
        {
            used += lengths[i] = fraction < 1f ? float.Lerp(items[i].Min, items[i].Preferred, fraction) : items[i].Preferred;
        }

        // What an item at its maximum can't take is shared again among the others.
        while (room - used > 0.01f && Grow(items, room - used, lengths) is > 0.001f and var given)
        {
            used += given;
        }

        return used;
    }

    /// <summary>The length of an item that has the room to itself, as across a line.</summary>
    public static float Fit(LayoutSize item, float room) =>
        MathF.Max(item.Min, MathF.Min(room, item.Flexible > 0f ? item.Max : item.Preferred));

    private static float Grow(ReadOnlySpan<LayoutSize> items, float spare, Span<float> lengths)
    {
        var shares = 0f;
        var given = 0f;
        for (var i = 0; i < items.Length; i++)
        {
            shares += lengths[i] < items[i].Max ? items[i].Flexible : 0f;
        }

        for (var i = 0; shares > 0f && i < items.Length; i++)
        {
            var grown = MathF.Max(lengths[i], MathF.Min(items[i].Max, lengths[i] + (spare * items[i].Flexible / shares)));
            given += grown - lengths[i];
            lengths[i] = grown;
        }

        return given;
    }
}
