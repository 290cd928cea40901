/*
 * Turns one line of a screenplay into a Beat. ReadLine and ReadAnswer first part the spoken words
 * from the bracketed notes by regular expression, build the beat from the words and hand both to
 * WithNotes. That splits the notes at commas and lets ReadNote write each into the beat's fields,
 * scripts, directions, condition or flags. A malformed answer, an unknown speaker or an unreadable
 * note throws a ScriptException that carries the line number.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using static Game.DayPlay.Import.EntryFields;

namespace ContentBuild.Story;

/// <summary>Reads a spoken line or an answer, with the notes in its brackets.</summary>
internal sealed partial class LineReader(StoryContract contract)
{
    /// <summary>The text of a line that is only a note. The game replaces it by a caption made of the line's stats.</summary>
    public const string StatCaption = "Earned:";

    // What stands between a note's brackets; it may hold one level of brackets of its own.
    private const string NoteText = @"((?:[^\[\]]|\[[^\[\]]*\])*)";

    public static bool IsStat(string name) => Stats.Contains(name);

    public static bool IsNumberField(string name) => name is DayNumber or Progress || IsStat(name);

    /// <summary>Splits at the first separator; without one, all is the head.</summary>
    public static (string Head, string Tail) Cut(string text, string separator = " ") =>
        text.Split(separator, 2) is [var head, var tail] ? (head, tail) : (text, "");

    public static Beat ReadAnswer(SourceLine line)
    {
        if (Answer().Match(line.Text) is not { Success: true, Groups: var parts })
        {
            throw line.Fault("write an answer as: * Button [notes]: what he says");
        }

        var button = parts[1].Value;
        var words = parts[3].Success ? parts[3].Value : button;
        return WithNotes(new Beat(line.Number, $"* {button}: {words}", Beat.Hero) { Text = words, Button = button }, parts[2].Value);
    }

    public Beat ReadLine(SourceLine line)
    {
        var found = TrailingNotes().Match(line.Text);
        var (text, notes) = found.Success ? (line.Text[..found.Index].Trim(), found.Groups[1].Value) : (line.Text, "");
        var (speaker, words) = Cut(text, ": ");
        // The order of the arms decides: an empty text means that the line was only a note, and
        // the cast is searched before a capitalised head is taken for an unknown speaker. "Anna:
        // hi" with no Anna in the cast is a fault, while "He said: hi" has a small second word and
        // goes to the narrator whole.
        var beat = speaker switch
        {
            _ when text.Length == 0 => new Beat(line.Number, notes, Beat.Narrator) { Text = StatCaption },
            "Text" when words.Length > 0 => new Beat(line.Number, text, Beat.Hero) { Text = words, Fields = { [Phone] = "true" } },
            _ when words.Length > 0 && contract.Cast.ContainsKey(speaker) => new Beat(line.Number, text, speaker) { Text = words },
            _ when words.Length > 0 && LooksLikeName().IsMatch(speaker) => throw line.Fault($"who is {speaker}?"),
            _ => new Beat(line.Number, text, Beat.Narrator) { Text = text },
        };
        return WithNotes(beat, notes);
    }

    private static Beat WithNotes(Beat beat, string notes)
    {
        if (beat.Actor != Beat.Narrator)
        {
            // Set before the notes are read, so that a note for the same field can still replace
            // it.
            beat.Fields[Background] = ActorBackground;
        }

        foreach (var note in notes.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            ReadNote(beat, note);
        }

        return beat;
    }

    private static void ReadNote(Beat beat, string note)
    {
        var (name, value) = Cut(note);
        var paidStat = name.StartsWith(PaidBy, StringComparison.Ordinal) && beat.IsAnswer ? name[PaidBy.Length..] : "";
        // Zero, leading zeros and a plus sign fail the pattern; the parse then refuses what
        // overflows an int.
        var isAmount = Amount().IsMatch(value) && int.TryParse(value, CultureInfo.InvariantCulture, out _);
        switch (name)
        {
            case "voice":
                beat.HasVoice = true;
                break;
            case "phone":
                beat.Fields[name] = "true";
                break;
            case "mood" or "by" when value.Length > 0:
                beat.Directions.Add(new Direction(beat.Line, $"[{name}]", value));
                break;
            // The middle group is "not", so this case refuses "set not met", while "set met"
            // yields Variable["met"] = 1.
            case "set" when FlagTest().Match(value) is { Success: true, Groups: [_, { Success: false }, _] }:
                beat.Scripts.Add($"Variable[\"{value}\"] = 1");
                break;
            case "if" when value.Length > 0:
                // "not met" becomes Variable["met"] ~= 1; anything but a single word, with or
                // without "not", is kept as a Lua expression.
                beat.Condition = FlagTest().Match(value) is { Success: true, Groups: [_, var not, var flag] }
                    ? $"Variable[\"{flag.Value}\"] {(not.Success ? "~=" : "==")} 1"
                    : value;
                break;
            case var _ when paidStat == Video:
                beat.IsPaid = true;
                beat.Fields[name] = "true";
                break;
            // The price is written as a positive number and the stat's field stores its negative:
            // 5 becomes "-5". Since isAmount is tested first, value[0] exists.
            case var _ when IsStat(paidStat) && isAmount && value[0] != '-':
                beat.IsPaid = true;
                beat.Fields[name] = "true";
                beat.Fields[paidStat] = $"-{value}";
                break;
            case Picture or VoiceKey or Background when value.Length > 0:
            case var _ when IsNumberField(name) && isAmount:
                beat.Fields[name] = value;
                break;
            default:
                throw new ScriptException(beat.Line, $"cannot read the note '{note}'");
        }
    }

    [GeneratedRegex($@"^\* ([^\[]+?)(?: \[{NoteText}\])?(?:: ([^\[]+))?$")]
    private static partial Regex Answer();

    [GeneratedRegex($@"(?:^|\s)\[{NoteText}\]$")]
    private static partial Regex TrailingNotes();

    [GeneratedRegex(@"^[A-Z][\w.']*( [A-Z][\w.']*)?$")]
    private static partial Regex LooksLikeName();

    [GeneratedRegex(@"^(not )?(\w+)$")]
    private static partial Regex FlagTest();

    [GeneratedRegex("^-?[1-9][0-9]*$")]
    private static partial Regex Amount();
}
