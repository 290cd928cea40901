namespace Game.Content.Downloads;

/// <summary>A story's content map: which content labels belong to which days.</summary>
public sealed class AddressableConfigSO : DataAsset
{
    public AddressablesConfig Config { get; set; } = new();
}

/// <summary>The bundles of a story, in the order in which they are looked through.</summary>
public sealed class AddressablesConfig
{
    public int version;

    [Items]
    public List<AddressableBundleData> addressableBundles = [];
}

/// <summary>The content of a range of days; both ends belong to it.</summary>
public sealed class AddressableBundleData
{
    public string id = "";
    public int minLevel;
    public int maxLevel;

    /// <summary>Downloaded behind the download screen before one of these days is built.</summary>
    public string[] label = [];

    /// <summary>Fetched silently while one of these days is played.</summary>
    public string[] backgroundLabel = [];

    public Sprite? posterSprite;
    public string titleText = "";
    public LocalisedText titleTextLocalize = LocalisedText.Empty;
    public string descriptionText = "";
    public LocalisedText descriptionTextLocalize = LocalisedText.Empty;
}
