using Engine.Net;
using Engine.Storage;
using Kestrum.Utility;

namespace Kestrum.Web;

/// <summary>Downloads one file, which appears whole or not at all. A slow download lives for as long as bytes keep coming.</summary>
public sealed class FileDownloadRequest : WebOperation
{
    private const int DefaultTimeout = 60000;

    private readonly string _fileUrl;
    private readonly int _timeout;

    /// <param name="timeout">The milliseconds of silence after which it fails.</param>
    public FileDownloadRequest(string url, string destinationPath, int timeout = DefaultTimeout)
    {
        (_fileUrl, DestinationPath, _timeout) = (url, destinationPath, timeout);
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

    public void StartDownload()
    {
        if (!OverwriteIfExists && File.Exists(DestinationPath))
        {
            Complete(
                FileDownloaderStatusCode.FileAlreadyExist,
                $"Destination target file ({DestinationPath}) exists. Set OverwriteIfExists to true, if you want to enable file overwrites.");
        }
        else if (TryCreateFolder())
        {
            Start(new HttpRequest(_fileUrl) { ToFile = DestinationPath, SilenceLimit = _timeout / 1000.0, Progress = OnProgress }, OnFinished);
        }
    }

    public void CancelDownload() => Cancel();

    private static string FileNameIn(string url) => new Uri(url).Segments[^1] is var name && Files.IsPlainRelativePath(name)
        ? name
        : throw new ArgumentException("The address doesn't end in a file name.", nameof(url));

    private bool TryCreateFolder()
    {
        try
        {
            new FileInfo(DestinationPath).Directory?.Create();
            return true;
        }
        catch (IOException failure) when (Files.IsDiskFull(failure))
        {
            Log.ErrorFormat("Can't start download, because disk is full. HResult: {0}, Message: {1} ", failure.HResult, failure.Message);
            Complete(FileDownloaderStatusCode.NoSpaceOnDisk, "There is no space on the disk.");
        }
        catch (UnauthorizedAccessException failure)
        {
            const string denied = "Can't start download, because cannot create directory: Permission denied.";
            Log.ErrorFormat(denied + " Message: {0} ", failure.Message);
            Complete(FileDownloaderStatusCode.UnknownError, denied);
        }
        catch (IOException failure)
        {
            Complete(FileDownloaderStatusCode.UnknownError, "IOException: " + failure.Message);
        }

        return false;
    }

    private void OnProgress(ByteProgress bytes)
    {
        var progress = DownloadProgress = (int)(bytes.Fraction * 100) / 100f;
        Dispatch(DownloadProgressChanged);
        Dispatch(() => DownloadProgressChangedTo?.Invoke(progress));
    }

    private void OnFinished(HttpResult? result)
    {
        if (Files.IsDiskFull(result?.Cause))
        {
            Log.Error("Can't start download, because disk is full");
            Complete(FileDownloaderStatusCode.NoSpaceOnDisk, "There is no space on the disk to download the file");
            return;
        }

        var (code, error) = result switch
        {
            null => (FileDownloaderStatusCode.WebRequestCanceled, "Request has been cancelled."),
            { IsSuccess: true } => (FileDownloaderStatusCode.Success, null),
            { Outcome: HttpOutcome.TimedOut } => (FileDownloaderStatusCode.Timeout, "Request timed out."),
            { Outcome: HttpOutcome.OtherError, Cause: IOException } => (FileDownloaderStatusCode.FileSaveFailed, "Unhandled IO exception during file download."),
            { Outcome: HttpOutcome.OtherError } => (FileDownloaderStatusCode.FileSaveFailed, "Unhandled exception during file download."),

            // A connection that breaks behind a status of 200 is a failure all the same.
            _ => (
                FileDownloaderStatusCode.AnalyzeHttpStatusCode(result.Outcome == HttpOutcome.StatusError ? result.Status : 0),
                result.Error + (result.Cause?.InnerException is { } inner ? " InnerException: " + inner.Message : "")),
        };
        Complete(code, error);
    }

    private void Complete(int code, string? error)
    {
        (StatusCode, Error, Completed) = (code, error, true);
        RaiseOutcome(code == FileDownloaderStatusCode.Success, Succeded);
    }
}
