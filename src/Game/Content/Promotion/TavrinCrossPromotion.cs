using System.Text.Json;
using Game.Shell;
using Game.Shell.RemoteConfig;

namespace Game.Content.Promotion;

/// <summary>Reads the list of the studio's games once, when the main scene wakes, and has their icons fetched.</summary>
public sealed class TavrinCrossPromotion : Component, App.IAppController
{
    private const string crossPromotionKey = "cross_promotion";

    /// <summary>None when the remote value is missing, empty or malformed.</summary>
    public CrossPromotionConfig? crossPromotion { get; private set; }

    protected override void OnWake()
    {
        App.Current.AddController(this);
        if (RemoteConfigController.Find(crossPromotionKey) is not { Length: > 0 } text)
        {
            return;
        }

        EngineLog.Info("[CrossPromotionConfig] Json String - " + text);
        try
        {
            crossPromotion = Json.Read<CrossPromotionConfig>(text);
            crossPromotion?.crossPromotion?.DownloadAllIconsAsync().Forget();
        }
        catch (JsonException failure)
        {
            EngineLog.Error($"Parsing Error - {failure}");
        }
    }
}
