using Engine.Documents;
using Engine.Languages;

namespace Simulation.Ads;

/// <summary>What the simulated networks have to show, in the order in which they take turns.</summary>
public sealed class AdCatalogue : DataAsset
{
    public const string Location = "ads/catalogue";

    [Items]
    public List<AdCreative> creatives = [];
}

/// <summary>One advertiser's ad. Its picture and film are named by address, so that only a loaded ad's are in memory.</summary>
public sealed class AdCreative
{
    public string id = "";
    public string network = "";

    /// <summary>US dollars for a fullscreen impression; a banner brings a tenth.</summary>
    public double revenue;

    public string film = "";

    /// <summary>The banner's picture.</summary>
    public string face = "";

    public LocalisedText brand = LocalisedText.Empty;
    public LocalisedText slogan = LocalisedText.Empty;

    /// <summary>The label of its button.</summary>
    public LocalisedText action = LocalisedText.Empty;

    /// <summary>What a click gets. Nothing ever leaves the game.</summary>
    public LocalisedText reply = LocalisedText.Empty;
}
