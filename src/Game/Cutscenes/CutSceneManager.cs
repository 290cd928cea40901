namespace Game.Cutscenes;

public sealed class CutSceneManager : Component
{
}
