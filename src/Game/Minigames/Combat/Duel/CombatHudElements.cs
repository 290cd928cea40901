using Game.Base.Panels;

namespace Game.Minigames.Combat.Duel;

/// <summary>A health marker that follows a fighter on the screen, and hides while they are behind the camera.</summary>
public sealed class CombatHudElements : Component
{
    public Picture? healthFillImage;

    /// <summary>A child: this object has to stay on to see its target come back.</summary>
    public required UIDialogueElement healthUIElement;

    public Placement? targetToFollow;
    public Vector3 offset = new(0f, 2f, 0f);
    public float maxHealth;

    public void SetTarget(Placement target) => targetToFollow = target;

    public void SetHealthFill(float current) => healthFillImage.Alive()?.FillAmount = Maths.Clamp01(current / maxHealth);

    public void ShowHealth() => healthUIElement.Show();

    public void HideHealth() => healthUIElement.Hide();

    public void OnBattleStart()
    {
        Owner.SetActive(true);
        SetHealthFill(maxHealth);
    }

    public void OnBattleEnd() => Owner.SetActive(false);

    protected override void OnLateFrame()
    {
        if (targetToFollow == null || Cameras.Main is not { } camera)
        {
            return;
        }

        var point = camera.WorldToScreen(targetToFollow.Position + offset);
        healthUIElement.Owner.SetActive(point.Z > 0f);
        if (point.Z > 0f)
        {
            Placement.Position = point with { Z = 0f };
        }
    }
}
