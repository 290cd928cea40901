namespace Game.Minigames.Rides.Course;

/// <summary>Collects flat quads, each of one colour.</summary>
internal sealed class GroundMesh
{
    private readonly List<Vertex> _vertices = [];
    private readonly List<int> _indices = [];
    private readonly Random _dice = new(1);

    /// <summary>One row of a street's bands, between two places of its route.</summary>
    public void AddSlab(RoutePose near, RoutePose far, IReadOnlyList<StreetBand> bands)
    {
        for (var i = 1; i < bands.Count; i++)
        {
            var (left, right) = (bands[i - 1], bands[i]);
            var shade = 1f + (right.Roughness * (_dice.NextSingle() - 0.5f));
            Add(near.Beside(left.X, left.Y), far.Beside(left.X, left.Y), far.Beside(right.X, right.Y), near.Beside(right.X, right.Y),
                right.Colour * new Colour(shade, shade, shade));
        }
    }

    /// <summary>A level rectangle, whose x runs to the right of the pose and whose y runs ahead.</summary>
    public void AddPatch(RoutePose pose, Rect area, float height, Colour colour) => Add(
        pose.Beside(area.Min.X, height, area.Min.Y), pose.Beside(area.Min.X, height, area.Max.Y),
        pose.Beside(area.Max.X, height, area.Max.Y), pose.Beside(area.Max.X, height, area.Min.Y), colour);

    /// <summary>What was added since the last time.</summary>
    public Mesh Take()
    {
        var mesh = new Mesh([.. _vertices], [.. _indices]);
        _vertices.Clear();
        _indices.Clear();
        return mesh;
    }

    private void Add(Vector3 nearLeft, Vector3 farLeft, Vector3 farRight, Vector3 nearRight, Colour colour)
    {
        var first = _vertices.Count;
        var normal = Vector3.Cross(farLeft - nearLeft, nearRight - nearLeft).Direction();
        foreach (var corner in (ReadOnlySpan<Vector3>)[nearLeft, farLeft, farRight, nearRight])
        {
            _vertices.Add(new Vertex(corner, normal) { Colour = colour.ToLinear() });
        }

        _indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }
}
