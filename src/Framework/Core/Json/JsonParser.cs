using System.Text;

namespace Kestrum.Serialization.Json;

/// <summary>Between JSON text and trees.</summary>
public static class JsonParser
{
    /// <summary>Containers may nest this deep. It keeps a hostile text from overflowing the stack of whatever walks the tree.</summary>
    public const int MaxDepth = 256;

    /// <param name="end">The index of the closing bracket; <paramref name="start"/> when the text ends first.</param>
    /// <exception cref="InvalidJsonFormatException">The text is malformed.</exception>
    public static PropertyTree ParseJsonToPropertyTree(string? json, int start, out int end) => JsonTreeReader.Read(json, start, out end);

    /// <summary>Compact; at each level the leaves come before the sub-trees.</summary>
    public static string GetJsonFromPropertyTree(PropertyTree tree) => new StringBuilder().AppendTree(tree).ToString();

    public static PropertyTree ParseJsonToContainer(string json, int start, out int end) => throw Json.ContainersNotSupported();

    public static string GetJsonFromContainer(PropertyTree container) => throw Json.ContainersNotSupported();
}
