using Engine.Storage;
using Kestrum.Firebase;

namespace Kestrum.WebConfigurator;

/// <summary>Two remote switches: one uploads the patch in force, once for each install, and one arms the hidden menu.</summary>
public sealed class UploadConfig
{
    public const string FirebaseRemoteConfigParameterSendConfig = "SEND_CONFIG";
    public const string FirebaseRemoteConfigParameterSecretMenu = "ENABLE_SEND_CONFIG_MENU";
    public const string ParameterName = "uploadConfig";

    public void Initialize() => CoreStart.Then(Fetch);

    private static void OnFetched(IReadOnlyDictionary<string, string> values)
    {
        if (values.Switch(FirebaseRemoteConfigParameterSendConfig) == true && !Preferences.HasKey(ParameterName))
        {
            Preferences.SetString(ParameterName, "UPLOADED");
            UploadConfigDiffService.UploadIfRunning();
        }

        if (values.Switch(FirebaseRemoteConfigParameterSecretMenu) == true)
        {
            new SceneObject("SecretMenu").Add<SecretTestMenu>();
        }
    }

    private void Fetch()
    {
        Core.InitializationSucceeded -= Fetch;
        Core.GetService<IFirebaseRemoteConfigService>()?.FetchRemoteConfig(OnFetched, null);
    }
}
