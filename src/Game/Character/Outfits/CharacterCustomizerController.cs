using Game.Shell;

namespace Game.Character.Outfits;

// Stand-in
/// <summary>Without a closet, a change of body type only has to be announced: every hero listens.</summary>
public static class CharacterCustomizerController
{
    public static void ApplyBodyTypeToAll() => ScriptRegistry.Instance?.characterSelectionHandler.Alive()?.LoadSelection();
}
