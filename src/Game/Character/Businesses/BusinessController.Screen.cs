using Game.Base.Sound;
using Game.Character.Screens;
using Game.Cutscenes.Days;
using Game.Shell;

namespace Game.Character.Businesses;

// The screen and its rows.
public sealed partial class BusinessController
{
    /// <summary>Real seconds after a change, in which the player looks at the screen and not at the mark.</summary>
    private const float MarkDelay = 1f;

    public required SideScreen screen;

    /// <summary>On the home screen's button.</summary>
    public required SceneObject WarningMark;

    private readonly Dictionary<string, BusinessUI> uiLookup = [];

    private BusinessView View => screen.View<BusinessView>();

    public void OpenBusinessUI()
    {
        screen.Open();
        screen.CloseButton = View.closeBtn;
        LoadBusinessData();
        BehindScreen.Home.DiamodCurrencyParent.SetActive(false);
        BehindScreen.ShowNextDayButton(false);
    }

    public void CloseUI()
    {
        if (!screen.Close())
        {
            return;
        }

        GoOnWithDaySix();
        HandleFTUEClose();
        UpdateWarningMark();
        EngineLog.Info("<color=green>Business UI closed.</color>");
        UiClickFeedback.Click();
        HapticManager.MediumHapticTouch();
        BehindScreen.Home.DiamodCurrencyParent.SetActive(true);
        BehindScreen.Restore();
    }

    /// <summary>Bound to the home screen's build.</summary>
    public void OnDayChanged(int day)
    {
        // Reads the save first, which a restore may have replaced: the refresh writes it.
        UpdateWarningMark();
        RefreshAllUIs();
    }

    /// <summary>Builds the rows anew.</summary>
    public void LoadBusinessData()
    {
        foreach (var row in uiLookup.Values)
        {
            Things.DestroyNow(row.Owner);
        }

        uiLookup.Clear();
        LoadStates();
        foreach (var (id, data) in dataLookup)
        {
            var row = Things.Clone(View.businessUIPrefab, View.businessListParent);
            row.Owner.Name = id;
            row.SetIcon(data.icon);
            row.SetName(data.displayName.Get());
            row.SetUnlockDay(data.unlockDay <= 1 ? BusinessTexts.Unlocked : BusinessTexts.UnlockDay(data.unlockDay));
            row.unlockButton.Click.Add(() => OnUnlockClicked(id));
            row.upgradeButton.Click.Add(() => OnUpgradeClicked(id));
            uiLookup[id] = row;
        }

        RefreshAllUIs();
    }

    /// <summary>Also writes the save. Before the screen's first opening, that is all there is to refresh.</summary>
    public void RefreshAllUIs()
    {
        if (screen.BuiltView<BusinessView>() is { } view)
        {
            RefreshRows(view);
        }

        SaveProgress();
        Tweens.After(MarkDelay, UpdateWarningMark, ClockKind.Real).LiveWith(this);
    }

    /// <summary>Shown while the cash reaches for anything, whether its day has come or not.</summary>
    public void UpdateWarningMark()
    {
        LoadStates();
        WarningMark.SetActive(Businesses.Any(static one =>
            LastingCash.Balance >= (one.State.isUnlocked ? ComputeNextUpgradeCost(one.Data, one.State) : one.Data.unlockPrice)));
    }

    /// <summary>Day 6 shows the hero at work when he leaves a business screen.</summary>
    internal static void GoOnWithDaySix()
    {
        if (CurrentDay == LessonDay && !BehindScreen.IsHome)
        {
            (ScriptRegistry.Current.cutSceneManager.GetCutsceneHandler(LessonDay) as Day05CutSceneEventHandler).Alive()?.Close();
        }
    }

    private void RefreshRows(BusinessView view)
    {
        var cash = LastingCash.Balance;
        view.CurrentcashText.Text = Figures.Whole(cash);
        view.totalIncomeText.Text = BusinessTexts.PerDay(Figures.Whole(GetTotalDailyIncome()));
        foreach (var (id, row) in uiLookup)
        {
            var data = dataLookup[id];
            var state = states[id];
            var upgradePrice = state.isUnlocked ? ComputeNextUpgradeCost(data, state) : 0;
            row.UpdateUnlockUI(data.unlockPrice, CurrentDay < data.unlockDay, data.unlockDay, state.isUnlocked, cash >= data.unlockPrice);
            row.SetIncome(BusinessTexts.PerDay(Figures.Exact(ComputeIncome(data, state))));
            row.SetLevel(BusinessTexts.Level(state.level));
            row.SetUpgradeButtonPrice(upgradePrice);
            row.SetUpgradeInteractable(state.isUnlocked && cash >= upgradePrice);
        }
    }

    private void ShowPurchase(string businessId)
    {
        RefreshAllUIs();
        uiLookup.GetValueOrDefault(businessId)?.Cheer();
    }
}
