/*
 * Fetches its lines from the "Business" string table by key, handing over the values that fill
 * them.
 */
using Game.Character.Screens;

namespace Game.Character.Businesses;

/// <summary>What both business screens write.</summary>
internal static class BusinessTexts
{
    public static string Unlocked => Get("unlocked");

    public static string Level(int level) => Get("level", level);

    public static string PerDay(string amount) => Get("per_day", amount);

    public static string UnlockDay(int day) => Get("unlock_day", day);

    public static string UnlocksOnDay(int day) => Get("unlocks_on", day);

    /// <summary>
    /// The amount is made into text before the lookup, so the table receives a string here, but
    /// plain numbers for levels and days.
    /// </summary>
    public static string Earned(string name, double amount) => Get("earned", name, Figures.Whole(amount));

    private static string Get(string key, params ReadOnlySpan<object?> arguments) => StringTables.Get("Business", key, arguments);
}
