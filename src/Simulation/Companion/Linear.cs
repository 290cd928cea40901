using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Simulation.Companion;

/// <summary>
/// A layer of a transformer: gives the product of a state with each of its rows. The rows are bytes, and the states are made whole numbers with a
/// scale: twice as many are multiplied at once, and thirteen bits tell all that counts.
/// </summary>
public sealed class Linear
{
    /// <summary>Products with bytes, added up over the longest row, still fit an integer.</summary>
    private const float Greatest = 8191f;

    /// <summary>Each of so many rows adds up in a place of its own, so that no sum has to be gathered.</summary>
    private const int Abreast = 16;

    /// <summary>So many rows meet so many states while both are at hand; <see cref="MultiplyInLongVectors"/> is written out for just these.</summary>
    private const int Rows = 2 * Abreast, States = 4;

    private readonly int _rows, _pairs;
    private readonly float[] _scales, _starts;

    /// <summary>For every sixteen rows the first two numbers of each, then the next two, and so on.</summary>
    private readonly sbyte[] _bytes;

    /// <param name="reader">Has what the bytes of each row must be multiplied by, the bytes row by row, and what is added to each product.</param>
    /// <param name="inputs">How long the states are.</param>
    /// <param name="outputs">How many rows there are.</param>
    public Linear(BinaryReader reader, int inputs, int outputs)
    {
        (_rows, _pairs) = (outputs, inputs / 2);
        var padded = (outputs + Rows - 1) / Rows * Rows;
        (_scales, _starts, _bytes) = (new float[padded], new float[padded], new sbyte[padded * inputs]);
        Transformer.Floats(reader, outputs).CopyTo(_scales, 0);
        var from = MemoryMarshal.Cast<byte, short>(reader.ReadBytes(outputs * inputs));
        var to = MemoryMarshal.Cast<sbyte, short>(_bytes.AsSpan());
        for (var row = 0; row < outputs; row++)
        {
            var first = (row / Abreast * _pairs * Abreast) + (row % Abreast);
            for (var pair = 0; pair < _pairs; pair++)
            {
                to[first + (pair * Abreast)] = from[(row * _pairs) + pair];
            }
        }

        Transformer.Floats(reader, outputs).CopyTo(_starts, 0);
    }

