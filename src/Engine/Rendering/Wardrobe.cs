using Engine.Animation;

namespace Engine.Rendering;

/// <summary>Dresses a person in outfit, hair and hat models, which are bound to the person's bones by name.</summary>
public sealed class Wardrobe : Component
{
    private const string SkinPrefix = "Body_";
    private const string Hat = "HatMesh";
    private const string UnderHat = "underHat";

    /// <summary>Put on when the person wakes.</summary>
    public List<Model?> Wears { get; set; } = [];

    /// <summary>Each mesh of the garment takes the place of the person's mesh of that name, and shows the person's skin.</summary>
    public void PutOn(Model garment)
    {
        var own = Owner.AllInChildren<SkinnedRenderer>(inactive: true);
        var skin = own.SelectMany(renderer => renderer.Materials).FirstOrDefault(IsSkin);
        var built = garment.Build();
        foreach (var piece in built.AllInChildren<SkinnedRenderer>())
        {
            Things.DestroyNow(Placement.Find(piece.Name)?.Owner);
            Placement.FindBelow(piece.Name)?.Owner.SetActive(false);
            piece.Rebind(Placement);
            piece.Materials = Array.ConvertAll(piece.Materials, material => IsSkin(material) ? skin ?? material : material);
            piece.Owner.Layer = Owner.Layer;
            piece.Placement.SetParent(Placement);
        }

        Things.DestroyNow(built);
        Settle();
    }

    /// <summary>Takes off what was put on as "OutfitMesh", "HairMesh" or "HatMesh"; the person's own comes back.</summary>
    public void TakeOff(string meshName)
    {
        Things.DestroyNow(Placement.Find(meshName)?.Owner);
        Placement.FindBelow(meshName)?.Owner.SetActive(true);
        Settle();
    }

    protected internal override void OnWake()
    {
        // A clone of a dressed person has the clothes already.
        var waiting = Wears;
        Wears = [];
        foreach (var garment in waiting.OfType<Model>())
        {
            PutOn(garment);
        }
    }

    private static bool IsSkin(Material? material) => material?.Name.StartsWith(SkinPrefix, StringComparison.Ordinal) ?? false;

    private void Settle()
    {
        var hatWasPutOn = Placement.Find(Hat) != null;
        foreach (var renderer in Owner.AllInChildren<SkinnedRenderer>(inactive: true))
        {
            renderer.SetShape(UnderHat, hatWasPutOn ? 1f : 0f);
        }

        Owner.Get<Face>()?.FindMeshes();
    }
}
