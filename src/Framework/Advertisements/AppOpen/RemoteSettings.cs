using Engine.Storage;
using Kestrum.Firebase;

namespace Kestrum.Advertisements.AppOpen;

/// <summary>The remote switch of app-open ads. It is mirrored on the device, so that a launch knows it before any answer comes.</summary>
public sealed class RemoteSettings
{
    public const string EnableAppOpenAdsKey = "app_open_ads_enable_switch";

    private readonly IFirebaseRemoteConfigService? _remoteConfigService = Core.GetService<IFirebaseRemoteConfigService>();

    public RemoteSettings()
    {
        UpdateSettings();
        FetchData();
    }

    public static string EnableAppOpenAdsPrefsKey => EnableAppOpenAdsKey;

    public bool EnableAppOpenAds { get; private set; } = true;

    /// <summary>A stored text that is no boolean changes nothing.</summary>
    public void UpdateSettings()
    {
        if (bool.TryParse(Preferences.GetString(EnableAppOpenAdsPrefsKey), out var isEnabled))
        {
            EnableAppOpenAds = isEnabled;
        }
    }

    public void FetchData() => FetchAsync().Forget();

    /// <summary>Never inside the call, so that a start always goes by the stored value. Any thread.</summary>
    public void FetchData(IReadOnlyDictionary<string, string>? remoteConfigs) => MainThread.Post(() =>
    {
        if (remoteConfigs?.GetValueOrDefault(EnableAppOpenAdsKey) is { } value)
        {
            Preferences.SetString(EnableAppOpenAdsPrefsKey, value);
            Preferences.Flush();
            UpdateSettings();
        }
    });

    private async Task FetchAsync()
    {
        try
        {
            if (_remoteConfigService is not null)
            {
                FetchData(await _remoteConfigService.FetchRemoteConfigAsync());
            }
        }
        catch (Exception failure)
        {
            Log.Error($"Fetching remote configs failed. Error: {failure}");
        }
    }
}
