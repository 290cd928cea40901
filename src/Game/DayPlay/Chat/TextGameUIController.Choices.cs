using System.Collections;
using Game.Analytics;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.Choices;
using Game.DayPlay.Hooks;
using Game.DayPlay.Import;
using Game.DayPlay.Stats;
using Game.Economy.Treasure;
using Game.Shell;

namespace Game.DayPlay.Chat;

// The choice menu: prices on its buttons, and what a pick is worth.
public sealed partial class TextGameUIController
{
    /// <summary>How long a menu stays inert once its prices show.</summary>
    public const float ChoiceTapGuardSeconds = 0.35f;

    private const float DressingDelay = 0.3f;
    private const int FirstTreasureDay = 6;

    public required ResponseMenuPanel responseDialogueRect;

    private readonly ChoiceTapGuard _tapGuard = new();
    private Routine? _dressing;

    public static IReadOnlyList<string> PremiumFieldNames { get; } =
        [.. EntryFields.Currencies.Select(currency => EntryFields.PaidBy + currency)];

    /// <summary>What the last answer was paid with, in lower case, or "free". Empty before the first.</summary>
    public static string currencyName => Shared.CurrencyName;

    public static int currencyAmount => Shared.CurrencyAmount;

    /// <summary>Whether the last answer had a price. The report of a choice takes it back.</summary>
    public static bool isPaidChoice { get => Shared.IsPaidChoice; set => Shared.IsPaidChoice = value; }

    /// <summary>The first days of the main story give no keys.</summary>
    public static bool TreasureLockedToday =>
        RuravPlayerPrefs.SelectedRurav.IsMain() && RuravPlayerPrefs.CurrentDay < FirstTreasureDay;

    /// <summary>Comes before the buttons are drawn.</summary>
    public void OnConversationResponseMenu(Response[] responses)
    {
        EngineLog.Info("==> Response Menu <==");
        NameTheDog(responses);
        DialogueContinueRelay.OnResponseMenu();
        BeginDressing(responses);
        if (!TreasureLockedToday)
        {
            ScriptRegistry.Current.treasureManager.ShowSideUI();
        }
    }

    public void ResponsesAfterLanguageChanged(Response[] responses)
    {
        NameTheDog(responses);
        BeginDressing(responses);
    }

    public void OnSelectResponse(Response response)
    {
        var entry = response.Destination;
        DialogueContinueRelay.OnResponseChosen();
        var costsGems = entry.IsPaidBy(StatId.Gems);
        DayChargeLedger.OnChoiceSelected(entry, costsGems);
        if (costsGems)
        {
            MvnUAEvents.OnPremiumChoice();
        }

        PublishPrice(entry);
        if (!TreasureLockedToday)
        {
            ScriptRegistry.Current.treasureManager.Add(costsGems ? TreasureManager.KeysPerDiamondChoice : TreasureManager.KeysPerChoice);
        }
    }

    /// <summary>
    /// Swallows every tap on the anchor's canvas for so many real seconds, so that a hasty one can't buy what has just appeared.
    /// </summary>
    public void GuardTaps(Component? anchor, float seconds) => _tapGuard.Raise(anchor, seconds);

    public void ResetResponseButtons()
    {
        foreach (var button in responseDialogueRect.Buttons)
        {
            button.Owner.Get<ResponseButton>()?.Reset();
        }
    }

    public void PlayResponseButtonSfx() => SoundManager.Instance?.PlayButtonSfx();

    private static void NameTheDog(Response[] responses) =>
        Array.ForEach(responses, static response => response.Text = DogNameManager.Resolve(response.Text));

    private static void PublishPrice(DialogueEntry entry)
    {
        var currency = EntryFields.Currencies.FirstOrDefault(entry.IsPaidBy);
        isPaidChoice = currency is not null;
        Shared.CurrencyName = currency?.ToLowerInvariant() ?? "free";
        Shared.CurrencyAmount = currency is null ? 0 : entry.PriceIn(currency);
        if (isPaidChoice)
        {
            EngineLog.Info("paid choice true by : " + currencyName);
        }
    }

    private void BeginDressing(Response[] responses)
    {
        StopRoutine(_dressing);
        _dressing = StartRoutine(DressButtons(responses));
    }

    private IEnumerator DressButtons(Response[] responses)
    {
        // The guard counts real time and the wait game time: without the lock, a slowed game would offer paid answers unpriced.
        responseDialogueRect.IsLocked = true;
        GuardTaps(responseDialogueRect, DressingDelay + ChoiceTapGuardSeconds);
        yield return Wait.Seconds(DressingDelay);

        responseDialogueRect.IsLocked = false;
        var buttons = responseDialogueRect.Buttons;
        if (buttons.Count != responses.Length)
        {
            // The conversation was stopped meanwhile.
            yield break;
        }

        for (var i = 0; i < buttons.Count; i++)
        {
            Dress(buttons[i], responses[i].Destination, responseIndex: i + 1);
        }

        GuardTaps(responseDialogueRect, ChoiceTapGuardSeconds);
        scrollRect.ScrollToBottom();
    }

    private void Dress(ChoiceButton button, DialogueEntry entry, int responseIndex)
    {
        if (button.Label.Alive() is { } label)
        {
            label.Text = DogNameManager.Resolve(label.Text);
        }

        var panel = ScriptRegistry.Current.rewardedVideoPanel;
        var dressing = button.Owner.Require<ResponseButton>();
        foreach (var currency in EntryFields.Currencies.Where(entry.IsPaidBy))
        {
            if (currency == EntryFields.Video)
            {
                EngineLog.Info("Set Rvs Btn Data 1");
                panel.CreateRvResponseBtn(responseIndex, dressing);
            }
            else
            {
                LogPrice(currency, entry.PriceIn(currency));
                panel.CreateCurrencyResponseBtn(currency, entry.PriceIn(currency), responseIndex, dressing);
            }
        }

        button.Button.Click.Remove(PlayResponseButtonSfx);
        button.Button.Click.Add(PlayResponseButtonSfx);
    }

    private void LogPrice(string stat, int price)
    {
        if (stat is StatId.Power or StatId.Cash or StatId.Hp)
        {
            EngineLog.Info(
                Invariant($"{(stat is StatId.Power ? "Power" : "Coin")} Log {price} : {GetVariableUIElement(stat)?.GetCurrentValue()}"));
        }
    }
}
