namespace Game.Base.Back;

/// <summary>For a game that runs in real time: while its object is on, game time stands under any dialog that opens over it.</summary>
public sealed class StandsUnderDialogs : Component
{
    /// <summary>The game's own entries on the back stack, which are no dialogs.</summary>
    public int ownEntries;

    protected override void OnLateFrame() => GameClock.Hold(this, BackButtonManager.Instance?.OpenCount > ownEntries);

    protected override void OnDisabled() => GameClock.Hold(this, false);
}
