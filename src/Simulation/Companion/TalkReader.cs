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

    /// <summary>A line without pieces counts as none.</summary>
    /// <param name="lines">What is said, and by whom.</param>
    /// <param name="before">The talk that they go on with.</param>
    public Transformer.Text Read(IEnumerable<(int Speaker, int[] Pieces)> lines, Transformer.Text? before = null)
    {
        var first = before?.Length ?? 0;
        IEnumerable<(int Speaker, int Piece)> begin = before is null ? [(0, words.Pieces.Begin)] : [];
        var said = from line in lines
                   where line.Pieces is not []
                   from piece in line.Pieces.Append(words.Pieces.End)
                   select (line.Speaker, Piece: piece);
        var states = begin.Concat(said).Take(places - first).Select((part, at) =>
        {
            var state = new float[Transformer.Width];
            words.Meanings.AddRow(part.Piece, state);
            _places.AddRow(first + at, state);
            _speakers.AddRow(part.Speaker, state);
            return state;
        });
        return _transformer.Read([.. states], before);
    }
}
