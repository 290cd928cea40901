using System.Collections;

namespace Kestrum.Serialization.Json;

/// <summary>
/// Fills records straight from well-formed text, without the tree in between, which would cost several times the whole job. At
/// anything out of the ordinary (an unknown or repeated key, a value that doesn't fit, a named type) it gives up in silence, and
/// the tree reader, which owns all rules and messages for those, reads the text instead.
/// </summary>
internal sealed class DirectRecordReader(string text, StringNullTreatment treatment) : JsonCursor(text, 0)
{
    private const int MostFields = 64;

    private int _depth;

    public static bool TryRead(Type? type, string? json, StringNullTreatment treatment, out object? record)
    {
        record = null;
        if (type is null || json is null)
        {
            return false;
        }

        var reader = new DirectRecordReader(json, treatment);
        return reader.Peek() is '{' or '[' && reader.TryReadValue(JsonShape.Of(type), out record);
    }

    private bool TryReadValue(JsonShape shape, out object? value)
    {
        value = null;
        var first = Peek();
        if (first == '"')
        {
            return LeafParser.TryRead(shape, ReadQuoted(out _), treatment, out value);
        }

        if (first is not ('{' or '['))
        {
            var word = ReadWord();
            return JsonProperty.KindOfWord(word) != JsonObjectType.String && LeafParser.TryRead(shape, word, treatment, out value);
        }

        At++;
        value = ++_depth > JsonParser.MaxDepth || shape.Type.IsAbstract ? null : (shape.Kind, first) switch
        {
            (ShapeKind.Record, '{') => ReadRecord(shape),
            (ShapeKind.Dictionary, '{') => ReadDictionary(shape),
            (ShapeKind.List, '[') => ReadList(shape, (IList)JsonDeserializer.Create(shape)),
            (ShapeKind.Array, '[') when shape.Type.IsSZArray => ReadArray(shape),
            _ => null,
        };
        _depth--;
        return value is not null;
    }

    private bool TryReadElement(JsonShape shape, out object? value)
    {
        if (shape.TakesTextAsItIs && Peek() == '"')
        {
            value = ReadQuoted(out _).ToString();
            return true;
        }

        return TryReadValue(shape, out value);
    }

    private object? ReadRecord(JsonShape shape)
    {
        var record = JsonDeserializer.Create(shape);
        var fields = shape.Fields;
        if (Take('}'))
        {
            return record;
        }

        var seen = 0UL;
        var index = -1;
        do
        {
            // Keys usually come in the order of the fields.
            var key = ReadKey();
            index = index + 1 < fields.Length && key.SequenceEqual(fields[index + 1].Name) ? index + 1 : shape.IndexOfField(key);
            if (index is < 0 or >= MostFields || (seen & (1UL << index)) != 0 || !TryReadValue(fields[index].Shape, out var value))
            {
                return null;
            }

            seen |= 1UL << index;
            fields[index].Info.SetValue(record, value);
        }
        while (Take(','));

        return Take('}') ? record : null;
    }

    private IDictionary? ReadDictionary(JsonShape shape)
    {
        if (shape.Arguments.Length != 2)
        {
            return null;
        }

        var entries = (IDictionary)JsonDeserializer.Create(shape);
        if (Take('}'))
        {
            return entries;
        }

        var metContainer = false;
        do
        {
            var name = ReadKey();
            if (name is "" or JsonSerializer.EncodedTypeKey || LeafParser.Parse(shape.Key, name) is not { } key || entries.Contains(key)
                || !KeepsOrder(ref metContainer) || !TryReadElement(shape.Element, out var value))
            {
                return null;
            }

            entries.Add(key, value);
        }
        while (Take(','));

        return Take('}') ? entries : null;
    }

    private IList? ReadList(JsonShape shape, IList items)
    {
        if (Take(']'))
        {
            return items;
        }

        var metContainer = false;
        do
        {
            if (!KeepsOrder(ref metContainer) || !TryReadElement(shape.Element, out var item))
            {
                return null;
            }

            items.Add(item);
        }
        while (Take(','));

        return Take(']') ? items : null;
    }

    private Array? ReadArray(JsonShape shape)
    {
        List<object?> items = [];
        if (ReadList(shape, items) is null)
        {
            return null;
        }

        var array = Array.CreateInstanceFromArrayType(shape.Type, items.Count);
        for (var i = 0; i < items.Count; i++)
        {
            array.SetValue(items[i], i);
        }

        return array;
    }

    /// <summary>Empty when no key and colon come next.</summary>
    private ReadOnlySpan<char> ReadKey()
    {
        var key = Peek() == '"' ? ReadQuoted(out _) : [];
        return Take(':') ? key : [];
    }

    /// <summary>A tree holds its leaves before its sub-trees, so a leaf behind a container would change places there.</summary>
    private bool KeepsOrder(ref bool metContainer)
    {
        var isContainer = Peek() is '{' or '[';
        metContainer |= isContainer;
        return isContainer || !metContainer;
    }
}
