namespace Game.Economy.Ads;

/// <summary>What ad networks and analytics call the places that several screens share. An offer of a single screen names itself.</summary>
public static class AdPlacement
{
    public const string Home = "homescreen";
    public const string DayEnd = "dayend";
    public const string PlayAgain = "playagain";
}
