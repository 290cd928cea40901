/*
 * Builds one Mesh out of all primitives of a glTF mesh. Read first adds up the counts that the
 * description claims and reserves room, then fills shared vertex and index arrays one primitive
 * after another, with a section of the indices for each. ReadVertices fills a primitive's vertices
 * and tells how many came, which sets where the next begins. Morph targets are collected across
 * the primitives into one shape for each name.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Engine.Rendering.Import;

/// <summary>Joins the primitives of a glTF mesh into one <see cref="Mesh"/> with a section for each.</summary>
internal static class MeshReader
{
    public static Mesh Read(GlbFile file, JsonElement mesh, Matrix4x4[] bindPoses)
    {
        const int Triangles = 4;
        var primitives = mesh.List("primitives");
        var names = mesh.Member("extras").List("targetNames");
        // Names and targets are matched by position, so a mesh without targetNames gets no shapes.
        var shapes = Array.ConvertAll(names, _ => (Vertices: new List<int>(), Offsets: new List<Vector3>()));
        var vertexCount = primitives.Sum(primitive => file.Count(primitive.Member("attributes").Int("POSITION")));
        // A primitive without indices has one corner for each vertex.
        var indexCount = primitives.Sum(primitive => file.Count(
            primitive.Has("indices") ? primitive.Int("indices") : primitive.Member("attributes").Int("POSITION")));
        // The budget counts numbers of four bytes, so the vertices' size is divided by that of a
        // float. This must come before the arrays are made.
        file.Reserve(((long)vertexCount * Unsafe.SizeOf<Vertex>() / sizeof(float)) + indexCount);
        var vertices = new Vertex[vertexCount];
        var indices = new int[indexCount];
        var sections = new List<MeshSection>();
        var (vertexEnd, indexEnd) = (0, 0);
        foreach (var primitive in primitives)
        {
            // A missing mode means triangles in glTF.
            if (primitive.Int("mode", Triangles) != Triangles)
            {
                throw new InvalidDataException($"The mesh \"{mesh.Text("name")}\" is not made of triangles.");
            }

            var first = vertexEnd;
            var start = indexEnd;
            vertexEnd += ReadVertices(file, primitive.Member("attributes"), bindPoses.Length, vertices.AsSpan(first));
            var corners = primitive.Has("indices")
                ? file.Indices(primitive.Int("indices"))
                : [.. Enumerable.Range(0, vertexEnd - first)];

            // Mirroring turns each triangle inside out; swapping two corners turns it back.
            for (var i = 0; i + 2 < corners.Length; i += 3)
            {
                // A primitive counts corners from its own first vertex, and first moves them into
                // the shared array. After 100 earlier vertices, the corners 0, 1, 2 become 100,
                // 102, 101.
                indices[indexEnd++] = first + corners[i];
                indices[indexEnd++] = first + corners[i + 2];
                indices[indexEnd++] = first + corners[i + 1];
            }

            sections.Add(new MeshSection(start, indexEnd - start));
            // Zip stops at the shorter list, so targets without a name are passed over.
            foreach (var (target, shape) in primitive.List("targets").Zip(shapes))
            {
                var offsets = file.Values<Vector3>(target.Int("POSITION"));
                for (var i = 0; i < Math.Min(offsets.Length, vertexEnd - first); i++)
                {
                    // A shape lists only the vertices that it moves.
                    if (offsets[i] != Vector3.Zero)
                    {
                        shape.Vertices.Add(first + i);
                        shape.Offsets.Add(Mirror.Of(offsets[i]));
                    }
                }
            }
        }

        // Only a list of triangles that ends in half a one leaves room.
        Array.Resize(ref indices, indexEnd);
        return new Mesh(vertices, indices, [.. sections])
        {
            Name = mesh.Text("name"),
            BindPoses = bindPoses,
            Shapes = names.Zip(shapes, (name, shape) => new MeshShape(name.ToString(), [.. shape.Vertices], [.. shape.Offsets])).ToArray(),
        };
    }

    /// <returns>How many there are.</returns>
    private static int ReadVertices(GlbFile file, JsonElement attributes, int boneCount, Span<Vertex> vertices)
    {
        // An attribute that is missing has the index −1 and comes back empty; the checks in the
        // loop then choose what stands in for it.
        var positions = file.Values<Vector3>(attributes.Int("POSITION"));
        var normals = file.Values<Vector3>(attributes.Int("NORMAL"));
        var uvs = file.Values<Vector2>(attributes.Int("TEXCOORD_0"));
        // Without bones to point at, joints aren't even read, and the vertices keep their default
        // bones and weights.
        var bones = file.Values<Vector4>(boneCount > 0 ? attributes.Int("JOINTS_0") : -1);
        var weights = file.Values<Vector4>(attributes.Int("WEIGHTS_0"));
        var colours = file.Values<float>(attributes.Int("COLOR_0"));
        // Colours come with three or four channels, so they are read as loose floats and stepped
        // through by this width. Three channels get an alpha of 1.
        var channels = colours.IsEmpty ? 0 : file.Width(attributes.Int("COLOR_0"));
        for (var i = 0; i < positions.Length; i++)
        {
            var vertex = new Vertex(Mirror.Of(positions[i]), normals.IsEmpty ? Vector3.UnitY : Mirror.Of(normals[i]));
            if (channels > 0)
            {
                var colour = colours[(i * channels)..];
                vertex.Colour = new Vector4(colour[0], colour[1], colour[2], channels == 4 ? colour[3] : 1f);
            }

            if (!uvs.IsEmpty)
            {
                // glTF counts v from the top row; this counts it from the bottom, so 0.25 becomes
                // 0.75.
                vertex.Uv = uvs[i] with { Y = 1f - uvs[i].Y };
            }

            // Bone numbers are capped at the last bone, so that they stay within the bind poses.
            // Weights go from 0–1 to whole bytes: 0.2 becomes 51.
            if (!bones.IsEmpty)
            {
                (vertex.Bones, vertex.Weights) =
                    (Pack(Vector4.Min(bones[i], new Vector4(boneCount - 1))), Pack(Vector4.Round(weights[i] * 255f)));
            }

            vertices[i] = vertex;
        }

        return positions.Length;
    }

    /// <summary>
    /// X goes into the lowest byte: (1, 2, 3, 4) gives 0x04030201. Each part must lie within 0 to
    /// 255, or it spills into its neighbour's bits.
    /// </summary>
    private static uint Pack(Vector4 bytes) => (uint)bytes.X | ((uint)bytes.Y << 8) | ((uint)bytes.Z << 16) | ((uint)bytes.W << 24);
}
