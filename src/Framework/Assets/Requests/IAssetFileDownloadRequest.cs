namespace Kestrum.Assets;

/// <summary>One file on its way into the cache, as the callbacks of a download get it.</summary>
public interface IAssetFileDownloadRequest
{
    bool IsDone { get; }

    bool IsSuccessful { get; }

    /// <summary>One of <see cref="AssetsRequestStatusCode"/>.</summary>
    int StatusCode { get; set; }

    string? Error { get; }

    /// <summary>Absolute. After a success it has the extension of the file's type.</summary>
    string? DestinationPath { get; }

    /// <summary>Relative to the persistent folder; none unless the file was downloaded just now.</summary>
    string? DownloadedFileLocation { get; }

    string FileUrl { get; }

    void StartDownload(
        Action<float>? downloadProgressChangedTo = null,
        Action<IAssetFileDownloadRequest>? downloadSucceeded = null,
        Action<IAssetFileDownloadRequest>? downloadFailed = null);

    void CancelDownload();
}

/// <summary>What a failure callback gets when no download could be set up.</summary>
public sealed class FailedProcessingAssetFileDownloadRequest(string url) : IAssetFileDownloadRequest
{
    public bool IsDone => true;

    public bool IsSuccessful => false;

    public int StatusCode { get; set; }

    public string? Error => "Request failed during processing.";

    public string? DestinationPath => null;

    public string? DownloadedFileLocation => null;

    public string FileUrl => url;

    public void StartDownload(
        Action<float>? downloadProgressChangedTo = null,
        Action<IAssetFileDownloadRequest>? downloadSucceeded = null,
        Action<IAssetFileDownloadRequest>? downloadFailed = null)
    {
    }

    public void CancelDownload()
    {
    }
}
