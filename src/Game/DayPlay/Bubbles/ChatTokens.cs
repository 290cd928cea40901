using System.Globalization;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Hooks;
using Game.DayPlay.Import;
using Game.Shell;

namespace Game.DayPlay.Bubbles;

/// <summary>Fills in the names and sums that a line leaves open, in colours for the narrator's dark page or a speaker's paper.</summary>
internal static class ChatTokens
{
    private const string BillColour = "#41C505";

    public static string ForNarrator(string text) =>
        Resolve(text, heroColour: "yellow", babyColour: "#330D2F", static () =>
            Dialogue.Variables.GetText(DialogueContract.BabyNameVariable));

    public static string ForActor(string text) =>
        Resolve(text, heroColour: "blue", babyColour: "#710082", static () => PlayerPrefsTracked.GetString(HeroKeys.BabyName));

    private static string Resolve(string text, string heroColour, string babyColour, Func<string> babyName)
    {
        text = Fill(text, DialogueContract.PlayerToken, heroColour, static () => TextDialogueUIElement.HeroName);
        text = Fill(text, DialogueContract.LastBillToken, BillColour, LastBill);
        text = DogNameManager.Resolve(text);

        // Last, because the player typed it: nothing in it may be read as a token or a tag.
        return Fill(text, DialogueContract.BabyToken, babyColour, () => RichText.Escape(babyName()));
    }

    private static string Fill(string text, string token, string colour, Func<string> words) =>
        text.Contains(token, StringComparison.Ordinal)
            ? text.Replace(token, $"<color={colour}>{words()}</color>", StringComparison.Ordinal)
            : text;

    private static string LastBill() =>
        ScriptRegistry.Current.milestoneManager.GetRemainingCashForLastMilestone().ToString("N0", CultureInfo.CurrentCulture);
}
