namespace Game.Base.Back;

/// <summary>
/// For a notice that covers everything and that the player can't close. While its object is on, game time stands, and the back key
/// asks whether to quit instead of closing what lies out of sight.
/// </summary>
public sealed class StandsOverTheGame : Component
{
    protected override void OnEnabled()
    {
        GameClock.Hold(this, true);
        BackButtonManager.Instance?.Register(AskToQuit);
    }

    protected override void OnDisabled()
    {
        GameClock.Hold(this, false);
        BackButtonManager.Instance?.UnRegister(AskToQuit);
    }

    internal static void AskToQuit() => BackButtonManager.Instance?.ShowQuitGamePanel();
}
