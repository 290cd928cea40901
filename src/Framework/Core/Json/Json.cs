/*
 * Converts between JSON text, property trees and typed objects by handing the work to dedicated
 * readers and writers. Text is produced compact and laid out for reading only afterwards, if
 * asked. Reading text into a type tries DirectRecordReader first and goes through a tree when that
 * declines. The container methods forward to their tree counterparts, except GetContainerFromJson,
 * which always throws.
 */
namespace Kestrum.Serialization.Json;

/// <summary>The framework's JSON: text, <see cref="PropertyTree"/> and typed records, each into the others. Any thread.</summary>
public static class Json
{
    private const string NoContainers = "Containers are not supported. Use a PropertyTree.";

    public static string SerializeToString(object? value, bool prettyPrint = false) =>
        Formatted(JsonSerializer.Serialize(value, null), prettyPrint);

    /// <summary>
    /// Goes through text: the value is written as JSON and parsed back, so the tree holds just what
    /// the text would show.
    /// </summary>
    public static PropertyTree SerializeToPropertyTree(object? value) => GetPropertyTreeFromJson(SerializeToString(value));

    public static PropertyTree SerializeToContainer(object? value) => SerializeToPropertyTree(value);

    /// <exception cref="InvalidJsonFormatException">The text is malformed.</exception>
    public static object? DeserializeFromString(
        Type type, string? input, StringNullTreatment stringNullTreatment = StringNullTreatment.Default)
    {
        if (DirectRecordReader.TryRead(type, input, stringNullTreatment, out var record))
        {
            return record;
        }

        // Null or empty text gives an empty tree here, so the deserializer still runs.
        if (JsonTreeReader.Read(input, 0, out _) is not { } tree)
        {
            Log.Error("Can't deserialize as object");
            return null;
        }

        return JsonDeserializer.DeserializeFromPropertyTree(type, tree, new() { stringNullTreatment = stringNullTreatment });
    }

    /// <inheritdoc cref="DeserializeFromString(Type, string?, StringNullTreatment)"/>
    public static T? DeserializeFromString<T>(string? input, StringNullTreatment stringNullTreatment = StringNullTreatment.Default) =>
        DeserializeFromString(typeof(T), input, stringNullTreatment) is T record ? record : default;

    public static object? DeserializeFromPropertyTree(Type? type, PropertyTree? tree) =>
        JsonDeserializer.DeserializeFromPropertyTree(type, tree);

    /// <summary>
    /// A null result, or one of another type, becomes the default of T, so for an int it can't be
    /// told from a real 0.
    /// </summary>
    public static T? DeserializeFromPropertyTree<T>(PropertyTree? tree) =>
        JsonDeserializer.DeserializeFromPropertyTree(typeof(T), tree) is T record ? record : default;

    public static object? DeserializeFromContainer(Type? type, PropertyTree? container) => DeserializeFromPropertyTree(type, container);

    public static T? DeserializeFromContainer<T>(PropertyTree? container) => DeserializeFromPropertyTree<T>(container);

    public static string GetJsonFromPropertyTree(PropertyTree tree, bool prettyPrint = false) =>
        Formatted(JsonParser.GetJsonFromPropertyTree(tree), prettyPrint);

    public static string GetJsonFromContainer(PropertyTree container, bool prettyPrint = false) =>
        GetJsonFromPropertyTree(container, prettyPrint);

    /// <exception cref="InvalidJsonFormatException">The text is malformed.</exception>
    public static PropertyTree GetPropertyTreeFromJson(string? input) => JsonParser.ParseJsonToPropertyTree(input, 0, out _);

    public static PropertyTree GetContainerFromJson(string input) => throw ContainersNotSupported();

    /// <summary>
    /// Only puts quotes around the text, and null gives an empty pair. Text that can hold quotes or
    /// backslashes has to go through Escape first.
    /// </summary>
    public static string Enquote(string? text) => $"\"{text}\"";

    /// <summary>
    /// Adds no quotes. A line break becomes a backslash and an n, and null gives an empty text.
    /// </summary>
    public static string Escape(string? text) => new System.Text.StringBuilder().AppendEscaped(text).ToString();

    /// <summary>
    /// Shared with JsonParser, whose container methods throw it too.
    /// </summary>
    internal static NotSupportedException ContainersNotSupported() => new(NoContainers);

    private static string Formatted(string json, bool prettyPrint) => prettyPrint ? JsonUtility.PrettyPrintJson(json) : json;
}
