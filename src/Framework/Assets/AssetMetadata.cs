using Kestrum.Serialization.Json;

namespace Kestrum.Assets;

/// <summary>What the ".meta" file beside a cached file holds.</summary>
public sealed class AssetMetadata
{
    private static readonly Dictionary<string, string> Extensions = new()
    {
        ["video/mp4"] = ".mp4",
        ["text/html"] = ".html",
        ["image/png"] = ".png",
        ["image/gif"] = ".gif",
        ["image/jpg"] = ".jpg",
        ["image/jpeg"] = ".jpg",
    };

    public uint fileVersion;
    public string? mimeType;
    public string? fileExtension = "";

    /// <summary>Empty for any other type, also for a known one with a parameter.</summary>
    internal static string ExtensionOf(string? contentType) => Extensions.GetValueOrDefault(contentType ?? "", "");

    /// <summary>None for a damaged text. The extension becomes part of a path, so it must be one that a download could have got.</summary>
    internal static AssetMetadata? Parse(string text)
    {
        try
        {
            var metadata = Json.DeserializeFromString<AssetMetadata>(text);
            return metadata?.fileExtension is { Length: > 0 } extension && !Extensions.ContainsValue(extension) ? null : metadata;
        }
        catch (Exception failure) when (failure is not OutOfMemoryException)
        {
            return null;
        }
    }
}
