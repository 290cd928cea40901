namespace Game.Character.Outfits;

// Stand-in
/// <summary>There is no closet to hang an outfit in.</summary>
public sealed class CharacterCustomizerManager
{
    public static CharacterCustomizerManager? Instance => Session.State<CharacterCustomizerManager>();

    public bool GrantOutfit(int id, bool equip) => false;
}
