using System.Text;
using Engine.Languages;
using static System.FormattableString;

namespace Engine.Conversations;

/// <summary>
/// The story's lines in the dialogue's language: one file a language, read at its first use. A translation belongs to the very words
/// it was made from, so a line that was edited since, here or by the server, shows in English.
/// </summary>
public static class LineTranslations
{
    public const string Table = "Lines";

    public static string PathOf(string localeCode) => $"strings/story/{localeCode}{StringFile.Extension}";

    /// <summary>Six characters that stand for these words of this entry.</summary>
    public static string MarkOf(int entryId, string english)
    {
        var hash = 2166136261;
        foreach (var next in Encoding.UTF8.GetBytes(Invariant($"{entryId} {english}")))
        {
            hash = unchecked((hash ^ next) * 16777619);
        }

        return Invariant($"{(hash >> 24) ^ (hash & 0xFFFFFF):x6}");
    }

    public static string KeyOf(int conversationId, int entryId, string english) =>
        Invariant($"{conversationId}.{entryId}.{MarkOf(entryId, english)}");

    /// <summary>Whether any of its lines is there in the dialogue's language.</summary>
    public static bool Covers(Conversation conversation) => conversation.Entries.Any(entry => Find(entry, entry.DialogueText) is not null);

    internal static string? Find(DialogueEntry entry, string english) =>
        english is not "" && Session.State<Library>().Of(DialogueTexts.Language) is { Count: > 0 } lines
            ? lines.GetValueOrDefault(KeyOf(entry.ConversationId, entry.Id, english))
            : null;

    private sealed class Library
    {
        private AssetFile? _file;
        private Dictionary<string, string> _lines = [];

        public Dictionary<string, string>? Of(string language)
        {
            if (language is "" or Locales.English || Assets.Find(PathOf(DialogueTexts.Code)) is not { } file)
            {
                return null;
            }

            if (!ReferenceEquals(file, _file))
            {
                _file = file;
                _lines = [];
                var content = Encoding.UTF8.GetString(file.ReadAllBytes());
                foreach (var entry in StringFile.Read(content, (line, sentence) => EngineLog.Error($"{file.Path}({line}): {sentence}")))
                {
                    _lines[entry.Key] = entry.Text;
                }
            }

            return _lines;
        }
    }
}
