using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text.Json.Serialization;

namespace Simulation.Companion;

/// <summary>What a message means: a direction that <see cref="GistModel"/> gives, and marks for what the direction tells too faintly.</summary>
public sealed class Gist
{
    /// <summary>Brings the parts of a direction near the whole range of a byte.</summary>
    private const float Scale = 500f;

    /// <summary>What a difference takes away. A reply about one person is plainly wrong for another.</summary>
    private const float MarkDoubt = 0.15f, NameDoubt = 0.4f;

    /// <summary>A message's own.</summary>
    private readonly float[]? _direction;

    /// <summary>An example's. There are tens of thousands, and as numbers they would take four times the memory.</summary>
    private byte[]? _packed;

    public Gist()
    {
    }

    internal Gist(byte[] packed) => _packed = packed;

    public Gist(Utterance message, ReplyBook book, GistModel model)
        : this(message, book) =>
        _direction = model.DirectionOf(book.Correct(message.ToString(), model.Pieces.Knows));

    /// <summary>Still without a direction.</summary>
    public Gist(Utterance message, ReplyBook book)
    {
        Names = [.. message.Words.Where(book.Names.Contains).Distinct()];
        Marks =
        [
            .. message.Tags.Where(tag => tag is Utterance.AsksTag or Utterance.OthersTag),
            .. message.Words.Where(Phrase.IsNegation).Select(_ => "not").Take(1),
            .. message.Words.Where(word => word is "you" or "your").Select(_ => "you").Take(1),
        ];
    }

    /// <summary>The people of the story whom the message names.</summary>
    public List<string> Names { get; set; } = [];

    /// <summary>An example as its author wrote it.</summary>
    public string Said { get; set; } = "";

    /// <summary>Whether it asks, denies, is about her or about somebody else.</summary>
    public List<string> Marks { get; set; } = [];

    /// <summary>The direction as the file of examples has it: a signed byte for each part, in base 64.</summary>
    public string Packed
    {
        get => Convert.ToBase64String(
            _packed ?? Array.ConvertAll(Direction, part => (byte)(sbyte)Math.Clamp(MathF.Round(part * Scale), sbyte.MinValue, sbyte.MaxValue)));
        set => _packed = Convert.FromBase64String(value);
    }

    [JsonIgnore]
    public float[] Direction => _direction ?? (_packed is null ? new float[GistModel.Width] : Array.ConvertAll(_packed, part => (sbyte)part / Scale));

    /// <summary>How near the two directions are: from about 0, nothing in common, to 1.</summary>
    public float Nearness(Gist other) =>
        _direction is not null && other._packed is { } packed ? Dot(_direction, packed) / Scale : Transformer.Dot(Direction, other.Direction);

    /// <summary>What the nearness doesn't show, and must be taken from it.</summary>
    public float Difference(Gist other) => (MarkDoubt * Differences(Marks, other.Marks)) + (NameDoubt * Differences(Names, other.Names));

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float Dot(ReadOnlySpan<float> direction, ReadOnlySpan<byte> packed)
    {
        var numbers = MemoryMarshal.Cast<float, Vector<float>>(direction);
        var bytes = MemoryMarshal.Cast<byte, Vector<sbyte>>(packed);
        var (sum, other) = (Vector<float>.Zero, Vector<float>.Zero);
        for (var i = 0; i < bytes.Length; i++)
        {
            Vector.Widen(bytes[i], out var low, out var high);
            Vector.Widen(low, out var first, out var second);
            Vector.Widen(high, out var third, out var fourth);
            var four = numbers.Slice(4 * i, 4);
            sum += (four[0] * Vector.ConvertToSingle(first)) + (four[1] * Vector.ConvertToSingle(second));
            other += (four[2] * Vector.ConvertToSingle(third)) + (four[3] * Vector.ConvertToSingle(fourth));
        }

        return Vector.Sum(sum + other);
    }

    private static int Differences(List<string> some, List<string> others)
    {
        var shared = 0;
        foreach (var mark in some)
        {
            shared += others.Contains(mark) ? 1 : 0;
        }

        return some.Count + others.Count - (2 * shared);
    }
}
