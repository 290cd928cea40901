using System.Text;

namespace Simulation.Companion;

/// <summary>
/// Understands English sentences: gives the gist of each, a direction that it shares with sentences of much the same meaning,
/// whatever their words. It is a small transformer; tools/gist makes its file.
/// </summary>
public sealed class GistModel
{
    public const string ServedAt = "aumi/gist.bin";

    public const int Width = Transformer.Width;

    /// <summary>In pieces of words. What comes later isn't heard.</summary>
    private const int LongestMessage = 64;

    private readonly Transformer.Table _places;
    private readonly Transformer _transformer;

    public GistModel(Stream file)
    {
        using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
        Pieces = new WordPieces(reader);
        Meanings = new Transformer.Table(reader, Pieces.Count, Width);
        _places = new Transformer.Table(reader, LongestMessage, Width);
        _transformer = new Transformer(reader);
    }

    public WordPieces Pieces { get; }

    /// <summary>What each piece means by itself.</summary>
    public Transformer.Table Meanings { get; }

    /// <summary>A direction of length 1.</summary>
    public float[] DirectionOf(string sentence)
    {
        int[] pieces = [Pieces.Begin, .. Pieces.Of(sentence).Take(LongestMessage - 2), Pieces.End];
        var states = new float[pieces.Length][];
        for (var at = 0; at < pieces.Length; at++)
        {
            states[at] = new float[Width];
            Meanings.AddRow(pieces[at], states[at]);
            _places.AddRow(at, states[at]);
        }

        var direction = _transformer.Read(states).Mean;
        var length = MathF.Sqrt(Transformer.Dot(direction, direction));
        return Array.ConvertAll(direction, value => value / length);
    }
}
