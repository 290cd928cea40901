/*
 * Copies a fighter's picture, name and health onto a card at the moment of the call; it listens to
 * no events, so EnemyLineUp calls it again each frame.
 */
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Hud;

/// <summary>An enemy's card on the battle screen.</summary>
public sealed class TargetCrewMemberButton : Component
{
    public required Button button;
    public required Picture characterImage;
    public required Picture healthFillImage;
    public required Label nameText;

    public void UpdateUIElement(CrewMember member)
    {
        characterImage.Sprite = member.characterImage;
        healthFillImage.FillAmount = member.HealthShare;
        nameText.Text = member.characterName;
    }
}
