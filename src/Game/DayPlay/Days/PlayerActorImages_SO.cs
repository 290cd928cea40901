namespace Game.DayPlay.Days;

/// <summary>The hero's chat portraits, which change as the story goes on.</summary>
public sealed class PlayerActorImages_SO : DataAsset
{
    [Items]
    public List<PlayerActorImages> playerActorImages = [];

    public PlayerActorImages? GetActorImages(int currentLevel) =>
        playerActorImages.Find(row => row.Covers(currentLevel)) ?? GetFallbackActorImages(currentLevel);

    /// <summary>The row that began last before the day. Needing it is the author's mistake, so it is logged as an error.</summary>
    public PlayerActorImages? GetFallbackActorImages(int currentLevel)
    {
        if (playerActorImages.Count == 0)
        {
            EngineLog.Error(
                Invariant($"{Name}: playerActorImages list is empty -- no actor images can be resolved for level {currentLevel}."));
            return null;
        }

        var nearest = playerActorImages.Where(row => row.minLevel <= currentLevel).MaxBy(row => row.minLevel) ?? playerActorImages[0];
        EngineLog.Error(Invariant($"{Name}: no configured range covers level {currentLevel} -- there is a gap in the ")
            + Invariant($"minLevel/maxLevel setup. Falling back to the entry starting at {nearest.minLevel}."));
        return nearest;
    }
}

/// <summary>The portraits for a range of days; a negative bound leaves it open.</summary>
public sealed class PlayerActorImages
{
    public Sprite? whiteMan;
    public Sprite? blackMan;
    public Sprite? whiteMan_phone;
    public Sprite? BlackMan_phone;
    public int minLevel;
    public int maxLevel;

    internal bool Covers(int day) => minLevel < 0 || (minLevel <= day && (maxLevel < 0 || day <= maxLevel));
}
