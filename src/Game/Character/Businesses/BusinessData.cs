namespace Game.Character.Businesses;

public sealed class BusinessData
{
    /// <summary>Saves hold it.</summary>
    public string businessId = "";

    public LocalisedText displayName = LocalisedText.Empty;
    public Sprite? icon;
    public int unlockDay = 1;
    public double unlockPrice = 1500;

    /// <summary>A day, at level 0.</summary>
    public double baseIncome = 100;

    public double baseUpgradeCost = 100;

    /// <summary>For each level.</summary>
    public double incomeMultiplier = 1.1;

    public double costMultiplier = 1.2;
    public bool unlockedAtStart;
}

/// <summary>How far a business has come. It is saved as it stands.</summary>
public sealed class BusinessState
{
    public string? businessId;
    public bool isUnlocked;
    public int level;
}

public sealed class BusinessSaveWrapper
{
    public List<BusinessState?>? businesses;
}
