namespace Engine.Ui.Strokes;

/// <summary>Measures of a line through points.</summary>
public static class Polyline
{
    public static float Length(IReadOnlyList<Vector2> line)
    {
        var length = 0f;
        for (var i = 1; i < line.Count; i++)
        {
            length += Vector2.Distance(line[i - 1], line[i]);
        }

        return length;
    }

    /// <summary>The longer side of the box around it.</summary>
    public static float Extent(IReadOnlyList<Vector2> line)
    {
        var size = line.Aggregate(Vector2.Max) - line.Aggregate(Vector2.Min);
        return Math.Max(size.X, size.Y);
    }

    /// <summary>The point after a share of its length.</summary>
    public static Vector2 At(IReadOnlyList<Vector2> line, float share)
    {
        var left = Length(line) * share;
        for (var i = 1; i < line.Count; i++)
        {
            var step = Vector2.Distance(line[i - 1], line[i]);
            if (left < step)
            {
                return Vector2.Lerp(line[i - 1], line[i], left / step);
            }

            left -= step;
        }

        return line[^1];
    }
}
