namespace Game.Economy.Arcade;

/// <summary>The symbols, in their order on a reel.</summary>
public enum ArcadeWheelRewardType
{
    Raid = 0,
    Heist = 1,
    Shield = 2,
    Coins = 3,
    Chest = 4,
}

public enum ArcadeSpinRewardMode
{
    Minigame = 0,
    Consumable = 1,
}

/// <summary>A symbol's weight when a match is forced. The machine pays nothing, so it reads no more than that.</summary>
public sealed class ArcadeSpinRewardData
{
    public ArcadeWheelRewardType Type;

    /// <summary>In percent.</summary>
    public int ChanceOfMatch;

    public ArcadeSpinRewardMode Mode;
    public Vector3 RewardRange;
    public Vector2 Increment;

    /// <summary>The first symbol at which the weights add up to more than the roll; none if they never do.</summary>
    public static ArcadeWheelRewardType? MatchReward(IEnumerable<ArcadeSpinRewardData> rewards, int roll)
    {
        var sum = 0;
        foreach (var reward in rewards)
        {
            sum += reward.ChanceOfMatch;
            if (sum > roll)
            {
                return reward.Type;
            }
        }

        return null;
    }

    public int RewardAmount(int level) => 0;
}
