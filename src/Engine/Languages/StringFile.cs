namespace Engine.Languages;

public readonly record struct StringEntry(string Table, string Key, string Text, int Line);

/// <summary>The format of string tables: "[Table]" opens one, each "key = text" below it is an entry, "#" starts a remark.</summary>
public static class StringFile
{
    public const string Extension = ".strings";

    /// <summary>Where the content build puts all texts of one language.</summary>
    public static string PathOf(string localeCode) => $"strings/{localeCode}{Extension}";

    /// <summary>The two characters \n in a text stand for a line break.</summary>
    public static IEnumerable<StringEntry> Read(string content, Action<int, string> report)
    {
        string? table = null;
        foreach (var (index, line) in content.Split('\n', StringSplitOptions.TrimEntries).Index())
        {
            if (line is "" or ['#', ..])
            {
                continue;
            }

            if (line is ['[', .. { Length: > 0 } name, ']'] && !name.Contains('/'))
            {
                table = name.Trim();
            }
            else if (line.Split('=', 2, StringSplitOptions.TrimEntries) is not [[_, ..] key, var text])
            {
                report(index + 1, "A line is either [Table], without a slash in the name, or key = text.");
            }
            else if (table is null)
            {
                report(index + 1, "Name the table first, like [Home].");
            }
            else
            {
                yield return new StringEntry(table, key, text.Replace("\\n", "\n", StringComparison.Ordinal), index + 1);
            }
        }
    }

    public static string Write(IEnumerable<StringEntry> entries) => string.Concat(entries.GroupBy(entry => entry.Table).Select(table =>
        $"[{table.Key}]\n"
            + string.Concat(table.Select(entry => $"{entry.Key} = {entry.Text.Replace("\n", "\\n", StringComparison.Ordinal)}\n"))));
}
