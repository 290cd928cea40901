/*
 * Takes a resource from Idle through Downloading, and Loading where a subclass needs it, back to
 * Idle. Download starts the file request, and OnFileEnded hands the path to OnDownloaded, which
 * ends the request here but is overridden to load the file into memory. Finish, Fail and
 * CancelDownload all meet in End, which sets the result and tells subclasses through OnFinished.
 */
namespace Kestrum.Assets;

public enum AssetRequestState
{
    Idle = 0,
    Downloading = 1,
    Loading = 2,
}

public interface IAssetRequest
{
    AssetRequestState State { get; }

    bool IsDone { get; }

    bool IsSuccessful { get; }

    string? Error { get; set; }

    /// <summary>One of <see cref="AssetsRequestStatusCode"/>.</summary>
    int StatusCode { get; set; }

    /// <summary>0 to 1.</summary>
    float Progress { get; }

    void CancelDownload();
}

/// <summary>A resource on its way from the server, and on into memory. It ends once: what comes after a cancellation is ignored.</summary>
public class AssetRequest : IAssetRequest
{
    public IAssetFileDownloadRequest? FileDownloadRequest { get; private set; }

    public AssetRequestState State { get; private protected set; }

    public bool IsDone { get; private set; }

    public bool IsSuccessful { get; private set; }

    public string? Error { get; set; }

    public int StatusCode { get; set; }

    public float Progress
    {
        get;
        set
        {
            // OnProgress runs at each assignment, even when the value is the same as before.
            field = value;
            OnProgress();
        }
    }

    public void Finish(bool success)
    {
        // The first result stands; a later one changes nothing and raises no second OnFinished.
        if (IsDone)
        {
            return;
        }

        if (success)
        {
            Log.Info("Asset request has been completed.");
        }
        else if (string.IsNullOrEmpty(Error))
        {
            // Without an error text the status code is replaced too: Fail(404, null) ends with
            // UnknownError, not 404.
            Error = "Unknown texture request error.";
            StatusCode = AssetsRequestStatusCode.UnknownError;
            Log.Error("Asset request finished with an unknown error.");
        }
        else
        {
            Log.ErrorFormat("Asset request finished with an error: \"{0}\".", Error);
        }

        End(success);
    }

    public void CancelDownload()
    {
        // Once loading has begun there is no way to cancel; the request then runs to its end.
        if (State != AssetRequestState.Downloading)
        {
            Log.Warning("Cannot cancel request which is currently not downloading file.");
            return;
        }

        FileDownloadRequest?.CancelDownload();
        StatusCode = AssetsRequestStatusCode.ClientClosedRequest;
        Error = AssetsRequestStatusCode.GetMessage(StatusCode);
        // Goes to End and not to Finish, so that a cancellation is not logged as an error.
        End(success: false);
    }

    /// <summary>The caller's callbacks hear of everything after this request has.</summary>
    internal void Download(IAssetFileDownloadRequest file, Action<float>? progress = null, Action<IAssetFileDownloadRequest>? ended = null)
    {
        State = AssetRequestState.Downloading;
        FileDownloadRequest = file;
        // Progress that arrives after the end is turned into 1, so a cancelled request does not
        // fall back to, say, 0.4. One handler serves both outcomes, as OnFileEnded tells them
        // apart by the file's location.
        file.StartDownload((share => Progress = IsDone ? 1f : share) + progress, OnFileEnded + ended, OnFileEnded + ended);
    }

    internal void Fail(int statusCode, string? error)
    {
        if (!IsDone)
        {
            StatusCode = statusCode;
            Error = error;
            Finish(success: false);
        }
    }

    protected virtual void OnProgress()
    {
    }

    protected virtual void OnFinished()
    {
    }

    private protected virtual void OnDownloaded(string relativePath) => Finish(success: true);

    private void OnFileEnded(IAssetFileDownloadRequest file)
    {
        if (!IsDone && file.DownloadedFileLocation is { } path)
        {
            OnDownloaded(path);
        }
        else
        {
            // A success that comes after a cancellation lands here as well, and Fail ignores it
            // because the request is done.
            Fail(file.StatusCode, file.Error);
        }
    }

    private void End(bool success)
    {
        IsSuccessful = success;
        // OnProgress runs here while IsDone is still false; only OnFinished sees the request as
        // ended.
        Progress = 1f;
        State = AssetRequestState.Idle;
        IsDone = true;
        OnFinished();
    }
}
