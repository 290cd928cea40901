using System.Reflection;
using System.Text;
using Kestrum.Utility;

namespace Kestrum.Serialization.Json;

/// <summary>How a field is stored by documents and by the framework's JSON.</summary>
[Flags]
public enum SerializationSupport
{
    None = 0,
    Documents = 1,
    Json = 2,
}

/// <summary>Facts about JSON text, and about which fields of a record travel in it.</summary>
public static class JsonUtility
{
    public static IReadOnlyList<Type> NumberTypes { get; } =
    [
        typeof(sbyte), typeof(byte), typeof(short), typeof(ushort), typeof(int), typeof(uint), typeof(long), typeof(ulong),
        typeof(float), typeof(double), typeof(decimal),
    ];

    /// <summary>Spreads compact JSON over lines, a tab a level.</summary>
    public static string PrettyPrintJson(string json)
    {
        var pretty = new StringBuilder(json.Length * 2);
        var depth = 0;
        var inString = false;
        var escaped = false;
        foreach (var c in json)
        {
            inString ^= c == '"' && !escaped;
            escaped = c == '\\' && !escaped;
            switch (c)
            {
                case '{' or '[' when !inString:
                    depth++;
                    pretty.Append(c).Append('\n').Append('\t', depth);
                    break;
                case '}' or ']' when !inString:
                    depth = Math.Max(0, depth - 1);
                    pretty.Append('\n').Append('\t', depth).Append(c);
                    break;
                case ',' when !inString:
                    pretty.Append(c).Append('\n').Append('\t', depth);
                    break;
                case ':' when !inString:
                    pretty.Append(": ");
                    break;
                default:
                    pretty.Append(c);
                    break;
            }
        }

        return pretty.ToString();
    }

    public static bool IsValidJsonNumber(ReadOnlySpan<char> text)
    {
        var at = text is ['-', ..] ? 1 : 0;
        if (text[at..] is ['0', ..])
        {
            at++;
        }
        else if (!SkipDigits(text, ref at))
        {
            return false;
        }

        if (text[at..] is ['.', ..])
        {
            at++;
            if (!SkipDigits(text, ref at))
            {
                return false;
            }
        }

        if (text[at..] is ['e' or 'E', ..])
        {
            at += text[(at + 1)..] is ['+' or '-', ..] ? 2 : 1;
            return SkipDigits(text, ref at) && at == text.Length;
        }

        return at == text.Length;
    }

    /// <summary>The fields that are written and read, those of base types first.</summary>
    public static List<FieldInfo> GetSerializableFields(Type type, IReadOnlyCollection<Type>? ignoreFieldAttributesTypes = null) =>
        [.. ReflectionUtility.GetAllFieldsForType(type).Where(field =>
            IsSerializable(field) && !Carries(field, ignoreFieldAttributesTypes))];

    public static bool IsNotSerializable(Type type) => typeof(Delegate).IsAssignableFrom(type);

    public static SerializationSupport GetSerializationSupportForField(FieldInfo field) =>
        (IsSerializable(field) ? SerializationSupport.Json : 0) | (IsStoredByDocuments(field) ? SerializationSupport.Documents : 0);

    /// <summary>The fields whose values an editing tool must keep in generic data, because documents don't store them.</summary>
    public static List<FieldInfo> GetCorePropertySourceFieldsForType(Type type) =>
        GetSerializableFields(type).FindAll(field => field.IsDefined(typeof(GenericObjectAttribute)) || !IsStoredByDocuments(field));

    /// <summary>Callbacks and the engine's live things have no form in generic data.</summary>
    public static bool IsNotSupportedInGenericObjects(Type type) => IsNotSerializable(type) || typeof(Thing).IsAssignableFrom(type);

    public static bool IsStoredByDocuments(FieldInfo field) =>
        CanDocumentsStore(field.FieldType)
            && (field.IsPublic ? !field.IsDefined(typeof(NotAuthoredAttribute)) : field.IsDefined(typeof(AuthoredAttribute)));

    public static bool CanDocumentsStore(Type type) =>
        !IsNotSerializable(type) && type != typeof(object) && !(type.IsArray && type.GetArrayRank() > 1);

    internal static bool Carries(FieldInfo field, IReadOnlyCollection<Type>? attributes) => attributes?.Any(field.IsDefined) == true;

    private static bool IsSerializable(FieldInfo field)
    {
        if (IsNotSerializable(field.FieldType) || field.IsDefined(typeof(DontSerializeToJsonAttribute)))
        {
            return false;
        }

        return field.IsDefined(typeof(SerializeToJsonAttribute))
            || (field.IsPublic ? !field.IsDefined(typeof(NonSerializedAttribute)) : field.IsDefined(typeof(AuthoredAttribute)));
    }

    private static bool SkipDigits(ReadOnlySpan<char> text, ref int at)
    {
        var from = at;
        while (at < text.Length && char.IsAsciiDigit(text[at]))
        {
            at++;
        }

        return at > from;
    }
}
