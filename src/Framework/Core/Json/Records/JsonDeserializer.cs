using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Kestrum.Utility;

namespace Kestrum.Serialization.Json;

public sealed class DeserializationArgs
{
    /// <summary>What <see cref="JsonDeserializer.GetFieldForKey"/> has looked up so far.</summary>
    public readonly Dictionary<Type, List<FieldInfo>> fieldCache = [];

    public StringNullTreatment stringNullTreatment;
}

/// <summary>
/// Fills records from trees. Keys without a field are ignored and fields without a key keep their defaults. A value that doesn't
/// fit is logged and costs only its own field.
/// </summary>
public static class JsonDeserializer
{
    public static object? DeserializeFromPropertyTree(Type? type, PropertyTree? propertyTree, DeserializationArgs? args = null)
    {
        if (propertyTree is null)
        {
            Exceptions.Throw(new ArgumentNullException(nameof(propertyTree), "Property tree cannot be null"));
            return null;
        }

        if (type is null)
        {
            Exceptions.Throw(new ArgumentNullException(nameof(type), "Type cannot be null when deserializing object"));
            return null;
        }

        return Read(JsonShape.Of(type), propertyTree, args ?? new());
    }

    /// <summary>
    /// A failed parse leaves the type's default, for an enumeration the text. A type that is not read from text gets the text
    /// itself, or none when the leaf was a null or a container.
    /// </summary>
    public static bool TryParseValueType(Type type, string? text, out object? value, JsonObjectType jsonObjectType = JsonObjectType.String)
    {
        var shape = JsonShape.Of(type);
        if (shape.Kind >= ShapeKind.Unsupported)
        {
            value = jsonObjectType switch
            {
                JsonObjectType.String or JsonObjectType.Number or JsonObjectType.Boolean => text,
                JsonObjectType.Object or JsonObjectType.Array or JsonObjectType.Null => null,
                _ => throw new ArgumentOutOfRangeException(nameof(jsonObjectType)),
            };
            return true;
        }

        var parsed = LeafParser.Parse(shape, text);
        value = parsed ?? (shape.Kind == ShapeKind.Enumeration ? text : ReflectionUtility.GetDefaultValue(shape.Type));
        return parsed is not null;
    }

    public static object? GetSerializedValue(Type type, string? text, string name, JsonObjectType kind = JsonObjectType.String)
    {
        if (!TryParseValueType(type, text, out var value, kind))
        {
            ReportMismatch(name, text);
        }

        return value;
    }

    public static void ParseAndSetFieldValue(
        FieldInfo field, object target, string? text, JsonObjectType kind, StringNullTreatment treatment) =>
        field.SetValue(
            target, Read(JsonShape.Of(field.FieldType), kind == JsonObjectType.Null ? PropertyTree.NullText : text, field.Name, treatment));

    public static FieldInfo? GetFieldForKey(string key, Type type, DeserializationArgs args)
    {
        var shape = JsonShape.Of(type);
        if (!args.fieldCache.TryGetValue(type, out var fields))
        {
            args.fieldCache[type] = fields = [.. shape.Fields.Select(field => field.Info)];
        }

        return fields.ElementAtOrDefault(shape.IndexOfField(key));
    }

    /// <summary>Elements are found by their index; each dimension is as long as its first row.</summary>
    public static Array? DeserializeArrayFromPropertyTree(Type type, PropertyTree tree, DeserializationArgs args)
    {
        if (type.GetElementType() is not { } elementType)
        {
            Log.WarningFormat("Could not fetch array element type from array of type {0}", type);
            return null;
        }

        var lengths = new int[type.GetArrayRank()];
        var row = tree;
        for (var rank = 0; rank < lengths.Length && row is not null; rank++, row = row.PropertyTrees.Values.FirstOrDefault())
        {
            lengths[rank] = row.Properties.Count + row.PropertyTrees.Count;
        }

        var array = Array.CreateInstanceFromArrayType(type, lengths);
        Fill(array, JsonShape.Of(elementType), tree, new int[lengths.Length], 0, args);
        return array;
    }

    public static IDictionary DeserializeDictionaryFromPropertyTree(Type type, PropertyTree tree, DeserializationArgs args)
    {
        var shape = JsonShape.Of(type);
        var (keys, values) = shape.Arguments.Length == 2
            ? (shape.Key, shape.Element)
            : (JsonShape.Of(typeof(string)), JsonShape.Of(typeof(object)));
        var entries = (IDictionary)Create(shape);
        foreach (var (name, value) in Entries(values, tree, "value", args))
        {
            if (LeafParser.Parse(keys, name) is { } key)
            {
                entries[key] = value;
            }
            else
            {
                ReportMismatch("key", name);
            }
        }

        return entries;
    }

    internal static object Create(JsonShape shape) =>
        Activator.CreateInstance(shape.Type, nonPublic: true) ?? throw new MissingMethodException(shape.Type.FullName, ".ctor");

    internal static object? Read(JsonShape shape, string? text, string name, StringNullTreatment treatment)
    {
        if (!LeafParser.TryRead(shape, text ?? PropertyTree.NullText, treatment, out var value))
        {
            ReportMismatch(name, text);
        }

        return value;
    }

