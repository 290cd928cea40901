/*
 * Shows or hides a whole group according to the icons below it. IconContainer collects the
 * displays once on waking, listens to them while enabled, and on each change passes the combined
 * result to IconGroups.Present.
 */
using Engine.Ui;

namespace Kestrum.CrossPromo.InteractiveIconsUI;

/// <summary>A group that is seen while at least one of the single displays below it shows an icon.</summary>
public sealed class IconContainer : Component
{
    public required OpacityGroup canvasGroup;

    public IReadOnlyList<InteractiveIconsUiSingleDisplay> Icons { get; private set; } = [];

    protected override void OnWake() => Icons = Owner.AllInChildren<InteractiveIconsUiSingleDisplay>();

    protected override void OnEnabled()
    {
        foreach (var icon in Icons)
        {
            icon.Shown += Follow;
            icon.Hidden += Follow;
        }
    }

    /// <summary>
    /// Mirrors OnEnabled; without it, each re-enabling would add another call of Follow per event.
    /// </summary>
    protected override void OnDisabled()
    {
        foreach (var icon in Icons)
        {
            icon.Shown -= Follow;
            icon.Hidden -= Follow;
        }
    }

    /// <summary>
    /// Checks all icons, not just the changed one: when one of two visible icons hides, the group
    /// must stay.
    /// </summary>
    private void Follow(InteractiveIconsUiSingleDisplay changed) => canvasGroup.Present(Icons.Any(icon => icon.IsVisible));
}

internal static class IconGroups
{
    public static void Present(this OpacityGroup group, bool isVisible)
    {
        // Opacity alone would leave an unseen group still catching input.
        group.Opacity = isVisible ? 1f : 0f;
        group.Interactable = isVisible;
        group.BlocksInput = isVisible;
    }
}
