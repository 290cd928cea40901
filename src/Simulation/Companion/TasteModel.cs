using System.Text;

namespace Simulation.Companion;

/// <summary>
/// Tells how well an answer suits a message. Likeness to examples finds what she could say; whether a friend really would, only the answer itself shows,
/// read after the message and what came before. It is a small transformer that shares the words of <see cref="GistModel"/>; tools/taste
/// makes its file from answers that strangers have judged.
/// </summary>
public sealed class TasteModel
{
    public const string ServedAt = "aumi/taste.bin";

    /// <summary>In pieces of words: the end of the player's message before and of her line, and the beginnings of the rest.</summary>
    private const int Earlier = 24, Hers = 28, Theirs = 36, Meant = 14, Answer = 34, Places = 128;

    private readonly WordPieces _words;
    private readonly Dictionary<string, string> _kinds;
    private readonly TalkReader _reader;
    /// <summary>Whether it's at least passable, and whether it fits.</summary>
    private readonly Linear _verdict;

    public TasteModel(Stream file, GistModel words)
    {
        using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
        _words = words.Pieces;
        _kinds = TactModel.TextsIn(reader).Chunk(2).ToDictionary(kind => kind[0], kind => kind[1]);
        _reader = new(reader, words, Places, speakers: 5);
        _verdict = new(reader, Transformer.Width, 2);
    }

    /// <summary>When a message is of this kind, in words; nothing for what is no kind.</summary>
    public string MeaningOf(string kind) => _kinds.GetValueOrDefault(kind, "");

    /// <summary>How well it would suit to ask whether the player is all right; the same words stand in tools/taste.</summary>
    public float OfConcern(string earlier, string hers, string theirs) => After(earlier, hers, theirs)("", "Are you all right?");

    /// <summary>Reads the talk once, and then weighs any number of answers to it.</summary>
    /// <param name="earlier">The player's message before, or nothing.</param>
    /// <param name="hers">What she said last, or nothing.</param>
    /// <param name="theirs">The message.</param>
    public Weigher After(string earlier, string hers, string theirs)
    {
        var talk = _reader.Read(
        [
            (2, [.. _words.Of(earlier).TakeLast(Earlier)]),
            (0, [.. _words.Of(hers).TakeLast(Hers)]),
            (1, [.. _words.Of(theirs).Take(Theirs)]),
        ]);
        return (meant, answer) => _verdict.Of([_reader.Read([(4, [.. _words.Of(meant).Take(Meant)]), (3, [.. _words.Of(answer).Take(Answer)])], talk).Mean])[0][1];
    }

    /// <param name="meant">What the answer was written for: a message like this one, or a kind of message.</param>
    /// <param name="answer">What she could say.</param>
    /// <returns>The signs for it, less those against it; see <see cref="Likelihood"/>.</returns>
    public delegate float Weigher(string meant, string answer);
}
