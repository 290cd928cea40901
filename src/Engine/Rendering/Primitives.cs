/*
 * Builds the stock meshes on first request and keeps them in a session-held array. A request goes
 * through Of, which calls Make only when no living mesh is stored. Make bends flat sheets of
 * vertices into shape through Builder, whose Grid does all the indexing.
 */
namespace Engine.Rendering;

public enum Primitive
{
    /// <summary>Upright, its front towards −z.</summary>
    Quad,

    /// <summary>Level, its front up.</summary>
    Floor,

    Cube,

    Sphere,

    Cylinder,
}

/// <summary>Plain meshes, one metre across and centred on their origin. Each is made once and shared.</summary>
public static class Primitives
{
    private const int Sides = 24;

    public static Mesh Of(Primitive kind)
    {
        // The enum value is the slot, so its members must stay numbered from 0 without gaps.
        // Callers share the mesh: changing it changes it for all of them.
        var made = Session.State<Made>().Meshes;
        return made[(int)kind] = made[(int)kind].Alive() ?? Make(kind);
    }

    private static Mesh Make(Primitive kind)
    {
        var builder = new Builder();
        switch (kind)
        {
            case Primitive.Quad or Primitive.Floor:
                builder.Square(kind == Primitive.Quad ? -Vector3.UnitZ : Vector3.UnitY, 0f);
                break;
            case Primitive.Cube:
                foreach (var axis in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ])
                {
                    builder.Square(axis, 0.5f);
                    builder.Square(-axis, 0.5f);
                }

                break;
            case Primitive.Sphere:
                builder.Grid(Sides, Sides / 2, uv =>
                {
                    var normal = (Round(uv.X) * float.SinPi(uv.Y)) - (Vector3.UnitY * float.CosPi(uv.Y));
                    return new Vertex(normal / 2f, normal, uv);
                });
                break;
            default:
                builder.Grid(Sides, 1, uv => new Vertex((Round(uv.X) / 2f) with { Y = uv.Y - 0.5f }, Round(uv.X), uv));
                // The top runs from rim to centre and the bottom from centre to rim, so that the
                // shared winding faces outwards on both.
                builder.Grid(Sides, 1, uv => new Vertex((Round(uv.X) * (1f - uv.Y) / 2f) with { Y = 0.5f }, Vector3.UnitY, uv));
                builder.Grid(Sides, 1, uv => new Vertex((Round(uv.X) * uv.Y / 2f) with { Y = -0.5f }, -Vector3.UnitY, uv));
                break;
        }

        return new Mesh([.. builder.Vertices], [.. builder.Indices]) { Name = kind.ToString() };
    }

    /// <summary>
    /// 0 turns gives +x and 0.25 gives +z.
    /// </summary>
    private static Vector3 Round(float turns) => new(float.CosPi(turns * 2f), 0f, float.SinPi(turns * 2f));

    private sealed class Builder
    {
        public List<Vertex> Vertices { get; } = [];

        public List<int> Indices { get; } = [];

        public void Square(Vector3 normal, float distance)
        {
            // A level face needs another up, since the cross product of parallel vectors is zero.
            var up = normal.Y == 0f ? Vector3.UnitY : Vector3.UnitZ;
            var right = Vector3.Cross(normal, up);
            Grid(1, 1, uv => new Vertex((normal * distance) + (right * (uv.X - 0.5f)) + (up * (uv.Y - 0.5f)), normal, uv));
        }

        /// <summary>A sheet whose u runs to the right and whose v runs up, seen from its front.</summary>
        public void Grid(int columns, int rows, Func<Vector2, Vertex> at)
        {
            for (var row = 0; row <= rows; row++)
            {
                for (var column = 0; column <= columns; column++)
                {
                    // Taken before the vertex is added; above points into the next row, which
                    // isn't written yet. Grid(1, 1) on an empty builder gives 0, 2, 3, 0, 3, 1.
                    var (here, above) = (Vertices.Count, Vertices.Count + columns + 1);
                    Vertices.Add(at(new Vector2((float)column / columns, (float)row / rows)));
                    // The last row and column only close cells. On round shapes the last column
                    // repeats the first one's positions, with u at 1.
                    if (row < rows && column < columns)
                    {
                        Indices.AddRange([here, above, above + 1, here, above + 1, here + 1]);
                    }
                }
            }
        }
    }

    private sealed class Made
    {
        public Mesh?[] Meshes { get; } = new Mesh?[Enum.GetValues<Primitive>().Length];
    }
}
