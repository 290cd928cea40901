namespace Game.Economy.DailyRewards;

/// <summary>One item on a small card.</summary>
public sealed class DailyRewardSlotView : Component
{
    public required UiRect root;
    public required Picture icon;
    public required Label amount;
    public required Label label;

    /// <summary>An item without an amount may take that room for its icon.</summary>
    public float noAmountIconScale = 1f;

    public float noAmountIconDrop;

    /// <summary>As authored.</summary>
    private (Vector2 RootPos, Vector2 IconPos, Vector2 IconSize)? _layout;

    /// <param name="item">None hides the slot.</param>
    public void Draw(DailyRewardsUI streak, DailyRewardItem? item, float drop, Colour ink)
    {
        Owner.SetActive(item is not null);
        if (item is null)
        {
            return;
        }

        _layout ??= (root.AnchoredPosition, icon.Rect.AnchoredPosition, icon.Rect.SizeDelta);
        var (rootPos, iconPos, iconSize) = _layout.Value;
        root.AnchoredPosition = rootPos - (Vector2.UnitY * drop);

        amount.Text = DailyRewardsUI.AmountText(item);
        var hasAmount = amount.Text is not "";
        amount.Owner.SetActive(hasAmount);
        label.Text = streak.Label(item);
        amount.Colour = label.Colour = ink;

        icon.ShowIconOf(item);
        icon.Rect.SizeDelta = iconSize * (item.iconScale > 0f ? item.iconScale : 1f) * (hasAmount ? 1f : noAmountIconScale);
        icon.Rect.AnchoredPosition = iconPos - (Vector2.UnitY * (item.iconDrop + (hasAmount ? 0f : noAmountIconDrop)));
    }
}
