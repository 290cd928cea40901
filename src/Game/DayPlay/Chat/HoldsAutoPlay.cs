namespace Game.DayPlay.Chat;

/// <summary>On something that covers the chat: while it is active, auto-play does not read on underneath.</summary>
public sealed class HoldsAutoPlay : Component
{
    public static bool IsAnyActive => Active.Count > 0;

    private static HashSet<HoldsAutoPlay> Active => Session.State<HashSet<HoldsAutoPlay>>();

    protected override void OnEnabled() => Active.Add(this);

    protected override void OnDisabled() => Active.Remove(this);
}
