namespace Game.Economy.DailyRewards;

/// <summary>The card of a week's last day.</summary>
public sealed class DailyRewardBigCardView : Component
{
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
            icon.ShowIconOf(day.Items.ElementAtOrDefault(index));
        }
    }
}
