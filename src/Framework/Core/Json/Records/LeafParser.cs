using System.Numerics;

namespace Kestrum.Serialization.Json;

/// <summary>Turns the text of a leaf into a value of a given shape.</summary>
internal static class LeafParser
{
    private static CultureInfo Invariant => CultureInfo.InvariantCulture;

    /// <summary>None when the text is no such value. An untyped place takes the text itself.</summary>
    public static object? Parse(JsonShape shape, ReadOnlySpan<char> text) => shape.Kind switch
    {
        ShapeKind.Text or ShapeKind.Any => text.ToString(),
        ShapeKind.Number => Number(shape.Code, text),
        ShapeKind.Boolean => bool.TryParse(text, out var flag) ? flag : null,
        ShapeKind.Character => text.Length == 1 ? text[0] : Whole<ushort>(text) is ushort code ? (char)code : null,
        ShapeKind.Enumeration => Enum.TryParse(shape.Type, text, out var member) ? member : null,
        ShapeKind.DateTime => DateTime.TryParse(text, Invariant, DateTimeStyles.None, out var moment) ? moment : null,
        ShapeKind.TimeSpan => TimeSpan.TryParse(text, Invariant, out var span) ? span : null,
        _ => null,
    };

    /// <summary>As <see cref="Parse"/>, where "null" means no value. False, with the type's default, when the text doesn't fit.</summary>
    public static bool TryRead(JsonShape shape, ReadOnlySpan<char> text, StringNullTreatment treatment, out object? value)
    {
        if (text is PropertyTree.NullText && (treatment == StringNullTreatment.Default || shape.Kind != ShapeKind.Text))
        {
            value = shape.Default;
            return true;
        }

        var parsed = Parse(shape, text);
        value = parsed ?? shape.Default;
        return parsed is not null;
    }

    private static object? Number(TypeCode code, ReadOnlySpan<char> text) => code switch
    {
        TypeCode.SByte => Whole<sbyte>(text),
        TypeCode.Byte => Whole<byte>(text),
        TypeCode.Int16 => Whole<short>(text),
        TypeCode.UInt16 => Whole<ushort>(text),
        TypeCode.Int32 => Whole<int>(text),
        TypeCode.UInt32 => Whole<uint>(text),
        TypeCode.Int64 => Whole<long>(text),
        TypeCode.UInt64 => Whole<ulong>(text),
        TypeCode.Single => Fraction<float>(text),
        TypeCode.Double => Fraction<double>(text),
        _ => Fraction<decimal>(text),
    };

    private static object? Whole<T>(ReadOnlySpan<char> text) where T : struct, INumber<T> =>
        T.TryParse(text, NumberStyles.Integer, Invariant, out var number) ? number : null;

    // The narrow style is much the faster, and nearly always enough.
    private static object? Fraction<T>(ReadOnlySpan<char> text) where T : struct, INumber<T> =>
        T.TryParse(text, NumberStyles.Float, Invariant, out var number) || T.TryParse(text, NumberStyles.Any, Invariant, out number)
            ? number
            : null;
}
