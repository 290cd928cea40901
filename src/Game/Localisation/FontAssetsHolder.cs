namespace Game.Localisation;

/// <summary>
/// A font for each of the game's 13 kinds of text. The base holder names those that labels are written with; a language's holder,
/// in the bundle with its code as the label, names what helps each of them. Slots may share a font or stay empty.
/// </summary>
public sealed class FontAssetsHolder : DataAsset
{
    public Locale? locale;
    public Font? bold;
    public Font? bold_2;
    public Font? bold_response_outline;
    public Font? bold_winText_FX;
    public Font? extraBold_black_outline;
    public Font? extraBold_metallic;
    public Font? extraBold_green_outline;
    public Font? extraBold_yellow_outline;
    public Font? extraBold;
    public Font? medium;
    public Font? regular;
    public Font? semiBold_black;
    public Font? semiBold;

    /// <summary>Two holders are paired by these places.</summary>
    public Font?[] GetArray() =>
    [
        bold, bold_2, bold_response_outline, bold_winText_FX, extraBold_black_outline, extraBold_metallic, extraBold_green_outline,
        extraBold_yellow_outline, extraBold, medium, regular, semiBold_black, semiBold,
    ];
}
