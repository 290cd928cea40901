/*
 * Builds objects of a wanted type from parsed JSON by reflection. Value chooses a builder by the
 * JSON's kind and the type, and the list, table and record builders call it again for what they
 * contain. Records get their members from JsonShape, first as constructor arguments and then
 * through Fill, which also serves an object that exists already. Failed conversions leave as a
 * JsonException that names the member.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Engine.Serialisation;

/// <summary>Turns parsed JSON into objects. <c>name</c> is the member that a failure is reported for.</summary>
internal static class JsonReading
{
    private static readonly CultureInfo Invariant = CultureInfo.InvariantCulture;

    /// <summary>A record's missing members come from <paramref name="current"/>, which itself stays as it is.</summary>
    public static object? Value(JsonElement json, Type type, object? current, string name)
    {
        var underlying = Nullable.GetUnderlyingType(type);
        if (json.ValueKind == JsonValueKind.Null)
        {
            // A plain value type can't hold null, so the present value stays: an int member at 5
            // remains 5, while an int? or a string becomes null.
            return type.IsValueType && underlying is null ? current : null;
        }

        type = underlying ?? type;
        try
        {
            // The order matters: a member that takes raw JSON is caught before the kind is looked
            // at. It gets a clone, since Json disposes the document after reading. Dictionary
            // interfaces get a Dictionary; other enumerable types can't be made from an object.
            return json.ValueKind switch
            {
                _ when type == typeof(JsonElement) || type == typeof(object) => json.Clone(),
                JsonValueKind.Array => List(json, type, name),
                JsonValueKind.Object when type.GetGenericArguments() is [var key, var item]
                    && typeof(Dictionary<,>).MakeGenericType(key, item) is var table && table.IsAssignableTo(type) =>
                    Table(json, table, name),
                JsonValueKind.Object when Type.GetTypeCode(type) == TypeCode.Object && !type.IsAssignableTo(typeof(IEnumerable)) =>
                    Record(json, type, current, name),
                JsonValueKind.Object => throw new FormatException(),
                _ => Scalar(json.ValueKind == JsonValueKind.String ? json.ToString() : json.GetRawText(), type),
            };
        }
        catch (Exception failure) when (failure is FormatException or OverflowException or ArgumentException
            or TargetInvocationException or InvalidOperationException)
        {
            // JsonException isn't among those caught above, so a failure deep inside passes the
            // outer levels unchanged and still names the innermost member.
            throw Misfit(json, type, name, failure);
        }
    }

    public static void Fill(JsonElement json, object target, string name)
    {
        if (json.ValueKind != JsonValueKind.Object)
        {
            throw Misfit(json, target.GetType(), name, null);
        }

        Fill(Match(json, JsonShape.Of(target.GetType())), target);
    }

    private static void Fill(Dictionary<JsonShape.Member, JsonElement> present, object target)
    {
        // All values are made before the first is set, so that a misfit changes nothing.
        var values = present.Where(pair => pair.Key.CanSet)
            .Select(pair => (Member: pair.Key, Value: Value(pair.Value, pair.Key.Type, pair.Key.Get(target), pair.Key.Name)))
            .ToList();
        // ToList has run the conversions by now; left lazy, the query would convert and set in
        // turn.
        values.ForEach(pair => pair.Member.Set(target, pair.Value));
    }

    /// <summary>
    /// Members are compared by reference, which works since JsonShape.Of gives one shape per type.
    /// An exact name overwrites, a loose one only fills a gap: for a member Hp, both
    /// {"hp":1,"Hp":2} and {"Hp":2,"hp":1} give 2.
    /// </summary>
    private static Dictionary<JsonShape.Member, JsonElement> Match(JsonElement json, JsonShape shape)
    {
        var present = new Dictionary<JsonShape.Member, JsonElement>();
        foreach (var property in json.EnumerateObject())
        {
            var name = property.Name;
            if (shape.Find(name, StringComparison.Ordinal) is { } exact)
            {
                present[exact] = property.Value;
            }
            else if (shape.Find(name, StringComparison.OrdinalIgnoreCase) is { } loose)
            {
                present.TryAdd(loose, property.Value);
            }
        }

        return present;
    }

    private static object Record(JsonElement json, Type type, object? current, string name)
    {
        // The actual object decides, so a value of a derived type keeps its own members where the
        // declared type is a base.
        var shape = JsonShape.Of(current?.GetType() ?? type);
        var present = Match(json, shape);
        // A current object whose members can all be set is duplicated and the copy filled.
        // Otherwise the constructor runs; without one, a struct starts zeroed and a class is a
        // misfit.
        var record = current is not null && shape.Members.All(member => member.CanSet)
            ? AuthoredShape.Duplicate(current)
            : shape.Constructor?.Invoke(Array.ConvertAll(shape.Parameters, Argument))
                ?? (type.IsValueType ? RuntimeHelpers.GetUninitializedObject(type) : throw Misfit(json, type, name, null));
        // Argument removes what it uses, so only members that the constructor hasn't taken are set
        // here.
        Fill(present, record);
        return record;

        object? Argument(ParameterInfo parameter)
        {
            var member = Array.Find(shape.Members, member => member.NameInCode.Equals(parameter.Name, StringComparison.OrdinalIgnoreCase));
            // For a constructor (int x, int y = 5) and {"X":1}, y is 5, or 4 if current has a Y of
            // 4. With neither source the argument is null, which reflection turns into a value
            // type's default.
            var fallback = current is not null && member is not null
                ? member.Get(current)
                : parameter.HasDefaultValue ? parameter.DefaultValue : null;
            return member is not null && present.Remove(member, out var value)
                ? Value(value, parameter.ParameterType, fallback, member.Name)
                : fallback;
        }
    }

    private static object? List(JsonElement json, Type type, string name)
    {
        var itemType = type.GetElementType() ?? (type.GetGenericArguments() is [var only] ? only : throw new FormatException());
        var items = Array.CreateInstance(itemType, json.GetArrayLength());
        var index = 0;
        foreach (var item in json.EnumerateArray())
        {
            items.SetValue(Value(item, itemType, null, name), index++);
        }

        var made = type.IsInterface ? typeof(List<>).MakeGenericType(itemType) : type;
        // The items go in through a public constructor that accepts their array, as List and
        // HashSet have for an enumerable.
        return type.IsArray ? items : made.GetConstructor([items.GetType()])?.Invoke([items]) ?? throw new FormatException();
    }

    private static IDictionary Table(JsonElement json, Type type, string name)
    {
        var table = Activator.CreateInstance(type) as IDictionary ?? throw new FormatException();
        var (key, item) = (type.GenericTypeArguments[0], type.GenericTypeArguments[1]);
        foreach (var property in json.EnumerateObject())
        {
            // Keys go through Scalar, so numbers and enumeration names work. When two convert
            // alike, such as "1" and "01" for an int, the later one wins.
            table[Scalar(property.Name, key)] = Value(property.Value, item, null, name);
        }

        return table;
    }

    // Servers are loose with quotes, so a number may come as text and a text as a number.
    private static object Scalar(string text, Type type) => Type.GetTypeCode(type) switch
    {
        _ when type.IsEnum => Enum.TryParse(type, text, out var exact) ? exact : Enum.Parse(type, text, ignoreCase: true),
        TypeCode.String => text,
        TypeCode.Boolean => text == "1" || (text != "0" && bool.Parse(text)),
        >= TypeCode.SByte and <= TypeCode.UInt64 => Convert.ChangeType(decimal.Parse(text, NumberStyles.Float, Invariant), type, Invariant),
        TypeCode.DateTime => DateTime.Parse(text, Invariant, DateTimeStyles.RoundtripKind),
        TypeCode.Object => JsonShape.Of(type).Parse?.Invoke(null, [text, Invariant]) ?? throw new FormatException(),
        _ => Convert.ChangeType(text, type, Invariant),
    };

    private static JsonException Misfit(JsonElement json, Type type, string name, Exception? cause) =>
        new($"\"{name}\" can't be read: this {json.ValueKind.ToString().ToLowerInvariant()} is no {type.Name}.", cause);
}
