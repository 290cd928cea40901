namespace Simulation.Companion;

/// <summary>Reads lines of a talk together, so that each piece of a word knows who says it and what stands around it.</summary>
/// <param name="reader">The places, the speakers and the layers, as the tools leave them.</param>
/// <param name="words">What the pieces mean by themselves.</param>
/// <param name="places">How many pieces it reads at most.</param>
/// <param name="speakers">How many speakers it tells apart.</param>
public sealed class TalkReader(BinaryReader reader, GistModel words, int places, int speakers)
{
    private readonly Transformer.Table _places = new(reader, places, Transformer.Width), _speakers = new(reader, speakers, Transformer.Width);
    private readonly Transformer _transformer = new(reader);

    /// <summary>What they mean as a whole. A line without pieces counts as none.</summary>
    public float[] Read(params IEnumerable<(int Speaker, int[] Pieces)> lines)
    {
        (int Speaker, int Piece)[] said =
        [
            (0, words.Pieces.Begin),
            .. from line in lines
               where line.Pieces is not []
               from piece in line.Pieces.Append(words.Pieces.End)
               select (line.Speaker, piece),
        ];
        return _transformer.Read([.. said.Take(places).Select((part, at) =>
        {
            var state = new float[Transformer.Width];
            words.Meanings.AddRow(part.Piece, state);
            _places.AddRow(at, state);
            _speakers.AddRow(part.Speaker, state);
            return state;
        })]);
    }
}
