/*
 * Downloads one file with a FileDownloadRequest and then turns it into a cache entry.
 * StartDownload wires up the events of the inner download. After a successful transfer KeepAsync
 * runs Keep on a worker, while a failed transfer cleans up; both paths end in Finish, which calls
 * back. The save path is shared by these steps: it begins as the constructor's argument and
 * becomes the final path once Keep has returned.
 */
using Engine.Storage;
using Kestrum.Web;

namespace Kestrum.Assets;

/// <summary>Downloads a file, writes its metadata and gives it the extension of its type. Single use, main thread.</summary>
public sealed class AssetFileDownloadRequest : IAssetFileDownloadRequest
{
    private readonly FileDownloadRequest _download;
    private readonly uint _version;
    private string _relativeSavePath;
    /// <summary>
    /// Set once and not cleared, so an instance cannot be started again, even after a failure.
    /// </summary>
    private bool _downloadStarted;

    /// <summary>The path of a file that is still to be downloaded has no extension.</summary>
    public AssetFileDownloadRequest(string url, string relativeSavePath, uint version, int timeout)
    {
        FileUrl = url;
        _relativeSavePath = relativeSavePath;
        _version = version;
        _download = new(url, relativeSavePath, Cache.CacheTargetDirectory, timeout)
        {
            DispatchEventsInMainThread = true,
            OverwriteIfExists = true,
        };
    }

    public bool IsDone { get; private set; }

    public bool IsSuccessful { get; private set; }

    public int StatusCode { get; set; }

    public string? Error => _download.Error;

    public string DestinationPath => Cache.FullPath(_relativeSavePath);

    public string? DownloadedFileLocation { get; private set; }

    public string FileUrl { get; }

    public void StartDownload(
        Action<float>? downloadProgressChangedTo = null,
        Action<IAssetFileDownloadRequest>? downloadSucceeded = null,
        Action<IAssetFileDownloadRequest>? downloadFailed = null)
    {
        // Finish can be called from outside without a start, hence the check of both flags. The
        // callbacks of a refused call are dropped and hear nothing.
        if (IsDone || _downloadStarted)
        {
            Log.Error(IsDone ? "The download process has already been finalized." : "The download process has already been started");
            return;
        }

        _downloadStarted = true;
        _download.DownloadProgressChangedTo += downloadProgressChangedTo;
        // A finished transfer is not yet a success: if the file cannot be kept, KeepAsync calls
        // downloadFailed instead.
        _download.Succeded += () => KeepAsync(downloadSucceeded, downloadFailed).Forget();
        _download.Failed += () =>
        {
            // Cleaning up comes before Finish, so the failure callback already sees the cache
            // without the file.
            Cache.DeleteFile(Cache.WithExtension(_relativeSavePath), deleteEmptyParentDirectories: true);
            Finish(isSuccessful: false, downloadFailed);
        };
        _download.StartDownload();
    }

    public void CancelDownload() => _download.CancelDownload();

    internal void Finish(bool isSuccessful, Action<IAssetFileDownloadRequest>? callback)
    {
        // All three values are set before the callback, because the callback reads them from this
        // object.
        IsSuccessful = isSuccessful;
        IsDone = true;
        StatusCode = AssetsRequestStatusCode.AnalyzeFileDownloaderStatusCode(_download.StatusCode);
        callback?.Invoke(this);
    }

    // On a worker, since it waits for the disk.
    private async Task KeepAsync(Action<IAssetFileDownloadRequest>? succeeded, Action<IAssetFileDownloadRequest>? failed)
    {
        try
        {
            // If Keep throws, neither this assignment nor the next happens: the save path stays as
            // it was and DownloadedFileLocation stays null.
            _relativeSavePath = await BackgroundWork.Run(() => Keep(_relativeSavePath, _download.ResponseHeader("Content-Type")));
            DownloadedFileLocation = _relativeSavePath;
        }
        catch (Exception failure) when (failure is IOException or InvalidOperationException or UnauthorizedAccessException)
        {
            Log.ErrorFormat(
                Files.IsDiskFull(failure)
                    ? "Could not create meta file for asset '{0}' in version '{1}', because disk is full."
                    : "Could not create meta file for asset '{0}' in version '{1}'. The file might be corrupted.",
                _relativeSavePath, _version);
        }

        // The location is set only after Keep has returned, which makes it the test for success.
        var isKept = DownloadedFileLocation is not null;
        Finish(isKept, isKept ? succeeded : failed);
    }

    // In this order a kill between any two steps leaves the new file, or metadata without a file, which counts as not cached.
    private string Keep(string path, string? mimeType)
    {
        // The earlier file of this address can have another extension than the new one. With
        // "a/pic.gif" in the cache and "a/pic" just downloaded, "a/pic.gif" is deleted here, so
        // that it does not stay beside a new "a/pic.png".
        if (Cache.WithExtension(path) is var older && older != path)
        {
            Cache.Delete(older);
        }

        var extension = AssetMetadata.ExtensionOf(mimeType);
        // Metadata goes under the path without extension, so it has to be written with path and
        // not with the returned value.
        Cache.CreateFileMeta(path, _version, mimeType, extension);
        // Without a known extension the file stays where it was downloaded, and the returned path
        // equals the given one.
        if (extension.Length > 0)
        {
            Files.ReplaceFile(Cache.FullPath(path + extension), withFile: Cache.FullPath(path));
        }

        Cache.Touch(path + extension);
        return path + extension;
    }
}
