namespace Engine.Runtime;

/// <summary>The session's dice. A seeded session rolls the same numbers every time.</summary>
public static class Chance
{
    /// <summary>From 0 up to, but not including, 1.</summary>
    public static float Value => Dice.NextSingle();

    private static Random Dice => Session.State<Source>().Dice;

    /// <summary>The upper end is left out; an empty range gives its lower end.</summary>
    public static int Range(int min, int end) => end <= min ? min : Dice.Next(min, end);

    public static float Range(float min, float max) => min + ((max - min) * Value);

    public static T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];

    private sealed class Source
    {
        public Random Dice { get; } = Session.Current.Options.Seed is { } seed ? new Random(seed) : new Random();
    }
}
