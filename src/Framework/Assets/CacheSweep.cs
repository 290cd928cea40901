/*
 * Clears both cache folders of leftovers. Run gives each folder to Sweep with its own rule:
 * resources go when no configured variant maps to them, temporary files when their last access is
 * too long ago. Sweep deletes drafts first, then applies the rule to the listed files. The folders
 * are handled separately, so a failure caught in one still lets the other be swept.
 */
namespace Kestrum.Assets;

/// <summary>What the cache throws away at each start. Nothing that goes wrong in it stops the start.</summary>
internal static class CacheSweep
{
    public static void Run(AssetsConfigNode node)
    {
        Sweep(AssetsUtility.ResourcesRelativePath, files => RemoveUndefined(files, node));
        Sweep(AssetsUtility.TemporaryFilesRelativePath, files => RemoveUnused(files, node.TemporaryResourcesRetentionTimeSpan));
    }

    private static void Sweep(string folder, Action<List<string>> sweep)
    {
        try
        {
            // A run that was killed while it wrote has left its draft behind.
            foreach (var draft in Cache.AllBelow(folder, "*.part").Concat(Cache.AllBelow(folder, $"*{Cache.MetaExtension}.tmp")))
            {
                Cache.Delete(draft);
            }

            // Null means some metadata could not be read; the rule is then skipped, as it is for
            // an empty folder.
            if (Cache.GetFilesInDirectory(folder) is { Count: > 0 } files)
            {
                sweep(files);
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // An ArgumentException comes from a configured identifier that GetFilePathInCache
            // rejects.
            Log.WarningFormat("The cache folder \"{0}\" was not swept: {1}", folder, failure.Message);
        }
    }

    private static void RemoveUndefined(List<string> files, AssetsConfigNode node)
    {
        // The extension is added so that these paths equal the listed ones.
        var defined = (node.resources ?? []).OfType<AssetsResource>().SelectMany(resource =>
            resource.GetVariants().Select(variant => Cache.WithExtension(AssetsUtility.GetVariantCachePath(resource, variant))));
        // Except reads all the defined paths before it yields a file, so a bad identifier ends the
        // sweep before this loop deletes anything. Versions play no part: an outdated file of a
        // defined variant stays.
        foreach (var file in files.Except(defined))
        {
            Log.InfoFormat("Removed undefined assets resource from the cache: {0}", file);
            Cache.DeleteFile(file, deleteEmptyParentDirectories: true);
        }
    }

    private static void RemoveUnused(List<string> files, TimeSpan retention)
    {
        // Strictly longer: with a retention of 7 days, a file last used 8 days ago goes and one at
        // exactly 7 stays.
        foreach (var file in files.Where(file => GameClock.DeviceUtc - Cache.GetLastAccessTimeToFile(file) > retention))
        {
            Log.InfoFormat("Removed unused assets temporary file from the cache: {0}", file);
            Cache.DeleteFile(file, deleteEmptyParentDirectories: false);
        }
    }
}
