/*
 * Stands in for the social network's SDK: it keeps a login in the phone's memory, records app
 * events, and answers requests with JSON. Init comes first, since it keeps the listener that is
 * told when the game is covered. Logins, shares, queries and app requests all end in Finish, which
 * turns the next result into an answer for the listener of that request. LogIn, LogOut and
 * IsLoggedIn share one stored document, so the presence of that document is the login.
 */
using Engine.Languages;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Serialisation;
using Kestrum.Facebook;
using Simulation.Accounts;
using Simulation.Analytics;
using Simulation.Plugins;

namespace Simulation.SocialNetwork;

/// <summary>
/// The social network's SDK, with one member who agrees to everything. It records app events only while their logging is switched on.
/// Next results of a request: "cancel", "fail", "garbage".
/// </summary>
[PluginClass(FacebookService.JavaClass)]
public sealed class SimulatedSocialNetwork : Plugin
{
    private const string MemberId = "100001";
    private const string LoginMemory = "social-login";

    private PluginListener? _game;

    public Recorder Recorder { get; } = new("SocialNetwork");

    [Quiet]
    public bool IsInitialized { get; private set; }

    /// <summary>
    /// The stored list of permissions is the login. An empty list still counts, and only a missing
    /// one means logged out.
    /// </summary>
    [Quiet]
    public bool IsLoggedIn => Phone.Memory.Read<List<string>>(LoginMemory) is not null;

    public void Init(
        string? appId, [Secret] string? clientToken, bool cookie, bool logging, bool status, bool xfbml, bool frictionless,
        string? authResponse, string locale, PluginListener listener)
    {
        // Both checks come before anything is kept, so a refused Init leaves the listener and
        // IsInitialized as they were.
        ArgumentException.ThrowIfNullOrEmpty(appId);
        ArgumentException.ThrowIfNullOrEmpty(clientToken);
        _game = listener;
        Answer(() =>
        {
            IsInitialized = true;
            listener.Invoke("onInitComplete");
        });
    }

    public void SetDataProcessingOptions(List<string> options)
    {
    }

    public void SetAutoLogAppEventsEnabled(bool enabled) => Recorder.IsOpen = enabled;

    public void SetAdvertiserTrackingEnabled(bool enabled)
    {
    }

    public void ActivateApp() => Recorder.Take("the activation");

    public void LogAppEvent(string name, float? valueToSum, Dictionary<string, object>? parameters) => Recorder.Take($"event {name}");

    /// <summary>
    /// The invariant culture writes 4.99 with a point on every machine, so records can be compared.
    /// </summary>
    public void LogPurchase(float amount, string? currency, Dictionary<string, object>? parameters) =>
        Recorder.Take(FormattableString.Invariant($"purchase {amount} {currency}"));

    public void LogInWithReadPermissions(List<string> permissions, PluginListener listener)
    {
        // The result is taken before the window is considered, so a result set by a tester decides
        // the login without asking the player.
        var next = Switches.TakeNextResult();
        if (next is null && Switches.WaitsForPlayer)
        {
            // The outcome is known only when the player has chosen: agreeing passes null, which
            // means success, and declining passes "cancel".
            SignInWindow.Show(new LocalisedText("SignIn", "social"), agrees => Finish(listener, true, LogIn, agrees ? null : "cancel"));
        }
        else
        {
            Finish(listener, coversGame: true, LogIn, next);
        }

        // Runs only when Finish reaches its success case, so a cancelled or failed login stores
        // nothing. Each login gets fresh random tokens, which expire 60 days after the device's
        // time, not the servers'.
        object LogIn()
        {
            Phone.Memory.Write(LoginMemory, permissions);
            return new
            {
                user_id = MemberId,
                access_token = Guid.NewGuid().ToString("N"),
                auth_token = Guid.NewGuid().ToString("N"),
                expires = GameClock.DeviceUtc.AddDays(60),
                permissions,
            };
        }
    }

    public void LogInWithPublishPermissions(List<string> permissions, PluginListener listener) =>
        LogInWithReadPermissions(permissions, listener);

    public void LogOut() => Phone.Memory.Delete(LoginMemory);

    /// <summary>
    /// The part after "?" and the outer slashes are cut off before matching, so "/me?fields=name"
    /// is answered as "me". Login is checked first, and an unknown path gets an empty list.
    /// </summary>
    public void Api(string query, GraphMethod method, PluginListener listener, object? formData) =>
        Request(listener, coversGame: false, () => (IsLoggedIn, query.Split('?')[0].Trim('/')) switch
        {
            (false, _) => new { error = "An active access token must be used." },
            (_, "me") => new { id = MemberId, name = "Test Member", first_name = "Test" },
            (_, "me/picture") => new { data = new { url = SignInWindow.PictureAddress } },
            _ => new { data = Array.Empty<string>() },
        });

    public void ShareLink(Uri link, string title, string description, Uri? picture, PluginListener listener) =>
        Request(listener, coversGame: true, () => new { post_id = MemberId + "_1" });

    public void AppRequest(string message, PluginListener listener) =>
        Request(listener, coversGame: true, () => new { request = "1", to = new List<string> { "100002" } });

    private void Request(PluginListener listener, bool coversGame, Func<object> succeed) =>
        Finish(listener, coversGame, succeed, Switches.TakeNextResult());

    /// <summary>
    /// Everything happens inside Answer, including the making of the result, so succeed sees the
    /// state at the time of the answer and not of the call.
    /// </summary>
    private void Finish(PluginListener listener, bool coversGame, Func<object> succeed, string? next)
    {
        Answer(() =>
        {
            // The game hears that it is hidden and then shown again before the result arrives.
            // Before Init there is no listener, and this step is skipped.
            if (coversGame)
            {
                _game?.Invoke("onHideVantry", true);
                _game?.Invoke("onHideVantry", false);
            }

            // A result other than the three named ones, null included, counts as success.
            // "garbage" is deliberately not JSON, to try the game's parsing.
            listener.Invoke("onResult", next switch
            {
                "cancel" => """{"cancelled":true}""",
                "fail" => """{"error":"The request failed."}""",
                "garbage" => "<html>Bad gateway</html>",
                _ => Json.Write(succeed()),
            });
        });
    }
}
