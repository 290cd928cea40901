using System.Collections;
using System.Reflection;
using Kestrum.Serialization.Json;
using Kestrum.Utility;

namespace Kestrum.Config;

/// <summary>Carries a patch into a live record. Nothing is removed, and what doesn't fit is logged and costs only its own place.</summary>
internal static class RecordPatcher
{
    /// <summary>A list grows up to the index that a patch names, so the index needs a bound.</summary>
    private const int LongestList = 65536;

    public static void Update(object record, PropertyTree patch)
    {
        // A tree inside a record is the configuration's own, and is merged already.
        if (record is IExternalUpdateController { WantsExternalUpdates: false } or string or ValueType or PropertyTree)
        {
            return;
        }

        var updated = record switch
        {
            IList items => UpdateSequence(items, patch),
            _ when ReflectionUtility.IsDictionary(record.GetType()) => UpdateDictionary(record, patch),
            _ => UpdateObject(record, patch),
        };
        if (updated)
        {
            (record as IExternalUpdateNotifier)?.UpdatedExternally();
        }
    }

    private static bool UpdateObject(object record, PropertyTree patch)
    {
        if (patch.Properties.ContainsKey(JsonSerializer.EncodedTypeKey))
        {
            return true;
        }

        var fields =
            ReflectionUtility.GetAllFieldsForType(record.GetType()).FindAll(field => !JsonUtility.IsNotSerializable(field.FieldType));
        foreach (var key in KeysOf(patch))
        {
            var field = fields.Find(field => field.Name == key)
                ?? fields.Find(field => field.GetCustomAttribute<SerializeToJsonAsAttribute>()?.Alias == key);
            if (field is null)
            {
                Log.ErrorFormat("Could not find field `{0}` for object of type <{1}>", key, record.GetType().FullName);
                continue;
            }

            field.SetValue(record, Patched(field.GetValue(record), field.FieldType, patch, key));
        }

        return true;
    }

    private static bool UpdateSequence(IList items, PropertyTree patch)
    {
        var indices = KeysOf(patch).ToDictionary(key => key, key =>
            int.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out var i) ? i : -1);
        if (items is Array { Rank: > 1 } || indices.Values.Any(index => index < 0 || index >= Math.Max(items.Count, LongestList)))
        {
            Log.Error(items is Array ? "Can't parse target sequential object to Array!" : "Can't parse target sequential object to IList!");
            return false;
        }

        var length = indices.Values.DefaultIfEmpty(-1).Max() + 1;
        if (items.IsFixedSize && items.Count < length)
        {
            Log.Error("Dynamic expansion of arrays is not supported through reflection. Array will not be updated!");
            return false;
        }

        var elementType = ReflectionUtility.GetArrayTypeElementType(items.GetType()) ?? typeof(object);
        while (items.Count < length)
        {
            items.Add(ReflectionUtility.GetDefaultValue(elementType));
        }

        foreach (var (key, index) in indices)
        {
            items[index] = PatchedElement(items[index], elementType, patch, key);
        }

        return true;
    }

    private static bool UpdateDictionary(object record, PropertyTree patch)
    {
        var types = ReflectionUtility.GetGenericArguments(record.GetType(), typeof(IDictionary<,>));
        var keys = JsonShape.Of(types[0]);
        if (!keys.CanBeKey)
        {
            Log.ErrorFormat(
                "Can't update contents in dictionary of type <{0}>. The key needs to be a string, enum, or a primitive", record.GetType());
            return false;
        }

        if (record is not IDictionary entries)
        {
            Log.ErrorFormat("Couldn't cast the object of type <{0}> to dictionary", record.GetType());
            return false;
        }

        foreach (var name in KeysOf(patch))
        {
            if (LeafParser.Parse(keys, name) is { } key && entries.Contains(key))
            {
                entries[key] = PatchedElement(entries[key], types[1], patch, name);
            }
        }

        return true;
    }

    private static IEnumerable<string> KeysOf(PropertyTree patch) => patch.PropertyTrees.Keys.Concat(patch.Properties.Keys);

    /// <summary>In a list or dictionary a quoted "null" is a text, as it is when the record is read anew.</summary>
    private static object? PatchedElement(object? current, Type type, PropertyTree patch, string key) =>
        patch.Properties.TryGetValue(key, out var leaf) && JsonProperty.KindOf(leaf) == JsonObjectType.String
            && JsonShape.Of(type).TakesTextAsItIs
            ? leaf.Value
            : Patched(current, type, patch, key);

    /// <summary>What a field or element holds after the patch's entry for it.</summary>
    private static object? Patched(object? current, Type type, PropertyTree patch, string key)
    {
        if (patch.PropertyTrees.TryGetValue(key, out var subTree))
        {
            if (current is null)
            {
                return Json.DeserializeFromPropertyTree(type, subTree);
            }

            Update(current, subTree);
            return current;
        }

        var shape = JsonShape.Of(type);
        var text = patch.Properties[key].Value;
        if (string.Equals(text, PropertyTree.NullText, StringComparison.OrdinalIgnoreCase))
        {
            return shape.Default;
        }

        // The tree refuses a text in place of a sub-tree too, so the record keeps its value there.
        return JsonDeserializer.Read(shape, text, key, StringNullTreatment.Default) ?? (shape.IsLeaf ? null : current);
    }
}
