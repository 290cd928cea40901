namespace Game.Character.Outfits;

// Stand-in
/// <summary>Each body wears its own clothes, so there is no outfit to move to another rig.</summary>
public sealed class OutfitSkinMeshs : Component
{
    public void SetRootParent(Placement? root) { }
}
