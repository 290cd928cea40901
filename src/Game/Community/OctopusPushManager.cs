/*
 * Passes the device's push token to the community SDK and opens the community from a tapped
 * notification. On the first frame the permission check decides whether FollowToken looks up the
 * messaging service; the launch intent is examined either way. A token reaches RegisterToken by
 * two roads, the one the service already holds and the TokenReceived event, which is moved to the
 * main thread first. The intent is looked at again at each gain of focus, since the first frame
 * comes once.
 */
using Engine.Plugins;
using Game.Accounts.Sdks;
using Kestrum.Firebase;
using Kestrum.Notifications;
using Kestrum.Sdks;

namespace Game.Community;

/// <summary>Gives the community the device's push token, and opens it when the game was started by one of its notifications.</summary>
public sealed class OctopusPushManager : Component
{
    private const int FirstApiLevelWithPermission = 33;
    private const int LoggedCharacters = 10;

    private IFirebaseMessagingService? _messaging;

    private OctopusModule Module => Owner.Require<OctopusModule>();

    public void RegisterToken(string token)
    {
        Module.Sdk.RegisterNotificationsToken(token);
        EngineLog.Info("[Push] Token Octopus me register ho gaya ✓");
    }

    public void HandleTappedPayload(Dictionary<string, string> payload)
    {
        // The payload is tested first, so extras that are not the community's never reach OpenAt.
        // The log line needs both answers to be true.
        if (Module.Sdk.IsOctopusNotification(payload) && Module.OpenAt(payload))
        {
            EngineLog.Info("[Push] Octopus notification tap → UI open");
        }
    }

    /// <summary>Does nothing: here a tap always arrives with the launch intent.</summary>
    public void HandleiOSTap() { }

    protected override void OnFirstFrame()
    {
        if (MayNotify())
        {
            FollowToken();
        }

        ExamineLaunchIntent();
    }

    protected override void OnFocusChanged(bool focused)
    {
        if (focused)
        {
            ExamineLaunchIntent();
        }
    }

    /// <summary>
    /// The service can outlive this component, so the handler is taken off. The field is null when
    /// permission was denied or no service was found, and then nothing happens.
    /// </summary>
    protected override void OnDestroyed() => _messaging?.TokenReceived -= OnTokenReceived;

    /// <summary>
    /// The minimum keeps the range inside a short token: 4 characters give those 4 and the dots,
    /// 150 give the first 10.
    /// </summary>
    private static string BeginningOf(string token) => token[..Math.Min(token.Length, LoggedCharacters)] + "...";

    /// <summary>It looks, and never asks the player.</summary>
    private static bool MayNotify()
    {
        var apiLevel = SdkCall.Fact<int>("android.os.Build$VERSION", "SDK_INT");
        EngineLog.Info(Invariant($"[Push] Android API {apiLevel}"));
        // Level 32 returns here without asking the notification centre; level 33 goes on to the
        // check below.
        if (apiLevel < FirstApiLevelWithPermission)
        {
            EngineLog.Info("[Push] API < 33, permission auto-granted ✓");
            return true;
        }

        var isGranted = (PostPermission)SdkCall.Fact<int>(NotificationCenter.ClassName, "getPermissionStatus") == PostPermission.Allowed;
        EngineLog.Info("[Push] POST_NOTIFICATIONS permission: " + (isGranted ? "GRANTED ✓" : "DENIED ✗ — skip"));
        return isGranted;
    }

    private void FollowToken()
    {
        _messaging = Kestrum.Core.GetService<IFirebaseMessagingService>();
        if (_messaging is null)
        {
            EngineLog.Error("[Push] IFirebaseMessagingService null — FCM setup nahi hua");
            return;
        }

        EngineLog.Info("[Push] IFirebaseMessagingService mila ✓");
        // Subscribed before PushToken is read, so that a token arriving between the two steps is
        // not missed. The same token may therefore be registered twice.
        _messaging.TokenReceived += OnTokenReceived;
        if (_messaging.PushToken is { Length: > 0 } token)
        {
            EngineLog.Info("[Push] Existing token mila: " + BeginningOf(token));
            RegisterToken(token);
        }
        else
        {
            EngineLog.Info("[Push] Token abhi nahi hai, TokenReceived ka wait kar raha hoon...");
        }
    }

    /// <summary>On the plug-in's thread.</summary>
    private void OnTokenReceived(string token) => MainThread.Post(() =>
    {
        if (string.IsNullOrEmpty(token))
        {
            EngineLog.Warning("[Push] TokenReceived: empty token aaya");
            return;
        }

        EngineLog.Info("[Push] Naya token mila: " + BeginningOf(token));
        RegisterToken(token);
    });

    private void ExamineLaunchIntent()
    {
        // The try also covers the handling of the payload. A PluginException ends as a warning;
        // other exceptions go on to the caller.
        try
        {
            if (CurrentActivity.Get().Call<IReadOnlyDictionary<string, string?>>("getIntentExtras") is { } extras)
            {
                // Extras without text are dropped, because the payload's values may not be null.
                // After this filter the empty string below serves only the compiler.
                var texts = extras.Where(extra => extra.Value is not null);
                HandleTappedPayload(texts.ToDictionary(extra => extra.Key, extra => extra.Value ?? ""));
            }
        }
        catch (PluginException failure)
        {
            EngineLog.Warning("[Push] The launch intent can't be read: " + failure.Message);
        }
    }
}
