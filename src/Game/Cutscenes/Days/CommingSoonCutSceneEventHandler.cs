using Game.Character;

namespace Game.Cutscenes.Days;

/// <summary>Stands behind the last released day: a scene for the home screen, with no clip to start and nothing to say.</summary>
public sealed class CommingSoonCutSceneEventHandler : CutSceneEventHandler
{
    public SceneObject? White;
    public SceneObject? Black;

    public override void GetMainCharcter() => HeroBodies.ShowStored(White, Black);

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart("ComingSoon");
    }

    protected override void OnWake() => HideContent();
}
