namespace Game.Cutscenes.Street;

public sealed class WalkingSimulator : Component
{
}
