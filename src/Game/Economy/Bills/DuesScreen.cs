using Game.Base.Panels;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Economy.Bills;

/// <summary>The bills that the story hands the player, and the screen on which they are paid from the story's cash.</summary>
public sealed partial class DuesScreen : Component
{
    public const string DUESBILL_KEY = "duesbill";

    /// <summary>
    /// With a bill's name behind it: the day on which it was paid. Broken off and begun again, that day does not send the bill a second time.
    /// </summary>
    private const string PaidKeyPrefix = "duesbill_paid_";

    private const int TestCash = 10000;

    /// <summary>Active exactly while the screen is open.</summary>
    public required SceneObject screenObject;

    /// <summary>Under <see cref="screenObject"/>; its root is a <see cref="BillsView"/>.</summary>
    public required LazyPage page;

    /// <summary>On the home screen's button, while the cash is enough for some bill.</summary>
    public required SceneObject WarningMark;

    /// <summary>Screenplays name them by position, so add new ones at the end.</summary>
    public List<DuesBill> duesInitBills = [];

    public List<DuesBill> duesBills { get; private set; } = [];

    public float playerBalance { get; private set; }

    private static bool IsFirstUse => RuravPlayerPrefs.GetInt(HomeKeys.DuesUnlocked) == 0;

    private static int Today => RuravPlayerPrefs.CurrentDay;

    private static VariableUIElement Cash => Counters.Of(StatId.Cash);

    /// <summary>None before the first opening.</summary>
    private BillsView? View => page.Find<BillsView>();

    /// <summary>The first visit is a lesson that ends with a payment, if there can be one.</summary>
    private bool MayClose => !IsFirstUse || !duesBills.Exists(CanPay);

    /// <summary>Game time stands until it is closed.</summary>
    public void OpenDuesScreen()
    {
        LoadBill();
        GameClock.Scale = 0f;
        page.Get<BillsView>();
        ScriptRegistry.Current.homeScreenManager.DiamodCurrencyParent.SetActive(false);
        screenObject.SetActive(true);
        RefreshUI();
    }

    /// <summary>Also the back key.</summary>
    public void CloseBtnClick()
    {
        if (!MayClose)
        {
            return;
        }

        var home = ScriptRegistry.Current.homeScreenManager;
        home.DiamodCurrencyParent.SetActive(true);
        GameClock.Scale = 1f;
        screenObject.SetActive(false);
        WarningMarkShow();
        home.OnSideScreenClosed();
    }

    [ContentHook]
    public void GenerateBill(int index)
    {
        if (duesInitBills.ElementAtOrDefault(index) is not { } template)
        {
            EngineLog.Error(Invariant($"Invalid bill index: {index}"));
            return;
        }

        LoadBill();
        if (duesBills.Exists(bill => bill.name == template.name) || PlayerPrefsTracked.GetInt(PaidKeyPrefix + template.name) == Today)
        {
            EngineLog.Routine(LogKind.Warning, $"Bill '{template.name}' already exists, skipping creation.");
            return;
        }

        duesBills.Add(template.UnpaidCopy());
        SaveBill();
        RefreshUI();
        EngineLog.Info($"✅ Bill '{template.name}' generated and added to active dues list.");
    }

    public void PayBill(int index)
    {
        if (duesBills.ElementAtOrDefault(index) is not { } bill)
        {
            return;
        }

        if (!CanPay(bill))
        {
            EngineLog.Info("No money to pay any bill!");
            return;
        }

        var paid = bill.amount;
        bill.amount = 0f;
        bill.isPaid = true;
        duesBills.Remove(bill);
        playerBalance -= paid;
        Cash.UpdateUIElement(-(int)paid);
        Cash.SaveData();
        EngineLog.Info(Invariant($"Paid ${paid} for {bill.name}. Remaining bill: ${bill.amount}. Player balance: ${playerBalance}"));
        if (bill.isHospitalBill)
        {
            UpdateHospitalProgress(paid);
        }

        PlayerPrefsTracked.SetInt(PaidKeyPrefix + bill.name, Today);
        RuravPlayerPrefs.SetInt(HomeKeys.DuesUnlocked, 1);
        SaveBill();
        RefreshUI();
        View.Alive()?.Celebrate();
        SoundManager.Instance?.PlaySFX("cash");
    }

    /// <summary>The key is the truth: a cloud save may have replaced it, or a reset wiped it.</summary>
    public void LoadBill() =>
        duesBills = PlayerPrefsTracked.HasKey(DUESBILL_KEY) ? DuesBillListWrapper.Read(PlayerPrefsTracked.GetString(DUESBILL_KEY)) : [];

    public void SaveBill()
    {
        PlayerPrefsTracked.SetString(DUESBILL_KEY, DuesBillListWrapper.Write(duesBills));
        PlayerPrefsTracked.Save();
    }

    public void RefreshUI()
    {
        UpdateBalanceUI();
        View.Alive()?.ShowRows(this, IsFirstUse);
        View.Alive()?.closeBtn.SetActive(MayClose);
        RefreshHospitalProgressUI();
    }

    public void UpdateBalanceUI()
    {
        playerBalance = Cash.currentValue;
        View.Alive()?.balanceText.Text = BillsView.Grouped(playerBalance);
        WarningMarkShow();
    }

    /// <summary>A bill of exactly the balance lights the mark, though it can't be paid.</summary>
    public void WarningMarkShow() => WarningMark.SetActive(duesBills.Exists(bill => bill.amount <= playerBalance));

    [ContentHook]
    public void ClearAllBills()
    {
        duesBills.Clear();

        // The lesson has lost its object. The home screen would hold its other features back for it on every later day.
        RuravPlayerPrefs.SetInt(HomeKeys.DuesUnlocked, 1);
        ScriptRegistry.Current.homeScreenManager.EnableButtonsFTUE();
        SaveBill();
        RefreshUI();
    }

    /// <summary>For testers.</summary>
    public void AddCash() => Cash.UpdateUIElement(TestCash);

    internal bool CanPay(DuesBill bill) => bill.amount < playerBalance;

    protected override void OnEnabled() => VariableUIElement.onCashChanged += OnCashChanged;

    protected override void OnFirstFrame()
    {
        LoadBill();
        page.PreloadSoon();
    }

    protected override void OnDisabled() => VariableUIElement.onCashChanged -= OnCashChanged;

    private void OnCashChanged(int cash)
    {
        playerBalance = cash;
        WarningMarkShow();
    }
}
