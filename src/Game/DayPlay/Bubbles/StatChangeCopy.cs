using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Bubbles;

/// <summary>Captions such as "Cash spent · Power gained", for lines that are written as a bare stat label.</summary>
public static partial class StatChangeCopy
{
    private const string Separator = " · ";

    private static readonly string[] Stats = [StatId.Gems, StatId.Cash, StatId.Reputation, StatId.Power, StatId.Hp];

    [GeneratedRegex(
        @"^\s*(reputation|power|love|earn|earned|cash earned|d[a-z]{3,6}t gems?|health|hp|power increased|reputation decreased)\s*:?\s*$",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex LabelOnly { get; }

    [GeneratedRegex("<[^>]+>")]
    private static partial Regex Tags { get; }

    /// <summary>Judges the entry's own text, never a translation.</summary>
    public static bool IsLabelOnly([NotNullWhen(true)] DialogueEntry? entry) =>
        entry is not null && LabelOnly.IsMatch(Tags.Replace(entry.DialogueText, ""));

    /// <summary>False for an ordinary line. The caption of a label that changes nothing is empty.</summary>
    public static bool TryGetCopy(DialogueEntry? entry, bool includeGems, [NotNullWhen(true)] out string? copy)
    {
        copy = null;
        if (!IsLabelOnly(entry))
        {
            return false;
        }

        var phrases = PhrasesForCurrentLanguage();
        copy = string.Join(Separator,
            from stat in Stats.Index()
            let change = entry.Fields.Whole(stat.Item)
            where change != 0 && (includeGems || stat.Item != StatId.Gems)
            select phrases[(2 * stat.Index) + (change > 0 ? 1 : 0)]);
        return true;
    }

    /// <summary>A loss and a gain for each stat.</summary>
    public static IReadOnlyList<string> PhrasesForCurrentLanguage() =>
        Phrases.GetValueOrDefault(DialogueTexts.Language) ?? Phrases.GetValueOrDefault(Dialogue.Language)
            ?? Phrases.GetValueOrDefault(Dialogue.Language.Split('-')[0]) ?? Phrases[Locales.English];
}
