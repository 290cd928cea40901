using Game.Base.Back;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.DayPlay.Stats;
using Game.Economy.Ads;
using Game.Economy.Gems;
using Game.Shell;

namespace Game.DayPlay.Choices;

/// <summary>Puts prices on answers and checks them. It takes nothing itself: the chosen line's bubble does.</summary>
public sealed partial class RewardedVideoPanel : Component
{
    private const float TapGuardSeconds = 0.5f;

    public required NotEnoughDiamondScreen notEnoughDiamondScreen;
    public required UIDialogueElement diamondIAPScreen;

    private bool _isGemScreenOpen;

    /// <summary>The stat of the last tap on a priced answer.</summary>
    public string requiredValueId { get; private set; } = "";

    /// <summary>The price of that answer.</summary>
    public int requiredValue { get; private set; }

    public int affectedButton { get; private set; }

    public int conversationId { get; private set; }

    public bool isCheckingResponse { get; private set; }

    /// <summary>Its child i is answer i, counted from 1.</summary>
    private static Placement? responsePanel => Dialogue.Ui?.Menu.Alive() is { } menu ? menu.Container.Alive() ?? menu.Placement : null;

    private static OpacityGroup? responseCanvasGroup => responsePanel?.Owner.Get<OpacityGroup>();

    public void CreateCurrencyResponseBtn(string requiredValueId, int requiredValue, int responseIndex, ResponseButton resBtn)
    {
        EngineLog.Info(Invariant($"[PaidChoice] {requiredValueId} {requiredValue} on option {responseIndex}"));
        var main = resBtn.Owner.Require<Button>();
        resBtn.Dress((Counters.Of(requiredValueId).Icon, requiredValue),
            () => PaidBtnClick(requiredValueId, requiredValue, responseIndex, resBtn.rvPanel, main));
    }

    public void CreateRvResponseBtn(int responseIndex, ResponseButton resBtn)
    {
        // The very button, not its number: a reward that comes after its menu has closed must not answer the next one.
        var main = resBtn.Owner.Require<Button>();
        resBtn.Dress(price: null, () => VXSDKAdsManager.instance.ShowRewardAd(Unlock, "rvchoice"));

        void Unlock()
        {
            EngineLog.Info("Set Rvs Btn Data 2");
            main.Alive()?.Click.Invoke();
        }
    }

    public void PaidBtnClick(string requiredValueId, int requiredValue, int responseIndex, Button paidBtn, Button main)
    {
        this.requiredValueId = requiredValueId;
        this.requiredValue = requiredValue;
        var owned = Counters.Of(requiredValueId).currentValue;
        EngineLog.Info(Invariant($"[PaidChoice] {requiredValueId}: have {owned}, need {requiredValue}"));
        var isGems = requiredValueId == StatId.Gems;
        if (owned >= requiredValue || (isGems && DayChargeLedger.IsChoicePaid(main.Owner.Get<ChoiceButton>()?.Response?.Destination)))
        {
            main.Click.Invoke();
        }
        else if (isGems)
        {
            ShowDiamondIAP();
        }
        else
        {
            ShowRVPanel(requiredValueId, requiredValue, responseIndex);
        }
    }

    public void ShowDiamondIAP()
    {
        notEnoughDiamondScreen.LoadIAPPrices();
        Open(diamondIAPScreen, ref _isGemScreenOpen, HideDIAMONS_IAPPanel);
    }

    public void HideDIAMONS_IAPPanel() => Close(diamondIAPScreen, _isGemScreenOpen);

    public void SetRequiredVariableID(string id) => requiredValueId = id;

    public void SetAffectedButton(int index) => affectedButton = index;

    public void SetNextEntryIdButton(int id) => conversationId = id;

    public void EnableResponseCheck() => isCheckingResponse = true;

    public void CheckPowerValue() => isCheckingResponse = true;

    public int GetDay() => RuravPlayerPrefs.CurrentDay;

    // Whoever hides one of the panels directly has closed it too.
    protected override void OnWake()
    {
        rvPanel.FadeBegun += shows => Follow(shows, ref _isRefillOpen, HideRVPanel);
        diamondIAPScreen.FadeBegun += shows => Follow(shows, ref _isGemScreenOpen, HideDIAMONS_IAPPanel);
    }

    private static void Open(UIDialogueElement panel, ref bool isOpen, Action close)
    {
        if (isOpen)
        {
            return;
        }

        isOpen = true;
        panel.Show();
        ScriptRegistry.Current.textGameController.GuardTaps(panel, TapGuardSeconds);
        BackButtonManager.Instance?.Register(close);
    }

    private static void Follow(bool shows, ref bool isOpen, Action close)
    {
        if (isOpen && !shows)
        {
            isOpen = false;
            BackButtonManager.Instance?.UnRegister(close);
            responseCanvasGroup?.Interactable = true;
        }
    }

    // A panel takes taps while it fades out, and a second fade would outlast the next opening.
    private static void Close(UIDialogueElement panel, bool isOpen)
    {
        if (isOpen)
        {
            panel.Hide();
        }
    }
}

/// <summary>Marks a button that offers a video.</summary>
public sealed class PlayRewardedVideo : Component;
