namespace Game.Character;

/// <summary>The body switch of the army story's hero. Before the hero's set-up it leaves both bodies as they are.</summary>
public sealed class NewFramewrightScript : Component
{
    public SceneObject? White;
    public SceneObject? Black;

    public void GetMainCharcter() => HeroBodies.ShowStored(White, Black);

    protected override void OnWake() => GetMainCharcter();
}
