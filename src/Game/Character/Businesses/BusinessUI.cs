/*
 * Writes one business's figures into its row and switches between the row's three faces.
 * UpdateUnlockUI settles the overlays, the unlock button and its caption in one go. The small
 * setters check nothing, so a caller that uses them singly has to keep the faces consistent.
 * Income, level, name and upgrade price are set separately.
 */
using Game.Character.Screens;

namespace Game.Character.Businesses;

/// <summary>One row of the business screen. It has a face for each state: before its day, for sale, and running.</summary>
public sealed class BusinessUI : Component
{
    public required Picture iconImage;
    public required Picture ReadytoUnlockImage;
    public required Label nameText;
    public required Label readytoUnlockBNameText;
    public required Label lockBNameText;
    public required Label incomeText;
    public required Label levelText;
    public required Label unlockDayText;
    public required Button upgradeButton;
    public required Label upgradeButtonText;
    public required Button unlockButton;
    public required Label unlockButtonText;
    public required SceneObject readyTOUnlockOverlay;
    public required SceneObject lockedOverlay;
    public required SceneObject unlockOverlay;

    /// <summary>The income again, on the face that sells it.</summary>
    public required Label promisedIncomeText;

    public Colour disabledTextColor = new(0.5f, 0.5f, 0.5f);
    public Colour normalTextColor = Colour.White;

    public static string FormatPrice(double price) => Figures.Whole(price);

    public void SetIcon(Sprite? icon) => iconImage.Sprite = ReadytoUnlockImage.Sprite = icon;

    /// <summary>
    /// Each face has a name label of its own, so all three are written and a change of face needs
    /// no new text.
    /// </summary>
    public void SetName(string name) => nameText.Text = readytoUnlockBNameText.Text = lockBNameText.Text = name;

    public void SetIncome(string text) => incomeText.Text = promisedIncomeText.Text = text;

    public void SetLevel(string text) => levelText.Text = text;

    public void SetUnlockDay(string text) => unlockDayText.Text = text;

    public void SetLockedOverlay(bool show) => lockedOverlay.SetActive(show);

    public void SetReadyToUnlockOverlay(bool show) => readyTOUnlockOverlay.SetActive(show);

    public void SetUnlockOverlay(bool show) => unlockOverlay.SetActive(show);

    public void SetUpgradeInteractable(bool value) => upgradeButton.Interactable = value;

    public void SetUnlockInteractable(bool value) => unlockButton.Interactable = value;

    public void ShowUnlockButton(bool show) => unlockButton.Owner.SetActive(show);

    public void ShowUpgradeButton(bool show) => upgradeButton.Owner.SetActive(show);

    public void SetUpgradeButtonPrice(double price) => upgradeButtonText.Text = FormatPrice(price);

    public void SetUnlockButtonPrice(double price) => unlockButtonText.Text = FormatPrice(price);

    /// <summary>
    /// Shares its label with SetUnlockButtonPrice and SetUnlockedState, so whichever is called last
    /// decides the caption.
    /// </summary>
    public void SetUnlocksOnDay(int day) => unlockButtonText.Text = BusinessTexts.UnlocksOnDay(day);

    /// <summary>False leaves the button as it is.</summary>
    public void SetUnlockedState(bool isUnlocked)
    {
        if (isUnlocked)
        {
            unlockButtonText.Text = BusinessTexts.Unlocked;
            SetUnlockInteractable(false);
        }
    }

    /// <summary>
    /// Changes the colour only; whether a button can be pressed is set separately.
    /// </summary>
    public void SetTextColor(Label label, bool enabled) => label.Colour = enabled ? normalTextColor : disabledTextColor;

    public void UpdateUnlockUI(double unlockPrice, bool lockedByDay, int unlockDay, bool isUnlocked, bool canAfford)
    {
        // Being bought outranks the day: with isUnlocked and lockedByDay both true, only the
        // running face shows. Exactly one of the three overlays is on after these calls.
        var isForSale = !isUnlocked && !lockedByDay;
        SetLockedOverlay(!isUnlocked && lockedByDay);
        SetReadyToUnlockOverlay(isForSale);
        SetUnlockOverlay(isUnlocked);
        ShowUnlockButton(true);
        // For a price of 500 that the player cannot afford, the sale face and the price still
        // show, but the button is dead.
        SetUnlockInteractable(isForSale && canAfford);
        if (isUnlocked)
        {
            SetUnlockedState(true);
        }
        else if (lockedByDay)
        {
            SetUnlocksOnDay(unlockDay);
        }
        else
        {
            SetUnlockButtonPrice(unlockPrice);
        }
    }

    /// <summary>The picture jumps when money has gone into it.</summary>
    public void Cheer()
    {
        // Without the kill and the reset, a second cheer during the first would start from a
        // swollen picture and could leave it at the wrong size.
        Tweens.Kill(iconImage.Placement);
        iconImage.Placement.LocalScale = Vector3.One;
        // Runs on real time, so the jump also plays while the game clock stands still.
        iconImage.Placement.PunchScale(new Vector3(0.3f), 0.5f).Clock(ClockKind.Real);
    }
}
