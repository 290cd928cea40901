namespace Game.Localisation;

// Stand-in
/// <summary>The base fonts, to which a downloaded one would become a fallback.</summary>
public sealed class FontAssetsHolder : DataAsset
{
    public Font[] fonts = [];
}
