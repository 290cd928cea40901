namespace Engine.Text;

/// <summary>Markup from the outside: keeping a player's words out of it, and reading a text without it.</summary>
public static class RichText
{
    /// <summary>The word joiner: invisible, so an escaped text also looks right in a label that reads no tags.</summary>
    internal const char Guard = '\u2060';

    /// <summary>Makes a text show exactly as it was typed, whatever tags it seems to hold. Escaping twice does no harm.</summary>
    public static string Escape(string? text) => text is null ? "" : Guarded(Guarded(text, "<"), "\\");

    /// <summary>The characters that a reader sees: without tags, and with U+FFFC for each sprite.</summary>
    public static string Strip(string text)
    {
        var marked = new MarkedText();
        marked.Read(text, new TextFormat(null, 1) { Markup = true });
        return marked.Characters.ToString();
    }

    private static string Guarded(string text, string sign) =>
        text.Replace(sign + Guard, sign, StringComparison.Ordinal).Replace(sign, sign + Guard, StringComparison.Ordinal);
}
