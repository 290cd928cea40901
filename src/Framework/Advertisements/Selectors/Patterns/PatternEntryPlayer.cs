/*
 * Turns a pattern string into a list of steps and keeps the current position in it. The
 * constructor parses the string, CurrentStep reads the entry at Index, and AdvanceStep and Reset
 * move through the Index setter, which keeps the position in range and notifies OnStepChanged.
 */
namespace Kestrum.Advertisements.Selectors;

public interface IPatternPlayer<out T>
{
    T CurrentStep { get; }

    string Name { get; }

    /// <summary>Whether it begins again after the last step, or stays there.</summary>
    bool Loop { get; }

    /// <summary>A value outside the pattern is brought into it.</summary>
    int Index { get; set; }

    Action? OnStepChanged { get; set; }

    void Reset();

    void AdvanceStep();
}

/// <summary>A place in a pattern of letters.</summary>
public sealed class PatternEntryPlayer : IPatternPlayer<PatternEntry>
{
    public const string PayerName = "Payer";
    public const string DefaultName = "Default";

    private readonly List<PatternEntry> _patternEntries = [];

    public PatternEntryPlayer(string name, string? patternString, bool loop)
    {
        Name = name;
        Loop = loop;
        TakePatternFromString(patternString);
    }

    public string Name { get; }

    public bool Loop { get; }

    public string PatternString { get; private set; } = "";

    public Action? OnStepChanged { get; set; }

    public PatternEntry CurrentStep => _patternEntries[Index];

    public int Index
    {
        get;
        set
        {
            // For "mmc", index 3 becomes 0 if the pattern loops and 2 if it doesn't. Looping goes
            // to the start and doesn't count on: 4 also gives 0. Negative values become 0.
            field = Loop && value >= _patternEntries.Count ? 0 : Math.Clamp(value, 0, _patternEntries.Count - 1);
            OnStepChanged?.Invoke();
        }
    }

    public void Reset() => MoveTo(0);

    public void AdvanceStep() => MoveTo(Index + 1);

    private void MoveTo(int index)
    {
        Index = index;
        OnStepChanged?.Invoke();
    }

    private void TakePatternFromString(string? pattern)
    {
        if (string.IsNullOrEmpty(pattern))
        {
            Log.Warning("[PatternSelector] null pattern string provided, using \"m\" as a fallback.");
            pattern = PatternSelectorConfigNode.defaultPatternString;
        }

        PatternString = pattern.ToLowerInvariant();
        // One entry per letter, invalid ones included, so an index means the same place in the
        // string and the list.
        _patternEntries.AddRange(pattern.Select(PatternEntryExtensions.ToPatternEntry));
    }
}
