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

    /// <summary>Changes the states of the pieces into what they mean here, and gives the mean of them.</summary>
    public float[] Read(float[][] states)
    {
        _norm.Apply(states);
        Array.ForEach(_layers, layer => layer.Apply(states));

        var mean = new float[Width];
        Array.ForEach(states, state => Add(state, 1f / states.Length, mean));
        return mean;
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

    public sealed class Linear(BinaryReader reader, int inputs, int outputs)
    {
        private readonly Table _weights = new(reader, outputs, inputs);
        private readonly float[] _start = Floats(reader, outputs);

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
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
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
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

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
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
                        Add(values[other].AsSpan(head, HeadWidth), shares[other] / all, seen[at].AsSpan(head, HeadWidth));
                    }
                }
            }

            return seen;
        }

        /// <summary>The Gaussian error linear unit.</summary>
        private static float Soften(float value) =>
            value * Likelihood.Of(1.59576912f * (value + (0.044715f * value * value * value)));
    }
}
