namespace Game.Minigames.Combat.Crew;

/// <summary>The card of somebody who can be hired.</summary>
public sealed class CharacterSelectionUIE : Component
{
    public required Picture progileImage;

    /// <summary>Holds the name under which the roster has them.</summary>
    public required Label nameText;

    public required Label healthText;
    public required Label cashText;
    public required Label powerText;
    public required Label repText;

    public void CopyFrom(CharacterSelectionUIE card)
    {
        progileImage.Sprite = card.progileImage.Sprite;
        nameText.Text = card.nameText.Text;
        healthText.Text = card.healthText.Text;
        cashText.Text = card.cashText.Text;
        powerText.Text = card.powerText.Text;
        repText.Text = card.repText.Text;
    }
}
