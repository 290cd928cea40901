namespace Game.Character;

public sealed class CharacterSelectionHandler : Component
{
}
