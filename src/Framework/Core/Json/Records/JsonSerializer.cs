using System.Collections;
using System.Text;
using Kestrum.Utility;

namespace Kestrum.Serialization.Json;

/// <summary>What one writing job shares, and where in its owner's generic data it stands.</summary>
public sealed record JsonSerializationArgs
{
    /// <summary>Fields that carry one of these attributes are left out.</summary>
    public List<Type>? dontSerializeFieldAttributesTypes;

    public StringBuilder builder = new();

    public IGenericDataProvider? dataProvider;

    public string currentPath = "";

    /// <summary>The records and collections that have been begun and not finished, the outermost first.</summary>
    internal List<object> Open { get; } = [];

    internal bool IsOpen(object value)
    {
        foreach (var outer in Open)
        {
            if (ReferenceEquals(outer, value))
            {
                return true;
            }
        }

        return false;
    }

    public JsonSerializationArgs GoDeeper(System.Reflection.FieldInfo field) => GoDeeper(field.Name);

    public JsonSerializationArgs GoDeeper(int index) => GoDeeper(index.ToString(CultureInfo.InvariantCulture));

    private JsonSerializationArgs GoDeeper(string child) =>
        this with { currentPath = currentPath.Length == 0 ? child : $"{currentPath}/{child}" };
}

/// <summary>Writes records as compact JSON. It never throws: what it can't write is logged and becomes null.</summary>
public static class JsonSerializer
{
    public const string EncodedTypeKey = "core_InstanceType";
    public const string EncodedValueKey = "core_InstanceValue";

    private static CultureInfo Invariant => CultureInfo.InvariantCulture;

    /// <param name="key">Written before the value, unless empty.</param>
    public static string Serialize(object? value, string? key, JsonSerializationArgs? args = null)
    {
        args ??= new();
        if (!string.IsNullOrEmpty(key))
        {
            (key is ['"', .., '"'] ? args.builder.Append(key) : args.builder.AppendQuoted(key)).Append(':');
        }

        Write(value, JsonShape.Of(typeof(object)), null, args, depth: 1);
        return args.builder.ToString();
    }

    private static void Write(object? value, JsonShape declared, JsonField? field, JsonSerializationArgs args, int depth)
    {
        var json = args.builder;
        if (field is not null && (value is null || field.IsGeneric) && GenericData.TryWrite(field.Shape, args))
        {
            return;
        }

        if (value is null)
        {
            json.Append(PropertyTree.NullText);
            return;
        }

        var shape = value.GetType() == declared.Type ? declared : JsonShape.Of(value.GetType());
        if (shape.IsLeaf)
        {
            WriteLeaf(value, shape, field, json);
        }
        else if (depth > JsonParser.MaxDepth)
        {
            Refuse(json, $"Can't serialize {shape.Type} deeper than {JsonParser.MaxDepth} levels.");
        }
        else if (args.IsOpen(value))
        {
            Refuse(json, $"Can't serialize {shape.Type} inside itself.");
        }
        else
        {
            args.Open.Add(value);
            WriteContainer(value, shape, declared, field, args, depth);
            args.Open.RemoveAt(args.Open.Count - 1);
        }
    }

    private static void WriteContainer(
        object value, JsonShape shape, JsonShape declared, JsonField? field, JsonSerializationArgs args, int depth)
    {
        if (shape.Kind is ShapeKind.Tree or ShapeKind.Custom)
        {
            args.builder.AppendTree(value as PropertyTree ?? ((ICustomJsonSerialization)value).Serialize());
        }
        else if (shape.Kind == ShapeKind.Dictionary)
        {
            WriteDictionary((IDictionary)value, shape, field, args, depth);
        }
        else if (value is Array { Rank: > 1 } array)
        {
            WriteRows(array, new int[array.Rank], 0, shape, field, args, depth);
        }
        else if (shape.Kind is ShapeKind.Array or ShapeKind.List or ShapeKind.Collection)
        {
            WriteElements((IEnumerable)value, shape, field, args, depth);
        }
        else
        {
            WriteRecord(
                value,
                shape,
                shape.EncodesType || field?.EncodesType == true || (shape != declared && declared.Type.IsAbstract),
                args,
                depth);
        }
    }

