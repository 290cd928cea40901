namespace Game.Character;

public sealed class PlayerCharacterController : Component
{
}
