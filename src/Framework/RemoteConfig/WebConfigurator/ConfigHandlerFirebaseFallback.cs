using Kestrum.Firebase;

namespace Kestrum.WebConfigurator;

/// <summary>Lets a remote value keep the game from asking the web configurator. Without that value it asks.</summary>
public sealed class ConfigHandlerFirebaseFallback(IFirebaseRemoteConfigService? firebaseRemoteConfigService)
{
    public const string FirebaseRemoteConfigParameterName = "ENABLE_OSTREL_REMOTE_CONFIG";

    public void Initialize(Action sendGetDiffRequestAction, Action giveUp)
    {
        if (firebaseRemoteConfigService is null)
        {
            Log.ErrorFormat(
                "Firebase fallback is enabled, but implementation of '{0}' could not be found.", nameof(IFirebaseRemoteConfigService));
            giveUp();
            return;
        }

        firebaseRemoteConfigService.FetchRemoteConfig(
            values => (values.Switch(FirebaseRemoteConfigParameterName) == false ? giveUp : sendGetDiffRequestAction).Invoke(), giveUp);
    }
}
