/*
 * Stores each cached file beside a metadata file with its version and extension, and tells whether
 * it is there and new enough. Most lookups start from a path without extension: Temp/a has its
 * metadata in Temp/a.meta, and if that records .png, the data is in Temp/a.png. The recorded
 * extension must include its dot, since it is simply appended. LoadFileMeta and
 * GetFilesInDirectory log a failed read and go on with null, whereas FindMeta, and so
 * WithExtension and MoveFile, let the exception out.
 */
using Engine.Storage;
using Kestrum.Serialization.Json;
using Kestrum.Utility;

namespace Kestrum.Assets;

/// <summary>
/// The cache's files, by paths relative to the persistent folder. A file is in the cache only while its metadata lies beside it, and
/// each of the two appears whole or not at all.
/// </summary>
public static class Cache
{
    public const string MetaExtension = ".meta";
    public const TargetDirectory CacheTargetDirectory = TargetDirectory.PersistentDataPath;

    private const string HigherThanRequired = "version is higher than required. It can cause unexpected error in future updates.";

    /// <summary>
    /// Uses the path as given for both tests: Temp/a needs Temp/a and Temp/a.meta.
    /// </summary>
    public static bool ContainsFile(string relativePath) => Exists(relativePath) && Exists(relativePath + MetaExtension);

    /// <summary>
    /// Expects the path without extension, which the metadata supplies. Metadata whose data file is
    /// gone counts as not up to date.
    /// </summary>
    public static bool IsCachedVersionUpToDate(string relativePath, uint requiredVersion)
    {
        var metadata = Exists(relativePath + MetaExtension) ? LoadFileMeta(relativePath + MetaExtension, CacheTargetDirectory) : null;
        // With no metadata file ContainsFile is false as well, so an ordinary miss logs nothing;
        // the warning is for metadata that is there but gave no result.
        if (metadata is null && ContainsFile(relativePath))
        {
            Log.WarningFormat("Checking version of file {0}, but it does not exist!", relativePath);
        }

        return metadata is not null
            && Exists(relativePath + metadata.fileExtension)
            && Satisfies(metadata, requiredVersion, $"Cached resource '{relativePath}'");
    }

    /// <summary>None when the address has no file in the cache.</summary>
    public static string? GetCachedFilePathForUrl(string remoteUrl, uint version, out bool isUpToDate)
    {
        var path = AssetsUtility.GetTemporaryCachePathForUrl(remoteUrl, out var metadata);
        if (metadata is null || !Exists(path))
        {
            isUpToDate = false;
            return null;
        }

        // An outdated file still yields its path, so callers must look at isUpToDate before using
        // it.
        isUpToDate = Satisfies(metadata, version, $"Cached resource for URL '{remoteUrl}'");
        return path;
    }

    /// <exception cref="IOException">It could not be written.</exception>
    public static void CreateFileMeta(string relativePath, uint version, string? mimeType, string fileExtension)
    {
        // The data must be in place first, because the metadata is what makes it count as cached.
        if (!Exists(relativePath))
        {
            throw new InvalidOperationException($"Meta file cannot be created for non existing file: \"{relativePath}\".");
        }

        var text = Json.SerializeToString(new AssetMetadata { fileVersion = version, mimeType = mimeType, fileExtension = fileExtension });
        Files.ReplaceFile(FullPath(relativePath + MetaExtension), System.Text.Encoding.UTF8.GetBytes(text));
    }

    /// <summary>
    /// The path must already end in the metadata extension. Null stands for both an unreadable file
    /// and one that Parse rejects.
    /// </summary>
    public static AssetMetadata? LoadFileMeta(string fileMetaPath, TargetDirectory targetDirectory) =>
        ReadMeta(FileUtility.GetGlobalPathToFile(fileMetaPath, targetDirectory)) is { } text ? AssetMetadata.Parse(text) : null;

    /// <summary>With its metadata, which goes first. The path may have its extension or not.</summary>
    public static void DeleteFile(string relativePath, bool deleteEmptyParentDirectories)
    {
        var meta = relativePath + MetaExtension;
        // For Temp/a the first form, Temp/a.meta, exists. For Temp/a.png there is usually no
        // Temp/a.png.meta, so the extension is swapped, which gives Temp/a.meta.
        Delete(Exists(meta) ? meta : Path.ChangeExtension(relativePath, MetaExtension));
        // Removes just this path. Given Temp/a, the data in Temp/a.png would stay, which is why
        // callers add the extension first. A stop between the two deletions leaves data without
        // metadata, which no longer counts as cached.
        Delete(relativePath);
        if (deleteEmptyParentDirectories)
        {
            DeleteEmptyFolders(relativePath);
        }
    }

