using Game.Base.Saves;

namespace Game.Analytics;

// Stand-in
/// <summary>Its reports go to the log.</summary>
public static class MvnUAEvents
{
    public static void OnPremiumChoice() => Reports.Note([]);

    public static void OnDiamondsSpent(int amount) => Reports.Note([amount]);

    public static void OnDayStarted(Rurav rurav, int day) => Reports.Note([rurav, day]);

    public static void OnDayCompleted(Rurav rurav, int day, bool ruravEnded) => Reports.Note([rurav, day, ruravEnded]);
}
