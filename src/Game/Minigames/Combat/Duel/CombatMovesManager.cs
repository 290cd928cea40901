namespace Game.Minigames.Combat.Duel;

/// <summary>Holds nothing: moves lie with the panels that show them.</summary>
public static class CombatMovesManager
{
    /// <summary>A finishing move. Unlocking it is not saved.</summary>
    public sealed class CombatMove
    {
        public Sprite? Sprite;
        public bool unlocked;

        /// <summary>Its name in English, and the key of that in the table "Moves".</summary>
        public string id = "";

        public string animation_id = "";
        public string reactionAnimationId = "";

        public string Title => new LocalisedText("Moves", id).TryGet(out var title) ? title : id;
    }
}
