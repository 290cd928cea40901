using Game.Shell;
using Game.Shell.Home;

namespace Game.Companion.Home;

/// <summary>For what belongs to the home screen without being its child: stands on the dock, and comes and goes with it.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class StandsOnDock : UiComponent
{
    private const float FadeInSeconds = 0.25f;

    public float gap;

    protected override void OnEnabled() => Owner.Require<OpacityGroup>().Opacity = 0f;

    protected override void OnLateFrame()
    {
        var home = ScriptRegistry.Current.homeScreenManager.Owner;
        var dock = home.Require<HomeLayout>().dock;
        Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = dock.SizeDelta.Y + gap };

        var shown = dock.Owner.ActiveInTree ? home.Require<OpacityGroup>().Opacity : 0f;
        var group = Owner.Require<OpacityGroup>();
        group.Opacity = Math.Min(shown, group.Opacity + (GameClock.RealDelta / FadeInSeconds));
        group.BlocksInput = shown == 1f;
    }
}
