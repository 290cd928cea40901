/*
 * Translates between pattern letters and the roles they stand for, in both directions, though not
 * every letter comes back as it was.
 */
namespace Kestrum.Advertisements.Selectors;

/// <summary>The role that serves one step of a pattern such as "mmc".</summary>
public enum PatternEntry
{
    Invalid = 0,
    Mediation = 1,
    CrossPromotion = 2,
    Bidding = 3,
}

public static class PatternEntryExtensions
{
    /// <summary>
    /// Bidding is written as 'b', so a pattern with 'o' changes its letter on a round trip. An
    /// undefined value throws.
    /// </summary>
    public static char GetChar(this PatternEntry entry) => entry switch
    {
        PatternEntry.Invalid => 'i',
        PatternEntry.Mediation => 'm',
        PatternEntry.CrossPromotion => 'c',
        PatternEntry.Bidding => 'b',
        _ => throw new ArgumentOutOfRangeException(nameof(entry)),
    };

    public static PatternEntry ToPatternEntry(this char letter)
    {
        switch (letter)
        {
            case 'm' or 'M':
                return PatternEntry.Mediation;
            case 'c' or 'C':
                return PatternEntry.CrossPromotion;
            case 'b' or 'B' or 'o' or 'O':
                return PatternEntry.Bidding;
            // An unknown letter is logged and still yields an entry, so it takes up a step.
            default:
                Log.Error($"Invalid pattern entry character \"{letter}\".");
                return PatternEntry.Invalid;
        }
    }
}
