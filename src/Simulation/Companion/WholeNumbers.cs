/*
 * Turns a row of floats or bytes into shorts that share one scale, so that dot products run on
 * integers and become floats only at the end. One constructor finds its scale from the largest
 * float, the other takes bytes with a scale given to it. Dot then multiplies one row with four
 * others, through Products, and puts the scales back. Lengths must be multiples of 32, since
 * numbers beyond the last full 512-bit vector aren't counted.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Simulation.Companion;

/// <summary>
/// Numbers as whole ones with a common scale. Twice as many of them are multiplied at once, and thirteen bits tell all that counts.
/// </summary>
public readonly struct WholeNumbers
{
    /// <summary>Products with bytes, added up over the longest row, still fit an integer.</summary>
    private const float Greatest = 8191f;

    /// <summary>
    /// Number i stands for _numbers[i] * _scale.
    /// </summary>
    private readonly short[] _numbers;
    private readonly float _scale;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public WholeNumbers(ReadOnlySpan<float> numbers)
    {
        var values = MemoryMarshal.Cast<float, Vector<float>>(numbers);
        // Starting above zero keeps the scale from being zero for a row of zeros, which would
        // otherwise be divided into NaN.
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

        // The largest magnitude becomes 8191. If it is 2, then -2 is stored as -8191, and 0.5 as
        // 2047.75 rounded to 2048.
        _scale = greatest / Greatest;
        _numbers = new short[numbers.Length];
        var whole = MemoryMarshal.Cast<short, Vector<short>>(_numbers.AsSpan());
        for (var i = 0; i < whole.Length; i++)
        {
            whole[i] = Vector.Narrow(Vector.ConvertToInt32(Vector.Round(values[2 * i] / _scale)), Vector.ConvertToInt32(Vector.Round(values[(2 * i) + 1] / _scale)));
        }
    }

    /// <param name="bytes">They are whole already.</param>
    /// <param name="scale">What they must be multiplied by.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public WholeNumbers(ReadOnlySpan<sbyte> bytes, float scale)
    {
        _scale = scale;
        _numbers = new short[bytes.Length];
        var values = MemoryMarshal.Cast<sbyte, Vector<sbyte>>(bytes);
        var whole = MemoryMarshal.Cast<short, Vector<short>>(_numbers.AsSpan());
        for (var i = 0; i < values.Length; i++)
        {
            // The lower half goes first, so the order stays that of the bytes.
            Vector.Widen(values[i], out whole[2 * i], out whole[(2 * i) + 1]);
        }
    }

    /// <summary>With bytes. Four at once read these numbers only once, and don't wait for each other.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector4 Dot(WholeNumbers first, WholeNumbers second, WholeNumbers third, WholeNumbers fourth)
    {
        var these = MemoryMarshal.Cast<short, Vector512<short>>(_numbers);
        // A row shorter than this one throws here; what a longer one has beyond it is ignored.
        var firsts = MemoryMarshal.Cast<short, Vector512<short>>(first._numbers)[..these.Length];
        var seconds = MemoryMarshal.Cast<short, Vector512<short>>(second._numbers)[..these.Length];
        var thirds = MemoryMarshal.Cast<short, Vector512<short>>(third._numbers)[..these.Length];
        var fourths = MemoryMarshal.Cast<short, Vector512<short>>(fourth._numbers)[..these.Length];
        // A product is at most 8191 * 128 = 1,048,448, so 2048 of them fit an int. With floats on
        // both sides, only 32 would.
        var (a, b, c, d) = (Vector512<int>.Zero, Vector512<int>.Zero, Vector512<int>.Zero, Vector512<int>.Zero);
        for (var i = 0; i < these.Length; i++)
        {
            var numbers = these[i];
            a += Products(numbers, firsts[i]);
            b += Products(numbers, seconds[i]);
            c += Products(numbers, thirds[i]);
            d += Products(numbers, fourths[i]);
        }

        // The results stand in the order of the arguments.
        return new Vector4(Vector512.Sum(a), Vector512.Sum(b), Vector512.Sum(c), Vector512.Sum(d)) * new Vector4(first._scale, second._scale, third._scale, fourth._scale) * _scale;
    }

    /// <summary>Each with its neighbour's added.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector512<int> Products(Vector512<short> left, Vector512<short> right)
    {
        if (Avx512BW.IsSupported)
        {
            return Avx512BW.MultiplyAddAdjacent(left, right);
        }

        if (Avx2.IsSupported)
        {
            return Vector512.Create(Avx2.MultiplyAddAdjacent(left.GetLower(), right.GetLower()), Avx2.MultiplyAddAdjacent(left.GetUpper(), right.GetUpper()));
        }

        // This pairs number i with number i + 16 instead of its neighbour. Dot adds up all lanes,
        // so its result is the same.
        var (lowLeft, highLeft) = Vector512.Widen(left);
        var (lowRight, highRight) = Vector512.Widen(right);
        return (lowLeft * lowRight) + (highLeft * highRight);
    }
}
