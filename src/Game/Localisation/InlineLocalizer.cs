namespace Game.Localisation;

// Stand-in
/// <summary>For the few texts whose translations stand in code. Every font ships with the game, so no text is held back.</summary>
public static class InlineLocalizer
{
    /// <summary>By the selected language's code, else by its part before the "-", else in English.</summary>
    public static string Pick(IReadOnlyDictionary<string, string> table, string english) =>
        table.GetValueOrDefault(Locales.Selected.Code) ?? table.GetValueOrDefault(Locales.Selected.Code.Split('-')[0]) ?? english;

    public static void Write(Label? label, string text) => label.Alive()?.Text = text;
}
