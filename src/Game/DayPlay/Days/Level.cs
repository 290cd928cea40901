namespace Game.DayPlay.Days;

/// <summary>The record of one day of a story.</summary>
public sealed class Level
{
    public int levelId;
    public string titleText = "";

    /// <summary>The title as players read it.</summary>
    public LocalisedText title = LocalisedText.Empty;

    public LocalisedText levelCompleteDescription = LocalisedText.Empty;

    /// <summary>What the card says of the day once it is over. Without it, the description stands there too.</summary>
    public LocalisedText recap = LocalisedText.Empty;

    /// <summary>The day's label on the home screen and the day-complete card.</summary>
    public LocalisedText levelCompleteDay = LocalisedText.Empty;

    /// <summary>The day's scene object, with the day's handler on its root.</summary>
    public ContentRef<SceneObject> addressablePrefab = new();

    /// <summary>The older way to name the database; it is loaded with the whole day list.</summary>
    public DialogueDatabase? dialogueDatabase;

    public ContentRef<DialogueDatabase> dialogueDatabaseRef = new();
    public bool showInterstitial;

    /// <summary>Also names the day's file on the server.</summary>
    public string conversationTitle = "";

    public Clip? chapterMusic;

    public bool ShowInterstitialOnEnd => showInterstitial;
}

/// <summary>A day's record as an asset.</summary>
public sealed class LevelSO : DataAsset
{
    public Level Level { get; set; } = new();
}
