/*
 * Sorts types into JSON kinds by reflection and remembers the answers, so that readers and writers
 * can switch on a kind. JsonShape.Of is the way in: it looks in one shared concurrent dictionary
 * and builds a shape only for a type that is not there yet. A record's shape leads to its
 * JsonField list, and each field leads back through Of to the shape of its own type. Shapes thus
 * form a graph that may run in circles, which is why links between them are resolved on first use
 * and not in the constructor.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using Kestrum.Utility;

namespace Kestrum.Serialization.Json;

/// <summary>
/// The order counts: IsLeaf takes all kinds up to Unsupported, and CanBeKey those up to
/// Enumeration. A new kind must be placed on the right side of both bounds.
/// </summary>
internal enum ShapeKind
{
    Text,
    Boolean,
    Character,
    Number,
    Enumeration,
    DateTime,
    TimeSpan,
    Unsupported,
    Any,
    Tree,
    Custom,
    Dictionary,
    Array,
    List,
    Collection,
    Record,
}

/// <summary>What reflection says about a type's JSON form, asked once. A nullable has the shape of its value.</summary>
internal sealed class JsonShape
{
    private static readonly ConcurrentDictionary<Type, JsonShape> Known = new();

    private JsonShape(Type declared)
    {
        Type = Nullable.GetUnderlyingType(declared) ?? declared;
        Code = Type.GetTypeCode(Type);
        // Asked of the declared type, not the unwrapped one. int and int? share Type and Kind, yet
        // are cached as two shapes, each with its own default.
        Default = ReflectionUtility.GetDefaultValue(declared);
        Kind = Classify(Type, Code);
        // IsLeaf reads Kind, so Kind must be set before this. The marker is not inherited: a
        // subclass needs its own.
        EncodesType = !IsLeaf && Type.IsDefined(typeof(EncodeInstanceTypeToJsonAttribute), inherit: false);
        IsWrittenByName = Type.IsEnum && Type.IsDefined(typeof(SerializeToJsonAsStringAttribute));
        Arguments = Kind switch
        {
            ShapeKind.Dictionary => ReflectionUtility.GetGenericArguments(Type, typeof(IDictionary<,>)),
            ShapeKind.Array or ShapeKind.List or ShapeKind.Collection =>
                [ReflectionUtility.GetArrayTypeElementType(Type) ?? typeof(object)],
            _ => [],
        };
    }

    public Type Type { get; }

    public TypeCode Code { get; }

    public ShapeKind Kind { get; }

    public object? Default { get; }

    public bool EncodesType { get; }

    public bool IsWrittenByName { get; }

    /// <summary>Key and value type of a dictionary; the element type of any other collection.</summary>
    public Type[] Arguments { get; }

    public bool IsLeaf => Kind <= ShapeKind.Unsupported;

    /// <summary>An element of this shape keeps any quoted text, "null" too; only in a field does that word mean no value.</summary>
    public bool TakesTextAsItIs => Kind is ShapeKind.Text or ShapeKind.Any;

    /// <summary>
    /// Decimal is a Number but is refused here; dates and time spans already fall outside the
    /// bound.
    /// </summary>
    public bool CanBeKey => Kind <= ShapeKind.Enumeration && Code != TypeCode.Decimal;

    // Lazy, because a record may contain itself.
    public JsonShape Element => field ??= Of(Arguments[^1]);

    /// <summary>
    /// For a Dictionary&lt;string, int&gt; this is the shape of string and Element that of int; for
    /// a list both are the element's. A leaf or record has no arguments, so asking throws.
    /// </summary>
    public JsonShape Key => field ??= Of(Arguments[0]);

    public JsonField[] Fields => field ??= [.. JsonUtility.GetSerializableFields(Type).Select(info => new JsonField(info))];

    /// <summary>
    /// Racing threads may each build a shape, but GetOrAdd hands all of them the one that was
    /// stored.
    /// </summary>
    public static JsonShape Of(Type type) => Known.GetOrAdd(type, static type => new JsonShape(type));

    /// <summary>By name, else by alias; −1 when there is none.</summary>
    public int IndexOfField(ReadOnlySpan<char> key)
    {
        var fields = Fields;
        var byAlias = -1;
        for (var i = 0; i < fields.Length; i++)
        {
            if (key.SequenceEqual(fields[i].Name))
            {
                return i;
            }

            // Only the first alias match is kept, and the loop goes on because a later name still
            // wins. With field a (alias "b") at 0 and field b at 1, key "b" sets byAlias to 0 and
            // then returns 1.
            byAlias = byAlias < 0 && fields[i].Alias is { } alias && key.SequenceEqual(alias) ? i : byAlias;
        }

        return byAlias;
    }

    /// <summary>
    /// The first arm that fits wins. An enum has the type code of its underlying number, so it must
    /// be caught before the codes. Dictionaries and arrays are enumerable too and must come before
    /// the record and list arms; a type that implements IDictionary therefore stays a dictionary
    /// even when marked SerializeToJsonDirectly.
    /// </summary>
    private static ShapeKind Classify(Type type, TypeCode code) => code switch
    {
        _ when type.IsEnum => ShapeKind.Enumeration,
        TypeCode.String => ShapeKind.Text,
        TypeCode.Boolean => ShapeKind.Boolean,
        TypeCode.Char => ShapeKind.Character,
        TypeCode.DateTime => ShapeKind.DateTime,
        >= TypeCode.SByte and <= TypeCode.Decimal => ShapeKind.Number,
        _ when type == typeof(TimeSpan) => ShapeKind.TimeSpan,
        _ when type.IsPrimitive => ShapeKind.Unsupported,
        _ when type == typeof(object) => ShapeKind.Any,
        _ when type.IsAssignableTo(typeof(PropertyTree)) => ShapeKind.Tree,
        _ when type.IsAssignableTo(typeof(ICustomJsonSerialization)) => ShapeKind.Custom,
        _ when type.IsAssignableTo(typeof(IDictionary)) => ShapeKind.Dictionary,
        _ when type.IsArray => ShapeKind.Array,
        _ when !type.IsAssignableTo(typeof(IEnumerable)) || type.IsDefined(typeof(SerializeToJsonDirectlyAttribute)) => ShapeKind.Record,
        _ => type.IsAssignableTo(typeof(IList)) ? ShapeKind.List : ShapeKind.Collection,
    };
}

/// <summary>One field of a record, with its annotations read.</summary>
internal sealed class JsonField
{
    public JsonField(FieldInfo info)
    {
        Info = info;
        Name = info.Name;
        Alias = info.GetCustomAttribute<SerializeToJsonAsAttribute>()?.Alias;
        // Escaped once here, so a writer can append it as it stands: alias hp gives "hp": with its
        // quotes.
        Label = $"{Json.Enquote(Json.Escape(Alias ?? Name))}:";
        AsString = info.IsDefined(typeof(SerializeToJsonAsStringAttribute));
        IsGeneric = info.IsDefined(typeof(GenericObjectAttribute));
        EncodesType = IsGeneric || info.IsDefined(typeof(EncodeInstanceTypeToJsonAttribute));
        // A record that contains itself finds its own finished shape here, since fields are built
        // only after the shape's constructor has run.
        Shape = JsonShape.Of(info.FieldType);
    }

    public FieldInfo Info { get; }

    public string Name { get; }

    public string? Alias { get; }

    /// <summary>The key as it is written, with quotes and colon.</summary>
    public string Label { get; }

    public bool AsString { get; }

    public bool IsGeneric { get; }

    public bool EncodesType { get; }

    public JsonShape Shape { get; }
}
