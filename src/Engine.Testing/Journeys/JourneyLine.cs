using System.Text;

namespace Engine.Testing.Journeys;

/// <summary>A journey can't be read, or the game did not do what one of its lines expects.</summary>
public sealed class JourneyException(string file, int line, string sentence) : Exception($"{file}({line}): {sentence}");

/// <summary>One word of a line. <paramref name="Quote"/> is the mark that stood around it, or 0.</summary>
internal readonly record struct Word(string Text, char Quote)
{
    public bool Is(string keyword) => Quote == 0 && Text == keyword;
}

/// <summary>A line of a journey that says something, cut into words.</summary>
internal sealed record JourneyLine(string File, int Number, IReadOnlyList<Word> Words)
{
    /// <summary>The lines of a file, with those of the files that it includes in their places.</summary>
    public static List<JourneyLine> ReadAll(string path) => Read(path, []);

    public JourneyException Failure(string sentence) => new(File, Number, sentence);

    private static List<JourneyLine> Read(string path, string[] including)
    {
        var lines = new List<JourneyLine>();
        var texts = System.IO.File.ReadAllLines(path);
        for (var i = 0; i < texts.Length; i++)
        {
            var line = new JourneyLine(
                path, i + 1, Split(texts[i]) ?? throw new JourneyException(path, i + 1, "A quotation mark is never closed."));
            if (line.Words is [var first, var name] && first.Is("include"))
            {
                lines.AddRange(line.Include(name.Text, [.. including, Path.GetFullPath(path)]));
            }
            else if (line.Words.Count > 0)
            {
                lines.Add(line);
            }
        }

        return lines;
    }

    private static List<Word>? Split(string text)
    {
        var words = new List<Word>();
        for (var at = 0; at < text.Length && text[at] != '#'; at++)
        {
            if (char.IsWhiteSpace(text[at]))
            {
                continue;
            }

            var quote = text[at] is '"' or '\'' ? text[at++] : '\0';
            var word = new StringBuilder();
            for (; at < text.Length && (quote == 0 ? !char.IsWhiteSpace(text[at]) : text[at] != quote); at++)
            {
                if (quote == 0 || text[at] != '\\' || at + 1 == text.Length)
                {
                    word.Append(text[at]);
                    continue;
                }

                at++;
                word.Append(text[at] == 'n' ? '\n' : text[at]);
            }

            if (quote != 0 && at == text.Length)
            {
                return null;
            }

            words.Add(new Word(word.ToString(), quote));
        }

        return words;
    }

    private List<JourneyLine> Include(string name, string[] including)
    {
        var path = Path.Combine(Path.GetDirectoryName(File) ?? "", name);
        if (including.Contains(Path.GetFullPath(path)))
        {
            throw Failure($"\"{name}\" includes itself.");
        }

        return System.IO.File.Exists(path) ? Read(path, including) : throw Failure($"There is no file \"{path}\" to include.");
    }
}
