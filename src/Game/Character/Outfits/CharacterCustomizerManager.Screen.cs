/*
 * Opens and closes the closet and keeps its list of items. Opening notes how the cash display and
 * milestones stand, loads the record and fills the list a frame later; once the fade ends,
 * OnScreenShown hides what lies behind. Closing puts those displays back, and OnScreenHidden
 * destroys the buttons after the fade. Purchases and equipping happen in the rest of the class,
 * which calls RefreshAllButtons to bring the buttons into line with the record.
 */
using System.Collections;
using Game.Accounts;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character.Screens;
using Game.DayPlay.Chat;
using Game.Economy.Ads;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Character.Outfits;

// The closet's screen and its list.
public sealed partial class CharacterCustomizerManager
{
    private const float OpenSeconds = 0.2f;

    public required SideScreen screen;
    public required LocalisedText outfitEquipTextString;
    public required LocalisedText outfitEquipedTextString;

    /// <summary>
    /// Keyed by item id. Holds only listed items, so a lookup may find nothing.
    /// </summary>
    private readonly Dictionary<int, OutfitButtonUI> _buttons = [];
    private bool cashWasVisibleBeforeOpen;
    private float milestoneAlphaBeforeOpen;

    public static IReadOnlyList<Rurav> StoriesWithoutOutfitDayGate { get; } = [Rurav.Vozaz_Ezovi];

    public bool isCustmisationScreenOpen => screen.IsOpen;

    private static int CurrentDay => RuravPlayerPrefs.CurrentDay;

    /// <summary>
    /// Null while the screen is closed, so an outfit granted from elsewhere skips the dressing
    /// room's reactions.
    /// </summary>
    private ClosetView? OpenView => screen.IsOpen ? screen.View<ClosetView>() : null;

    /// <summary>
    /// The gate also holds when there is no story selection to ask.
    /// </summary>
    public static bool OutfitDayGateApplies() =>
        ScriptRegistry.Instance?.ruravSelection.Alive() is not { } stories || !StoriesWithoutOutfitDayGate.Contains(stories.selectedRurav);

    public void ShowOutfirSelection()
    {
        if (screen.IsOpen)
        {
            return;
        }

        var registry = ScriptRegistry.Current;
        var goals = registry.milestoneManager;
        screen.Open(OpenSeconds);
        UiClickFeedback.Click();
        // Both values are read before OnScreenShown hides the displays, so that closing brings
        // back only what was visible. An opacity of 0 also stands for no milestones or no content,
        // and closing then leaves it alone.
        cashWasVisibleBeforeOpen = registry.cashDisplayer.isVisible;
        milestoneAlphaBeforeOpen = goals.HasMilestones() ? goals.content.Alive()?.Opacity ?? 0f : 0f;
        if (BehindScreen.IsHome)
        {
            SaveGameManager.Current.LoadVariableData();
        }

        screen.View<ClosetView>().Enter();
        // Has to precede the filling of the list, which asks the record which gifts are owned.
        LoadOutfitData();
        StartRoutine(FillList());
        if (!RuravPlayerPrefs.HasKey(HomeKeys.CostumesUnlocked))
        {
            RuravPlayerPrefs.SetInt(HomeKeys.CostumesUnlocked, 1);
            PlayerPrefsTracked.Save();
        }
    }

    public void CloseOutfitSelection()
    {
        // Nothing below runs unless the screen really closed, so a stray call can't restore the
        // displays from old values.
        if (!screen.Close())
        {
            return;
        }

        var registry = ScriptRegistry.Current;
        UiClickFeedback.Click();
        VXSDKAdsManager.instance.ShowBanner(AdPlacement.Home);
        BehindScreen.GiveRoomBack();
        screen.View<ClosetView>().Leave();
        if (cashWasVisibleBeforeOpen)
        {
            registry.cashDisplayer.Show();
        }

        if (milestoneAlphaBeforeOpen > 0f)
        {
            registry.milestoneManager.content.Alive()?.Opacity = milestoneAlphaBeforeOpen;
        }

        CharacterCustomizerController.ApplyBodyTypeToAll();
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
    }

