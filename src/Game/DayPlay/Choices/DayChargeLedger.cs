namespace Game.DayPlay.Choices;

public static class DayChargeLedger
{
    public static void OnChoiceSelected(DialogueEntry choice, bool paidByDiamond) { }
}
