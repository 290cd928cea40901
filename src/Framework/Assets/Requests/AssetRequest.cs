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
    public IAssetFileDownloadRequest? FileDownloadRequest { get; internal set; }

    public AssetRequestState State { get; internal set; }

    public bool IsDone { get; private set; }

    public bool IsSuccessful { get; private set; }

    public string? Error { get; set; }

    public int StatusCode { get; set; }

    public virtual float Progress { get; set; }

    public void Finish(bool success)
    {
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
        if (State != AssetRequestState.Downloading)
        {
            Log.Warning("Cannot cancel request which is currently not downloading file.");
            return;
        }

        FileDownloadRequest?.CancelDownload();
        StatusCode = AssetsRequestStatusCode.ClientClosedRequest;
        Error = AssetsRequestStatusCode.GetMessage(StatusCode);
        End(success: false);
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

    protected virtual void OnFinished()
    {
    }

    private void End(bool success)
    {
        IsSuccessful = success;
        Progress = 1f;
        State = AssetRequestState.Idle;
        IsDone = true;
        OnFinished();
    }
}
