using Engine.Inputs;

namespace Game.Saving;

/// <summary>All that a second copy of the game shows when another has the profile.</summary>
public sealed class AlreadyRunningNotice : Component
{
    public void Quit() => GameHost.Quit();

    protected override void OnFrame()
    {
        if (Input.KeyDown(Key.Escape))
        {
            Quit();
        }
    }
}
