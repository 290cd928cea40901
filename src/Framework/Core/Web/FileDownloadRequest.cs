using Engine.Net;
using Engine.Storage;
using Kestrum.Utility;

namespace Kestrum.Web;

/// <summary>Downloads one file, which appears whole or not at all. A slow download lives for as long as bytes keep coming.</summary>
public sealed class FileDownloadRequest : WebOperation
{
    private const int DefaultTimeout = CoreWebClient.DefaultTimeout;

    private readonly string _fileUrl;
    private readonly CoreWebClient _client;

    /// <param name="timeout">The milliseconds of silence after which it fails.</param>
    public FileDownloadRequest(string url, string destinationPath, int timeout = DefaultTimeout)
    {
        _fileUrl = url;
        DestinationPath = destinationPath;
        _client = new CoreWebClient(timeout);
        DispatchEventsInMainThread = DispatchEventsToMainThreadByDefault;
    }

    public FileDownloadRequest(string url, string destinationPath, TargetDirectory targetDirectory, int timeout = DefaultTimeout)
        : this(url, FileUtility.GetGlobalPathToFile(destinationPath, targetDirectory), timeout)
    {
    }

    /// <summary>Saves under the last segment of the address.</summary>
    /// <exception cref="ArgumentException">That is no plain file name.</exception>
    public FileDownloadRequest(string url, TargetDirectory targetDirectory, int timeout = DefaultTimeout)
        : this(url, FileNameIn(url), targetDirectory, timeout)
    {
    }

    public event Action? DownloadProgressChanged;

    public event Action<float>? DownloadProgressChangedTo;

    public event Action? Succeded;

    public static bool DispatchEventsToMainThreadByDefault
    {
        get => Session.State<Defaults>().DownloadsOnMainThread;
        set => Session.State<Defaults>().DownloadsOnMainThread = value;
    }

    public string DestinationPath { get; }

    /// <summary>0 to 1, in whole percent.</summary>
    public float DownloadProgress { get; private set; }

    public bool OverwriteIfExists { get; set; }

    public bool Completed { get; private set; }

    public string? Error { get; private set; }

    /// <summary>One of <see cref="FileDownloaderStatusCode"/>.</summary>
    public int StatusCode { get; private set; }

    /// <summary>May be called again once the download has ended.</summary>
    public void StartDownload()
    {
        if (!OverwriteIfExists && File.Exists(DestinationPath))
        {
            Complete(
                FileDownloaderStatusCode.FileAlreadyExist,
                $"Destination target file ({DestinationPath}) exists. Set OverwriteIfExists to true, if you want to enable file overwrites.");
            return;
        }

        Completed = false;
        Error = null;
        DownloadProgress = 0f;
        FileDownloadProcessor.Queue(_client, _fileUrl, DestinationPath, OnProgress, Complete);
    }

    public void CancelDownload() => _client.Cancel();

    /// <summary>Once the server has answered.</summary>
    public string? ResponseHeader(string name) => _client.Response?.Header(name);

    private static string FileNameIn(string url) => new Uri(url).Segments[^1] is var name && Files.IsPlainRelativePath(name)
        ? name
        : throw new ArgumentException("The address doesn't end in a file name.", nameof(url));

    private void OnProgress(ByteProgress bytes)
    {
        var progress = DownloadProgress = (int)(bytes.Fraction * 100) / 100f;
        Dispatch(DownloadProgressChanged);
        Dispatch(() => DownloadProgressChangedTo?.Invoke(progress));
    }

    private void Complete(int code, string? error)
    {
        StatusCode = code;
        Error = error;
        Completed = true;
        RaiseOutcome(code == FileDownloaderStatusCode.Success, Succeded);
    }
}
