namespace Game.Localisation;

/// <summary>For the few texts whose translations stand in code, by locale code.</summary>
public static class InlineLocalizer
{
    /// <summary>By the language's code, else by its part before the "-", else in English.</summary>
    public static string Pick(IReadOnlyDictionary<string, string> byLanguage, string english)
    {
        var code = Locales.Shown.Code;
        return byLanguage.GetValueOrDefault(code)
            ?? (code.IndexOf('-', StringComparison.Ordinal) is > 0 and var hyphen ? byLanguage.GetValueOrDefault(code[..hyphen]) : null)
            ?? english;
    }

    public static void Write(Label? label, IReadOnlyDictionary<string, string> byLanguage, string english) =>
        Write(label, Pick(byLanguage, english));

    /// <summary>An Arabic value waits for its font, and the label keeps its text meanwhile.</summary>
    public static void Write(Label? label, string value)
    {
        if (label.Alive() is { } target && !RtlTextFixer.HoldUntilFontInstalled(target, value))
        {
            target.Text = value;
            RtlTextFixer.Apply(target as RichLabel);
            DevanagariTextFixer.Apply(target as RichLabel);
        }
    }
}

/// <summary>Lets events and other components write a label through the <see cref="InlineLocalizer"/>.</summary>
public sealed class InlineLocalizedLabel : Component
{
    /// <summary>That of its own object, unless set.</summary>
    public Label? label;

    public void SetText(string value) => InlineLocalizer.Write(label.Alive() ?? Owner.Get<Label>(), value);
}
