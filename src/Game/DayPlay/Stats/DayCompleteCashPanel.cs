namespace Game.DayPlay.Stats;

/// <summary>The cash in hand against a target.</summary>
public sealed class DayCompleteCashPanel : Component
{
    public int targetAmount;
    public required Label earnedAmount;

    /// <summary>Documents ignore case, so they know this label as "targetLabel".</summary>
    [NotAuthored]
    public Label TargetAmount => targetLabel;

    public required Label targetLabel;
    public required Label remainingAmount;

    public void SetText()
    {
        var cash = Counters.Of(StatId.Cash).currentValue;
        earnedAmount.Text = Dollars(cash);
        TargetAmount.Text = Dollars(targetAmount);
        remainingAmount.Text = Dollars(Math.Max(0, targetAmount - cash));
    }

    private static string Dollars(int amount) => amount.ToString("N0", Locales.Selected.Culture) + "$";
}
