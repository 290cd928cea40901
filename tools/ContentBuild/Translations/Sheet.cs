using System.Text;
using System.Text.RegularExpressions;
using ContentBuild.Story;
using Engine.Conversations;

namespace ContentBuild.Translations;

/// <summary>Words of a screenplay that a player reads, under the mark by which a sheet knows them.</summary>
internal sealed record SourceLine(string Mark, int EntryId, string Speaker, string Text);

internal sealed record TranslatedLine(string Mark, string Text, int Line);

/// <summary>One day in one language as a translator edits it: "mark = words" for each line, with the English as a remark above.</summary>
internal static partial class Sheet
{
    public const string Folder = "story/translations";
    public const string Extension = ".lines";

    [GeneratedRegex(@"<[^<>]+>|\{\d+[^{}]*\}")]
    private static partial Regex Token { get; }

    /// <summary>In reading order. A bare note of stats has no words of its own: the game writes its caption.</summary>
    public static List<SourceLine> LinesOf(Screenplay play) =>
    [
        .. from beat in play.Beats
           where !beat.IsSilent && beat.Text != LineReader.StatCaption
           from text in new[] { beat.Button, beat.Text }.Distinct()
           where text is not ""
           let id = beat.Id.GetValueOrDefault()
           select new SourceLine(LineTranslations.MarkOf(id, text), id, text == beat.Button ? "Button" : beat.Actor, text),
    ];

    /// <summary>Lines that are still empty are left out.</summary>
    public static Dictionary<string, TranslatedLine> Read(string content, Action<int, string> report)
    {
        var lines = new Dictionary<string, TranslatedLine>();
        foreach (var (index, line) in content.Split('\n', StringSplitOptions.TrimEntries).Index())
        {
            if (line is "" or ['#', ..])
            {
                continue;
            }

            if (line.Split('=', 2, StringSplitOptions.TrimEntries) is not [{ Length: 6 } mark, var text])
            {
                report(index + 1, "A line is its mark of six characters, \"=\" and the words.");
            }
            else if (text is not "" && !lines.TryAdd(mark, new TranslatedLine(mark, text, index + 1)))
            {
                report(index + 1, $"Line {lines[mark].Line} has this mark already.");
            }
        }

        return lines;
    }

    /// <summary>Keeps what was translated. Stale lines go to the end, where their words can be picked up.</summary>
    public static string Write(List<SourceLine> sources, Dictionary<string, TranslatedLine> known)
    {
        var sheet = new StringBuilder();
        foreach (var source in sources)
        {
            sheet.Append("# ").Append(source.Speaker).Append(": ").Append(source.Text).Append('\n')
                .Append($"{source.Mark} = {known.GetValueOrDefault(source.Mark)?.Text}".TrimEnd()).Append('\n');
        }

        foreach (var stale in known.Values.ExceptBy(sources.Select(source => source.Mark), line => line.Mark))
        {
            sheet.Append("# Stale: its English was edited or removed.\n").Append(stale.Mark).Append(" = ").Append(stale.Text).Append('\n');
        }

        return sheet.ToString();
    }

    /// <summary>A sentence about the first token, tag or placeholder that one of the two has more often than the other.</summary>
    public static string? FaultOf(string english, string translation)
    {
        var lost = TokensOf(english);
        var added = TokensOf(translation).FindAll(token => !lost.Remove(token));
        return lost is [var missing, ..] ? $"The translation has lost {missing}: {english}"
            : added is [var extra, ..] ? $"The translation has a {extra} too many: {english}"
            : null;
    }

    private static List<string> TokensOf(string text) => [.. Token.Matches(text).Select(match => match.Value)];
}
