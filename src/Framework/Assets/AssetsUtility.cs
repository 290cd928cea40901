namespace Kestrum.Assets;

/// <summary>
/// Where things lie in the cache, relative to the persistent folder and without extension. Addresses and identifiers come from
/// servers, and none of them can name a place outside its folder.
/// </summary>
public static class AssetsUtility
{
    public const string ResourcesRelativePath = "AssetBundles";
    public const string TemporaryFilesRelativePath = "Temp";

    // With three bytes to a character, the hash and a draft's ending, this still fits the 255 bytes of a file name.
    private const int LongestName = 64;

    private static readonly char[] UnfitForNames = [.. Path.GetInvalidFileNameChars(), '\\'];

    /// <exception cref="ArgumentException">The path leads out of the folder.</exception>
    public static string GetFilePathInCache(string? relativePath)
    {
        var path = (relativePath ?? "").TrimStart('/');
        return path.Split('/').Any(static part => part.TrimEnd(' ') is "." or ".." || part.IndexOfAny(UnfitForNames) >= 0)
            ? throw new ArgumentException($"\"{path}\" is no path inside the cache.", nameof(relativePath))
            : $"{ResourcesRelativePath}/{path}";
    }

    public static string GetVariantCachePath(AssetsResource resource, AssetsResourceVariant variant) =>
        GetFilePathInCache(string.IsNullOrEmpty(variant.identifier) ? resource.identifier : $"{resource.identifier}/{variant.identifier}");

    public static string CombineUri(string? baseUri, string? relativeUri) => string.IsNullOrEmpty(baseUri)
        ? throw new ArgumentException("Server url cannot be empty.")
        : $"{baseUri.TrimEnd('/')}/{relativeUri?.TrimStart('/')}";

    /// <summary>With the cached file's extension when there is metadata.</summary>
    public static string GetTemporaryCachePathForUrl(string url, out AssetMetadata? metadata)
    {
        var path = GetTemporaryBasePath(url);
        try
        {
            metadata = Cache.FindMeta(path);
        }
        catch (UnauthorizedAccessException failure)
        {
            Log.WarningFormat("{0}: {1} for url `{2}` during cache retrieval.", nameof(UnauthorizedAccessException), failure.Message, url);
            metadata = null;
        }

        return path + metadata?.fileExtension;
    }

    internal static string GetTemporaryBasePath(string url)
    {
        var segment = url[(url.LastIndexOf('/') + 1)..];
        var name = segment.LastIndexOf('.') is >= 0 and var dot ? segment[..dot] : segment;
        var fitName = string.Concat(name.Take(LongestName).Select(static letter => IsFitForNames(letter) ? letter : '_'));
        var hash = HashOf(url);
        var number = hash == int.MinValue ? hash : Math.Abs(hash);
        return string.Create(CultureInfo.InvariantCulture, $"{TemporaryFilesRelativePath}/{fitName}_{number}");
    }

    private static bool IsFitForNames(char letter) =>
        !char.IsControl(letter) && !char.IsSurrogate(letter) && !UnfitForNames.Contains(letter);

    /// <summary>Part of the names on disk, so the same in every run and on every device.</summary>
    private static int HashOf(string text)
    {
        Span<int> sums = [5381, 5381];
        for (var i = 0; i < text.Length && text[i] != '\0'; i++)
        {
            sums[i % 2] = unchecked(sums[i % 2] * 33) ^ text[i];
        }

        return unchecked(sums[0] + (sums[1] * 1566083941));
    }
}
