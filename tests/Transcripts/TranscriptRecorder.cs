using System.Globalization;
using Engine.Conversations;
using Game.DayPlay.Import;

namespace Transcripts;

/// <summary>
/// Writes down what the dialogue engine of the running session shows, whoever drives it, in the form of a <see cref="Transcript"/>.
/// </summary>
public sealed class TranscriptRecorder
{
    private readonly List<string> _lines = [];
    private readonly Dictionary<string, int> _totals = [];
    private DialogueEntry? _last;

    public TranscriptRecorder()
    {
        Dialogue.AddScreen(this);
        Dialogue.ResponseSelected += NoteMenu;
    }

    /// <summary>All so far, and the line of the totals.</summary>
    public IReadOnlyList<string> Lines => [.. _lines, $"= {string.Join(", ", Changes(Total).DefaultIfEmpty("no change"))}"];

    /// <summary>The sum of the stat's changes on the lines so far. Counters have limits, and hooks change them too.</summary>
    public int Total(string stat) => _totals.GetValueOrDefault(stat);

    public void NoteCall(string call) => _lines.Add(Transcript.Call + call);

    private static IEnumerable<string> Changes(Func<string, int> change) =>
        EntryFields.Stats
            .Where(stat => change(stat) != 0)
            .Select(stat => $"{stat} {change(stat).ToString("+0;-0", CultureInfo.InvariantCulture)}");

    private static string Noted(string text, IEnumerable<string> notes) =>
        string.Join(", ", notes) is { Length: > 0 } all ? $"{text} [{all}]" : text;

    private void OnConversationLine(DialogueLine line)
    {
        // A day that is started twice over delivers its first line twice; the play screen shows it once.
        var (fields, isRepeat) = (line.Entry.Fields, line.Entry == _last);
        _last = line.Entry;
        if (line.Speaker.Id != DialogueContract.SilentActorId && !isRepeat)
        {
            var picture = fields.Has(EntryFields.Picture) ? [$"IMG {fields.Text(EntryFields.Picture)}"] : Array.Empty<string>();
            _lines.Add(Noted($"{line.Speaker.Name}: {line.Text}", [.. picture, .. Changes(fields.Whole)]));
            foreach (var stat in EntryFields.Stats)
            {
                _totals[stat] = Total(stat) + fields.Whole(stat);
            }
        }
    }

    private void NoteMenu(Response picked)
    {
        foreach (var answer in Dialogue.CurrentState?.Responses ?? [])
        {
            var entry = answer.Destination;
            var prices = EntryFields.Currencies.Where(entry.IsPaidBy)
                .Select(currency => currency == EntryFields.Video ? "costs a video" : $"costs {entry.PriceIn(currency)} {currency}");
            _lines.Add(Noted((answer == picked ? Transcript.Picked : Transcript.Offered) + entry.ResponseText, prices));
        }
    }
}
