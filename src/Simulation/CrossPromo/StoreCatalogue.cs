using Engine.Documents;
using Engine.Languages;
using Engine.Numerics;

namespace Simulation.CrossPromo;

/// <summary>The apps that the simulated store sells.</summary>
public sealed class StoreCatalogue : DataAsset
{
    public const string Document = "store/catalogue";

    [Items]
    public List<StoreListing> apps = [];
}

public sealed class StoreListing
{
    public required string package;
    public required string name;

    /// <summary>The folder on the file host with icon.png and shot-1.jpg to shot-3.jpg.</summary>
    public required string pictures;

    public Colour colour;
    public required string rating;
    public required string downloads;
    public required string size;
    public required LocalisedText about;
}
