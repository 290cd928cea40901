/*
 * Turns the bytes of a .glb into a Model, for an asset through Import or for a downloaded file
 * through ReadDownload. Both share one path: a GlbFile is opened over the bytes, materials are
 * read first, then nodes with their meshes, then the tree is checked, and clips come last because
 * they are read against the nodes. Import goes on to pair light twins and hand the meshes to
 * MeshPacking; ReadDownload instead applies its limits and empties the events of the clips.
 */
using System.Text.Json;

namespace Engine.Rendering.Import;

/// <summary>Reads binary glTF with vertex colours. The meshes of a "…_light" file beside it become the light twins.</summary>
[AssetImporter(".glb")]
internal sealed class ModelImporter : IAssetImporter
{
    public const string TwinSuffix = "_light";

    /// <summary>What a node or a material of its own will weigh, roughly, in the file's allowance of numbers.</summary>
    private const long NumbersForAnObject = 256;

    private const long LargestDownload = 64 << 20;
    private const int MostNodesOfDownload = 2000;
    private const int MostTrianglesOfDownload = 500_000;

    /// <summary>A few bytes can hang one mesh on thousands of nodes, or name methods for clips to call. Neither gets through.</summary>
    public static Model ReadDownload(string path)
    {
        // Asked of the file system before the bytes are read, so that an oversized file never gets
        // into memory.
        if (new FileInfo(path).Length > LargestDownload)
        {
            throw new InvalidDataException($"It is larger than {LargestDownload >> 20} MB.");
        }

        var model = Read(File.ReadAllBytes(path));
        // Bulk counts a mesh again for each node that carries it: 1,000 triangles on 600 nodes are
        // 600,000 and are refused, though the file holds them once.
        if (model.Bulk is { Nodes: > MostNodesOfDownload } or { Triangles: > MostTrianglesOfDownload })
        {
            throw new InvalidDataException($"It has more than {MostNodesOfDownload} nodes or {MostTrianglesOfDownload} triangles.");
        }

        foreach (var clip in model.Clips)
        {
            clip.Events = [];
        }

        return model;
    }

    public Asset Import(AssetFile file)
    {
        var model = Read(file.ReadAllBytes());
        if (Assets.Find(file.Address + TwinSuffix + file.Extension) is { } twinFile)
        {
            var twins = Read(twinFile.ReadAllBytes()).Meshes;
            foreach (var mesh in model.Meshes)
            {
                // Stays null if no twin fits.
                mesh.LightTwin = twins.FirstOrDefault(twin => CanStandIn(twin, mesh));
            }
        }

        foreach (var mesh in model.Meshes)
        {
            MeshPacking.Current.Add(mesh);
        }

        return model;
    }

    /// <summary>
    /// A twin is drawn with the same material slots, bones and shape weights, which go by number,
    /// so the counts must agree and the shapes must have the same names in the same order.
    /// </summary>
    private static bool CanStandIn(Mesh twin, Mesh mesh) => twin.Name == mesh.Name
        && twin.Sections.Length == mesh.Sections.Length
        && twin.BindPoses.Length == mesh.BindPoses.Length
        && twin.Shapes.Select(shape => shape.Name).SequenceEqual(mesh.Shapes.Select(shape => shape.Name));

    private static Model Read(byte[] bytes)
    {
        try
        {
            using var file = new GlbFile(bytes);
            return Read(file);
        }
        catch (Exception failure) when (failure is IndexOutOfRangeException or ArgumentOutOfRangeException or OverflowException)
        {
            // Numbers from the file serve as indices without a check at each use; a wrong one
            // surfaces as one of these exceptions and is reported as a faulty file.
            throw GlbFile.NamesWhatItLacks(failure);
        }
    }

