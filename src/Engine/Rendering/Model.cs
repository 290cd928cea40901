using Engine.Animation;
using Engine.Rendering.Import;

namespace Engine.Rendering;

/// <summary>
/// An imported model file: a tree of named nodes with meshes, lamps and marks, and clips. "address#name" is one of its clips,
/// materials or meshes. A model with a face is a person, who comes with an animator, a living face and a blob shadow.
/// </summary>
public sealed class Model : Asset, IObjectSource
{
    private readonly ModelNode[] _nodes;
    private readonly Dictionary<string, AnimationClip> _clips = [];

    internal Model(ModelNode[] nodes, Mesh[] meshes, Material[] materials, AnimationClip[] clips)
    {
        _nodes = nodes;
        Meshes = meshes;
        Materials = materials;
        Clips = clips;
        foreach (var clip in clips)
        {
            _clips.TryAdd(clip.Name, clip);
        }
    }

    public IReadOnlyList<Mesh> Meshes { get; }

    public IReadOnlyList<Material> Materials { get; }

    public IReadOnlyList<AnimationClip> Clips { get; }

    public override long MemorySize => Meshes.Sum(mesh => mesh.MemorySize);

    /// <summary>How much there is to keep and to draw once it is built.</summary>
    internal (int Nodes, long Triangles) Bulk => (_nodes.Length, _nodes.Sum(node => (long)(node.Mesh?.IndexCount ?? 0) / 3));

    /// <summary>Reads a download on a worker; takes a path or a <c>file://</c> address. The caller destroys the model.</summary>
    /// <exception cref="InvalidDataException">It is no model, or more than one figure can need.</exception>
    public static Task<Model> LoadFileAsync(string pathOrAddress) => BackgroundWork.Run(() => ModelImporter.ReadDownload(
        pathOrAddress.StartsWith("file://", StringComparison.OrdinalIgnoreCase) ? new Uri(pathOrAddress).LocalPath : pathOrAddress));

    public AnimationClip? FindClip(string name) => _clips.GetValueOrDefault(name);

    public override Asset? Part(string name) => FindClip(name) ?? Materials.Concat<Asset>(Meshes).FirstOrDefault(part => part.Name == name);

    public SceneObject Build()
    {
        var root = SceneObject.Detached(Name);
        var objects = new SceneObject[_nodes.Length];
        var tops = TopNodes();

        // A prop's single top node is the object itself. A person's holds their height, which a document must not overwrite.
        if (tops is [var top] && _nodes[top].IsAtOrigin && !Array.Exists(_nodes, node => node.Bones.Length > 0))
        {
            objects[top] = root;
            tops = _nodes[top].Children;
        }

        Grow(tops, root, objects);
        foreach (var (node, item) in _nodes.Zip(objects))
        {
            Furnish(node, item, objects);
        }

        var isPerson = Meshes.Any(mesh => mesh.ShapeIndex(Face.BlinkShape) >= 0);
        if (isPerson || Clips.Count > 0)
        {
            var animator = root.Add<Animator>();
            (animator.Clips, animator.State) = Clips.Count > 0 ? (this, "") : (null, PoseSource.SharedIdle);
        }

        if (isPerson)
        {
            root.Add<Face>();
            var shadow = root.Add<BlobShadow>();
            shadow.Under = root.Placement.FindBelow("Hips");
            shadow.LeftToes = root.Placement.FindBelow("LeftToes");
            shadow.RightToes = root.Placement.FindBelow("RightToes");
        }

        return root;
    }

    /// <summary>Builds only the nodes and their meshes: no lamp, mark, animator, face or shadow.</summary>
    public void BuildBare(SceneObject parent)
    {
        var objects = new SceneObject[_nodes.Length];
        Grow(TopNodes(), parent, objects);
        foreach (var (node, item) in _nodes.Zip(objects))
        {
            Furnish(node with { Lamp = null, Shadow = null, Lens = null }, item, objects);
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var mesh in Meshes)
        {
            Things.DestroyNow(mesh.LightTwin);
            Things.DestroyNow(mesh);
        }
    }

    private int[] TopNodes() => [.. Enumerable.Range(0, _nodes.Length).Except(_nodes.SelectMany(node => node.Children))];

    private void Grow(int[] numbers, SceneObject parent, SceneObject[] objects)
    {
        foreach (var number in numbers)
        {
            var node = _nodes[number];
            var item = objects[number] = new SceneObject(node.Name, parent.Placement);
            item.Placement.SetLocal(node.Position, node.Rotation, node.Scale);
            Grow(node.Children, item, objects);
        }
    }

    private static void Furnish(ModelNode node, SceneObject item, SceneObject[] objects)
    {
        if (node.Mesh is { } mesh)
        {
            var renderer = node.Bones.Length > 0 || mesh.Shapes.Count > 0 ? item.Add<SkinnedRenderer>() : item.Add<MeshRenderer>();
            renderer.Mesh = mesh;
            renderer.Materials = [.. node.Materials];
            (renderer as SkinnedRenderer)?.Bones = [.. node.Bones.Select(bone => objects[bone].Placement)];
        }

        if (node.Lamp is var (colour, power, range, glow))
        {
            var light = item.Add<Light>();
            light.Colour = colour;
            light.Intensity = power;
            light.Range = range;
            light.Glow = glow;
        }

        if (node.Shadow is { } size)
        {
            item.Add<BlobShadow>().Size = size;
        }

        if (node.Lens is var (fieldOfView, aspect))
        {
            var shot = item.Add<VirtualCamera>();
            shot.On = false;
            shot.FieldOfView = fieldOfView;
            shot.FramedAspect = aspect;
            if (item.Placement.Parent?.Find(node.Name + "Target") is { } target)
            {
                item.Placement.LookAt(target.Position);
            }
        }
    }
}

/// <summary>One node of a <see cref="Model"/>; children and bones are numbers of other nodes.</summary>
internal sealed record ModelNode(string Name, Vector3 Position, Quaternion Rotation, Vector3 Scale, int[] Children)
{
    public Mesh? Mesh { get; init; }

    public Material[] Materials { get; init; } = [];

    public int[] Bones { get; init; } = [];

    public (Colour Colour, float Power, float Range, float Glow)? Lamp { get; init; }

    public (float FieldOfView, float Aspect)? Lens { get; init; }

    public Vector2? Shadow { get; init; }

    public bool IsAtOrigin => Position == Vector3.Zero && Rotation.IsIdentity && Scale == Vector3.One;
}
