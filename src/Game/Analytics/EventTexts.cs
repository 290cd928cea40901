using Game.Base.Saves;

namespace Game.Analytics;

/// <summary>How events spell days, stories and flags.</summary>
internal static class EventTexts
{
    /// <summary>Day 7 is "level_007".</summary>
    public static string Level(int day) => Invariant($"level_{day:000}");

    public static string Story(Rurav rurav) => rurav.ToString().ToLowerInvariant();

    public static string Flag(bool value) => value ? "true" : "false";
}
