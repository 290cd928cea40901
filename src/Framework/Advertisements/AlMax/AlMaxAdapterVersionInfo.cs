/*
 * Parses the list of adapters from a packaged JSON text, anew at each access; a missing or empty
 * text, or a JSON null, gives an empty list.
 */
using Kestrum.Serialization.Json;

namespace Kestrum.Advertisements.AlMax;

/// <summary>An ad network's adapter in this build.</summary>
public sealed class AlMaxAdapterVersionInfo
{
    public const string ResourcePath = "Core/ApplovinMaxAdapterVersionInfo";

    public string? name;
    public string? version;

    public static List<AlMaxAdapterVersionInfo> AdapterList => Packaged.Load<TextAsset>(ResourcePath) is { Text.Length: > 0 } file
        ? Json.DeserializeFromString<List<AlMaxAdapterVersionInfo>>(file.Text) ?? []
        : [];
}
