using Engine.Runtime;
using Engine.Testing.Journeys;
using Kestrum.Advertisements;
using Kestrum.Utility;

namespace Rig.Ads;

public static class HouseAdCommands
{
    /// <summary>Before a start: no house ad steps in for mediation, and nobody waits for one.</summary>
    public static void RemoveProviders() => Session.State<DiscoveredTypes>().Remove(type =>
        type.IsAssignableTo(typeof(ICrossPromoProvider)) && !type.IsAssignableTo(typeof(IDummyProvider)));

    [JourneyCommand("without house ads")]
    private static void WithoutHouseAds(JourneyRun run) => run.Arrange(RemoveProviders);
}
