namespace Engine.Ui.Strokes;

/// <summary>A shape that can be drawn, as the corners of one line within a square from −1 to 1, y up.</summary>
public sealed class ShapePattern
{
    public string Name { get; set; } = "";

    public List<Vector2> Points { get; set; } = [];

    /// <summary>The last corner leads back to the first, and a drawing may begin anywhere.</summary>
    public bool Closed { get; set; }

    /// <summary>It may be drawn from either end.</summary>
    public bool Reversible { get; set; } = true;

    /// <summary>The corners in drawing order, once round a closed shape.</summary>
    public List<Vector2> Outline() => Closed ? [.. Points, Points[0]] : [.. Points];
}

/// <summary>
/// Names the pattern that a drawing is nearest to. Both become equally spaced points, centred and scaled but never turned, and the
/// score is 1 less the root mean square of their distances.
/// </summary>
public sealed class ShapeLibrary : DataAsset
{
    private const int Samples = 32;

    /// <summary>How much longer than its pattern a drawing may be. Scribbles that happen to lie near one are far longer.</summary>
    private const float LongestDetour = 1.3f;

    /// <summary>Hands stop short of where they began, or run past it.</summary>
    private static ReadOnlySpan<float> Laps => [0.85f, 1f, 1.15f, 1.3f];

    [Items]
    public List<ShapePattern> Patterns { get; set; } = [];

    public ShapePattern? Find(string name) => Patterns.Find(pattern => pattern.Name == name);

    /// <summary>A perfect drawing scores 1; one without extent matches nothing.</summary>
    public (ShapePattern? Pattern, float Score) Match(IReadOnlyList<Vector2> drawing)
    {
        (ShapePattern? Pattern, float Score) best = (null, 0f);
        if (Polyline.Length(drawing) <= 0f)
        {
            return best;
        }

        var drawn = Normalised(drawing, start: 0f, span: 1f);
        foreach (var pattern in Patterns)
        {
            var score = WaysToDraw(pattern).Max(way => Score(drawn, way));
            if (score > best.Score)
            {
                best = (pattern, score);
            }
        }

        return best;
    }

    private static List<Vector2[]> WaysToDraw(ShapePattern pattern)
    {
        var outline = pattern.Outline();
        List<Vector2[]> ways = pattern.Closed ? [] : [Normalised(outline, start: 0f, span: 1f)];
        for (var start = 0; pattern.Closed && start < Samples; start++)
        {
            foreach (var lap in Laps)
            {
                ways.Add(Normalised(outline, (float)start / Samples, lap));
            }
        }

        return pattern.Reversible ? [.. ways, .. ways.Select(way => Enumerable.Reverse(way).ToArray())] : ways;
    }

    /// <summary>Start and span are shares of the line's length; beyond its end it begins again.</summary>
    private static Vector2[] Normalised(IReadOnlyList<Vector2> line, float start, float span)
    {
        var points = new Vector2[Samples];
        for (var i = 0; i < Samples; i++)
        {
            var share = start + (span * i / (Samples - 1));
            points[i] = Polyline.At(line, share > 1f ? share % 1f : share);
        }

        var centre = points.Aggregate(Vector2.Add) / Samples;
        var size = Math.Max(Polyline.Extent(points), float.Epsilon);
        return Array.ConvertAll(points, point => (point - centre) / size);
    }

    private static float Score(Vector2[] drawn, Vector2[] way) => Polyline.Length(drawn) > Polyline.Length(way) * LongestDetour
        ? 0f
        : 1f - MathF.Sqrt(drawn.Zip(way, Vector2.DistanceSquared).Average());
}
