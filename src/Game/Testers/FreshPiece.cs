namespace Game.Testers;

/// <summary>Makes its piece anew at each press, since some pieces end by destroying themselves.</summary>
public sealed class FreshPiece : Component
{
    public ContentRef<SceneObject> piece = new();

    public void Make() => ContentSystem.Spawn(piece, Placement).Task.Forget();
}
