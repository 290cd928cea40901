using System.Buffers.Text;
using System.Text.RegularExpressions;

namespace Simulation.Pages.Reading;

/// <summary>
/// All that a page may show: the files that its content map names, and the pictures that are written into it. A source is only ever
/// looked up here, so nothing in a page can name a file or an address.
/// </summary>
internal sealed partial class PageAssets
{
    private const string AssetKey = "$asset_path_";
    private const string FileScheme = "file://";
    private const string EmbeddedScheme = "embedded:";
    private const int LargestPictureFile = 8 << 20;
    private const long MostPixels = 12 << 20;
    private const int MostPictures = 40;

    private readonly Dictionary<string, string> _files = [];
    private readonly Dictionary<string, string> _embedded = [];
    private readonly Dictionary<string, PagePicture?> _pictures = [];
    private long _pixels;

    public PageAssets(IReadOnlyDictionary<string, string> contentMap)
    {
        foreach (var (key, source) in contentMap)
        {
            if (key.StartsWith(AssetKey, StringComparison.Ordinal) && source.StartsWith(FileScheme, StringComparison.Ordinal))
            {
                // A banner's path comes as it is, a full-screen ad's escaped.
                var path = source[FileScheme.Length..];
                _files[source] = File.Exists(path) ? path : Uri.UnescapeDataString(path);
            }
        }
    }

    /// <summary>The page with a short name in place of each embedded picture, which spares the parser nearly all of its length.</summary>
    public string TakeEmbedded(string html) => EmbeddedPicture().Replace(html, match =>
    {
        var name = $"{EmbeddedScheme}{_embedded.Count}";
        _embedded[name] = match.Groups[1].Value;
        return name;
    });

    public string? FileOf(string? source) => _files.GetValueOrDefault(source ?? "");

    /// <summary>None for a source that isn't the page's own or is damaged, and once the page has had its share of memory.</summary>
    public PagePicture? PictureOf(string? source)
    {
        if (!_pictures.TryGetValue(source ??= "", out var picture) && _pixels < MostPixels && _pictures.Count < MostPictures)
        {
            _pictures[source] = picture = BytesOf(source) is { } bytes ? PagePicture.Decode(bytes) : null;
            _pixels += picture?.Pixels ?? 0;
        }

        return picture;
    }

    [GeneratedRegex("data:image/[a-z]{3,4};base64,([A-Za-z0-9+/=]*)")]
    private static partial Regex EmbeddedPicture();

    private byte[]? BytesOf(string source)
    {
        if (_embedded.TryGetValue(source, out var text))
        {
            return Base64.IsValid(text) ? Convert.FromBase64String(text) : null;
        }

        return FileOf(source) is { } path && new FileInfo(path) is { Exists: true, Length: <= LargestPictureFile }
            ? File.ReadAllBytes(path)
            : null;
    }
}
