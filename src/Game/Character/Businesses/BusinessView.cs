using Engine.Particles;

namespace Game.Character.Businesses;

/// <summary>The business screen's page, which is built when it is first opened.</summary>
public sealed class BusinessView : Component
{
    public required Placement businessListParent;
    public required BusinessUI businessUIPrefab;
    public required Label CurrentcashText;
    public required Label totalIncomeText;
    public required Button closeBtn;
    public required ParticleEmitter confetti;

    /// <summary>The lesson dims all rows but the first.</summary>
    public required SceneObject shadowMaskShape;

    public required SceneObject handPointerOnUnlockBtn;
}
