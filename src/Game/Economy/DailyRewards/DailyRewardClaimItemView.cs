namespace Game.Economy.DailyRewards;

/// <summary>One item of the collect pop-up.</summary>
public sealed class DailyRewardClaimItemView : Component
{
    public required UiRect root;
    public required Picture icon;
    public required Label amount;
    public required Label label;

    /// <summary>As authored.</summary>
    private Vector2? labelPos;

    /// <summary>Without an amount, the name moves up into its place.</summary>
    public void Draw(DailyRewardItem item, string name, float x)
    {
        root.AnchoredPosition = root.AnchoredPosition with { X = x };
        icon.ShowIconOf(item);
        amount.Text = DailyRewardsUI.AmountText(item);
        amount.Owner.SetActive(amount.Text is not "");
        labelPos ??= label.Rect.AnchoredPosition;
        label.Rect.AnchoredPosition = amount.Text is "" ? amount.Rect.AnchoredPosition : labelPos.Value;
        label.Text = name;
    }
}
