namespace Game.StandIns;

/// <summary>Without a closet, a change of body type only has to be announced: every hero listens.</summary>
public static class CharacterCustomizerController
{
    public static void ApplyBodyTypeToAll() => ScriptRegistry.Instance?.characterSelectionHandler.Alive()?.LoadSelection();
}

/// <summary>Each body wears its own clothes, so there is no outfit to move to another rig.</summary>
public sealed class OutfitSkinMeshs : Component
{
    public void SetRootParent(Placement? root) { }
}
