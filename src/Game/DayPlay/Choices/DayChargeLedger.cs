using Game.Base.Extensions;
using Game.Base.Saves;
using Game.Shell;

namespace Game.DayPlay.Choices;

/// <summary>
/// The gem-paid answers that were charged today, so that a replay or a restart doesn't charge them again. It stays on this device,
/// and holds one day of one story: "Marvane|7|12:30,12:41".
/// </summary>
public static class DayChargeLedger
{
    private const string RecordKey = "DAY_GEM_CHARGED_CHOICES";

    private static LastChoice Last => Session.State<LastChoice>();

    public static string Scope()
    {
        var story = ScriptRegistry.Instance?.ruravSelection.selectedRurav ?? Rurav.None;
        return Invariant($"{story.ToStringValue()}|{RuravPlayerPrefs.SelectedRurav.SavedDay()}|");
    }

    public static string ChoiceKey(DialogueEntry choice) => Invariant($"{choice.ConversationId}:{choice.Id}");

    public static bool IsChoicePaid(DialogueEntry? choice) => choice is not null && ChargedToday().Contains(ChoiceKey(choice));

    /// <summary>Hears of every answer, before its line.</summary>
    public static void OnChoiceSelected(DialogueEntry? choice, bool paidByDiamond)
    {
        Last._choice = choice is null ? null : ChoiceKey(choice);
        Last._choicePrepaid = paidByDiamond && IsChoicePaid(choice);
        Last._pendingChoice = paidByDiamond && choice is not null && !Last._choicePrepaid ? ChoiceKey(choice) : null;
    }

    public static bool SkipGemCharge() => Last._choicePrepaid;

    /// <summary>For a scene event, which may take gems after an answer without a price. That answer, too, pays once a day.</summary>
    public static bool SkipSceneCharge() => Last._choicePrepaid || (Last._choice is { } choice && ChargedToday().Contains(choice));

    /// <summary>Call it in the frame in which the gems are taken: their flush then carries the record with it.</summary>
    public static void OnGemsCharged()
    {
        if (Last._pendingChoice is { } choice)
        {
            Preferences.SetString(RecordKey, Scope() + string.Join(',', [.. ChargedToday(), choice]));
            Last._pendingChoice = null;
        }
    }

    /// <summary>The same as <see cref="OnGemsCharged"/>, for a scene event.</summary>
    public static void OnSceneCharged()
    {
        Last._pendingChoice = Last._choice;
        OnGemsCharged();
    }

    public static void Clear()
    {
        Preferences.DeleteKey(RecordKey);
        OnChoiceSelected(null, paidByDiamond: false);
    }

    private static string[] ChargedToday()
    {
        var record = Preferences.GetString(RecordKey);
        var scope = Scope();
        return record.StartsWith(scope, StringComparison.Ordinal) ? record[scope.Length..].Split(',') : [];
    }

    private sealed class LastChoice
    {
        /// <summary>The key of the answer that was chosen last, whatever it costs.</summary>
        public string? _choice;

        /// <summary>The key of an answer that is chosen and still to be charged.</summary>
        public string? _pendingChoice;

        public bool _choicePrepaid;
    }
}
