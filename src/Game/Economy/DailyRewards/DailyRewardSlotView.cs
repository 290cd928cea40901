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

    private const float NameGap = 12f;

    /// <summary>As authored.</summary>
    private (Vector2 RootPos, Vector2 IconPos, Vector2 IconSize)? _layout;

    /// <summary>What the name takes of the card at its full size; 0 without an item.</summary>
    public float NameWidth { get; private set; }

    /// <param name="item">None hides the slot.</param>
    public void Draw(DailyRewardsUI streak, DailyRewardItem? item, float drop, Colour ink)
    {
        Owner.SetActive(item is not null);
        if (item is null)
        {
            NameWidth = 0f;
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

        // Long names get more of the card than short ones.
        NameWidth = label.PreferredSize().X + NameGap;
        Owner.Require<LayoutHint>().PreferredWidth = NameWidth;

        icon.ShowIconOf(item);
        icon.Rect.SizeDelta = iconSize * (item.iconScale > 0f ? item.iconScale : 1f) * (hasAmount ? 1f : noAmountIconScale);
        icon.Rect.AnchoredPosition = iconPos - (Vector2.UnitY * (item.iconDrop + (hasAmount ? 0f : noAmountIconDrop)));
    }
}