    public static void MoveFile(string oldRelativePath, string newRelativePath)
    {
        var extension = FindMeta(oldRelativePath)?.fileExtension;
        // If either of the two is missing, nothing moves and no error is raised.
        if (Exists(oldRelativePath + extension) && Exists(oldRelativePath + MetaExtension))
        {
            // Data before metadata: a stop in between leaves the new place without metadata, so a
            // half-moved file is not taken for a cached one there.
            FileUtility.MoveFile(oldRelativePath + extension, newRelativePath + extension, CacheTargetDirectory);
            FileUtility.MoveFile(oldRelativePath + MetaExtension, newRelativePath + MetaExtension, CacheTargetDirectory);
        }
    }

    /// <summary>In UTC.</summary>
    public static DateTime GetLastAccessTimeToFile(string relativePath) => File.GetLastAccessTimeUtc(FullPath(relativePath));

    /// <summary>The cached files in and below a folder, with their extensions. None when a metadata file can't be read.</summary>
    public static List<string>? GetFilesInDirectory(string relativePathToSearch)
    {
        List<string> found = [];
        foreach (var meta in AllBelow(relativePathToSearch, "*" + MetaExtension))
        {
            if (ReadMeta(FullPath(meta)) is not { } text)
            {
                // One unreadable file voids the whole list, and CacheSweep then skips its removal
                // rule for the folder instead of working from a partial list.
                return null;
            }

            if (AssetMetadata.Parse(text) is { } metadata)
            {
                // Temp/a.meta loses its ending and gains the recorded extension, giving
                // Temp/a.png. Files whose metadata can't be parsed are left out.
                found.Add(meta[..^MetaExtension.Length] + metadata.fileExtension);
            }
        }

        return found;
    }

    internal static string FullPath(string relativePath) => FileUtility.GetGlobalPathToFile(relativePath, CacheTargetDirectory);

    /// <summary>Of a path without extension; none when there is none, or a damaged one.</summary>
    internal static AssetMetadata? FindMeta(string relativePath) =>
        Exists(relativePath + MetaExtension) ? AssetMetadata.Parse(File.ReadAllText(FullPath(relativePath + MetaExtension))) : null;

    /// <summary>The path with the extension that its file was given.</summary>
    internal static string WithExtension(string relativePath) => relativePath + FindMeta(relativePath)?.fileExtension;

    /// <summary>Notes a use, which keeps a temporary file for another week.</summary>
    internal static void Touch(string relativePath) => EngineLog.Guard(() => Files.Touch(FullPath(relativePath)));

    /// <summary>
    /// GetFiles collects the names before the first is handed out, so callers may delete while they
    /// loop. Separators become '/' because CacheSweep compares these paths as text with those from
    /// AssetsUtility. A missing folder gives an empty result.
    /// </summary>
    internal static IEnumerable<string> AllBelow(string folder, string pattern) => Directory.Exists(FullPath(folder))
        ? Directory.GetFiles(FullPath(folder), pattern, SearchOption.AllDirectories)
            .Select(static file => Path.GetRelativePath(FullPath(""), file).Replace(Path.DirectorySeparatorChar, '/'))
        : [];

    /// <summary>
    /// After an IOException the file may still be there and the caller is not told. An
    /// UnauthorizedAccessException passes through to the caller.
    /// </summary>
    internal static void Delete(string relativePath)
    {
        try
        {
            FileUtility.DeleteFile(relativePath, CacheTargetDirectory);
        }
        catch (IOException failure)
        {
            Log.WarningFormat(
                "Error while deleting file '{0}', because of IO Exception: {1} {2} Please report if this issue persists.",
                relativePath, failure.HResult, failure.Message);
        }
    }

    private static bool Exists(string relativePath) => File.Exists(FullPath(relativePath));

    /// <summary>
    /// With version 3 required, a stored 2 fails, 3 passes, and 5 passes with a warning.
    /// </summary>
    private static bool Satisfies(AssetMetadata metadata, uint version, string subject)
    {
        if (metadata.fileVersion > version)
        {
            Log.Warning($"{subject} {HigherThanRequired}");
        }

        return metadata.fileVersion >= version;
    }

    private static string? ReadMeta(string fullPath)
    {
        try
        {
            return File.ReadAllText(fullPath);
        }
        catch (IOException failure)
        {
            Log.WarningFormat(
                "Could not read meta file due to unknown IO exception: {0} {1}. Please report if this issue persists.",
                failure.HResult, failure.Message);
        }
        catch (UnauthorizedAccessException failure)
        {
            Log.WarningFormat("Could not read meta file due to: {0}.", failure.Message);
        }

        return null;
    }

    private static void DeleteEmptyFolders(string relativePath)
    {
        try
        {
            // Climbs from the path itself: Temp/x/a.png, Temp/x, Temp, and stops at the empty
            // string, before the persistent folder. The first exception ends the climb.
            for (var folder = relativePath; !string.IsNullOrEmpty(folder); folder = Path.GetDirectoryName(folder))
            {
                Files.DeleteEmptyFolder(FullPath(folder));
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // An empty folder that stays does no harm.
        }
    }
}
