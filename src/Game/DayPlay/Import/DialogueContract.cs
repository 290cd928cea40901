namespace Game.DayPlay.Import;

/// <summary>
/// Titles, actors, tokens and variables to which the game gives a meaning. Entry fields are in <see cref="EntryFields"/>.
/// </summary>
public static class DialogueContract
{
    /// <summary>Lines of this actor get no bubble.</summary>
    public const int SilentActorId = 1;

    /// <summary>The season of a day that lies in none.</summary>
    public const string FirstSeasonKey = "S1";

    /// <summary>The address of a picture message is this and the entry's "IMG" field.</summary>
    public const string ChatPictureFolder = "gameChatImages/";

    public const string PlayerToken = "<PLAYER>";
    public const string BabyToken = "<BABY>";
    public const string LastBillToken = "<LAST_BILL>";

    /// <summary>The only token that buttons replace, too.</summary>
    public const string DogNameToken = "<DOGNAME>";

    /// <summary>The day as the dialogue counts it. Each stat also has a variable, named like its field.</summary>
    public const string DayVariable = "DAY";
    public const string BabyNameVariable = "NAME_BABY";

    /// <summary>"DAY09", "DAY010", "DAY0100": the zero belongs to the word.</summary>
    public static string TitleOfDay(int day) => $"DAY0{day}";
}