    private static void WriteLeaf(object value, JsonShape shape, JsonField? field, StringBuilder json)
    {
        var quote = field?.AsString == true ? "\"" : null;
        _ = value switch
        {
            string text => json.AppendQuoted(text),
            int number when quote is null => json.Append(Invariant, $"{number}"),
            bool flag => json.Append(quote).Append(flag ? "true" : "false").Append(quote),
            float number => WriteFraction(number, "G7", quote, json),
            double number => WriteFraction(number, "G15", quote, json),
            Enum member when quote is not null || shape.IsWrittenByName => json.AppendQuoted(member.ToString()),
            Enum member => json.Append(Invariant, $"{member:D}"),
            char character => json.Append(Invariant, $"{quote}{(int)character}{quote}"),
            DateTime moment => json.Append(Invariant, $"\"{moment:s}\""),
            TimeSpan span => json.Append(Invariant, $"\"{span:c}\""),
            _ when shape.Kind == ShapeKind.Number => json.Append(Invariant, $"{quote}{value}{quote}"),
            _ => Refuse(json, $"Unable to parse object {value} of type {shape.Type} with key {field?.Name}"),
        };
    }

    // JSON has no words for what is not a finite number; in quotes they read back.
    private static StringBuilder WriteFraction<T>(T number, string format, string? quote, StringBuilder json)
        where T : System.Numerics.IFloatingPoint<T>
    {
        Span<char> digits = stackalloc char[32];
        number.TryFormat(digits, out var length, format, Invariant);
        return quote is null && T.IsFinite(number) ? json.Append(digits[..length]) : json.AppendQuoted(digits[..length]);
    }

    private static void WriteRecord(object record, JsonShape shape, bool encodeType, JsonSerializationArgs args, int depth)
    {
        var json = args.builder.Append('{');
        var first = json.Length;
        if (encodeType)
        {
            json.AppendQuoted(EncodedTypeKey).Append(':').AppendQuoted(ReflectionUtility.GetStoredName(shape.Type));
        }

        args = record is IGenericDataProvider provider ? args with { dataProvider = provider, currentPath = "" } : args;
        foreach (var field in shape.Fields)
        {
            if (args.dontSerializeFieldAttributesTypes is not { } excluded || !JsonUtility.Carries(field.Info, excluded))
            {
                json.Separate(first).Append(field.Label);
                Write(field.Info.GetValue(record), field.Shape, field, args.dataProvider is null
                    ? args
                    : args.GoDeeper(field.Info), depth + 1);
            }
        }

        json.Append('}');
    }

    private static void WriteElements(IEnumerable items, JsonShape shape, JsonField? field, JsonSerializationArgs args, int depth)
    {
        var json = args.builder.Append('[');
        var index = 0;
        foreach (var item in items)
        {
            json.Append(index > 0 ? "," : null);
            Write(item, shape.Element, field, args.dataProvider is null ? args : args.GoDeeper(index), depth + 1);
            index++;
        }

        json.Append(']');
    }

    private static void WriteRows(
        Array array, int[] place, int rank, JsonShape shape, JsonField? field, JsonSerializationArgs args, int depth)
    {
        if (rank == place.Length)
        {
            Write(array.GetValue(place), shape.Element, field, args with { dataProvider = null }, depth);
            return;
        }

        var first = args.builder.Append('[').Length;
        for (place[rank] = 0; place[rank] < array.GetLength(rank); place[rank]++)
        {
            args.builder.Separate(first);
            WriteRows(array, place, rank + 1, shape, field, args, depth + 1);
        }

        args.builder.Append(']');
    }

    private static void WriteDictionary(IDictionary entries, JsonShape shape, JsonField? field, JsonSerializationArgs args, int depth)
    {
        var json = args.builder;
        var problem = shape.Arguments.Length switch
        {
            2 => shape.Key.CanBeKey ? null : $"Type {shape.Key.Type} can't be used as a key in serialized dictionary!",
            _ when shape.Type.IsGenericType => "Can't serialize dictionary of different number of args than 2!",
            _ => "Can't serialize non-generic dictionary",
        };
        if (problem is not null)
        {
            Refuse(json, problem);
            return;
        }

        var first = json.Append('{').Length;
        args = args.dataProvider is null ? args : args with { dataProvider = null };
        for (var entry = entries.GetEnumerator(); entry.MoveNext();)
        {
            json.Separate(first).AppendQuoted(Convert.ToString(entry.Key, Invariant)).Append(':');
            Write(entry.Value, shape.Element, field, args, depth + 1);
        }

        json.Append('}');
    }

    private static StringBuilder Refuse(StringBuilder json, string problem)
    {
        Log.Error(problem);
        return json.Append(PropertyTree.NullText);
    }
}
