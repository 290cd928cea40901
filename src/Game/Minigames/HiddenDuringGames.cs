using Game.Minigames.Rides;
using Game.Shell;

namespace Game.Minigames;

/// <summary>For what slides in beside the chat on a timer of its own: it is neither seen nor tapped during any mini-game.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class HiddenDuringGames : Component
{
    protected override void OnFirstFrame()
    {
        ScriptRegistry.Panel(RidePanels.DeliveryMoveButton).FadeBegun += SetHidden;
        ScriptRegistry.Current.lockerMinigame.OpenChanged += SetHidden;
        foreach (var hold in Finder.All<StoryHold>())
        {
            hold.HeldChanged += SetHidden;
        }
    }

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
