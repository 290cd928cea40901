using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Simulation.Companion;

/// <summary>
/// Understands English sentences: gives the gist of each, a direction that it shares with sentences of much the same meaning,
/// whatever their words. It is a small transformer; tools/gist makes its file.
/// </summary>
public sealed class GistModel
{
    public const string ServedAt = "aumi/gist.bin";

    public const int Width = 384;

    private const int Heads = 12, HeadWidth = Width / Heads, Layers = 6;

    private const string Unknown = "[UNK]", Begin = "[CLS]", End = "[SEP]", Continued = "##";

    private readonly Dictionary<string, int> _pieces = [];
    private readonly Table _meanings, _places;
    private readonly Norm _norm;
    private readonly Layer[] _layers;

    public GistModel(Stream file)
    {
        using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
        var count = reader.ReadInt32();
        for (var piece = 0; piece < count; piece++)
        {
            _pieces[reader.ReadString()] = piece;
        }

        _meanings = new Table(reader, count, Width);
        _places = new Table(reader, LongestMessage, Width);
        _norm = new Norm(reader);
        _layers = [.. Enumerable.Range(0, Layers).Select(_ => new Layer(reader))];
    }

    /// <summary>In pieces of words. What comes later isn't heard.</summary>
    private const int LongestMessage = 64;

    /// <summary>Whether it is a common word, rather than put together from pieces.</summary>
    public bool Knows(string word) => _pieces.ContainsKey(word);

    /// <summary>A direction of length 1.</summary>
    public float[] DirectionOf(string sentence)
    {
        int[] pieces = [_pieces[Begin], .. PiecesOf(sentence).Take(LongestMessage - 2), _pieces[End]];
        var states = new float[pieces.Length][];
        for (var at = 0; at < pieces.Length; at++)
        {
            states[at] = new float[Width];
            _meanings.AddRow(pieces[at], states[at]);
            _places.AddRow(at, states[at]);
        }

        _norm.Apply(states);
        Array.ForEach(_layers, layer => layer.Apply(states));

        var direction = new float[Width];
        Array.ForEach(states, state => Add(state, 1f, direction));
        var length = MathF.Sqrt(Dot(direction, direction));
        return Array.ConvertAll(direction, value => value / length);
    }

    public static float Dot(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        var lefts = MemoryMarshal.Cast<float, Vector<float>>(left);
        var rights = MemoryMarshal.Cast<float, Vector<float>>(right);
        var (sum, other) = (Vector<float>.Zero, Vector<float>.Zero);
        for (var i = 0; i < lefts.Length; i += 2)
        {
            sum += lefts[i] * rights[i];
            other += lefts[i + 1] * rights[i + 1];
        }

        return Vector.Sum(sum + other);
    }

    public static void Add(ReadOnlySpan<float> from, float times, Span<float> to)
    {
        var froms = MemoryMarshal.Cast<float, Vector<float>>(from);
        var tos = MemoryMarshal.Cast<float, Vector<float>>(to);
        for (var i = 0; i < tos.Length; i++)
        {
            tos[i] += froms[i] * times;
        }
    }

    /// <summary>Words that the model doesn't know are put together from the longest pieces that it does.</summary>
    private IEnumerable<int> PiecesOf(string sentence)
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

    /// <summary>Numbers in bytes, with a scale for each row.</summary>
    private sealed class Table(BinaryReader reader, int rows, int columns)
    {
        private readonly float[] _scales = Floats(reader, rows);
        private readonly sbyte[] _values = MemoryMarshal.Cast<byte, sbyte>(reader.ReadBytes(rows * columns)).ToArray();

        /// <summary>Adding up goes four times as fast in long vectors as number by number.</summary>
        public void AddRow(int row, Span<float> to)
        {
            var values = MemoryMarshal.Cast<sbyte, Vector<sbyte>>(_values.AsSpan(row * columns, columns));
            var sums = MemoryMarshal.Cast<float, Vector<float>>(to);
            var scale = new Vector<float>(_scales[row]);
            for (var i = 0; i < values.Length; i++)
            {
                var (low, high) = (Vector.WidenLower(values[i]), Vector.WidenUpper(values[i]));
                sums[i * 4] += Vector.ConvertToSingle(Vector.WidenLower(low)) * scale;
                sums[(i * 4) + 1] += Vector.ConvertToSingle(Vector.WidenUpper(low)) * scale;
                sums[(i * 4) + 2] += Vector.ConvertToSingle(Vector.WidenLower(high)) * scale;
                sums[(i * 4) + 3] += Vector.ConvertToSingle(Vector.WidenUpper(high)) * scale;
            }
        }
    }

    private static float[] Floats(BinaryReader reader, int count) =>
        MemoryMarshal.Cast<byte, float>(reader.ReadBytes(count * sizeof(float))).ToArray();

    private sealed class Linear(BinaryReader reader, int inputs, int outputs)
    {
        private readonly Table _weights = new(reader, outputs, inputs);
        private readonly float[] _start = Floats(reader, outputs);

