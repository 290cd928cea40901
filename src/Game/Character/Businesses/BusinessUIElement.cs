/*
 * Holds the parts of one racket's row and switches its covering graphics. Both Show methods hide
 * the locked graphic, so they lead only onward from the locked state. Prices, buttons and
 * maxLevelBanner are left to whoever holds the row.
 */
namespace Game.Character.Businesses;

/// <summary>The row of one racket on the older business screen.</summary>
public sealed class BusinessUIElement : Component
{
    public required Picture icon;
    public required LocalisedLabel businessTitleText;

    /// <summary>Before its day.</summary>
    public required SceneObject businessLockedGraphic;

    /// <summary>While it is for sale.</summary>
    public required SceneObject tapToUnlockGraphic;

    public required Button unlockButton;
    public required Label unlockButtonText;
    public required Label unlockDayText;
    public required Button upgradeButton;
    public required Label upgradeButtonText;
    public required Label currentIncome;
    public required SceneObject maxLevelBanner;

    public void Describe(LocalisedText title, Sprite? picture)
    {
        businessTitleText.Text = title;
        icon.Sprite = picture;
    }

    public void ShowForSale()
    {
        businessLockedGraphic.SetActive(false);
        tapToUnlockGraphic.SetActive(true);
    }

    /// <summary>
    /// Running has no graphic of its own here: with both covers off, the row itself is seen.
    /// </summary>
    public void ShowRunning()
    {
        businessLockedGraphic.SetActive(false);
        tapToUnlockGraphic.SetActive(false);
    }
}
