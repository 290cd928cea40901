using System.Diagnostics.CodeAnalysis;

namespace Kestrum.Serialization.Json;

[SuppressMessage("Naming", "CA1720", Justification = "These are JSON's own names for its kinds.")]
public enum JsonObjectType
{
    String = 0,
    Object = 1,
    Number = 2,
    Boolean = 3,
    Array = 4,
    Null = 5,
}

/// <summary>A leaf that remembers which kind of JSON value it was. A plain leaf counts as a quoted text.</summary>
public sealed class JsonProperty : SmartProperty<string>
{
    public JsonProperty()
    {
    }

    public JsonProperty(string? text, JsonObjectType kind = JsonObjectType.String) : base(text) => SetKind(kind);

    public JsonObjectType ObjectType { get; set; }

    public bool EnquoteValue { get; set; }

    internal static JsonProperty Null() => new(PropertyTree.NullText, JsonObjectType.Null);

    internal static JsonObjectType KindOf(SmartProperty<string> leaf) => (leaf as JsonProperty)?.ObjectType ?? JsonObjectType.String;

    /// <summary>The kind of an unquoted value; <see cref="JsonObjectType.String"/> when JSON has no such word.</summary>
    internal static JsonObjectType KindOfWord(ReadOnlySpan<char> word) => word switch
    {
        "true" or "false" => JsonObjectType.Boolean,
        PropertyTree.NullText => JsonObjectType.Null,
        _ => JsonUtility.IsValidJsonNumber(word) ? JsonObjectType.Number : JsonObjectType.String,
    };

    // The kind follows the text, or a former number or null would be written without the quotes that its new text needs.
    internal void TakeKindOf(SmartProperty<string> other) => SetKind(KindOf(other));

    internal void TakeKindOfText(string? text) => SetKind(EnquoteValue ? JsonObjectType.String : KindOfWord(text));

    private void SetKind(JsonObjectType kind)
    {
        ObjectType = kind;
        EnquoteValue = kind == JsonObjectType.String;
    }
}

public sealed class InvalidJsonFormatException(string? message = null, Exception? inner = null) : Exception(message, inner);
