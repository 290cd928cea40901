using System.Text.RegularExpressions;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Hooks;
using Game.DayPlay.Import;
using Game.Shell;

namespace Game.DayPlay.Bubbles;

/// <summary>Fills in the names and sums that a line leaves open, in colours for the narrator's dark page or a speaker's paper.</summary>
internal static partial class ChatTokens
{
    private const string BillColour = "#41C505";

    public static string ForNarrator(string text) =>
        Resolve(text, heroColour: "yellow", babyColour: "#330D2F", static () =>
            Dialogue.Variables.GetText(DialogueContract.BabyNameVariable));

    public static string ForActor(string text) =>
        Resolve(text, heroColour: "blue", babyColour: "#710082", static () => PlayerPrefsTracked.GetString(HeroKeys.BabyName));

    [GeneratedRegex($"{DialogueContract.PlayerToken}|{DialogueContract.BabyToken}|{DialogueContract.LastBillToken}")]
    private static partial Regex Token { get; }

    // In one pass, because the player typed the names: nothing in them may be read as a token or a tag.
    private static string Resolve(string text, string heroColour, string babyColour, Func<string> babyName) =>
        Token.Replace(DogNameManager.Resolve(text), token => token.Value switch
        {
            DialogueContract.PlayerToken => InColour(heroColour, RichText.Escape(HeroName())),
            DialogueContract.BabyToken => InColour(babyColour, RichText.Escape(babyName())),
            _ => InColour(BillColour, LastBill()),
        });

    private static string InColour(string colour, string words) => $"<color={colour}>{words}</color>";

    public static string HeroName() =>
        PlayerPrefsTracked.GetString(HeroKeys.HeroName).Trim() is { Length: > 0 } name ? name : TextDialogueUIElement.HeroName;

    private static string LastBill() =>
        ScriptRegistry.Current.milestoneManager.GetRemainingCashForLastMilestone().ToString("N0", Locales.Shown.Culture);
}
