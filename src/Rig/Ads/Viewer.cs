using Engine.Objects;
using Engine.Testing;
using Rig.Playing;
using Simulation.Ads.Screens;

namespace Rig.Ads;

/// <summary>Sits an ad out, as somebody who wants the reward does, and leaves it by whatever button then shows.</summary>
internal static class Viewer
{
    [PlayerMove]
    private static bool LeaveAd(GameHarness game)
    {
        if (Finder.First<AdScreen>() is not { IsOpen: true } ad)
        {
            return false;
        }

        var isEarly = ad.rewardNote.ActiveInTree;
        _ = isEarly || Interruptions.TapAny(game, item => item.Name is "Collect" or "Continue" && item.Placement.IsWithin(ad.Placement))
            || Interruptions.TapAny(game, item => item.Name == "CloseAd" && item.Placement.IsWithin(ad.Placement));
        return true;
    }
}