    /// <summary>What is for sale now comes first. Gifts are listed once they are owned.</summary>
    public void LoadOutfitUi()
    {
        // A refill would otherwise leave the earlier buttons in the view beside the new ones.
        ClearDataset();
        var view = screen.View<ClosetView>();
        // The first item is left out: it is the hero's own outfit, which WearOwnClothes puts on.
        // False sorts before true and the sort is stable, so each half keeps the catalogue's
        // order. On day 3 with the gate on, items that unlock at 1, 5 and 2 are listed as 1, 2, 5.
        var listed = database.clothingItems.Skip(1)
            .Where(item => item.paidType == PaidType.Normal || clothPurchaseSaveData.IsPurchased(item.id))
            .OrderBy(IsAhead);
        foreach (var item in listed)
        {
            var button = Things.Clone(view.outfitButtonUIPrefab, view.contentParent);
            button.Owner.Name = Invariant($"Item{item.id}");
            button.Describe(item, IsLocked(item));
            button.buyButton.Click.Add(() => BuyButtonClick(item.id));
            button.equipButton.Click.Add(() => EquipButtonClick(item.id));
            button.tryButton.Alive()?.Click.Add(() => view.TryOn(item));
            _buttons[item.id] = button;
        }

        RefreshAllButtons();
    }

    public void RefreshAllButtons() => database.clothingItems.ForEach(item => ApplyButtonState(item.id));

    /// <summary>
    /// The id serves as a position in the catalogue's list, so each item must stand at the index
    /// equal to its id. The item's own flags are updated even when no button shows it.
    /// </summary>
    public void ApplyButtonState(int id)
    {
        var item = database.clothingItems[id];
        item.isPurchased = clothPurchaseSaveData.IsPurchased(id);
        item.isSelected = clothPurchaseSaveData.IsSelected(id);
        var label = item.isSelected ? outfitEquipedTextString : outfitEquipTextString;
        _buttons.GetValueOrDefault(id)?.ShowState(item.isPurchased, item.isSelected, label);
    }

    /// <summary>Bound to the end of the screen's fade, which goes from the home screen straight to the dressing room.</summary>
    public void OnScreenShown()
    {
        VXSDKAdsManager.instance.HideBanner();
        BehindScreen.MakeRoom();
        BehindScreen.Home.homeScreenButtonParent.SetActive(false);
        ScriptRegistry.Current.cashDisplayer.Hide();
        ScriptRegistry.Current.milestoneManager.content.Alive()?.Opacity = 0f;
    }

    /// <summary>Bound to the end of the fade back, until which the list has to stay.</summary>
    public void OnScreenHidden()
    {
        // If the closet was opened again before the fade ended, the list is still needed.
        if (!screen.IsOpen)
        {
            ClearDataset();
        }
    }

    public void ClearDataset()
    {
        foreach (var button in _buttons.Values)
        {
            Things.DestroyNow(button.Owner);
        }

        // Emptied along with the objects, or the next refresh would reach for destroyed buttons.
        _buttons.Clear();
    }

    /// <summary>A frame later than the room, so that neither is a long one. Both are there before the screen fades in.</summary>
    private IEnumerator FillList()
    {
        yield return null;
        // The player may have closed the screen during the frame that was waited.
        if (screen.IsOpen)
        {
            LoadOutfitUi();
        }
    }

    /// <summary>
    /// An item that unlocks at 5 is ahead on day 4 and no longer on day 5.
    /// </summary>
    private static bool IsAhead(ClothingItem item) => OutfitDayGateApplies() && CurrentDay < item.UnlockAt;

    /// <summary>The picker sells ahead of the day, and what was paid for can be worn.</summary>
    private bool IsLocked(ClothingItem item) =>
        IsAhead(item) && !RuravPlayerPrefs.SelectedRurav.IsFinished() && !clothPurchaseSaveData.IsPurchased(item.id);
}
