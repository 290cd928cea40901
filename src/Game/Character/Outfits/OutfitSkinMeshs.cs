using Game.Character.SetUp;

namespace Game.Character.Outfits;

/// <summary>On a garment, which was made on a copy of the hero's skeleton: moves it to his, and gives it his skin.</summary>
public sealed class OutfitSkinMeshs : Component
{
    private static readonly string[] SkinNames = ["Body_Pale", "Body_Dark"];

    public Material? whiteMat;
    public Material? blackMat;
    public List<SkinnedRenderer?> childSkinMesh = [];

    private IEnumerable<SkinnedRenderer> Meshes => childSkinMesh.Select(Things.Alive).OfType<SkinnedRenderer>();

    /// <summary>Only active bones count, so of two bodies under the root the garment follows the one that shows.</summary>
    public void SetRootParent(Placement? root)
    {
        if (root == null)
        {
            EngineLog.Warning($"[OutfitSkinMeshs] '{Name}' asked to re-bind to a null root -- skipping.");
            return;
        }

        var bones = new Dictionary<string, Placement>();
        Collect(root, bones);
        foreach (var mesh in Meshes)
        {
            mesh.Bones = Array.ConvertAll(mesh.Bones, bone => bone == null ? null : bones.GetValueOrDefault(bone.Name, bone));
        }

        SetSkinMeshtone();
    }

    public void SetSkinMeshtone()
    {
        var skin = CharacterSelectionHandler.SelectedBodyType == BodyType.AFRICAN ? blackMat : whiteMat;
        foreach (var mesh in Meshes)
        {
            mesh.Materials = Array.ConvertAll(mesh.Materials, material => IsSkin(material) ? skin : material);
        }
    }

    private static bool IsSkin(Material? material) =>
        material != null && Array.Exists(SkinNames, name => material.Name.StartsWith(name, StringComparison.Ordinal));

    private static void Collect(Placement node, Dictionary<string, Placement> bones)
    {
        bones.TryAdd(node.Name, node);
        foreach (var child in node.Children.Where(static child => child.Owner.ActiveSelf))
        {
            Collect(child, bones);
        }
    }
}
