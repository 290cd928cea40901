namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    /// <summary>Where a day's own screens go: over the chat, under the offer of gems.</summary>
    public required Placement guestScreens;
}
