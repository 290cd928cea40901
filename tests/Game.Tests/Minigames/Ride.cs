/*
 * Plays the game from home on a given day until a rider exists, then gives ride tests short ways
 * to read and steer it. The constructor does the waiting, so a test begins with Rider set; Rider
 * throws as soon as Cyclist.Rider is null again. Disposing ends the playthrough.
 */
using Engine.Objects;
using Engine.Testing;
using Game.Minigames.Rides;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Minigames;

/// <summary>A day, played up to the first frames of its ride.</summary>
internal sealed class Ride : IDisposable
{
    public Ride(int day, Action? arrange = null)
    {
        Play = Playthrough.AtHome(day, arrange: arrange);
        Play.Player.PlayUntil(() => Cyclist.Rider != null);
    }

    public static DelivaryMinigameController Controller => ScriptRegistry.Current.cutSceneManager.delivaryMinigameController;

    public Playthrough Play { get; }

    public GameHarness Game => Play.Game;

    public PlayerControllerDelivaryMinigame Rider => Cyclist.Rider ?? throw new InvalidOperationException("The ride is over.");

    public float Speed => Rider.splineFollower.Speed;

    public int Carried => Rider.collectedBoxParent.Children.Count;

    public List<T> All<T>() where T : class => Rider.Course.Owner.AllInChildren<T>(inactive: true);

    public void Hold(bool down = true) => Cyclist.Hold(Game, down);

    /// <summary>Puts the rider there, past whatever lies between.</summary>
    public void JumpTo(float metres)
    {
        // Fraction is a share of the route: 50 metres of a 200 metre route give 0.25.
        Rider.splineFollower.Fraction = metres / Rider.Course.route.Length;
        Game.Step(12);
    }

    public void Dispose() => Play.Dispose();
}