        public float[][] Of(float[][] states)
        {
            var results = Array.ConvertAll(states, _ => new float[outputs]);
            Span<float> row = new float[inputs];
            for (var output = 0; output < outputs; output++)
            {
                row.Clear();
                _weights.AddRow(output, row);
                var at = 0;
                for (; at + 4 <= states.Length; at += 4)
                {
                    var sums = DotFour(row, states[at], states[at + 1], states[at + 2], states[at + 3]);
                    results[at][output] = _start[output] + sums.X;
                    results[at + 1][output] = _start[output] + sums.Y;
                    results[at + 2][output] = _start[output] + sums.Z;
                    results[at + 3][output] = _start[output] + sums.W;
                }

                for (; at < states.Length; at++)
                {
                    results[at][output] = _start[output] + Dot(row, states[at]);
                }
            }

            return results;
        }

        /// <summary>Four at once read the row only once, and don't wait for each other.</summary>
        private static Vector4 DotFour(ReadOnlySpan<float> row, ReadOnlySpan<float> first, ReadOnlySpan<float> second, ReadOnlySpan<float> third, ReadOnlySpan<float> fourth)
        {
            var rows = MemoryMarshal.Cast<float, Vector<float>>(row);
            var firsts = MemoryMarshal.Cast<float, Vector<float>>(first)[..rows.Length];
            var seconds = MemoryMarshal.Cast<float, Vector<float>>(second)[..rows.Length];
            var thirds = MemoryMarshal.Cast<float, Vector<float>>(third)[..rows.Length];
            var fourths = MemoryMarshal.Cast<float, Vector<float>>(fourth)[..rows.Length];
            var (a, b, c, d) = (Vector<float>.Zero, Vector<float>.Zero, Vector<float>.Zero, Vector<float>.Zero);
            for (var i = 0; i < rows.Length; i++)
            {
                var weights = rows[i];
                a = Vector.FusedMultiplyAdd(weights, firsts[i], a);
                b = Vector.FusedMultiplyAdd(weights, seconds[i], b);
                c = Vector.FusedMultiplyAdd(weights, thirds[i], c);
                d = Vector.FusedMultiplyAdd(weights, fourths[i], d);
            }

            return new(Vector.Sum(a), Vector.Sum(b), Vector.Sum(c), Vector.Sum(d));
        }
    }

    private sealed class Norm(BinaryReader reader)
    {
        private readonly float[] _scales = Floats(reader, Width), _starts = Floats(reader, Width);

        public void Apply(float[][] states)
        {
            foreach (var state in states)
            {
                var mean = state.Average();
                var spread = MathF.Sqrt((Dot(state, state) / Width) - (mean * mean) + 1e-12f);
                for (var i = 0; i < Width; i++)
                {
                    state[i] = ((state[i] - mean) / spread * _scales[i]) + _starts[i];
                }
            }
        }
    }

    /// <summary>Each piece looks at the others, and then thinks for itself.</summary>
    private sealed class Layer(BinaryReader reader)
    {
        private readonly Linear _query = new(reader, Width, Width), _key = new(reader, Width, Width), _value = new(reader, Width, Width);
        private readonly Linear _seen = new(reader, Width, Width);
        private readonly Norm _seenNorm = new(reader);
        private readonly Linear _wide = new(reader, Width, 4 * Width), _narrow = new(reader, 4 * Width, Width);
        private readonly Norm _norm = new(reader);

        public void Apply(float[][] states)
        {
            AddAll(_seen.Of(Look(_query.Of(states), _key.Of(states), _value.Of(states))), states);
            _seenNorm.Apply(states);
            AddAll(_narrow.Of(Array.ConvertAll(_wide.Of(states), state => Array.ConvertAll(state, Soften))), states);
            _norm.Apply(states);
        }

        private static void AddAll(float[][] from, float[][] to)
        {
            for (var at = 0; at < to.Length; at++)
            {
                Add(from[at], 1f, to[at]);
            }
        }

        private static float[][] Look(float[][] queries, float[][] keys, float[][] values)
        {
            var seen = Array.ConvertAll(queries, _ => new float[Width]);
            for (var at = 0; at < queries.Length; at++)
            {
                for (var head = 0; head < Width; head += HeadWidth)
                {
                    var shares = Array.ConvertAll(keys, key =>
                        MathF.Exp(Dot(queries[at].AsSpan(head, HeadWidth), key.AsSpan(head, HeadWidth)) / MathF.Sqrt(HeadWidth)));
                    var all = shares.Sum();
                    for (var other = 0; other < keys.Length; other++)
                    {
                        for (var i = head; i < head + HeadWidth; i++)
                        {
                            seen[at][i] += values[other][i] * shares[other] / all;
                        }
                    }
                }
            }

            return seen;
        }

        /// <summary>The Gaussian error linear unit.</summary>
        private static float Soften(float value) =>
            0.5f * value * (1f + MathF.Tanh(0.79788456f * (value + (0.044715f * value * value * value))));
    }
}
