using Engine.Net;

namespace Game.Content.Downloads;

/// <summary>What every downloader needs of the content system.</summary>
internal static class Downloading
{
    public const int BytesInMegabyte = 1024 * 1024;

    /// <summary>Reports once a frame until the work is done. The outcome stays in the handle.</summary>
    public static Task Watch(this ContentHandle download, Action<ByteProgress>? onProgress) => onProgress is null
        ? download.Done
        : Frames.Until(() =>
        {
            if (!download.IsDone)
            {
                onProgress(download.Progress);
            }

            return download.IsDone;
        });

    public static async Task<bool> IsInCatalogueAsync(string label)
    {
        var lookup = ContentSystem.Locate(label);
        await lookup.Done;
        var exists = lookup is { Status: ContentStatus.Succeeded, Result.Count: > 0 };
        lookup.Release();
        return exists;
    }
}
