using Game.DayPlay.Stats;

namespace Game.DayPlay.Import;

/// <summary>The fields of a dialogue entry to which the game gives a meaning, and how they are read.</summary>
public static class EntryFields
{
    public const string VoiceKey = "VOKey";
    public const string Picture = "IMG";

    /// <summary>A bubble's background, or <see cref="ActorBackground"/>; also the effect that the advance button plays.</summary>
    public const string Background = "ENTRY-BG";
    public const string ActorBackground = "actor";

    /// <summary>Its presence puts the hero on the phone.</summary>
    public const string Phone = "phone";

    /// <summary>When not 0, the story's day becomes this.</summary>
    public const string DayNumber = "DAY";

    /// <summary>Points on the day's progress bar.</summary>
    public const string Progress = "Day";

    public const string ChoiceStart = "ChoiceStart";
    public const string ChoiceEnd = "ChoiceEnd";
    public const string ChoiceGroup = "ChoiceGroup";
    public const string ChoiceIndex = "ChoiceIndex";

    /// <summary>With a stat's name or <see cref="Video"/> behind it: the flag of a paid answer.</summary>
    public const string PaidBy = "PAID_BY_";
    public const string Video = "RVS";

    /// <summary>Each is a field that holds the stat's change, in the order in which badges show.</summary>
    public static IReadOnlyList<string> Stats { get; } = [StatId.Hp, StatId.Power, StatId.Cash, StatId.Reputation, StatId.Gems];

    /// <summary>What an answer can be paid with. Of several flags on one entry, the first in this order is the one reported.</summary>
    public static IReadOnlyList<string> Currencies { get; } = [StatId.Gems, StatId.Reputation, StatId.Power, StatId.Cash, StatId.Hp, Video];

    /// <summary>False for a step of the script, which nobody says.</summary>
    public static bool HasBubble(this DialogueEntry entry) =>
        entry.ActorId != DialogueContract.SilentActorId && entry.DialogueText.Length > 0;

    public static bool IsPaidBy(this DialogueEntry entry, string currency) => entry.Fields.Flag(PaidBy + currency);

    /// <summary>The size of the stat's change; 0 when the entry has none.</summary>
    public static int PriceIn(this DialogueEntry entry, string currency) => Math.Abs(Math.Max(entry.Fields.Whole(currency), -int.MaxValue));

    /// <summary>
    /// The address of the line's recording: its "VOKey", else the first argument of its sequence's audio command. Empty without either.
    /// </summary>
    public static string VoiceAddress(this DialogueEntry entry)
    {
        var key = entry.Fields.Text(VoiceKey) is { Length: > 0 } written
            ? written
            : FirstArgument(entry.Sequence, "AudioWait(") ?? FirstArgument(entry.Sequence, "Audio(") ?? "";
        return key.StartsWith("VO/", StringComparison.Ordinal) ? $"vo/{key[3..]}" : key;
    }

    /// <summary>The portrait number that the actor's field of the season gives; without one, that of the default portrait.</summary>
    public static int PortraitNumber(this Actor actor, string seasonKey) =>
        actor.Fields.Text(seasonKey).Length > 0 ? actor.Fields.Whole(seasonKey) : Actor.DefaultPortrait;

    private static string? FirstArgument(string sequence, string command) =>
        sequence.IndexOf(command, StringComparison.OrdinalIgnoreCase) is >= 0 and var at
            ? sequence[(at + command.Length)..].Split([')', ','])[0].Trim()
            : null;
}
