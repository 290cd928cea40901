using Engine.Text;

namespace Kestrum.Utility;

/// <summary>Picks a font that can show a text.</summary>
public static class FontUtility
{
    /// <summary>That of the typography's default style, until it is replaced.</summary>
    public static Font? DefaultFont
    {
        get => Session.State<Choice>().Font.Alive() ?? Typography.Current.FindStyle(Typography.Current.DefaultStyle)?.Font;
        set => Session.State<Choice>().Font = value;
    }

    public static bool FontHasCharacter(Font font, char c) =>
        c is '\t' or '\n' or '\r' or '\u007F' or '\u00A0' or '\u2019' || font.HasAll(c.ToString(), withFallbacks: false);

    /// <summary>The font itself if it has every character of the text, else <see cref="DefaultFont"/>.</summary>
    public static Font? ValidateText(Font sourceFont, string text)
    {
        foreach (var c in text)
        {
            if (!char.IsSurrogate(c) && !FontHasCharacter(sourceFont, c))
            {
                Log.WarningFormat("Unsupported character {0} ({1}) in text \"{2}\"", c, (int)c, text);
                return DefaultFont;
            }
        }

        return sourceFont;
    }

    private sealed class Choice
    {
        public Font? Font { get; set; }
    }
}
