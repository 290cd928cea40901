namespace Engine.Rendering;

/// <summary>The shape that <see cref="Shaders.Billboard"/> turns: an upright quad that stands on the middle of its bottom edge.</summary>
public static class Card
{
    /// <summary>One metre wide and high. Made once and shared.</summary>
    public static Mesh UnitQuad => Session.State<Shared>().Quad;

    internal static void Add(List<Vertex> vertices, List<int> indices, Vector3 foot, Vector2 size)
    {
        var first = vertices.Count;
        indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        foreach (var uv in (ReadOnlySpan<Vector2>)[Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY])
        {
            vertices.Add(new Vertex(foot + new Vector3((uv.X - 0.5f) * size.X, uv.Y * size.Y, 0f), Vector3.UnitZ, uv));
        }
    }

    private sealed class Shared
    {
        public Mesh Quad => field = field.Alive() ?? Make();

        private static Mesh Make()
        {
            var (vertices, indices) = (new List<Vertex>(), new List<int>());
            Add(vertices, indices, Vector3.Zero, Vector2.One);
            return new Mesh([.. vertices], [.. indices]) { Name = "BillboardUnitQuad" };
        }
    }
}
