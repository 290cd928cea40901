/*
 * Reads the choice fields of each shown line and passes them to GAAnalyticsController with the
 * current story and day. The play screen calls OnConversationLine, while the start of a
 * conversation comes from the dialogue host through StartListener. A selected choice is reported
 * once for a line shown several times in a row; IsNew keeps track of that in _lastFired.
 */
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.DayPlay.Import;
using Game.Shell;

namespace Game.Analytics;

/// <summary>
/// Turns the choice fields of the lines that the play screen shows into events. Don't put it beside the dialogue host: it would
/// hear every line twice.
/// </summary>
public sealed class ChoiceFieldEventDispatcher : Component
{
    private const string Tag = "[ChoiceFieldEventDispatcher]";

    /// <summary>
    /// The conversation and entry of the last reported choice, or null when a conversation starts,
    /// so that its first choice always counts as new.
    /// </summary>
    private (string Title, int EntryId)? _lastFired;

    public static ChoiceFieldEventDispatcher? instance => Singleton.Of<ChoiceFieldEventDispatcher>();

    /// <summary>
    /// Created once and kept, because RemoveScreen must be given the same object that AddScreen
    /// got.
    /// </summary>
    private StartListener Starts => field ??= new StartListener(this);

    public void OnConversationStart() => _lastFired = null;

    public void OnConversationLine(DialogueLine line)
    {
        var fields = line.Entry.Fields;
        var analytics = App.GetInstance()?.FindController<GAAnalyticsController>();
        var story = GAAnalyticsController.CurrentRuravId;
        var day = RuravPlayerPrefs.CurrentDay;
        if (analytics is null)
        {
            EngineLog.Info("GAAnalyticsController is null");
        }

        // Start and end markers have no repeat check: they are sent each time the line is shown.
        if (fields.Text(EntryFields.ChoiceStart) is { Length: > 0 } start)
        {
            analytics?.ChoicesStart_FirebaseEvent(story, day, start);
        }

        if (fields.Text(EntryFields.ChoiceEnd) is { Length: > 0 } end)
        {
            analytics?.ChoicesEnd_FirebaseEvent(story, day, end);
        }

        // IsNew must stand last, since it records the line. A line without a group or an index
        // then leaves _lastFired as it was.
        if (fields.Text(EntryFields.ChoiceGroup) is not { Length: > 0 } group
            || fields.Text(EntryFields.ChoiceIndex) is not { Length: > 0 } index
            || !IsNew(line.Entry))
        {
            return;
        }

        if (analytics is null)
        {
            EngineLog.Warning($"{Tag} AnalyticsEvents.instance is null - cannot fire DayChoicesEvents.");
            return;
        }

        analytics.ChoicesSelectedEvent_Firebase(
            story, day, group, index, TextGameUIController.currencyName, TextGameUIController.currencyAmount);
        EngineLog.Info(Invariant($"{Tag} group {group}, index {index}, entry {line.Entry.Id}"));
    }

    protected override void OnWake() => Singleton.Set(this);

    protected override void OnEnabled() => Dialogue.AddScreen(Starts);

    protected override void OnDisabled() => Dialogue.RemoveScreen(Starts);

    private bool IsNew(DialogueEntry entry)
    {
        // Entry ids are compared together with the title, so entry 5 of two conversations counts
        // as two lines. Only the last one is remembered: entries 5, 5, 6, 5 fire for the first 5,
        // for 6 and for the last 5.
        var shown = (Dialogue.IsActive ? Dialogue.LastConversationTitle : "", entry.Id);
        if (shown == _lastFired)
        {
            EngineLog.Info($"{Tag} Fired 3");
            return false;
        }

        _lastFired = shown;
        return true;
    }

    /// <summary>
    /// Given to the dialogue host in place of the dispatcher because it has only the start method;
    /// the lines themselves come from the play screen.
    /// </summary>
    private sealed class StartListener(ChoiceFieldEventDispatcher dispatcher)
    {
        public void OnConversationStart() => dispatcher.OnConversationStart();
    }
}
