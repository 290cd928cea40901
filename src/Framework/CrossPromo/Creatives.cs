using Engine.Video;

namespace Kestrum.CrossPromo;

/// <summary>What the units' controllers share about the creatives that they are given.</summary>
internal static class Creatives
{
    /// <summary>Takes out every creative with an MP4 file, and the entries that had no other. True when there was any.</summary>
    public static bool RemoveFilms(List<WaterfallEntry> entries)
    {
        var removed = entries.Sum(entry => entry.contents?.RemoveAll(content => IsFilm(content.VideoAsset?.RemoteUri)) ?? 0);
        removed += entries.RemoveAll(entry => entry.contents is { } contents
            ? contents.Count == 0
            : IsFilm(entry.contentAssetsUrl?.GetValueOrDefault(Content.VideoAssetKey)));
        return removed > 0;
    }

    public static void SkipFilmsWithoutDecoder(List<WaterfallEntry> entries, AdUnit unit)
    {
        if (entries.Count > 0 && !VideoPlayer.IsSupported && RemoveFilms(entries))
        {
            Log.WarningFormat("[CP] Video ads of {0} are skipped: this machine has no H.264 decoder (libopenh264).", unit);
        }
    }

    public static void LogCreated(string kind, AdData ad) =>
        Log.InfoFormat("[CP] Created {0} ad with content at index {1} out of {2}.", kind, ad.ContentIndex + 1, ad.contents.Count);

    private static bool IsFilm(string? address) => Path.GetExtension(address) == ".mp4";
}
