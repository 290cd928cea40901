using System.Runtime.CompilerServices;
using Engine.Plugins;
using Kestrum.Sdks;

namespace Kestrum.Facebook;

// What callers ask of the SDK. Before it is initialised, app events wait and everything else is dropped.
public sealed partial class FacebookService
{
    private readonly Queue<FbEvent> _queuedEvents = new();

    public void LogEvent(string eventName) => SendOrQueue(new(eventName, null, null));

    public void LogEvent(string eventName, float? valueToSum, Dictionary<string, object>? parameters) =>
        SendOrQueue(new(eventName, parameters is null ? null : new(parameters), valueToSum));

    public void LogLevelEvent(string level) => SendOrQueue(new("fb_mobile_level_achieved", new() { ["fb_level"] = level }, null));

    public void LogCompletedTutorial(string contentId, bool success) =>
        SendOrQueue(new("fb_mobile_tutorial_completion", new() { ["fb_content_id"] = contentId, ["fb_success"] = success }, null));

    public void LogSpentCreditsEvent(float credits, string contentType, string contentId) =>
        SendOrQueue(new("fb_mobile_spent_credits", new() { ["fb_content_id"] = contentId, ["fb_content_type"] = contentType }, credits));

    public void LogPurchase(float amount, string currency) => LogPurchase(amount, currency, null);

    public void LogPurchase(float amount, string currency, Dictionary<string, object>? parameters) =>
        CallIfReady("logPurchase", [amount, currency, parameters]);

    public void FacebookLogin(IEnumerable<string> permissions, Action<LoginResult>? callback) => FacebookLogin(permissions, true, callback);

    public void FacebookLogin(IEnumerable<string> permissions, bool readPermissions, Action<LoginResult>? callback) => CallIfReady(
        readPermissions ? "logInWithReadPermissions" : "logInWithPublishPermissions",
        [permissions.ToList(), Listen(answer => callback?.Invoke(answer.ToLoginResult(IsLoggedIn)))]);

    public void FacebookLogout() => CallIfReady("logOut", []);

    public void GraphApiCall(string query, GraphMethod method, Action<GraphApiResult>? callback) =>
        GraphApiCall(query, method, callback, formData: (IDictionary<string, string>?)null);

    public void GraphApiCall(string query, GraphMethod method, Action<GraphApiResult>? callback, IDictionary<string, string>? formData) =>
        CallIfReady("api", [query, method, Listen(answer => callback?.Invoke(answer.ToGraphApiResult())), formData]);

    public void GraphApiCall(string query, GraphMethod method, Action<GraphApiResult>? callback, WebForm formData) =>
        CallIfReady("api", [query, method, Listen(answer => callback?.Invoke(answer.ToGraphApiResult())), formData]);

    public void ShareLink(Uri link, Action<ShareResult>? callback)
    {
        const string NoTitle = "", NoDescription = "";
        const Uri? NoPicture = null;
        CallIfReady("shareLink", [link, NoTitle, NoDescription, NoPicture, Listen(answer => callback?.Invoke(answer.ToShareResult()))]);
    }

    public void Invite(string message, Action<InviteResult>? callback) =>
        CallIfReady("appRequest", [message, Listen(answer => callback?.Invoke(answer.ToInviteResult()))]);

    private static PluginListener Listen(Action<SdkAnswer> heard) => PluginHost.Listener("ResultListener", new ResultListener(heard));

    private bool CallIfReady(string method, object?[] args, [CallerMemberName] string operation = "")
    {
        if (!IsSdkInitialized)
        {
            ModuleLog.Warning(this, FacebookNotInitializedMessage, operation);
            return false;
        }

        _sdk.Call(method, args);
        return true;
    }

    private void SendOrQueue(FbEvent appEvent, [CallerMemberName] string operation = "")
    {
        if (!CallIfReady("logAppEvent", appEvent.Arguments, operation))
        {
            _queuedEvents.Enqueue(appEvent);
        }
    }

    private void SendQueuedEvents()
    {
        while (_queuedEvents.TryDequeue(out var appEvent))
        {
            _sdk.Call("logAppEvent", appEvent.Arguments);
        }
    }

    private sealed record FbEvent(string eventName, Dictionary<string, object>? parameters, float? eventValue)
    {
        public object?[] Arguments => [eventName, eventValue, parameters];
    }

    private sealed class ResultListener(Action<SdkAnswer> heard)
    {
        public void OnResult([Secret] string? json) => heard(new SdkAnswer(json));
    }
}
