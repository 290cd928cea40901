/*
 * Opens and closes the older business screen and passes commands on to the rackets in businesses,
 * which hold their own state and buttons. OpenBusinessUI restores saved purchases, checks prices
 * against the cash and stops the game clock; CloseUI ends the lesson and restores what lies
 * behind. A racket pays only when both businessUnlocked and earningActive are set. OnEnabled and
 * OnDisabled tie the rackets' events to the component, and OnFirstFrame gives each racket its
 * handler before earnings may start.
 */
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character.Screens;
using Game.Cutscenes;
using Game.DayPlay.Stats;

namespace Game.Character.Businesses;

/// <summary>
/// The older business screen, which a day brings along: rackets that are laid out by hand, come up for sale with the chat's day, and pay
/// whenever the screenplay asks.
/// </summary>
public sealed partial class BusinessHandler : Component
{
    private const int TesterCash = 10000;

    public required SideScreen screen;
    public required Label cashText;
    public required Button ClosePanel;

    /// <summary>Pulses from when something comes up for sale until the screen is opened.</summary>
    public SceneObject? unlockIcon;

    public SceneObject? WarningMark;
    public List<BusinessType> businesses = [];
    /// <summary>
    /// Read on the first frame, so setting it later starts nothing; call StartBusinessEarning then.
    /// </summary>
    public bool startEarningsOnStart;
    public BoundEvent<BusinessClass> onBusinessUnlocked = new();

    /// <summary>Keys and analytics hold these names.</summary>
    public enum BusinessClass
    {
        CounterfeitGoods = 0,
        MoneyLaundering = 1,
        IllegalLotteries = 2,
        UndergroundBetting = 3,
        CreditCardFraud = 4,
        DocumentForgery = 5,
        NightClub = 6,
    }

    public void OpenBusinessUI()
    {
        screen.Open();
        screen.CloseButton = ClosePanel;
        // Purchases come back before the costs are checked, so the buttons and the warning mark
        // are worked out from rackets that already count as bought.
        CheckSaveData();
        CheckUpgradeButtons();
        BehindScreen.Home.DiamodCurrencyParent.SetActive(false);
        BehindScreen.Home.homeScreenButtonParent.SetActive(false);
        EngineLog.Info("Off 5");
        BehindScreen.ShowNextDayButton(false);
        Pulse.Stop(unlockIcon.Alive()?.Placement);
        unlockIcon.Alive()?.SetActive(false);
        UiClickFeedback.Click();
        GameClock.Scale = 0f;
    }

    public void CloseUI()
    {
        // Close can refuse. Then none of the steps below may run, or the lesson would be marked as
        // done with the screen still open.
        if (screen.Close())
        {
            BusinessController.GoOnWithDaySix();
            HandleFTUEClose();
            UpdateWarningMark();
            EngineLog.Info("<color=green>Business UI closed.</color>");
            UiClickFeedback.Click();
            BehindScreen.Home.DiamodCurrencyParent.SetActive(true);
            BehindScreen.Restore();
        }
    }

    [ContentHook]
    public void ShowBusinessEarnings()
    {
        // This only logs. The call below then works on an empty list and pays nothing.
        if (!HasActiveEarnings())
        {
            EngineLog.Info("No active earnings to show.");
        }

        businesses.FindAll(IsEarning).ForEach(static business => business.ShowDayEarnings());
    }

    public bool HasActiveEarnings() => businesses.Exists(IsEarning);

    public void UpdateBalanceUI()
    {
        cashText.Text = Figures.Whole(LastingCash.Balance);
        UpdateWarningMark();
    }

    /// <summary>
    /// A running racket is measured by its next upgrade, one for sale by its purchase price. With a
    /// balance of 500, an upgrade at 500 lights the mark and one at 501 does not; a racket that is
    /// neither bought nor available is left out, however cheap.
    /// </summary>
    public void UpdateWarningMark() => WarningMark.Alive()?.SetActive(businesses.Exists(static business => business.businessUnlocked
        ? LastingCash.Balance >= business.currentUpgradeCost
        : business.businessAvailable && LastingCash.Balance >= business.unlockCost));

