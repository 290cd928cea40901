namespace Game.Cutscenes;

public class CutSceneEventHandler : Component
{
}
