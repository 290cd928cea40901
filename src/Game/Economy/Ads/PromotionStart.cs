using System.Collections;
using Kestrum;
using Kestrum.CrossPromo;

namespace Game.Economy.Ads;

/// <summary>Lets cross-promotion ask for its queues and files once the player is in the game, so that the start pays nothing for it.</summary>
public sealed class PromotionStart : Component
{
    /// <summary>What hides the main scene until the home screen, or a newcomer's first day, stands.</summary>
    public required SceneObject cover;

    protected override void OnFirstFrame() => StartRoutine(PrepareQueues());

    private IEnumerator PrepareQueues()
    {
        yield return Wait.Until(() => !cover.ActiveSelf);
        Core.GetService<CrossPromoService>()?.PrepareQueues();
    }
}
