using System.Globalization;

namespace Engine.Languages;

/// <summary>The game's texts by table and key, in the selected language or else in English. A language is read at its first use.</summary>
public static class StringTables
{
    /// <summary>How the answer for an unknown table or key begins.</summary>
    public const string Miss = "No translation found";

    /// <summary>Arguments fill {0}, {1:N0} and so on; without any, the text comes as it was written.</summary>
    public static string Get(string table, string key, params ReadOnlySpan<object?> arguments) =>
        Find(table, key, Locales.Shown.Code) is { } found ? found.Fill(arguments) : $"{Miss} for '{key}' in {table}";

    /// <summary>Answers in the next frame.</summary>
    public static async Task<string> GetAsync(string table, string key, params object?[] arguments)
    {
        await Frames.Next();
        return Get(table, key, arguments);
    }

    /// <summary>For words that may come from a server: they are their own key, and stand as they are if unknown.</summary>
    public static string Translate(string table, string english) => Find(table, english, Locales.Shown.Code)?.Text ?? english;

    public static bool Has(string table, string key) => Find(table, key, Locales.English) is not null;

    internal static FoundText? Find(string table, string key, string localeCode) =>
        Session.State<Library>().Find(localeCode, table, key) ?? Session.State<Library>().Find(Locales.English, table, key);

    private sealed class Library
    {
        private readonly Dictionary<string, Language> _languages = new(StringComparer.OrdinalIgnoreCase);

        public FoundText? Find(string code, string table, string key)
        {
            // The file is another one after the content was reloaded or a bundle was mounted.
            if (!_languages.TryGetValue(code, out var language) || !ReferenceEquals(language.File, Assets.Find(language.Path)))
            {
                _languages[code] = language = new Language(code);
            }

            return language.Texts.TryGetValue((table, key), out var text) ? new FoundText(text, language.Culture) : null;
        }
    }

    private sealed class Language
    {
        public Language(string code)
        {
            Path = StringFile.PathOf(code);
            Culture = Locale.Parse(code).Culture;
            File = Assets.Find(Path);
            var content = Assets.Load<TextAsset>(Path)?.Text ?? "";
            foreach (var entry in StringFile.Read(content, (line, sentence) => EngineLog.Error($"{Path}({line}): {sentence}")))
            {
                Texts[(entry.Table, entry.Key)] = entry.Text;
            }
        }

        public string Path { get; }

        public AssetFile? File { get; }

        public CultureInfo Culture { get; }

        public Dictionary<(string Table, string Key), string> Texts { get; } = [];
    }
}

/// <summary>A text with the language that it was found in.</summary>
internal readonly record struct FoundText(string Text, CultureInfo Culture)
{
    public string Fill(ReadOnlySpan<object?> arguments)
    {
        try
        {
            return arguments.IsEmpty ? Text : string.Format(Culture, Text, arguments);
        }
        catch (FormatException)
        {
            EngineLog.Error($"The text \"{Text}\" does not fit its {arguments.Length} argument(s).");
            return Text;
        }
    }
}
