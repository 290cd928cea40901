/*
 * Takes a single racket from sale to earning and keeps its row, figures and stored progress in
 * step. AssignTo links the handler, loads the figures and binds the purchase; Initialise binds the
 * upgrade and works only once. After AssignEvents, a change of day leads through CheckForUnlock to
 * the sale. UnlockMain charges, stores the purchase and tells the handler, while UnlockBusiness
 * turns the row to running and has the handler start it. CallForUpgrade then raises level, earning
 * and price together, saves them and redraws the row.
 */
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character.Screens;
using Game.Cutscenes;
using Game.DayPlay.Chat;
using Game.DayPlay.Stats;

namespace Game.Character.Businesses;

public sealed partial class BusinessHandler
{
    /// <summary>One racket with its row: locked until its day, then for sale, then earning. Its keys are global.</summary>
    public sealed class BusinessType
    {
        public BusinessClass businessClass;
        public required BusinessUIElement row;
        public LocalisedText title = LocalisedText.Empty;
        public Sprite? businessIcon;
        public int unlockCost;
        public int unlockDay;
        public int maxLevel = 5;
        public float baseEarning;
        public float earningIncrementPercent;
        public float baseUpgradeCost;
        public float upgradeCostIncrementPercent;

        /// <summary>For testers: nothing is charged.</summary>
        public bool infiniteCash;

        /// <summary>Raised when its day has come, until it is bought.</summary>
        public BoundEvent onUnlocked = new();

        /// <summary>
        /// Set by AssignTo. Calls to it are skipped while it is null or no longer alive.
        /// </summary>
        private BusinessHandler? businessHandler;
        private bool initialised;

        /// <summary>Its day has come.</summary>
        public bool businessAvailable { get; private set; }

        /// <summary>It was bought.</summary>
        public bool businessUnlocked { get; private set; }

        public bool earningActive { get; internal set; }

        public int currentLevel { get; private set; }

        public float currentEarning { get; private set; }

        public float currentUpgradeCost { get; private set; }

        /// <summary>
        /// The cast cuts the fraction off: 149.9 earns 149.
        /// </summary>
        public int dayEarnings => (int)currentEarning;

        public Button unlockButton => row.unlockButton;

        /// <summary>
        /// The text of businessClass starts all four keys, so two rackets of one class would share
        /// their progress, and a changed name would no longer find it.
        /// </summary>
        private string BoughtKey => $"{businessClass}_UNLOCKED";

        private string EarningKey => $"{businessClass}_currentEarning";

        private string UpgradeCostKey => $"{businessClass}_currentUpgradeCost";

        private string LevelKey => $"{businessClass}_currentLevel";

        /// <summary>
        /// Asks the store, where a purchase outlasts the run; businessUnlocked is only true once
        /// UnlockBusiness has run on this object.
        /// </summary>
        public bool CheckIfBusinessHasBeenUnlocked() => PlayerPrefsTracked.GetInt(BoughtKey) != 0;

        /// <summary>
        /// Needs DisableEvents later: the event holds on to this object and would go on calling it.
        /// </summary>
        public void AssignEvents() => TextGameUIController.OnDayChange += CheckForUnlock;

        public void DisableEvents() => TextGameUIController.OnDayChange -= CheckForUnlock;

        /// <summary>
        /// The base figures count only while nothing is stored. UnlockMain stores the figures with
        /// the purchase, so later changes to the base values don't reach a bought racket.
        /// </summary>
        public void LoadBusinessData()
        {
            currentEarning = PlayerPrefsTracked.GetFloat(EarningKey, baseEarning);
            currentUpgradeCost = PlayerPrefsTracked.GetFloat(UpgradeCostKey, baseUpgradeCost);
            currentLevel = PlayerPrefsTracked.GetInt(LevelKey);
        }

        public void SaveBusinessData()
        {
            PlayerPrefsTracked.SetFloat(EarningKey, currentEarning);
            PlayerPrefsTracked.SetFloat(UpgradeCostKey, currentUpgradeCost);
            PlayerPrefsTracked.SetInt(LevelKey, currentLevel);
        }

        public void Initialise()
        {
            if (!initialised)
            {
                initialised = true;
                LoadBusinessData();
                SetupUpgradeButton();
                CostCheckUpgrade();
            }
        }

        public void SetupUpgradeButton()
        {
            // Cleared first, or a second setup would make one click buy two levels.
            row.upgradeButton.Click.RemoveAll();
            row.upgradeButton.Click.Add(CallForUpgrade);
        }

        public void CheckForUnlock(int day)
        {
            if (day >= unlockDay && !businessUnlocked)
            {
                // Unlock puts it up for sale once, but the event is raised at each such day change
                // until businessUnlocked is set, so its handlers must bear repeats.
                Unlock();
                onUnlocked.Invoke();
            }

            row.unlockDayText.Text = BusinessTexts.UnlockDay(unlockDay);
        }

        /// <summary>Puts it up for sale.</summary>
        public void Unlock()
        {
            if (!businessAvailable && !businessUnlocked && !CheckIfBusinessHasBeenUnlocked())
            {
                businessAvailable = true;
                ShowUnlockBanner();
            }
        }

