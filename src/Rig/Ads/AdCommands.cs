using Engine.Testing.Journeys;
using Game.Economy.Ads;
using Kestrum;
using Kestrum.Advertisements;

namespace Rig.Ads;

internal static class AdCommands
{
    /// <summary>As a button would, once there is one to show. It pays nothing.</summary>
    [JourneyCommand("ask for a video")]
    private static void AskForVideo(JourneyRun run)
    {
        run.Await(() =>
            Core.GetService<IAdvertisementsService>()?.GetRewardedController() is { IsReady: true } ? null : "No video has loaded.");
        VXSDKAdsManager.instance.ShowRewardAd(null, "journey");
    }
}
