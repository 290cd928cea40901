/*
 * Adds the outfit picker, and a clothing database and camera that may be null.
 */
using Game.Character.Outfits;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required OutfitPicker outfitPicker;
    public ClothingItem_SO? ClothingItemDatabase;
    public VirtualCamera? customizationCamera;
}
