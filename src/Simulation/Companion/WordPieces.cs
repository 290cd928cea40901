using System.Text;

namespace Simulation.Companion;

/// <summary>The common words, and the pieces from which all others are put together. Each has a number.</summary>
public sealed class WordPieces
{
    private const string Unknown = "[UNK]", BeginMark = "[CLS]", EndMark = "[SEP]", Continued = "##";

    private readonly Dictionary<string, int> _pieces = [];

    public WordPieces(BinaryReader reader)
    {
        var count = reader.ReadInt32();
        for (var piece = 0; piece < count; piece++)
        {
            _pieces[reader.ReadString()] = piece;
        }
    }

    public int Count => _pieces.Count;

    /// <summary>Stands before a text.</summary>
    public int Begin => _pieces[BeginMark];

    /// <summary>Stands after a text.</summary>
    public int End => _pieces[EndMark];

    /// <summary>Whether it is a common word, rather than put together from pieces.</summary>
    public bool Knows(string word) => _pieces.ContainsKey(word);

    /// <summary>A word that isn't common is put together from the longest pieces that are.</summary>
    public IEnumerable<int> Of(string sentence)
    {
        foreach (var word in WordsOf(sentence))
        {
            for (var start = 0; start < word.Length;)
            {
                var end = word.Length;
                int piece;
                while (!_pieces.TryGetValue((start > 0 ? Continued : "") + word[start..end], out piece) && end > start + 1)
                {
                    end--;
                }

                yield return piece is 0 ? _pieces[Unknown] : piece;
                start = end;
            }
        }
    }

    /// <summary>Runs of letters and digits, and each other sign by itself. Accents are dropped.</summary>
    private static IEnumerable<string> WordsOf(string sentence)
    {
        var word = new StringBuilder();
        foreach (var letter in sentence.ToLowerInvariant().Normalize(NormalizationForm.FormD).Replace('’', '\'').Where(letter => !char.IsBetween(letter, '\u0300', '\u036f')))
        {
            if (char.IsLetterOrDigit(letter))
            {
                word.Append(letter);
                continue;
            }

            if (word.Length > 0)
            {
                yield return word.ToString();
                word.Clear();
            }

            if (!char.IsWhiteSpace(letter))
            {
                yield return letter.ToString();
            }
        }

        if (word.Length > 0)
        {
            yield return word.ToString();
        }
    }
}
