using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Engine.Serialisation;

/// <summary>
/// JSON for saves, remote values and server files. It covers public fields, public get/set properties, what a constructor
/// takes, and <c>[Authored]</c> private members; <c>[JsonPropertyName]</c> and <c>[JsonIgnore]</c> are honoured. Any thread.
/// </summary>
public static class Json
{
    /// <summary>
    /// Members are matched exactly, then ignoring case; unknown ones are passed over and missing ones keep their defaults.
    /// Enumerations are read by number or name. Blank text and <c>null</c> give none.
    /// </summary>
    /// <exception cref="JsonException">The text is malformed, or a value doesn't fit its member.</exception>
    public static T? Read<T>(string? text) => Read(text, typeof(T)) is T value ? value : default;

    /// <inheritdoc cref="Read{T}"/>
    public static object? Read(string? text, Type type)
    {
        using var document = Parse(text);
        return document is null ? null : JsonReading.Value(document.RootElement, type, null, type.Name);
    }

    /// <summary>Replaces the members that the text has and keeps the others. When it throws, nothing has changed.</summary>
    /// <exception cref="JsonException">The text is malformed, or a value doesn't fit its member.</exception>
    public static void Overlay(string? text, object target)
    {
        using var document = Parse(text);
        if (document is { RootElement.ValueKind: not JsonValueKind.Null })
        {
            JsonReading.Fill(document.RootElement, target, target.GetType().Name);
        }
    }

    /// <summary>Members in declared order, enumerations as numbers.</summary>
    public static string Write(object? value, bool indented = false)
    {
        var bytes = new ArrayBufferWriter<byte>();
        var options = new JsonWriterOptions
        {
            Indented = indented,
            IndentSize = 4,
            NewLine = "\n",
            MaxDepth = 64,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        };
        using (var writer = new Utf8JsonWriter(bytes, options))
        {
            JsonWriting.Value(writer, value);
        }

        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    private static JsonDocument? Parse(string? text) =>
        text.AsMemory().TrimStart('\uFEFF').Trim() is { IsEmpty: false } json
            ? JsonDocument.Parse(json, new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip })
            : null;
}