        public void ShowUnlockBanner()
        {
            row.ShowForSale();
            Pulse.Strongly(unlockButton.Placement);
        }

        public void ShowBusinessUnlockBanner()
        {
            if (!businessUnlocked)
            {
                row.ShowForSale();
                Pulse.Gently(unlockButton.Placement);
                CostCheck();
            }
        }

        public void KillAnimate() => Pulse.Stop(unlockButton.Placement);

        /// <summary>It is the player's, and earns.</summary>
        public void UnlockBusiness()
        {
            // Neither charges nor stores anything; UnlockMain sees to both before it calls the
            // handler.
            businessUnlocked = true;
            KillAnimate();
            row.ShowRunning();
            SpawnUnlockFX();
            businessHandler.Alive()?.StartBusiness(this);
        }

        /// <summary>The moment for an effect. So far a purchase has none but the row's new look.</summary>
        public void SpawnUnlockFX() { }

        /// <summary>Buys it. One that was bought before is not charged again.</summary>
        public void UnlockMain()
        {
            if (CheckIfBusinessHasBeenUnlocked() || CheckTransaction(unlockCost))
            {
                UiClickFeedback.Click();
                // Stored before the handler is called, so that CheckIfBusinessHasBeenUnlocked
                // already answers true there.
                PlayerPrefsTracked.SetInt(BoughtKey, 1);
                businessHandler.Alive()?.UnlockBusinessFromList(businessClass);
                SaveBusinessData();
                businessHandler.Alive()?.OnBought(this);
            }
        }

        public void CallForUpgrade()
        {
            // The level is tested first because CheckTransaction takes the money as it answers.
            if (currentLevel < maxLevel && CheckTransaction(currentUpgradeCost))
            {
                UiClickFeedback.Click();
                currentLevel++;
                // Grows on the last value: 100 at 10 percent becomes 110, then 121.
                currentEarning += currentEarning * earningIncrementPercent / 100f;
                currentUpgradeCost += currentUpgradeCost * upgradeCostIncrementPercent / 100f;
                SaveBusinessData();
                // CheckTransaction called the handler while the old level and price still stood,
                // so this row is drawn again.
                CostCheckUpgrade();
            }
        }

        public bool CheckTransaction(float cost)
        {
            // With infiniteCash the answer is true and nothing is charged; otherwise a price above
            // the balance returns false, and one equal to it is paid.
            if (infiniteCash || cost > LastingCash.Balance)
            {
                return infiniteCash;
            }

            LastingCash.Change(-LastingCash.Whole(cost));
            businessHandler.Alive()?.CheckUpgradeButtons();
            return true;
        }

        public void CostCheck()
        {
            // Set before the text, whose colour reads it.
            unlockButton.Interactable = infiniteCash || LastingCash.Balance >= unlockCost;
            row.unlockButtonText.Text = $"<color={(unlockButton.Interactable ? "white" : "red")}>{Figures.Whole(unlockCost)}</color>";
        }

        /// <summary>
        /// CheckForMaxLevel comes last, since it switches off a button that the cash alone would
        /// leave on.
        /// </summary>
        public void CostCheckUpgrade()
        {
            UpdatePanelText();
            row.upgradeButton.Interactable = infiniteCash || LastingCash.Balance >= currentUpgradeCost;
            CheckForMaxLevel();
        }

        public void CheckForMaxLevel()
        {
            row.maxLevelBanner.SetActive(false);
            if (currentLevel >= maxLevel)
            {
                MaxLevelReached();
            }
        }

        public void MaxLevelReached()
        {
            row.maxLevelBanner.SetActive(true);
            row.upgradeButton.Interactable = false;
        }

        public void UpdatePanelText()
        {
            row.currentIncome.Text = BusinessTexts.PerDay(Invariant($"{currentEarning:0}"));
            row.upgradeButtonText.Text = Invariant($"{currentUpgradeCost:0}");
        }

        /// <summary>
        /// Looks at neither cash nor level; the next cost checks set the buttons anew.
        /// </summary>
        public void ToggleButtonInteractable(bool value) => row.upgradeButton.Interactable = unlockButton.Interactable = value;

        /// <summary>Like everything a day earns, it is banked when the day is finished.</summary>
        public void ShowDayEarnings()
        {
            // Earnings of 0.9 are cut to 0 and show no bubble.
            if (dayEarnings >= 1)
            {
                PlayScreen.Chat.CreateBusinessDialogueElement(BusinessTexts.Earned(title.Get(), dayEarnings), this, out var bubble);
                bubble.EnableParameterUIElement(StatId.Cash, dayEarnings);
                Counters.Of(StatId.Cash).UpdateUIElement(dayEarnings);
            }
        }

        internal void AssignTo(BusinessHandler handler)
        {
            businessHandler = handler;
            LoadBusinessData();
            row.Describe(title, businessIcon);
            row.unlockDayText.Text = BusinessTexts.UnlockDay(unlockDay);
            // Cleared first, so that a second assignment doesn't bind the purchase twice.
            unlockButton.Click.RemoveAll();
            unlockButton.Click.Add(UnlockMain);
        }
    }
}
