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

    public static string FormatPrice(double price) => Figures.Whole(price);

    public void SetIcon(Sprite? icon) => iconImage.Sprite = ReadytoUnlockImage.Sprite = icon;

    public void SetName(string name) => nameText.Text = readytoUnlockBNameText.Text = lockBNameText.Text = name;

    public void SetIncome(string text) => incomeText.Text = promisedIncomeText.Text = text;

    public void SetLevel(string text) => levelText.Text = text;

    public void SetUnlockDay(string text) => unlockDayText.Text = text;

    public void SetUpgradeButtonPrice(double price) => upgradeButtonText.Text = FormatPrice(price);

    public void SetUpgradeInteractable(bool value) => upgradeButton.Interactable = value;

    public void UpdateUnlockUI(double unlockPrice, bool lockedByDay, int unlockDay, bool isUnlocked, bool canAfford)
    {
        var isForSale = !isUnlocked && !lockedByDay;
        lockedOverlay.SetActive(!isUnlocked && lockedByDay);
        readyTOUnlockOverlay.SetActive(isForSale);
        unlockOverlay.SetActive(isUnlocked);
        unlockButton.Interactable = isForSale && canAfford;
        unlockButtonText.Text = isUnlocked ? BusinessTexts.Unlocked
            : lockedByDay ? BusinessTexts.UnlocksOnDay(unlockDay)
            : FormatPrice(unlockPrice);
    }

    /// <summary>The picture jumps when money has gone into it.</summary>
    public void Cheer()
    {
        Tweens.Kill(iconImage.Placement);
        iconImage.Placement.LocalScale = Vector3.One;
        iconImage.Placement.PunchScale(new Vector3(0.3f), 0.5f).Clock(ClockKind.Real);
    }
}
