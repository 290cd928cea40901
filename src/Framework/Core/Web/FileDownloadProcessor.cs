/*
 * Starts a file download and reports its end as a status code and a text. Queue first makes the
 * target folder; if that fails, it reports at once on the caller's thread and sends nothing.
 * Otherwise CoreWebClient does the download, and its callback on a worker has OutcomeOf translate
 * the client's last response.
 */
using Engine.Net;
using Engine.Storage;
using static Kestrum.Web.FileDownloaderStatusCode;

namespace Kestrum.Web;

/// <summary>Runs a download on a worker, and gives each way in which it can end a code and a text.</summary>
internal static class FileDownloadProcessor
{
    /// <param name="finish">Gets one of <see cref="FileDownloaderStatusCode"/>, with a text unless it is a success.</param>
    public static void Queue(CoreWebClient client, string url, string path, Action<ByteProgress> progress, Action<int, string?> finish)
    {
        // The pattern doesn't match null, so this branch is entered only when CreateFolder
        // returned a failure.
        if (CreateFolder(path) is var (code, error))
        {
            finish(code, error);
            return;
        }

        client.DownloadFile(url, path, progress, () =>
        {
            var (code, error) = OutcomeOf(client);
            finish(code, error);
        });
    }

    /// <summary>None when it went well.</summary>
    private static (int Code, string Error)? CreateFolder(string path)
    {
        try
        {
            // Create does nothing when the folder is already there.
            new FileInfo(path).Directory?.Create();
            return null;
        }
        catch (IOException failure) when (Files.IsDiskFull(failure))
        {
            Log.ErrorFormat("Can't start download, because disk is full. HResult: {0}, Message: {1} ", failure.HResult, failure.Message);
            return (NoSpaceOnDisk, "There is no space on the disk.");
        }
        catch (UnauthorizedAccessException failure)
        {
            const string denied = "Can't start download, because cannot create directory: Permission denied.";
            Log.ErrorFormat(denied + " Message: {0} ", failure.Message);
            return (UnknownError, denied);
        }
        catch (IOException failure)
        {
            return (UnknownError, "IOException: " + failure.Message);
        }
    }

    private static (int Code, string? Error) OutcomeOf(CoreWebClient client)
    {
        // Comes before the switch, where an IOException as the cause could otherwise be reported
        // as FileSaveFailed.
        if (Files.IsDiskFull(client.Response?.Cause))
        {
            Log.Error("Can't start download, because disk is full");
            return (NoSpaceOnDisk, "There is no space on the disk to download the file");
        }

        // The arms run from special to general, so their order counts. Null is also what the
        // client leaves when its send task didn't complete successfully. The last two arms pass on
        // client.StatusCode: the server's own status, such as 404, for a status error, but 400
        // when no whole answer came.
        return client.Response switch
        {
            null => (WebRequestCanceled, "Request has been cancelled."),
            { IsSuccess: true } => (Success, null),
            { Outcome: HttpOutcome.TimedOut } => (FileDownloaderStatusCode.Timeout, "Request timed out."),
            { Outcome: HttpOutcome.OtherError, Cause: IOException } => (FileSaveFailed, "Unhandled IO exception during file download."),
            { Outcome: HttpOutcome.OtherError } => (FileSaveFailed, "Unhandled exception during file download."),
            { Cause.InnerException: { } inner } failed =>
                (AnalyzeHttpStatusCode(client.StatusCode), $"{failed.Error} InnerException: {inner.Message}"),
            var failed => (AnalyzeHttpStatusCode(client.StatusCode), failed.Error),
        };
    }
}
