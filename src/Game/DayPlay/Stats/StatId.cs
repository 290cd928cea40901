namespace Game.DayPlay.Stats;

/// <summary>Each names a counter, its dialogue variable and the entry field that changes it.</summary>
public static class StatId
{
    public const string Hp = "HP";
    public const string Power = "POWER";
    public const string Cash = "CASH";
    public const string Reputation = "REPUTATION";
    public const string Gems = "DIAMOND";
    public const string SkipTokens = "BINGE_PASS";
}
