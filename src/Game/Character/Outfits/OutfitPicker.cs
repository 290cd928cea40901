/*
 * Interrupts the day with a carousel of outfits and resumes it once one is taken or the screen is
 * closed. ShowOutfitPickupScreen opens the screen, Init draws the offers from OutfitOffers and
 * builds the cards, and ApplyCurrent dresses the hero in the first. The offers, the cards and
 * currentIndex share one numbering from 0, while the carousel counts its contents from 1. A video
 * or a purchase ends in OutfitSuccessCall, which has the manager give the item and then closes the
 * screen.
 */
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character.Screens;
using Game.Economy.Ads;
using Game.Shell;

namespace Game.Character.Outfits;

/// <summary>
/// Offers a few outfits in the middle of a day: the first for a video, the others for gems, and any that is owned for nothing. The closet
/// gives what is taken.
/// </summary>
public sealed class OutfitPicker : Component
{
    private const string VideoPlacement = "inleveloutfit";
    private const int BoxCount = 3;
    private const float FadeSeconds = 1f;
    private const float FocusPreviewDelay = 0.2f;

    public required CharacterCustomizerManager characterCustomizerManager;
    public required SideScreen screen;
    public int requiredCount = 3;

    /// <summary>Real seconds for the line that brought the picker, which it covers.</summary>
    public float readingSeconds = 2f;

    /// <summary>
    /// In offer order, not box order: after OutfitDataSetup, the card at index i shows
    /// outfitPickerList[i].
    /// </summary>
    private List<Outfit_PickupItem> outfit_PickupItems = [];

    public IReadOnlyList<ClothingItem> outfitPickerList { get; private set; } = [];

    /// <summary>The offer in the middle.</summary>
    public int currentIndex { get; private set; }

    private OutfitPickerView View => screen.View<OutfitPickerView>();

    public void ShowOutfitPickupScreen()
    {
        // A second call would draw the random part of the offers afresh and move the choice back
        // to the first.
        if (screen.IsOpen)
        {
            return;
        }

        screen.Open(readingSeconds);
        View.room.Show(true);
        currentIndex = 0;
        Init();
        // ApplyCurrent indexes the list directly and would throw on an empty one.
        if (outfitPickerList.Count > 0)
        {
            ApplyCurrent();
        }
    }

    public void CloseOutfitPickupScreen()
    {
        if (screen.Close())
        {
            // Stops a preview still waiting from ChangeItemOutfit, which would otherwise dress the
            // hero after the room is switched off.
            Tweens.Kill(this);
            ScriptRegistry.Current.screenFade.FadeInFast(FadeSeconds);
            View.room.Show(false);
            BehindScreen.ResumeDay();
        }
    }

    public void Init()
    {
        var day = RuravPlayerPrefs.CurrentDay;
        var catalogue = characterCustomizerManager.database;
        outfitPickerList = OutfitOffers.For(day, catalogue, requiredCount);
        if (outfitPickerList.Count == 0)
        {
            EngineLog.Error(Invariant($"[OutfitPicker] List EMPTY! Day={day}, Total DB items={catalogue.clothingItems.Count}"));
            // Removes cards of an earlier offer, whose click handlers would index into the list
            // that is now empty.
            ClearList();
            return;
        }

        EngineLog.Info(Invariant($"[OutfitPicker] Final list count: {outfitPickerList.Count}"));
        OutfitDataSetup();
    }

    /// <summary>
    /// Ignores the day and replaces the list alone; the cards follow only when OutfitDataSetup
    /// runs.
    /// </summary>
    public void Get3Outfit() => outfitPickerList = OutfitOffers.GetThreeOutfits(characterCustomizerManager.database, requiredCount);

    public void OutfitDataSetup()
    {
        var carousel = View.circularScrollingList;
        carousel.Build(new CarouselBank { Count = outfitPickerList.Count }, View.listBoxSource, BoxCount);
        outfit_PickupItems = [.. carousel.Boxes.Select(static box => box.Owner.Require<Outfit_PickupItem>())];
        if (outfit_PickupItems.Count > 1)
        {
            // The second box stands in the middle, where the first offer belongs.
            outfit_PickupItems.Reverse(0, 2);
            EngineLog.Info("Swapped index 0 and 1");
        }

        // Each pass has its own index, so a card's handlers keep the number of their own offer.
        // With boxes A, B and C, the swap gives B offer 0, A offer 1 and C offer 2.
        foreach (var (index, card) in outfit_PickupItems.Index())
        {
            card.Owner.Name = Invariant($"Offer{index}");
            card.Show(outfitPickerList[index], IsByVideo(index));
            card.rvButton.Click.Add(() => AdsButtonClick(index));
            card.BuyButton.Click.Add(() => BuyBtnClick(index));
        }
    }

