using System.Collections;
using Kestrum.Utility;

namespace Kestrum.Serialization.Json;

/// <summary>
/// The values that a tool authors for <see cref="GenericObjectAttribute"/> fields. An object is a tree with its type's name and an
/// entry a field; a text or number is a tree with the one leaf <see cref="JsonSerializer.EncodedValueKey"/>.
/// </summary>
public static class GenericData
{
    /// <summary>Stores the generic fields of a live record in its own generic data.</summary>
    public static void FillGenericDataForObject(IGenericDataProvider owner)
    {
        foreach (var field in JsonShape.Of(owner.GetType()).Fields.Where(field => field.IsGeneric))
        {
            owner.GenericData.PropertyTrees[field.Name] = SerializeToGenericObject(field.Info.GetValue(owner));
        }

        owner.MarkDirty();
    }

    public static PropertyTree SerializeToGenericObject(object? value)
    {
        var data = new PropertyTree();
        if (value is null)
        {
            return data;
        }

        var shape = JsonShape.Of(value.GetType());
        if (shape.IsLeaf)
        {
            data.AddProperty(JsonSerializer.EncodedValueKey, Json.SerializeToPropertyTree(new[] { value }).Properties["0"]);
            return data;
        }

        if (shape.Kind == ShapeKind.Record)
        {
            data.AddProperty(JsonSerializer.EncodedTypeKey, ReflectionUtility.GetStoredName(shape.Type));
        }

        foreach (var (key, child) in Children(value, shape))
        {
            data.AddPropertyTree(Convert.ToString(key, CultureInfo.InvariantCulture) ?? "", SerializeToGenericObject(child));
        }

        return data;
    }

    /// <summary>False when the owner has no generic data at this path; the live value is written then.</summary>
    internal static bool TryWrite(JsonShape shape, JsonSerializationArgs args)
    {
        if (args.dataProvider?.GetGenericData(args.currentPath) is not { } data)
        {
            return false;
        }

        Write(shape, data, args);
        return true;
    }

    private static IEnumerable<(object Key, object? Value)> Children(object value, JsonShape shape) => value switch
    {
        IDictionary entries => entries.Keys.Cast<object>().Select(key => (key, entries[key])),
        IEnumerable items when shape.Kind != ShapeKind.Record => items.Cast<object?>().Select((item, index) => ((object)index, item)),
        _ => shape.Fields.Select(field => ((object)field.Name, field.Info.GetValue(value))),
    };

    private static void Write(JsonShape shape, PropertyTree data, JsonSerializationArgs args)
    {
        var json = args.builder;
        if (data.GetProperty(JsonSerializer.EncodedValueKey) is { } leaf)
        {
            var isWord = shape.Kind is not (ShapeKind.Text or ShapeKind.Any)
                && JsonProperty.KindOfWord(leaf.Value) != JsonObjectType.String;
            if (isWord)
            {
                json.Append(leaf.Value);
            }
            else if (shape.Kind == ShapeKind.Text)
            {
                json.AppendQuoted(leaf.Value);
            }
            else
            {
                json.AppendLeaf(leaf);
            }
        }
        else if (shape.Arguments.Length > 0)
        {
            var keyed = shape.Kind == ShapeKind.Dictionary;
            var first = json.Append(keyed ? '{' : '[').Length;
            foreach (var (key, entry) in data.PropertyTrees)
            {
                json.Separate(first).Append(keyed ? $"{Json.Enquote(Json.Escape(key))}:" : null);
                Write(shape.Element, entry, args);
            }

            json.Append(keyed ? '}' : ']');
        }
        else if (data.GetProperty(JsonSerializer.EncodedTypeKey)?.Value is { Length: > 0 } typeName)
        {
            WriteObject(typeName, data, args);
        }
        else
        {
            if (data.PropertyTrees.Count > 0)
            {
                Log.ErrorFormat("Could not serialize generic data of the {0}", args.currentPath);
            }

            json.Append(PropertyTree.NullText);
        }
    }

    private static void WriteObject(string typeName, PropertyTree data, JsonSerializationArgs args)
    {
        var json = args.builder;
        if (ReflectionUtility.GetTypeIncludingFormerNames(typeName) is not { } type)
        {
            Log.ErrorFormat("Unable to serialize generic object object {0} of type {1}", args.currentPath, typeName);
            json.Append(PropertyTree.NullText);
            return;
        }

        json.Append('{').AppendQuoted(JsonSerializer.EncodedTypeKey).Append(':').AppendQuoted(typeName);
        foreach (var field in JsonShape.Of(type).Fields.Where(field =>
            !JsonUtility.Carries(field.Info, args.dontSerializeFieldAttributesTypes)))
        {
            if (data.PropertyTrees.TryGetValue(field.Name, out var entry))
            {
                json.Append(',').Append(field.Label);
                Write(field.Shape, entry, args);
            }
        }

        json.Append('}');
    }
}
