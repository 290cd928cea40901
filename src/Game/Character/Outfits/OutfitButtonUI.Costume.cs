/*
 * Sells and equips one costume from its card in the trunk. CharacterCustomizationHandler fills the
 * card with UpdateButton and then binds it with SetButtonEvents, which also sets the _outfit that
 * OnRVComplete unlocks. Gems and video both end in OnRVComplete, and from there PutOn has the
 * trunk redraw its cards.
 */
using Game.Analytics;
using Game.Base.Sound;
using Game.Character.Outfits.Costumes;
using Game.Character.Screens;
using Game.DayPlay.Stats;
using Game.Economy.Ads;
using Game.Shell;

namespace Game.Character.Outfits;

// In the costume trunk a card does its own selling.
public sealed partial class OutfitButtonUI
{
    private const string VideoPlacement = "outfitpurchase";

    public LocalisedText outfitEquipTextString = LocalisedText.Empty;
    public LocalisedText outfitEquipedTextString = LocalisedText.Empty;

    /// <summary>Shown with the buy button.</summary>
    public SceneObject? videoButton;

    private OutfitData _outfit = new();

    [NotAuthored]
    public CharacterCustomizationHandler? customizationHandler { get; set; }

    public void UpdateButton(OutfitData outfit)
    {
        var isWorn = outfit is { isLocked: false, isEquipped: true };
        ShowState(!outfit.isLocked, isWorn, isWorn ? outfitEquipedTextString : outfitEquipTextString);
        videoButton.Alive()?.SetActive(outfit.isLocked);
        outfitNameText.Text = outfit.title.Get();
        outfitCostText.Text = Figures.Whole(outfit.unlockCost);
        // Without a stored body, the icon already on the card stays.
        outfitIconImage.Sprite = HeroBodies.Stored switch
        {
            BodyType.AFRICAN => outfit.outfitIcon_african,
            BodyType.CAUCASIAN => outfit.outfitIcon_caucasian,
            _ => outfitIconImage.Sprite,
        };
    }

    public void SetButtonEvents(OutfitData outfit)
    {
        _outfit = outfit;
        // UpdatButtonUI binds the cards again after each equip; without this clearing, handlers
        // would pile up and one click would run several.
        buyButton.Click.RemoveAll();
        buyButton.Click.Add(() => HandleLockedOutfit(outfit));
        equipButton.Click.RemoveAll();
        equipButton.Click.Add(() => HandleUnlockedOutfit(outfit));
    }

    /// <summary>Buys it with gems.</summary>
    public void HandleLockedOutfit(OutfitData outfit)
    {
        UiClickFeedback.Click();
        var gems = Counters.Of(StatId.Gems);
        // A price of 50 is refused at 49 gems and paid at 50, leaving 0.
        if (gems.currentValue < outfit.unlockCost)
        {
            ScriptRegistry.Current.rewardedVideoPanel.ShowDiamondIAP();
        }
        else if (outfit.isLocked)
        {
            gems.UpdateUIElement(-outfit.unlockCost);
            gems.SaveData();
            OnRVComplete();
        }
    }

    public void HandleUnlockedOutfit(OutfitData outfit)
    {
        UiClickFeedback.Click();
        PutOn(outfit);
    }

    public void OnClickRv()
    {
        UiClickFeedback.Click();
        VXSDKAdsManager.instance.ShowRewardAd(OnRVComplete, VideoPlacement);
    }

    /// <summary>The costume is paid for, in either way.</summary>
    public void OnRVComplete()
    {
        _outfit.Unlock();
        PutOn(_outfit);
        customizationHandler.Alive()?.room.Celebrate();
        // A costume named Knight is reported as outfit:knight_unlocked.
        AnalyticsEvents.instance.RuravUniqueEvent($"outfit:{_outfit.outfitName.ToLowerInvariant()}_unlocked");
    }

    /// <summary>
    /// The old costume must be cleared first, since Equip does nothing while isEquipped is true.
    /// The redraw comes last because it reads the keys that Equip writes.
    /// </summary>
    private void PutOn(OutfitData outfit)
    {
        var trunk = customizationHandler.Alive();
        trunk?.ToggleEquiped(false);
        outfit.Equip();
        trunk?.OnEquip(outfit);
        trunk?.UpdatButtonUI();
    }
}
