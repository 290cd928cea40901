using Game.Base.Panels;

namespace Game.Economy.Arcade;

/// <summary>Where the slot machine stands: it is built when a screenplay first says "@arcade Open".</summary>
[Needs(typeof(LazyPage))]
public sealed class ArcadeCorner : Component
{
    /// <summary>The machine exists by now.</summary>
    public BoundEvent Opened = new();

    [ContentHook]
    public void Open()
    {
        Owner.Require<LazyPage>().Get<ArcadeWheelManager>();
        Opened.Invoke();
    }
}