    public void ClearList()
    {
        View.circularScrollingList.Clear();
        outfit_PickupItems.Clear();
    }

    /// <summary>The hero changes only when the carousel has stayed on a card for a moment.</summary>
    public void ChangeItemOutfit(CarouselFocusChange change)
    {
        // The carousel counts from 1, so content 2 is the offer at index 1.
        var number = change.Focused.Content;
        EngineLog.Info(Invariant($"(Auto updated)\nFocusing content: {number}"));
        currentIndex = number - 1;
        UpdatePurchaseUI();
        // The price and buttons change at once, but each new focus cancels the waiting preview:
        // turning quickly past two cards to a third dresses the hero only in the third.
        Tweens.Kill(this);
        Tweens.After(FocusPreviewDelay, () => Apply3D(number), ClockKind.Real).Id(this).LiveWith(this);
    }

    /// <param name="contentNumber">Counts from 1.</param>
    public void Apply3D(int contentNumber)
    {
        EngineLog.Routine(LogKind.Error, Invariant($"SelectOutfitPickUp : {contentNumber}"));
        // A number outside the list, such as 0, which becomes index -1, gives null and leaves the
        // hero as he is.
        if (outfitPickerList.ElementAtOrDefault(contentNumber - 1) is { } offer)
        {
            View.characterController.Preview(offer);
            View.room.ShowOff();
        }
    }

    public void OnLeft() => Step(-1);

    public void OnRight() => Step(1);

    /// <summary>
    /// Needs a filled list and a valid currentIndex. It previews without the delay that a focus
    /// change has.
    /// </summary>
    public void ApplyCurrent()
    {
        EngineLog.Info(Invariant($"Id :{outfitPickerList[currentIndex].id} Index{currentIndex}"));
        View.characterController.Preview(outfitPickerList[currentIndex]);
        UpdatePurchaseUI();
    }

    public void UpdatePurchaseUI()
    {
        var offer = outfitPickerList[currentIndex];
        View.buyCostText.Text = Figures.Whole(offer.purchaseCost);
        View.price.SetActive(!offer.isPurchased);
        // Just one of the two buttons is shown: the video button for an unowned first offer, the
        // buy button for the rest.
        View.adsButton.Owner.SetActive(IsByVideo(currentIndex));
        View.buyButton.Owner.SetActive(!IsByVideo(currentIndex));
    }

    /// <summary>The button under the carousel.</summary>
    public void TakeCurrent()
    {
        if (IsByVideo(currentIndex))
        {
            AdsButtonClick(currentIndex);
        }
        else
        {
            BuyBtnClick(currentIndex);
        }
    }

    public void AdsButtonClick(int index)
    {
        UiClickFeedback.Click();
        VXSDKAdsManager.instance.ShowRewardAd(() => OutfitSuccessCall(byVideo: true, index), VideoPlacement);
    }

    public void BuyBtnClick(int index)
    {
        UiClickFeedback.Click();
        var offer = outfitPickerList[index];
        // An owned offer skips the gem check, so a low balance does not send the player to the gem
        // shop.
        if (offer.isPurchased || CheckDiamonds(offer.purchaseCost))
        {
            OutfitSuccessCall(byVideo: false, index);
        }
        else
        {
            ScriptRegistry.Current.rewardedVideoPanel.ShowDiamondIAP();
        }
    }

    public bool CheckDiamonds(int amount) => characterCustomizerManager.CheckDiamonds(amount);

    public void OutfitSuccessCall(bool byVideo, int index)
    {
        if (byVideo)
        {
            // The manager is given the item's id, since a position in this list means nothing in
            // the catalogue.
            characterCustomizerManager.OutfitByRVs(outfitPickerList[index].id);
        }
        else
        {
            characterCustomizerManager.BuyButtonClick(outfitPickerList[index].id);
        }

        // Comes after the giving, because closing lets the day go on.
        CloseOutfitPickupScreen();
    }

    /// <summary>
    /// Once the first offer is owned it counts as an ordinary one, and no video is asked for it.
    /// </summary>
    private bool IsByVideo(int index) => index == 0 && !outfitPickerList[index].isPurchased;

    private void Step(int steps)
    {
        if (outfitPickerList.Count is > 0 and var count)
        {
            UiClickFeedback.Click();
            // Adding count keeps the remainder from going negative: of 3 offers, a step left from
            // 0 gives (0 - 1 + 3) % 3 = 2, and a step right from 2 gives 0.
            currentIndex = (currentIndex + steps + count) % count;
            View.circularScrollingList.Turn(steps);
            ApplyCurrent();
        }
    }
}
