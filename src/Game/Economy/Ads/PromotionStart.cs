using Kestrum;
using Kestrum.CrossPromo;

namespace Game.Economy.Ads;

/// <summary>
/// Lets cross-promotion ask for its queues and files once the player is in the game, so that the start pays nothing for it: on the
/// home screen, or in a newcomer's first day, which comes before any home screen.
/// </summary>
public sealed class PromotionStart : Component
{
    /// <summary>For the boot, which lasts as long as a newcomer likes.</summary>
    public static void HoldBack() => CrossPromoService.IsHeldBack = true;

    /// <summary>The scene binds it to the home screen.</summary>
    public void Begin()
    {
        if (!On)
        {
            return;
        }

        On = false;
        PrepareQueues();

        // A framework that is started again has a new service.
        Core.InitializationSucceeded += PrepareQueues;
    }

    protected override void OnFrame()
    {
        if (Dialogue.IsActive)
        {
            Begin();
        }
    }

    protected override void OnDestroyed() => Core.InitializationSucceeded -= PrepareQueues;

    private static void PrepareQueues() => Core.GetService<CrossPromoService>()?.PrepareQueues();
}
