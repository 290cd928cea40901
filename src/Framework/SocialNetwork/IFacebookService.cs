namespace Kestrum.Facebook;

public enum GraphMethod
{
    Get,
    Post,
    Delete,
}

/// <summary>
/// The social network's SDK. Until it is initialised, app events are kept for later and all other calls are lost. Main thread.
/// </summary>
[ServiceIdentifyingType]
public interface IFacebookService : ICoreService
{
    event Action? SdkInitialized;

    /// <summary>A screen of the SDK covers the game.</summary>
    event Action? ViewWillShow;

    event Action? ViewClosed;

    bool IsSdkInitialized { get; }

    bool IsLoggedIn { get; }

    void InitializeSdk();

    void FacebookLogin(IEnumerable<string> permissions, Action<LoginResult>? callback);

    void FacebookLogin(IEnumerable<string> permissions, bool readPermissions, Action<LoginResult>? callback);

    void FacebookLogout();

    void LogEvent(string eventName);

    void LogEvent(string eventName, float? valueToSum, Dictionary<string, object>? parameters);

    void LogPurchase(float amount, string currency);

    void LogPurchase(float amount, string currency, Dictionary<string, object>? parameters);

    void LogLevelEvent(string level);

    void LogCompletedTutorial(string contentId, bool success);

    void LogSpentCreditsEvent(float credits, string contentType, string contentId);

    void GraphApiCall(string query, GraphMethod method, Action<GraphApiResult>? callback);

    void GraphApiCall(string query, GraphMethod method, Action<GraphApiResult>? callback, IDictionary<string, string>? formData);

    void GraphApiCall(string query, GraphMethod method, Action<GraphApiResult>? callback, WebForm formData);

    void ShareLink(Uri link, Action<ShareResult>? callback);

    void Invite(string message, Action<InviteResult>? callback);
}

/// <summary>Form data that may carry files.</summary>
public sealed class WebForm
{
    public Dictionary<string, string> Fields { get; } = [];

    public Dictionary<string, byte[]> Files { get; } = [];
}
