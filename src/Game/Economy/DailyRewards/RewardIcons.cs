namespace Game.Economy.DailyRewards;

internal static class RewardIcons
{
    /// <summary>Without an item, or without its icon, the picture is hidden.</summary>
    public static void ShowIconOf(this Picture picture, DailyRewardItem? item)
    {
        picture.Sprite = item?.icon;
        picture.Fit = PictureFit.KeepAspect;
        picture.Owner.SetActive(item?.icon != null);
    }
}
