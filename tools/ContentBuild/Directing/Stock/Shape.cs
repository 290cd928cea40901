/*
 * Reduces a built object to the triangles that block sight, and finds where a straight line first
 * meets them. Of gathers the triangles, and the constructor splits them into ever smaller halves,
 * each with its bounding box. All nodes are slices of one array, which the constructor sorts in
 * place, so its final order is that of the tree. Reach walks down the tree with the nearest hit so
 * far and skips boxes that can't better it.
 */
using System.Numerics;
using Engine.Objects;
using Engine.Rendering;

namespace ContentBuild.Directing.Stock;

internal readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C, Vector4 Colour)
{
    public Vector3 Centre => (A + B + C) / 3f;
}

/// <summary>All that can't be seen through in a place or a thing, as a tree of boxes that lines of sight are tried against.</summary>
internal sealed class Shape
{
    private const string SeeThrough = "Glass";
    private const int MostInLeaf = 8;

    private readonly Shape[] _halves = [];

    private Shape(Memory<Triangle> triangles)
    {
        Triangles = triangles;
        foreach (var triangle in triangles.Span)
        {
            Bounds = Bounds.With(triangle.A).With(triangle.B).With(triangle.C);
        }

        if (triangles.Length > MostInLeaf)
        {
            var size = Bounds.Size;
            var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
            Array.ConvertAll(triangles.ToArray(), triangle => triangle.Centre[axis]).AsSpan().Sort(triangles.Span);
            // Cutting at the middle of the order, not of the box, makes both halves smaller even
            // if all centres coincide: 9 triangles give 4 and 5.
            _halves = [new(triangles[..(triangles.Length / 2)]), new(triangles[(triangles.Length / 2)..])];
        }
    }

    public ReadOnlyMemory<Triangle> Triangles { get; }

    public Bounds Bounds { get; } = Bounds.Empty;

    public static Shape Of(SceneObject root) => new(Shown(root).Select(item => item.Get<MeshRenderer>()).OfType<MeshRenderer>()
        .SelectMany(TrianglesOf)
        .ToArray());

    /// <summary>The share of the way after which a straight line first meets it; 1 if it never does.</summary>
    public float Reach(Vector3 from, Vector3 to) => Triangles.IsEmpty ? 1f : Reach(from, to - from, 1f);

    /// <summary>
    /// An inactive child is left out with all below it; the root itself is taken in any case.
    /// </summary>
    private static IEnumerable<SceneObject> Shown(SceneObject root) =>
        root.Placement.Children.Where(child => child.Owner.ActiveSelf).SelectMany(child => Shown(child.Owner)).Prepend(root);

    private static List<Triangle> TrianglesOf(MeshRenderer renderer)
    {
        var found = new List<Triangle>();
        var toWorld = renderer.Placement.ToWorld;
        if (renderer.Mesh is not { } mesh)
        {
            return found;
        }

        var (vertices, indices) = (mesh.ReadVertices().ToArray(), mesh.ReadIndices().ToArray());
        for (var slot = 0; slot < mesh.Sections.Length; slot++)
        {
            var (start, count) = mesh.Sections[slot];
            // A slot without a material counts as opaque.
            for (var i = start; i < start + count && renderer.Materials.ElementAtOrDefault(slot)?.Name != SeeThrough; i += 3)
            {
                found.Add(new Triangle(Corner(i), Corner(i + 1), Corner(i + 2), vertices[indices[i]].Colour));
            }
        }

        return found;

        Vector3 Corner(int index) => Vector3.Transform(vertices[indices[index]].Position, toWorld);
    }

    // Möller and Trumbore's test, for both sides.
    private static float Reach(in Triangle triangle, Vector3 from, Vector3 way)
    {
        var first = triangle.B - triangle.A;
        var second = triangle.C - triangle.A;
        var start = from - triangle.A;
        var (across, along) = (Vector3.Cross(way, second), Vector3.Cross(start, first));
        var (u, v, t) = (Vector3.Dot(start, across), Vector3.Dot(way, along), Vector3.Dot(second, along));
        var area = Vector3.Dot(first, across);
        // Dividing by the area, which is negative from one side, lets both sides count. An area of
        // 0, as for a line parallel to the triangle, gives infinities or NaN that fail the
        // comparisons, hence 1.
        return u / area >= 0f && v / area >= 0f && (u + v) / area <= 1f && t / area >= 0f ? t / area : 1f;
    }

    private float Reach(Vector3 from, Vector3 way, float nearest)
    {
        // The shares of the way at which the line crosses the planes of the box: from x = 0 with a
        // way of 4, a box from 1 to 2 is entered at 0.25 and left at 0.5. A negative way swaps low
        // and high, hence the minimum and maximum.
        var (low, high) = ((Bounds.Min - from) / way, (Bounds.Max - from) / way);
        var (enters, leaves) = (Vector3.MinNumber(low, high), Vector3.MaxNumber(low, high));
        var entry = Math.Max(Math.Max(enters.X, enters.Y), Math.Max(enters.Z, 0f));
        if (entry > Math.Min(Math.Min(leaves.X, leaves.Y), Math.Min(leaves.Z, nearest)))
        {
            return nearest;
        }

        if (_halves is [var one, var other])
        {
            return other.Reach(from, way, one.Reach(from, way, nearest));
        }

        foreach (ref readonly var triangle in Triangles.Span)
        {
            nearest = Math.Min(nearest, Reach(triangle, from, way));
        }

        return nearest;
    }
}
