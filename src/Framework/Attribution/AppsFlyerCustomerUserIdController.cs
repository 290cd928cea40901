/*
 * Settles which customer user id the SDK gets and reports it, or null, through the resolved
 * callback. Initialize picks the way: a developer's id comes later through SetCustomUserId, while
 * the game services give the player id at once or after a login. A failed login, an empty id or
 * the timeout gives null. Those outcomes go through Resolve, which makes later login events
 * harmless; the subscriptions last until Deinitialize.
 */
using System.Runtime.CompilerServices;
using Kestrum.GameServices;
using Kestrum.Sdks;
using Kestrum.Vantry;

namespace Kestrum.Attribution;

/// <summary>Finds the id under which the SDK knows the player, or decides that there is none. The SDK waits for that.</summary>
internal sealed class AppsFlyerCustomerUserIdController
{
    public const float GameServicesCustomerUserIdTimeoutSeconds = 15f;

    private const string Without = "AppsFlyer will continue without Customer User ID.";

    private AppsFlyerConfigNode? _node;
    private IGameServicesService? _gameServices;
    private IFramewrightHostService? _host;
    private Action<string?>? _resolved;
    /// <summary>
    /// The delegate is kept because CancelInvokeAfter has to get the same one that was scheduled.
    /// Null means that no timeout is pending.
    /// </summary>
    private Action? _timeout;
    /// <summary>
    /// Set by Resolve only; an id from SetCustomUserId does not change it.
    /// </summary>
    private bool _isResolved;

    private static string Limit => FormattableString.Invariant($"timeoutSeconds={GameServicesCustomerUserIdTimeoutSeconds}");

    public void Initialize(AppsFlyerConfigNode node, Action<string?> resolved)
    {
        // Has to come first: it removes the subscriptions and timer of an earlier call, and would
        // otherwise clear the fields set below.
        Deinitialize();
        _node = node;
        _resolved = resolved;
        _host = Core.GetService<IFramewrightHostService>();
        _gameServices = Core.GetService<IGameServicesService>();
        switch (node.customerUserIdSource)
        {
            // No timeout runs here: nothing is reported until SetCustomUserId gets a usable id.
            case AppsFlyerCustomerUserIdSource.DeveloperProvided:
                ModuleLog.Info(this, "Waiting for developer-provided Customer User ID.");
                break;
            case AppsFlyerCustomerUserIdSource.GameServices:
                ResolveFromGameServices();
                break;
            default:
                ModuleLog.Warning(this, $"Unknown Customer User ID source={node.customerUserIdSource}. {Without}");
                // The callback runs inside Initialize here, as it does when the player is already
                // logged in, so the caller must be ready for it before the call returns.
                Resolve(null);
                break;
        }
    }

    public void SetCustomUserId(string? id, bool isStartingOrStarted)
    {
        // Deinitialize leaves the node in place, so a call after it can pass these checks; it then
        // has no effect, because the callback is gone.
        if (_node is null)
        {
            ModuleLog.Error(this, "AppsFlyer Config Node is not initialized yet.");
        }
        else if (_node.customerUserIdSource is not AppsFlyerCustomerUserIdSource.DeveloperProvided and var source)
        {
            ModuleLog.Error(
                this, $"SetCustomUserId should only be used when Customer User ID source is DeveloperProvided. configuredSource={source}");
        }
        else if (string.IsNullOrEmpty(id))
        {
            ModuleLog.Error(this, "Custom User ID is null or empty.");
        }
        else if (isStartingOrStarted)
        {
            ModuleLog.Info(this, "AppsFlyer is already starting or started. Custom User ID will not be updated.");
        }
        else
        {
            // Bypasses Resolve, so each further call passes on its id until the SDK is starting.
            _resolved?.Invoke(id);
        }
    }

    public void Deinitialize()
    {
        // Needs the host to cancel the timer, so it has to run before the host is cleared.
        CancelTimeout();
        _gameServices?.LogInSuccessful -= OnLogInSuccessful;
        _gameServices?.LogInFailed -= OnLogInFailed;
        _gameServices = null;
        _host = null;
        _resolved = null;
        _isResolved = false;
    }

    private void ResolveFromGameServices()
    {
        if (_gameServices is null)
        {
            GiveUp($"Game Services Service is not available. {Without}");
            return;
        }

        _gameServices.LogInSuccessful += OnLogInSuccessful;
        _gameServices.LogInFailed += OnLogInFailed;
        if (_gameServices.IsLoggedIn)
        {
            ResolveWithPlayerId();
        }
        else if (_host is null)
        {
            // Without the host no time limit can be set, so the wait is not begun at all and a
            // later login is ignored.
            GiveUp($"Framewright Host Service is not available. {Without}");
        }
        else
        {
            _timeout = OnTimeout;
            _host.InvokeAfterRealtime(_timeout, GameServicesCustomerUserIdTimeoutSeconds);
            ModuleLog.Info(this, $"Waiting for Game Services Customer User ID. {Limit}");
        }
    }

    private void OnLogInSuccessful()
    {
        if (_isResolved)
        {
            ModuleLog.Info(this, "Game Services login succeeded after AppsFlyer initialization. Ignoring.");
            return;
        }

        ModuleLog.Info(this);
        ResolveWithPlayerId();
    }

    private void OnLogInFailed()
    {
        if (_isResolved)
        {
            ModuleLog.Info(this, "Game Services login failed after AppsFlyer initialization. Ignoring.");
            return;
        }

        GiveUp($"Game Services login failed. {Without}");
    }

    private void OnTimeout()
    {
        // The timer has already fired; clearing the field keeps Resolve from cancelling it.
        _timeout = null;
        GiveUp($"Timed out waiting for Game Services Customer User ID. {Without} {Limit}");
    }

    private void ResolveWithPlayerId()
    {
        // The pattern rejects null and the empty string alike.
        if (_gameServices?.PlayerID is { Length: > 0 } id)
        {
            Resolve(id);
        }
        else
        {
            GiveUp($"Game Services Player ID is null or empty. {Without}");
        }
    }

    /// <summary>
    /// The compiler fills in the calling method, so the log names the place of the decision, such
    /// as OnTimeout, and not GiveUp.
    /// </summary>
    private void GiveUp(string reason, [CallerMemberName] string method = "")
    {
        ModuleLog.Info(this, reason, method);
        Resolve(null);
    }

    private void Resolve(string? id)
    {
        // Set before the callback, so that a login event raised during it is ignored.
        _isResolved = true;
        CancelTimeout();
        _resolved?.Invoke(id);
    }

    private void CancelTimeout()
    {
        if (_timeout is not null)
        {
            _host?.CancelInvokeAfter(_timeout);
            _timeout = null;
        }
    }
}
