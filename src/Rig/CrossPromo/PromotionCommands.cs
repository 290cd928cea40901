using Engine.Plugins;
using Engine.Testing.Journeys;
using Kestrum;
using Kestrum.CrossPromo;
using Simulation.Plugins;

namespace Rig.CrossPromo;

internal static class PromotionCommands
{
    /// <summary>The package's name, as if the player had got it from the store.</summary>
    [JourneyCommand("install game {word}")]
    private static void Install(JourneyRun run, string package) =>
        run.Arrange(() => PluginHost.Simulated<SimulatedPackageManager>().SetInstalled(package, true));

    /// <summary>Past ad mediation, once there is one: interstitial, rewarded, banner or moregames.</summary>
    [JourneyCommand("show promoted {word}")]
    private static void Show(JourneyRun run, string unit) => ShowAt(run, unit, CrossPromoConfigNode.DefaultQueueName);

    [JourneyCommand("show promoted {word} at {word}")]
    private static void ShowAt(JourneyRun run, string unit, string placement) => Take(run, unit, placement).Show();

    /// <summary>Without showing it.</summary>
    [JourneyCommand("click promoted {word}")]
    private static void Click(JourneyRun run, string unit) => Take(run, unit, CrossPromoConfigNode.DefaultQueueName).Click();

    private static IAd Take(JourneyRun run, string unit, string placement)
    {
        IAd? ad = null;
        run.Await(() =>
        {
            ad = Core.GetService<CrossPromoService>()?.GetAd(Enum.Parse<AdUnit>(unit, ignoreCase: true), placement);
            return ad is null ? $"Cross-promotion has no {unit} at \"{placement}\"." : null;
        });

        // The wait has failed the journey otherwise.
        return ad!;
    }
}
