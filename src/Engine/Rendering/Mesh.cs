namespace Engine.Rendering;

/// <summary>The run of indices that one material slot draws.</summary>
public readonly record struct MeshSection(int Start, int Count);

/// <summary>A named deformation: the vertices that it moves, and how far at weight 1.</summary>
public sealed record MeshShape(string Name, int[] Vertices, Vector3[] Offsets);

/// <summary>Triangles, whose fronts are seen clockwise. Imported with a <see cref="Model"/>, or made at run time.</summary>
public sealed class Mesh : Asset
{
    /// <summary>The most bones that one mesh can follow.</summary>
    public const int MostBones = 64;

    private PackableArray<Vertex> _vertices = new([]);
    private PackableArray<int> _indices = new([]);
    private MeshSection[] _sections = [];
    private Bounds[]? _boneBounds;
    private Vector3[]? _restPositions;

    public Mesh(Vertex[] vertices, int[] indices, MeshSection[]? sections = null) => Set(vertices, indices, sections);

    public int VertexCount => _vertices.Length;

    public int IndexCount => _indices.Length;

    public override long MemorySize => _vertices.KeptBytes + _indices.KeptBytes;

    public ReadOnlySpan<MeshSection> Sections => _sections;

    public IReadOnlyList<MeshShape> Shapes { get; init; } = [];

    /// <summary>For each bone, the way from the mesh's space into the bone's at rest. Empty for a rigid mesh.</summary>
    public Matrix4x4[] BindPoses { get; init; } = [];

    /// <summary>The same thing in fewer triangles, with the same bones, shapes and sections. Drawn where it is small on screen.</summary>
    public Mesh? LightTwin { get; set; }

    public Bounds Bounds { get; private set; }

    /// <summary>Rises with each <see cref="Set"/>.</summary>
    internal int Version { get; private set; }

    /// <summary>The copy on the graphics card, made when the mesh is first drawn.</summary>
    internal IDisposable? Uploaded { get; set; }

    /// <summary>For each bone, the box around the vertices that it moves; <see cref="Bounds.Empty"/> if it moves none.</summary>
    internal Bounds[] BoneBounds => _boneBounds ??= MeasureBones();

    /// <summary>An imported mesh unpacks them for each call: not for loops or frames.</summary>
    public ReadOnlySpan<Vertex> ReadVertices() => _vertices.Read();

    /// <inheritdoc cref="ReadVertices"/>
    public ReadOnlySpan<int> ReadIndices() => _indices.Read();

    /// <summary>Replaces the triangles; the mesh keeps the arrays. Without sections, all of it is one.</summary>
    public void Set(Vertex[] vertices, int[] indices, MeshSection[]? sections = null)
    {
        sections ??= [new MeshSection(0, indices.Length)];
        if (indices.AsSpan().ContainsAnyExceptInRange(0, vertices.Length - 1)
            || (vertices.Length == 0 && indices.Length > 0)
            || Array.Exists(sections, section => section.Start < 0 || section.Count < 0 || section.Count > indices.Length - section.Start))
        {
            throw new ArgumentException("A triangle or section lies outside the mesh.", nameof(indices));
        }

        var bounds = vertices.Length == 0 ? default : Bounds.Empty;
        foreach (ref readonly var vertex in vertices.AsSpan())
        {
            bounds = bounds.With(vertex.Position);
        }

        _vertices = new(vertices);
        _indices = new(indices);
        _sections = sections;
        Bounds = bounds;
        _boneBounds = null;
        _restPositions = null;
        Version++;
    }

    /// <summary>The number of a shape, or −1.</summary>
    public int ShapeIndex(string name)
    {
        for (var i = 0; i < Shapes.Count; i++)
        {
            if (Shapes[i].Name == name)
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>Writes the vertices' places with the weighted shapes added. A shape without weight costs nothing.</summary>
    public void Deform(ReadOnlySpan<float> weights, Span<Vector3> positions)
    {
        (_restPositions ?? KeepRest(ReadVertices())).CopyTo(positions);
        for (var s = 0; s < Math.Min(weights.Length, Shapes.Count); s++)
        {
            var (_, moved, offsets) = Shapes[s];
            for (var i = 0; weights[s] != 0f && i < moved.Length; i++)
            {
                positions[moved[i]] += offsets[i] * weights[s];
            }
        }
    }

    /// <summary>Notes the places that shapes are added to, while the vertices are at hand.</summary>
    internal Vector3[] KeepRest(ReadOnlySpan<Vertex> vertices)
    {
        var positions = new Vector3[vertices.Length];
        for (var i = 0; i < vertices.Length; i++)
        {
            positions[i] = vertices[i].Position;
        }

        return _restPositions = positions;
    }

    /// <summary>Compresses the triangles, which the graphics card needs only once. Any thread.</summary>
    internal void Pack()
    {
        _boneBounds ??= MeasureBones();
        _vertices.Pack();
        _indices.Pack();
    }

    protected override void OnDestroyed()
    {
        Uploaded?.Dispose();
        Uploaded = null;
    }

    private Bounds[] MeasureBones()
    {
        var boxes = new Bounds[BindPoses.Length];
        Array.Fill(boxes, Bounds.Empty);
        foreach (ref readonly var vertex in ReadVertices())
        {
            for (var shift = 0; shift < 32; shift += 8)
            {
                var bone = (byte)(vertex.Bones >> shift);
                if ((byte)(vertex.Weights >> shift) > 0 && bone < boxes.Length)
                {
                    boxes[bone] = boxes[bone].With(vertex.Position);
                }
            }
        }

        return boxes;
    }
}
