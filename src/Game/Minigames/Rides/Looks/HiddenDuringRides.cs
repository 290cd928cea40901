using Game.Shell;

namespace Game.Minigames.Rides.Looks;

/// <summary>
/// For what slides in beside the chat on a timer of its own: it is neither seen nor tapped while a ride or a mission has the screen.
/// </summary>
[Needs(typeof(OpacityGroup))]
public sealed class HiddenDuringRides : Component
{
    protected override void OnFirstFrame() => ScriptRegistry.Panel(RidePanels.DeliveryMoveButton).FadeBegun += SetHidden;

    private void SetHidden(bool isHidden)
    {
        if (!IsDestroyed)
        {
            var group = Owner.Require<OpacityGroup>();
            group.Opacity = isHidden ? 0f : 1f;
            group.BlocksInput = !isHidden;
        }
    }
}
