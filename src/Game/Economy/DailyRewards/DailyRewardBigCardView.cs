/*
 * Draws a whole day from the CardDay it is handed and keeps nothing between calls, so the same
 * card can be drawn again when the day's state changes.
 */
namespace Game.Economy.DailyRewards;

/// <summary>The card of a week's last day.</summary>
public sealed class DailyRewardBigCardView : Component
{
    /// <summary>Clothes fill their picture less than the other prizes do.</summary>
    private const float GarmentSize = 240f;

    private const float IconSize = 170f;

    public required Label dayText;
    public required SceneObject todayTag;
    public required SceneObject claimedRow;
    public Picture[] icons = [];
    public required Label summary;

    public void Draw(DailyRewardsUI streak, CardDay day)
    {
        dayText.Text = day.Title;
        todayTag.SetActive(day.IsToday);
        claimedRow.SetActive(day.IsClaimed);
        summary.Text = streak.Summary(day.Rewards, lowerSkip: false);
        foreach (var (index, icon) in icons.Index())
        {
            // A day with fewer items than there are icons gives null here, and such an icon takes
            // the ordinary size.
            var item = day.Items.ElementAtOrDefault(index);
            icon.ShowIconOf(item);
            icon.Rect.SizeDelta = new Vector2(item?.type == DailyRewardType.Outfit ? GarmentSize : IconSize);
        }
    }
}
