using System.Text;

namespace Simulation.Companion;

/// <summary>What a message is like, whatever it is about.</summary>
/// <param name="Heavy">How likely it is too heavy for a joke, from 0 to 1.</param>
/// <param name="Grave">How likely somebody is in distress or danger.</param>
/// <param name="Acts">What it does, such as "bye" or "ask-her", and how likely.</param>
public sealed record Impression(float Heavy, float Grave, IReadOnlyDictionary<string, float> Acts)
{
    private static readonly string[] AnswersToHer = ["fact", "yes", "no", "laugh", "agree", "doubt", "why", "play", "correct", "will", "nod"];

    public static Impression None { get; } = new(0f, 0f, new Dictionary<string, float>());

    /// <summary>How likely it only goes on with her last line, and begins nothing new.</summary>
    public float GoesOn { get; } = AnswersToHer.Sum(act => Acts.GetValueOrDefault(act));

    /// <summary>How likely it puts right what she has just said.</summary>
    public float Corrects { get; } = Acts.GetValueOrDefault("correct");
}

/// <summary>
/// Feels how heavy a message is, and what it does: whether it answers her, takes up her joke, tells some news. That depends on what she has
/// just said, so it reads both. It is a small transformer that shares the words of <see cref="GistModel"/>; tools/tact makes its file.
/// </summary>
public sealed class TactModel
{
    public const string ServedAt = "aumi/tact.bin";

    /// <summary>In pieces of words: the end of her line, and the beginning of the message.</summary>
    private const int Hers = 24, Theirs = 36, Places = 64;

    private readonly GistModel _words;
    private readonly Transformer.Table _places, _speakers;
    private readonly Transformer _transformer;
    private readonly Transformer.Linear _answers;

    public TactModel(Stream file, GistModel words)
    {
        using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
        _words = words;
        Acts = ActsIn(reader);
        _places = new(reader, Places, Transformer.Width);
        _speakers = new(reader, 2, Transformer.Width);
        _transformer = new(reader);
        _answers = new(reader, Transformer.Width, 2 + Acts.Count);
    }

    /// <summary>All that a message can do.</summary>
    public IReadOnlyList<string> Acts { get; }

    /// <summary>They stand at the beginning of its file.</summary>
    public static IReadOnlyList<string> ActsIn(BinaryReader reader) => [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadString())];

    /// <param name="hers">What she said last, or nothing.</param>
    /// <param name="theirs">The message.</param>
    public Impression Of(string hers, string theirs)
    {
        var pieces = _words.Pieces;
        int[] before = hers is "" ? [pieces.Begin] : [pieces.Begin, .. pieces.Of(hers).TakeLast(Hers), pieces.End];
        int[] message = [.. pieces.Of(theirs).Take(Theirs), pieces.End];
        var states = before.Concat(message).Select((piece, at) =>
        {
            var state = new float[Transformer.Width];
            _words.Meanings.AddRow(piece, state);
            _places.AddRow(at, state);
            _speakers.AddRow(at < before.Length ? 0 : 1, state);
            return state;
        }).ToArray();

        var answers = _answers.Of([_transformer.Read(states)])[0];
        var shares = Array.ConvertAll(answers[2..], MathF.Exp);
        var all = shares.Sum();
        return new(Likelihood.Of(answers[0]), Likelihood.Of(answers[1]), Acts.Zip(shares).ToDictionary(act => act.First, act => act.Second / all));
    }
}
