/*
 * Writes a value by its runtime type, going down through tables, lists and records. Value handles
 * what JSON has a form for and leaves the rest to Record, which writes either a text or an object
 * with the members of its JsonShape. An object that refers to itself is stopped only by the
 * writer's depth limit, set in Json.Write, which throws.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace Engine.Serialisation;

/// <summary>Turns objects into JSON that <see cref="JsonReading"/> reads back.</summary>
internal static class JsonWriting
{
    public static void Value(Utf8JsonWriter json, object? value)
    {
        // The order matters: a string and a dictionary are enumerable too and would become arrays
        // if that case came first. NaN and infinities fail the finite tests and end in Record as
        // text.
        switch (value)
        {
            case null:
                json.WriteNullValue();
                break;
            case string text:
                json.WriteStringValue(text);
                break;
            case bool flag:
                json.WriteBooleanValue(flag);
                break;
            case float number when float.IsFinite(number):
                json.WriteNumberValue(number);
                break;
            case double number when double.IsFinite(number):
                json.WriteNumberValue(number);
                break;
            case Enum or sbyte or byte or short or ushort or int or uint or long or ulong or decimal:
                // A decimal holds the whole range of each integer type exactly, up to ulong's
                // 18446744073709551615, so one call serves them all.
                json.WriteNumberValue(Convert.ToDecimal(value, CultureInfo.InvariantCulture));
                break;
            case DateTime or DateTimeOffset:
                json.WriteStringValue(((IFormattable)value).ToString("O", CultureInfo.InvariantCulture));
                break;
            case JsonElement element:
                element.WriteTo(json);
                break;
            case IDictionary table:
                json.WriteStartObject();
                foreach (DictionaryEntry entry in table)
                {
                    json.WritePropertyName(Text(entry.Key));
                    Value(json, entry.Value);
                }

                json.WriteEndObject();
                break;
            case IEnumerable items:
                json.WriteStartArray();
                foreach (var item in items)
                {
                    Value(json, item);
                }

                json.WriteEndArray();
                break;
            default:
                Record(json, value, JsonShape.Of(value.GetType()));
                break;
        }
    }

    private static void Record(Utf8JsonWriter json, object value, JsonShape shape)
    {
        // A type with a text form and at most one carried member is written as text, which
        // JsonReading gives to its Parse. With two or more, such as X and Y, it becomes an object.
        if (value is float or double or char or TimeSpan or Guid || (shape.Parse is not null && shape.Members.Length <= 1))
        {
            json.WriteStringValue(Text(value));
            return;
        }

        json.WriteStartObject();
        foreach (var member in shape.Members)
        {
            json.WritePropertyName(member.Name);
            Value(json, member.Get(value));
        }

        json.WriteEndObject();
    }

    /// <summary>
    /// An enumeration gives its name here, so as a table key it is written by name, though as a
    /// value it is a number.
    /// </summary>
    private static string Text(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
