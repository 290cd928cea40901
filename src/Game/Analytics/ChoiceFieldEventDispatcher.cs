using Game.DayPlay.Chat;
using Game.DayPlay.Import;

namespace Game.Analytics;

// Stand-in
/// <summary>Its reports go to the log.</summary>
public sealed class ChoiceFieldEventDispatcher
{
    public static ChoiceFieldEventDispatcher Instance => Session.State<ChoiceFieldEventDispatcher>();

    public void OnConversationLine(DialogueLine line)
    {
        if (line.Entry.Fields.Find(EntryFields.ChoiceIndex) is { } index)
        {
            Reports.Note([index.Value, TextGameUIController.currencyName, TextGameUIController.currencyAmount], "ChoiceSelected");
        }
    }
}
