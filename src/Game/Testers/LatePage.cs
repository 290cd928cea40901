namespace Game.Testers;

/// <summary>Loads its page when it is first shown, so that no player's start pays for what only testers open.</summary>
public sealed class LatePage : Component
{
    public ContentRef<SceneObject> page = new();

    protected override void OnWake() => ContentSystem.Spawn(page, Placement).Task.Forget();
}
