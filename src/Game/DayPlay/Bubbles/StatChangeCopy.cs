namespace Game.DayPlay.Bubbles;

public static class StatChangeCopy
{
    public static bool TryGetCopy(DialogueEntry entry, bool includeGems, out string? copy) => (copy = null) is not null;
}