    /// <summary>The product of each state with every row.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float[][] Of(float[][] states)
    {
        var places = (states.Length + States - 1) / States * States;
        var (numbers, scales) = (new int[places * _pairs], new float[places]);
        for (var at = 0; at < states.Length; at++)
        {
            scales[at] = MakeWhole(states[at], MemoryMarshal.Cast<int, short>(numbers.AsSpan(at * _pairs, _pairs)));
        }

        var results = Array.ConvertAll(states, _ => new float[_rows]);
        var (sums, products) = (new int[States * Rows], new float[Rows]);
        for (var row = 0; row < _rows; row += Rows)
        {
            var bytes = _bytes.AsSpan(row * _pairs * 2, Rows * _pairs * 2);
            for (var first = 0; first < states.Length; first += States)
            {
                Multiply(bytes, numbers.AsSpan(first * _pairs, States * _pairs), sums);
                for (var at = first; at < Math.Min(first + States, states.Length); at++)
                {
                    Scale(sums.AsSpan((at - first) * Rows, Rows), scales[at], _scales.AsSpan(row, Rows), _starts.AsSpan(row, Rows), products);
                    products.AsSpan(0, Math.Min(Rows, _rows - row)).CopyTo(results[at].AsSpan(row));
                }
            }
        }

        return results;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Scale(ReadOnlySpan<int> sums, float scale, ReadOnlySpan<float> scales, ReadOnlySpan<float> starts, Span<float> products)
    {
        for (var at = 0; at < sums.Length; at += Vector<float>.Count)
        {
            ((Vector.ConvertToSingle(new Vector<int>(sums[at..])) * scale * new Vector<float>(scales[at..])) + new Vector<float>(starts[at..])).CopyTo(products[at..]);
        }
    }

    /// <summary>The sums of each state with every row, in the longest vectors that the processor has.</summary>
    private static void Multiply(ReadOnlySpan<sbyte> bytes, ReadOnlySpan<int> numbers, Span<int> sums)
    {
        if (Avx2.IsSupported)
        {
            MultiplyInLongVectors(MemoryMarshal.Cast<sbyte, Vector256<sbyte>>(bytes), numbers, MemoryMarshal.Cast<int, Vector512<int>>(sums));
            return;
        }

        var pairs = numbers.Length / States;
        for (var at = 0; at < sums.Length; at += Abreast)
        {
            MultiplyInShortVectors(
                MemoryMarshal.Cast<sbyte, Vector128<sbyte>>(bytes.Slice(at % Rows * pairs * 2, Abreast * pairs * 2)),
                numbers.Slice(at / Rows * pairs, pairs),
                MemoryMarshal.Cast<int, Vector128<int>>(sums.Slice(at, Abreast)));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MultiplyInLongVectors(ReadOnlySpan<Vector256<sbyte>> bytes, ReadOnlySpan<int> numbers, Span<Vector512<int>> sums)
    {
        var pairs = numbers.Length / States;
        var rows = bytes[..pairs];
        var nextRows = bytes.Slice(pairs, pairs);
        var firsts = numbers[..pairs];
        var seconds = numbers.Slice(pairs, pairs);
        var thirds = numbers.Slice(2 * pairs, pairs);
        var fourths = numbers.Slice(3 * pairs, pairs);
        var (a, b, c, d) = (Vector512<int>.Zero, Vector512<int>.Zero, Vector512<int>.Zero, Vector512<int>.Zero);
        var (e, f, g, h) = (a, b, c, d);
        for (var pair = 0; pair < rows.Length; pair++)
        {
            var (row, next) = (Widen(rows[pair]), Widen(nextRows[pair]));
            var first = Vector512.Create(firsts[pair]).AsInt16();
            a += Products(row, first);
            b += Products(next, first);
            var second = Vector512.Create(seconds[pair]).AsInt16();
            c += Products(row, second);
            d += Products(next, second);
            var third = Vector512.Create(thirds[pair]).AsInt16();
            e += Products(row, third);
            f += Products(next, third);
            var fourth = Vector512.Create(fourths[pair]).AsInt16();
            g += Products(row, fourth);
            h += Products(next, fourth);
        }

        (sums[0], sums[1], sums[2], sums[3]) = (a, b, c, d);
        (sums[4], sums[5], sums[6], sums[7]) = (e, f, g, h);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MultiplyInShortVectors(ReadOnlySpan<Vector128<sbyte>> bytes, ReadOnlySpan<int> numbers, Span<Vector128<int>> sums)
    {
        var (a, b, c, d) = (Vector128<int>.Zero, Vector128<int>.Zero, Vector128<int>.Zero, Vector128<int>.Zero);
        for (var pair = 0; pair < numbers.Length; pair++)
        {
            var number = Vector128.Create(numbers[pair]).AsInt16();
            var (some, others) = (bytes[2 * pair], bytes[(2 * pair) + 1]);
            a += Products(Vector128.WidenLower(some), number);
            b += Products(Vector128.WidenUpper(some), number);
            c += Products(Vector128.WidenLower(others), number);
            d += Products(Vector128.WidenUpper(others), number);
        }

        (sums[0], sums[1], sums[2], sums[3]) = (a, b, c, d);
    }

    /// <summary>Gives what the whole numbers must be multiplied by.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float MakeWhole(ReadOnlySpan<float> state, Span<short> numbers)
    {
        var values = MemoryMarshal.Cast<float, Vector<float>>(state);
        var most = new Vector<float>(1e-9f);
        foreach (var value in values)
        {
            most = Vector.Max(most, Vector.Abs(value));
        }

        var greatest = 0f;
        for (var i = 0; i < Vector<float>.Count; i++)
        {
            greatest = Math.Max(greatest, most[i]);
        }

        var scale = greatest / Greatest;
        var whole = MemoryMarshal.Cast<short, Vector<short>>(numbers);
        for (var i = 0; i < whole.Length; i++)
        {
            whole[i] = Vector.Narrow(Vector.ConvertToInt32(Vector.Round(values[2 * i] / scale)), Vector.ConvertToInt32(Vector.Round(values[(2 * i) + 1] / scale)));
        }

        return scale;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector512<short> Widen(Vector256<sbyte> bytes) => Avx512BW.IsSupported
        ? Avx512BW.ConvertToVector512Int16(bytes)
        : Vector512.Create(Avx2.ConvertToVector256Int16(bytes.GetLower()), Avx2.ConvertToVector256Int16(bytes.GetUpper()));

    /// <summary>Each with its neighbour's added.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector512<int> Products(Vector512<short> left, Vector512<short> right) => Avx512BW.IsSupported
        ? Avx512BW.MultiplyAddAdjacent(left, right)
        : Vector512.Create(Avx2.MultiplyAddAdjacent(left.GetLower(), right.GetLower()), Avx2.MultiplyAddAdjacent(left.GetUpper(), right.GetUpper()));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<int> Products(Vector128<short> left, Vector128<short> right)
    {
        if (Sse2.IsSupported)
        {
            return Sse2.MultiplyAddAdjacent(left, right);
        }

        // Two neighbours stand in each integer; the shifts part them and keep their signs.
        var (low, high) = (left.AsInt32() << 16 >> 16, left.AsInt32() >> 16);
        return (low * (right.AsInt32() << 16 >> 16)) + (high * (right.AsInt32() >> 16));
    }
}
