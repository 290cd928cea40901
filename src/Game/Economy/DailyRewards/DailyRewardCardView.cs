namespace Game.Economy.DailyRewards;

/// <summary>A small card of the board.</summary>
public sealed class DailyRewardCardView : Component
{
    private const float ClaimedOpacity = 0.55f;

    /// <summary>Names that would have to be smaller than this share of their size are left out: icon and amount say enough.</summary>
    private const float LeastNameScale = 0.85f;

    public required Picture background;
    public required Label dayText;
    public required SceneObject todayTag;
    public required SceneObject claimedRow;
    public required OpacityGroup contents;

    /// <summary>For a day of several items.</summary>
    public DailyRewardSlotView[] slots = [];

    public required DailyRewardSlotView singleSlot;

    /// <summary>The width that the items of <see cref="slots"/> share.</summary>
    public float slotRoom = float.PositiveInfinity;

    public Colour cardNormal;
    public Colour cardToday;
    public Colour cardClaimed;
    public Colour inkNormal;
    public Colour inkToday;

    /// <summary>Without the "claimed" row under them, the items sit this much lower.</summary>
    public float todayContentOffset = 32f;

    public void Draw(DailyRewardsUI streak, CardDay day)
    {
        var ink = day.IsToday ? inkToday : inkNormal;
        background.Face = day.IsToday ? cardToday : day.IsClaimed ? cardClaimed : cardNormal;
        dayText.Text = day.Title;
        dayText.Colour = ink;
        todayTag.SetActive(day.IsToday);
        claimedRow.SetActive(day.IsClaimed);
        contents.Opacity = day.IsClaimed ? ClaimedOpacity : 1f;

        var drop = day.IsClaimed ? 0f : todayContentOffset;
        var isSingle = day.Items.Length == 1;
        singleSlot.Draw(streak, isSingle ? day.Items[0] : null, drop, ink);
        foreach (var (index, slot) in slots.Index())
        {
            slot.Draw(streak, isSingle ? null : day.Items.ElementAtOrDefault(index), drop, ink);
        }

        var namesFit = slots.Sum(static slot => slot.NameWidth) * LeastNameScale <= slotRoom;
        Array.ForEach(slots, slot => slot.label.Owner.SetActive(namesFit));
    }
}
