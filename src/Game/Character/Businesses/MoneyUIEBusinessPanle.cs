/*
 * Shows the cash in short form, following onCashChanged while enabled.
 */
using Game.Character.Screens;
using Game.DayPlay.Stats;

namespace Game.Character.Businesses;

/// <summary>The cash in short, for a story whose stat bar shows none.</summary>
public sealed class MoneyUIEBusinessPanle : Component
{
    /// <summary>
    /// 998 is still written whole, 999 already rounds to 1.0K, and 12345 becomes 12.3K.
    /// </summary>
    private const int ThousandsFrom = 999;

    public required Label moneyText;

    public void UpdateMoneyText(int cash) =>
        moneyText.Text = cash >= ThousandsFrom ? Invariant($"{cash / 1000f:F1}K") : Figures.Whole(cash);

    protected override void OnEnabled()
    {
        VariableUIElement.onCashChanged += UpdateMoneyText;
        // The event reports only later changes, so the present balance is written once by hand.
        UpdateMoneyText(LastingCash.Balance);
    }

    protected override void OnDisabled() => VariableUIElement.onCashChanged -= UpdateMoneyText;
}