    public void ShowUnlockIcon()
    {
        // Acts only on a hidden icon, so a second racket coming up for sale does not restart the
        // pulse. Without an icon, nothing happens.
        if (unlockIcon.Alive() is { ActiveSelf: false } icon)
        {
            icon.SetActive(true);
            Pulse.Gently(icon.Placement);
        }
    }

    public void CheckForUnlockedBusinesses() =>
        businesses.ForEach(static business => business.CheckForUnlock(RuravPlayerPrefs.CurrentDay));

    /// <summary>Brings every button and the balance up to date with the cash.</summary>
    public void CheckUpgradeButtons()
    {
        foreach (var business in businesses)
        {
            business.CostCheck();
            business.CostCheckUpgrade();
        }

        // Comes last and also refreshes the warning mark, so callers need not do that themselves.
        UpdateBalanceUI();
    }

    public void KillAllAnimate() => businesses.ForEach(static business => business.KillAnimate());

    public void DisableBusinessUnlockButtons() => businesses.ForEach(static business => business.unlockButton.Interactable = false);

    public void ToggleBusinessButtons(bool value) => businesses.ForEach(business => business.ToggleButtonInteractable(value));

    /// <summary>
    /// Takes the first racket of that class; if the list has none, the call does nothing.
    /// </summary>
    public void UnlockBusinessFromList(BusinessClass businessClass) =>
        businesses.Find(business => business.businessClass == businessClass)?.UnlockBusiness();

    /// <summary>
    /// Goes by the flag in memory, whereas CheckSaveData asks each racket through
    /// CheckIfBusinessHasBeenUnlocked.
    /// </summary>
    public void UnlockBusinessFromList_ViaLocalUnlockState()
    {
        foreach (var business in businesses.Where(static business => business.businessUnlocked))
        {
            business.UnlockBusiness();
            EngineLog.Info($"Business {business.businessClass} is unlocked and started.");
        }
    }

    public void StartBusinessEarning() => businesses.ForEach(StartBusiness);

    public void StartBusiness(BusinessType? business)
    {
        // Null and rackets already earning are passed over, so repeated calls do not initialise a
        // racket twice. Whether it has been bought is not asked here.
        if (business is { earningActive: false })
        {
            business.Initialise();
            business.CostCheck();
            // Set last, so Initialise and CostCheck still see the racket as not earning.
            business.earningActive = true;
        }
    }

    public void CreateTextDialogueElement(string text) => PlayScreen.Chat.CreateTextDialogueElement(text, out _);

    public void AddCash() => Counters.Of(StatId.Cash).UpdateUIElement(TesterCash);

    public void AssignBusinessRefrences() => businesses.ForEach(business => business.AssignTo(this));

    protected override void OnEnabled()
    {
        foreach (var business in businesses)
        {
            business.AssignEvents();
            // Each Add here needs its Remove in OnDisabled; otherwise every further enabling would
            // add another call to ShowUnlockIcon.
            business.onUnlocked.Add(ShowUnlockIcon);
        }
    }

    protected override void OnDisabled()
    {
        foreach (var business in businesses)
        {
            business.DisableEvents();
            business.onUnlocked.Remove(ShowUnlockIcon);
        }
    }

    protected override void OnFirstFrame()
    {
        // Has to precede StartBusinessEarning, so that rackets know their handler when they are
        // initialised.
        AssignBusinessRefrences();
        if (startEarningsOnStart)
        {
            StartBusinessEarning();
        }

        UpdateWarningMark();
    }

    /// <summary>
    /// Both flags are needed because StartBusiness also sets earningActive on rackets that nobody
    /// has bought yet.
    /// </summary>
    private static bool IsEarning(BusinessType business) => business is { businessUnlocked: true, earningActive: true };
}
