using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Simulation.Companion;

/// <summary>
/// The layers of a small transformer: each piece of a text comes to know what it means among the others. What works on long vectors is compiled
/// fully at once: her first answer would otherwise run on slow code, and take half a second longer.
/// </summary>
public sealed class Transformer(BinaryReader reader)
{
    public const int Width = 384;

    private const int Heads = 12, HeadWidth = Width / Heads, Layers = 6;

    private readonly Norm _norm = new(reader);
    private readonly Layer[] _layers = [.. Enumerable.Range(0, Layers).Select(_ => new Layer(reader))];

    /// <summary>Changes the states of the pieces into what they mean here.</summary>
    /// <param name="states">The pieces of the text.</param>
    /// <param name="before">What it goes on with, which needn't be read again.</param>
    public Text Read(float[][] states, Text? before = null)
    {
        _norm.Apply(states);
        var seen = _layers.Select((layer, number) => layer.Apply(states, before?.Seen[number])).ToArray();

        var sum = before is null ? new float[Width] : [.. before.Sum];
        Array.ForEach(states, state => Add(state, 1f, sum));
        return new(seen, sum, states.Length + (before?.Length ?? 0));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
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

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Add(ReadOnlySpan<float> from, float times, Span<float> to)
    {
        var froms = MemoryMarshal.Cast<float, Vector<float>>(from);
        var tos = MemoryMarshal.Cast<float, Vector<float>>(to);
        for (var i = 0; i < tos.Length; i++)
        {
            tos[i] += froms[i] * times;
        }
    }

    /// <summary>A text that was read, with all that it goes on with.</summary>
    /// <param name="Seen">What each layer shows to the pieces that look at the text.</param>
    /// <param name="Sum">That of the states.</param>
    /// <param name="Length">In pieces.</param>
    public sealed record Text(IReadOnlyList<Shown> Seen, float[] Sum, int Length)
    {
        public float[] Mean => Array.ConvertAll(Sum, value => value / Length);
    }

    /// <summary>Whoever looks finds a piece by its key, and takes its value along.</summary>
    public sealed record Shown(float[][] Keys, float[][] Values);

    /// <summary>Numbers in bytes, with a scale for each row.</summary>
    public sealed class Table(BinaryReader reader, int rows, int columns)
    {
        private readonly float[] _scales = Floats(reader, rows);
        private readonly sbyte[] _values = MemoryMarshal.Cast<byte, sbyte>(reader.ReadBytes(rows * columns)).ToArray();

        /// <summary>Adding up goes four times as fast in long vectors as number by number.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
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

    public static float[] Floats(BinaryReader reader, int count) =>
        MemoryMarshal.Cast<byte, float>(reader.ReadBytes(count * sizeof(float))).ToArray();

    private sealed class Norm(BinaryReader reader)
    {
        private readonly float[] _scales = Floats(reader, Width), _starts = Floats(reader, Width);

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void Apply(float[][] states)
        {
            foreach (var state in states)
            {
                var values = MemoryMarshal.Cast<float, Vector<float>>(state.AsSpan());
                var scales = MemoryMarshal.Cast<float, Vector<float>>(_scales);
                var starts = MemoryMarshal.Cast<float, Vector<float>>(_starts);
                var sum = Vector<float>.Zero;
                foreach (var value in values)
                {
                    sum += value;
                }

                var mean = Vector.Sum(sum) / Width;
                var spread = MathF.Sqrt((Dot(state, state) / Width) - (mean * mean) + 1e-12f);
                for (var i = 0; i < values.Length; i++)
                {
                    values[i] = ((values[i] - new Vector<float>(mean)) / spread * scales[i]) + starts[i];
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

        /// <summary>Gives what it shows of this text and of what stands before it.</summary>
        public Shown Apply(float[][] states, Shown? before)
        {
            var shown = new Shown([.. before?.Keys ?? [], .. _key.Of(states)], [.. before?.Values ?? [], .. _value.Of(states)]);
            AddAll(_seen.Of(Look(_query.Of(states), shown.Keys, shown.Values)), states);
            _seenNorm.Apply(states);
            var thoughts = _wide.Of(states);
            Array.ForEach(thoughts, Soften);
            AddAll(_narrow.Of(thoughts), states);
            _norm.Apply(states);
            return shown;
        }

        private static void AddAll(float[][] from, float[][] to)
        {
            for (var at = 0; at < to.Length; at++)
            {
                Add(from[at], 1f, to[at]);
            }
        }

        /// <summary>For each head the keys are laid side by side, so that a query meets several at once.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private static float[][] Look(float[][] queries, float[][] keys, float[][] values)
        {
            var seen = Array.ConvertAll(queries, _ => new float[Width]);
            var places = (keys.Length + Vector<float>.Count - 1) / Vector<float>.Count * Vector<float>.Count;
            var (abreast, shares) = (new float[HeadWidth * places], new float[places]);
            for (var head = 0; head < Width; head += HeadWidth)
            {
                for (var other = 0; other < keys.Length; other++)
                {
                    for (var i = 0; i < HeadWidth; i++)
                    {
                        abreast[(i * places) + other] = keys[other][head + i];
                    }
                }

                for (var at = 0; at < queries.Length; at++)
                {
                    Share(queries[at].AsSpan(head, HeadWidth), abreast, shares);
                    var all = 0f;
                    for (var other = 0; other < values.Length; other++)
                    {
                        all += shares[other];
                    }

                    for (var other = 0; other < values.Length; other++)
                    {
                        Add(values[other].AsSpan(head, HeadWidth), shares[other] / all, seen[at].AsSpan(head, HeadWidth));
                    }
                }
            }

            return seen;
        }

        /// <summary>How much the query looks at each place, not yet as a part of all. Places after the last key mean nothing.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private static void Share(ReadOnlySpan<float> query, ReadOnlySpan<float> abreast, Span<float> shares)
        {
            var keys = MemoryMarshal.Cast<float, Vector<float>>(abreast);
            var sums = MemoryMarshal.Cast<float, Vector<float>>(shares);
            for (var place = 0; place < sums.Length; place++)
            {
                var sum = Vector<float>.Zero;
                for (var i = 0; i < query.Length; i++)
                {
                    sum += keys[(i * sums.Length) + place] * query[i];
                }

                sums[place] = Vector.Exp(sum / MathF.Sqrt(HeadWidth));
            }
        }

        /// <summary>The Gaussian error linear unit.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private static void Soften(float[] state)
        {
            foreach (ref var values in MemoryMarshal.Cast<float, Vector<float>>(state.AsSpan()))
            {
                values /= Vector<float>.One + Vector.Exp(-1.59576912f * (values + (0.044715f * values * values * values)));
            }
        }
    }
}
