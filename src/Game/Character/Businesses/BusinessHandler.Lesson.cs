/*
 * Runs the lesson side of the business screen. While isPlayingFTUE is set, OnOpenBusinessFTUE
 * blocks the close button and raises the mask for as long as a lesson racket can be bought;
 * OnBought lifts both again. HandleFTUEClose ends the lesson and saves the BusinessUnlocked key,
 * from which CheckSaveData later restores the flags.
 */
using Game.Analytics;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Character.Screens;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Character.Businesses;

// The first visit, on which one of two rackets has to be bought.
public sealed partial class BusinessHandler
{
    public required SceneObject shadowMaskShape;
    public bool isPlayingFTUE;
    public bool hasPlayedFTUE;

    public void OnOpenBusinessFTUE()
    {
        if (!isPlayingFTUE)
        {
            EngineLog.Info("<color=red>Business FTUE is not active.</color>");
            return;
        }

        BehindScreen.Home.homeScreenButtonParent.SetActive(false);
        EngineLog.Info("Off 3");
        UnlockFTUEBusinesses();

        // Nobody is kept in who has nothing to buy.
        var canBuy = businesses.Exists(static business =>
            IsInLesson(business) && business is { businessUnlocked: false, unlockButton.Interactable: true });
        // With one lesson racket unbought and its button live, canBuy is true, so closing is
        // blocked and the mask shows. If both are bought, or their buttons are off, the player may
        // leave at once.
        ClosePanel.Interactable = !canBuy;
        shadowMaskShape.SetActive(canBuy);
    }

    public void UnlockFTUEBusinesses() => businesses.FindAll(IsInLesson).ForEach(static business => business.ShowBusinessUnlockBanner());

    /// <summary>
    /// CloseUI calls this on each successful close, lesson or not, so its steps must bear
    /// repeating.
    /// </summary>
    public void HandleFTUEClose()
    {
        isPlayingFTUE = false;
        hasPlayedFTUE = true;
        ClosePanel.Interactable = true;
        shadowMaskShape.SetActive(false);
        BehindScreen.Home.EnableButtonsFTUE();
        ScriptRegistry.Panel(PanelId.SoftMask).Hide();
        ScriptRegistry.Panel(BusinessPanels.BusinessPointer).Hide();
        ToggleBusinessButtons(true);
        RuravPlayerPrefs.SetInt(HomeKeys.BusinessUnlocked, 1);
        EngineLog.Info("<color=green>Business FTUE completed and saved.</color>");
    }

    /// <summary>Takes up what was bought before, also in a lesson that was never finished.</summary>
    public void CheckSaveData()
    {
        // Only the key's presence counts, not its value, which is why DeleteUnlockBusiness deletes
        // it instead of writing 0.
        if (RuravPlayerPrefs.HasKey(HomeKeys.BusinessUnlocked))
        {
            isPlayingFTUE = false;
            hasPlayedFTUE = true;
        }

        // Runs at each opening, so UnlockBusiness is called again for rackets that already run.
        foreach (var business in businesses.Where(static business => business.CheckIfBusinessHasBeenUnlocked()))
        {
            business.UnlockBusiness();
        }
    }

    public void DeleteUnlockBusiness()
    {
        hasPlayedFTUE = false;
        RuravPlayerPrefs.DeleteKey(HomeKeys.BusinessUnlocked);
    }

    private static bool IsInLesson(BusinessType business) =>
        business.businessClass is BusinessClass.CounterfeitGoods or BusinessClass.IllegalLotteries;

    private void OnBought(BusinessType business)
    {
        onBusinessUnlocked.Invoke(business.businessClass);
        ClosePanel.Interactable = true;
        shadowMaskShape.SetActive(false);
        if (isPlayingFTUE && IsInLesson(business))
        {
            // The enum name becomes part of the event: CounterfeitGoods gives
            // business_counterfeitgoods_unlocked, so renaming a member splits the statistics.
            AnalyticsEvents.instance.UniqueEvent($"business_{business.businessClass.ToString().ToLowerInvariant()}_unlocked");
        }
    }
}
