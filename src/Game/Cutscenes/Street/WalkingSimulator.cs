namespace Game.Cutscenes.Street;

public sealed class WalkingSimulator : Component
{
    [NotAuthored]
    public Action? OnInitialized;

    public void Initialize() { }

    public void Exit() { }
}