    private static Model Read(GlbFile file)
    {
        var materials = Array.ConvertAll(file.Root.List("materials"), ReadMaterial);
        var meshSources = file.Root.List("meshes");
        var skins = file.Root.List("skins");
        var meshes = new Mesh?[meshSources.Length];
        var nodes = Array.ConvertAll(file.Root.List("nodes"), element =>
        {
            file.Reserve(NumbersForAnObject);
            var node = ReadNode(element);
            var number = element.Int("mesh");
            if (number < 0)
            {
                return node;
            }

            var skin = element.Has("skin") ? skins[element.Int("skin")] : default;
            var parts = meshSources[number].List("primitives");
            var bones = skin.Ints("joints");
            // Charged for each node, even if the mesh is shared, since each gets its own arrays: 3
            // parts and 20 bones take 3 × 256 + 20 = 788.
            file.Reserve((parts.Length * NumbersForAnObject) + bones.Length);
            // A mesh is read for the first node that names it, with that node's bind poses, and
            // later nodes share it. A part whose material number is out of range gets a new
            // default material.
            return node with
            {
                Mesh = meshes[number] ??= MeshReader.Read(file, meshSources[number], ReadBindPoses(file, skin)),
                Materials = Array.ConvertAll(parts, part => materials.ElementAtOrDefault(part.Int("material")) ?? new()),
                Bones = bones,
            };
        });
        NodeTree.Check(nodes);
        var clips = Array.ConvertAll(file.Root.List("animations"), animation => ClipReader.Read(file, animation, nodes));
        // Meshes that no node names were never read; their slots are null and drop out here.
        return new Model(nodes, [.. meshes.OfType<Mesh>()], materials, clips);
    }

    private static Matrix4x4[] ReadBindPoses(GlbFile file, JsonElement skin)
    {
        var poses = file.Values<Matrix4x4>(skin.Int("inverseBindMatrices")).ToArray();
        return poses.Length <= Mesh.MostBones
            ? Array.ConvertAll(poses, Mirror.Of)
            : throw new InvalidDataException($"A mesh has {poses.Length} bones; {Mesh.MostBones} are the most.");
    }

    private static ModelNode ReadNode(JsonElement node)
    {
        // Only the separate values are read below, so a matrix would be lost without notice.
        if (node.Has("matrix"))
        {
            throw new InvalidDataException($"The node \"{node.Text("name")}\" has a matrix; export translation, rotation and scale.");
        }

        var extras = node.Member("extras");
        return new ModelNode(
            node.Text("name"),
            Mirror.Of(new Vector3(node.Floats("translation", 0, 0, 0))),
            Mirror.Of(new Vector4(node.Floats("rotation", 0, 0, 0, 1)).AsQuaternion()),
            new Vector3(node.Floats("scale", 1, 1, 1)),
            node.Ints("children"))
        {
            // The range decides whether there is a lamp; a colour or power alone makes none.
            Lamp = extras.Has("range")
                ? (Colour.FromHex(extras.Text("color")), extras.Number("power", 1f), extras.Number("range"), extras.Number("glow", 0.7f))
                : null,
            Shadow = extras.Has("shadow") ? new Vector2(extras.Floats("shadow", 1, 1)) : null,
            Lens = extras.Has("fov") ? (extras.Number("fov"), extras.Number("aspect", Camera.StageAspect)) : null,
        };
    }

    private static Material ReadMaterial(JsonElement source)
    {
        var name = source.Text("name");
        var colour = source.Member("pbrMetallicRoughness").Floats("baseColorFactor", 1, 1, 1, 1);
        // Numbers is added to, not replaced, so the values that Surface, Glow and TwoSided put
        // there remain. Alpha is no light value and skips Display.
        return new Material
        {
            Name = name,
            Colour = new Colour(Display(colour[0]), Display(colour[1]), Display(colour[2]), colour[3]),
            Surface = source.Text("alphaMode") == "BLEND" ? Surface.Transparent : Surface.Opaque,
            Glow = name is "Light" or "Screen" or "Window_Lit" or "Window_Shop" ? 1f : 0f,
            TwoSided = source.Flag("doubleSided") || name is "Face" or "Hair" or "Glass"
                || name.StartsWith("Body_", StringComparison.Ordinal),
            Numbers =
            {
                [ShaderNames.Window] = name == "Window_Shop" ? 2f : name.StartsWith("Window_", StringComparison.Ordinal) ? 1f : 0f,
            },
        };
    }

    /// <summary>
    /// Linear light to sRGB, as the factors in glTF are linear: 0.5 becomes about 0.735.
    /// </summary>
    private static float Display(float linear) => linear <= 0.0031308f ? linear * 12.92f : (1.055f * MathF.Pow(linear, 1f / 2.4f)) - 0.055f;
}
