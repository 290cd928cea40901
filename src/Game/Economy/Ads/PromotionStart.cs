using System.Collections;
using Kestrum;
using Kestrum.CrossPromo;

namespace Game.Economy.Ads;

/// <summary>Lets cross-promotion ask for its queues and files once the player is in the game, so that the start pays nothing for it.</summary>
public sealed class PromotionStart : Component
{
    /// <summary>What hides the main scene until the home screen, or a newcomer's first day, stands.</summary>
    public required SceneObject cover;

    protected override void OnFirstFrame() => StartRoutine(AwaitPlayer());

    protected override void OnDestroyed() => Core.InitializationSucceeded -= PrepareQueues;

    private static void PrepareQueues() => Core.GetService<CrossPromoService>()?.PrepareQueues();

    private IEnumerator AwaitPlayer()
    {
        yield return Wait.Until(() => !cover.ActiveSelf);
        PrepareQueues();

        // A framework that is started again has a new service.
        Core.InitializationSucceeded += PrepareQueues;
    }
}