    internal static object? Read(JsonShape declared, PropertyTree tree, DeserializationArgs args)
    {
        if (declared.Type == typeof(PropertyTree))
        {
            return tree;
        }

        var shape = Concrete(declared, tree);
        if (shape.IsLeaf || shape.Type.IsAbstract || shape.Type.ContainsGenericParameters)
        {
            Log.ErrorFormat("Can't make a value of type {0} from a JSON object or array", shape.Type);
            return shape.Default;
        }

        switch (shape.Kind)
        {
            case ShapeKind.Any when tree.HasSequentialLayout:
                return ReadList(JsonShape.Of(typeof(List<object>)), tree, args);
            case ShapeKind.Any:
                return DeserializeDictionaryFromPropertyTree(typeof(Dictionary<string, object>), tree, args);
            case ShapeKind.Array:
                return DeserializeArrayFromPropertyTree(shape.Type, tree, args);
            case ShapeKind.Dictionary:
                return DeserializeDictionaryFromPropertyTree(shape.Type, tree, args);
            case ShapeKind.List or ShapeKind.Collection:
                return ReadList(shape, tree, args);
            case ShapeKind.Custom:
                var custom = (ICustomJsonSerialization)Create(shape);
                custom.Deserialize(tree);
                return custom;
            default:
                return ReadRecord(shape, tree, args);
        }
    }

    /// <summary>The text may come from a server, so the type that it names must be one that the place was declared for.</summary>
    private static JsonShape Concrete(JsonShape declared, PropertyTree tree)
    {
        if (tree.Properties.GetValueOrDefault(JsonSerializer.EncodedTypeKey)?.Value is not { Length: > 0 } name
            || ReflectionUtility.GetTypeIncludingFormerNames(name) is not { } named)
        {
            return declared;
        }

        // Everything is assignable to object: there, only records that are marked to carry their type's name are.
        if (named.IsAssignableTo(declared.Type) && (declared.Kind != ShapeKind.Any || JsonShape.Of(named).EncodesType))
        {
            return JsonShape.Of(named);
        }

        Log.ErrorFormat("Refused to create '{0}' where a '{1}' belongs", named, declared.Type);
        return declared;
    }

    private static object ReadRecord(JsonShape shape, PropertyTree tree, DeserializationArgs args)
    {
        var record = Create(shape);
        foreach (var (key, leaf) in tree.Properties)
        {
            if (TryFindField(shape, key, out var field))
            {
                field.Info.SetValue(record, Read(field.Shape, leaf.Value, field.Name, args.stringNullTreatment));
            }
        }

        foreach (var (key, subTree) in tree.PropertyTrees)
        {
            if (TryFindField(shape, key, out var field))
            {
                field.Info.SetValue(record, Read(field.Shape, subTree, args));
            }
        }

        return record;
    }

    private static object ReadList(JsonShape shape, PropertyTree tree, DeserializationArgs args)
    {
        var items = Create(shape);
        var add = shape.Kind == ShapeKind.List ? null : shape.Type.GetMethod("Add", shape.Arguments);
        foreach (var (_, item) in Entries(shape.Element, tree, null, args))
        {
            _ = (items as IList)?.Add(item) ?? add?.Invoke(items, [item]);
        }

        return items;
    }

    private static IEnumerable<(string Key, object? Value)> Entries(
        JsonShape shape, PropertyTree tree, string? name, DeserializationArgs args) =>
        tree.Properties.Select((leaf, index) =>
            (leaf.Key, ReadElement(shape, leaf.Value, name ?? $"array[{index}]", args)))
            .Concat(tree.PropertyTrees.Select(sub => (sub.Key, Read(shape, sub.Value, args))));

    private static object? ReadElement(JsonShape shape, SmartProperty<string> leaf, string name, DeserializationArgs args) =>
        shape.TakesTextAsItIs && JsonProperty.KindOf(leaf) == JsonObjectType.String
            ? leaf.Value
            : Read(shape, leaf.Value, name, args.stringNullTreatment);

    private static void Fill(Array array, JsonShape element, PropertyTree row, int[] place, int rank, DeserializationArgs args)
    {
        var isLast = rank == place.Length - 1;
        for (place[rank] = 0; place[rank] < array.GetLength(rank); place[rank]++)
        {
            var key = place[rank].ToString(CultureInfo.InvariantCulture);
            var subTree = row.PropertyTrees.GetValueOrDefault(key);
            if (subTree is not null && !isLast)
            {
                Fill(array, element, subTree, place, rank + 1, args);
            }
            else if (subTree is not null)
            {
                array.SetValue(Read(element, subTree, args), place);
            }
            else if (isLast && row.Properties.TryGetValue(key, out var leaf))
            {
                array.SetValue(ReadElement(element, leaf, $"array[{key}]", args), place);
            }
        }
    }

    private static bool TryFindField(JsonShape shape, string key, [NotNullWhen(true)] out JsonField? field)
    {
        field = shape.Fields.ElementAtOrDefault(shape.IndexOfField(key));
        return field is not null;
    }

    private static void ReportMismatch(string name, string? text) =>
        Log.ErrorFormat("Can't parse and match type for field: {0} with value '{1}'", name, text);
}
