namespace Game.Economy.DailyRewards;

public enum DailyRewardType
{
    Reputation = 0,
    Power = 1,
    Health = 2,
    Diamonds = 3,
    Skip = 4,
    Outfit = 5,
    SpinWheel = 6,
}

/// <summary>One thing that a day of the board, or a slice of the wheel, gives.</summary>
public sealed class DailyRewardItem
{
    public DailyRewardType type;
    public int amount;

    /// <summary>In the closet's catalogue. Below 0, nothing is granted.</summary>
    public int outfitId = -1;

    public Sprite? icon;

    /// <summary>Takes the place of the type's name.</summary>
    public LocalisedText customLabel = LocalisedText.Empty;

    public string? customLabelFallback;

    /// <summary>Where the spin lands: it is a show, not a draw.</summary>
    public int spinSlice = -1;

    public float iconScale = 1f;

    /// <summary>Moves the icon on its card down.</summary>
    public float iconDrop;
}

/// <summary>One day of the streak.</summary>
public sealed class DailyRewardDay
{
    [Items]
    public DailyRewardItem[] items = [];
}

/// <summary>One slice of the wheel: an item, or a pair.</summary>
public sealed class SpinWheelSlice
{
    [Items]
    public DailyRewardItem[] items = [];
}
