namespace Game.DayPlay.Chat;

/// <summary>What the continue button and the auto-play bar ask of the groups around them.</summary>
internal static class OpacityGroups
{
    private const float Clear = 0.01f;

    /// <summary>From the object's parent up.</summary>
    public static OpacityGroup[] Above(SceneObject item) =>
        item.Placement.Parent.Alive() is not { Owner: var parent } ? []
        : parent.Get<OpacityGroup>() is { } group ? [group, .. Above(parent)]
        : Above(parent);

    public static bool AnyIsClear(OpacityGroup[] groups) => Array.Exists(groups, static group => group.IsLive && group.Opacity <= Clear);

    public static void SetHidden(this OpacityGroup group, bool hidden)
    {
        group.Opacity = hidden ? 0f : 1f;
        group.BlocksInput = !hidden;
    }
}
