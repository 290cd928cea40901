using Game.Localisation;

namespace Game.Companion;

/// <summary>The chat's texts. Each has its English at the place of use too, for when the table has none.</summary>
public static class ChatTexts
{
    public const string LocTable = "ChatBotLocalization";

    public static string Localized(string key, string fallback) =>
        StringTables.Has(LocTable, key) && StringTables.Get(LocTable, key) is { Length: > 0 } text ? text : fallback;

    /// <summary>A translation without "{0}" stands as it is.</summary>
    public static string Localized(string key, string fallback, object value) =>
        Localized(key, fallback).Replace("{0}", Invariant($"{value}"), StringComparison.Ordinal);

    public static void ApplyDirection(Label? label) => label.Alive()?.RightToLeft = Locales.Shown.Code == "ar";

    /// <summary>The text, then the direction. A missing label is skipped.</summary>
    public static void Write(Label? label, string text)
    {
        InlineLocalizer.Write(label, text);
        ApplyDirection(label);
    }
}
