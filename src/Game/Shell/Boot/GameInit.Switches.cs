using System.Text.Json;
using Game.Community;
using Game.Shell.RemoteConfig;
using Kestrum.Firebase;

namespace Game.Shell.Boot;

// The features that remote values switch on and off. A value that can't be read leaves its feature as authored,
// and the community off.
public sealed partial class GameInit
{
    private const string SocialLoginKey = "social_login";
    private const string BannerKey = "banner_ads_config";
    private const string CommunityKey = "octopus_config";

    public bool isBannerShow;

    /// <summary>The community's record for when the remote values have none. It ships with the game, so it must hold no keys.</summary>
    public TextAsset? octopus_remoteConfigJsonAsset;

    /// <summary>Whether the sign-in components start at all.</summary>
    public bool isLoginEnable { get; set; } = true;

    /// <summary>The day runner calls it when it is created.</summary>
    public void BannerStatus()
    {
        var value = App.GetInstance()?.GetController<RemoteConfigController>()?.GetConfig(BannerKey) ?? "";
        EngineLog.Info("Banner Ads RC: " + value);
        try
        {
            isBannerShow = string.IsNullOrWhiteSpace(value) ? isBannerShow : Json.Read<BannerAdsConfig>(value)?.enable ?? isBannerShow;
        }
        catch (JsonException failure)
        {
            EngineLog.Error("Failed to parse banner_ads_config: " + failure.Message);
        }

        EngineLog.Info($"RC Banner Ads Enabled: {isBannerShow}");
    }

    /// <summary>Before the framework starts, whose overlay can show the records while the boot still waits for the player.</summary>
    private static void HideKeysFromTesters() =>
        RemoteSecrets.Add(nameof(Octopus.RemoteConfigData.api_key), nameof(Octopus.RemoteConfigData.ulyrlrjdz_dbnqpn));

    private static bool? ReadEnable(string json)
    {
        try
        {
            using var document = JsonDocument.Parse(json);
            return document.RootElement is { ValueKind: JsonValueKind.Object } record && record.TryGetProperty("enable", out var enable)
                ? enable.ValueKind == JsonValueKind.Number
                    ? enable.GetDouble() != 0
                    : bool.TryParse(enable.ToString(), out var flag) ? flag : null
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private void ReadSocialLogin(RemoteConfigController remote)
    {
        if (remote.HasConfig(SocialLoginKey))
        {
            var enable = ReadEnable(remote.GetConfig(SocialLoginKey));
            isLoginEnable = enable ?? isLoginEnable;
            if (enable is null)
            {
                EngineLog.Warning($"[BOOT] {SocialLoginKey} can't be read -- keeping the default.");
            }
        }

        EngineLog.Info($"social Login - {isLoginEnable}");
    }

    // The record can hold keys, so neither it nor what the reader says about it is logged.
    private void StartCommunity(RemoteConfigController remote)
    {
        var json = remote.GetConfig(CommunityKey);
        if (json is "" && octopus_remoteConfigJsonAsset != null)
        {
            EngineLog.Info("Octopus json - the default record is used.");
            json = octopus_remoteConfigJsonAsset.Text;
        }

        if (Read() is { octopus_enabled: true } record && Finder.First<OctopusModule>() == null)
        {
            Persistent<OctopusModule>(nameof(OctopusModule)).Init(record);
        }

        Octopus.RemoteConfigData? Read()
        {
            try
            {
                return Json.Read<Octopus.RemoteConfigData>(json);
            }
            catch (JsonException)
            {
                EngineLog.Warning($"[BOOT] {CommunityKey} can't be read -- the community stays off.");
                return null;
            }
        }
    }
}

/// <summary>The remote value "banner_ads_config".</summary>
public sealed class BannerAdsConfig
{
    public bool enable;
}
