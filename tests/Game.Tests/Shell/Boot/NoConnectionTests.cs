/*
 * Checks the notice that covers the game while the network is away. Both tests reach home, take
 * every backend route offline, wait for the notice and then clear the fault to see it leave. The
 * first looks at what stands still behind it, the second at two watchers sharing one notice after
 * a reload.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Runtime;
using Game.Base.Back;
using Game.Shell;
using Game.Shell.Boot;
using Game.Tests.Support;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Shell.Boot;

public sealed class NoConnectionTests
{
    [Fact]
    public void Behind_the_notice_no_time_passes_and_the_back_key_closes_nothing()
    {
        using var play = Playthrough.AtHome(day: 8);
        var game = play.Game;
        game.Tap("Closet/Press");
        game.StepUntil(() => game.Shows("Raincoat"));

        game.Backend.Set(LocalBackend.AllRoutes, Fault.Offline);
        game.StepUntil(() => game.Shows("No connection"));
        var now = GameClock.Now;
        // Wait goes on although the game's clock stands, so ten seconds pass without changing
        // GameClock.Now.
        game.Wait(10);
        game.Key(Key.Escape);
        // The key brings up the quit panel instead of closing the closet, which is still open at
        // the end.
        Assert.True(BackButtonManager.Instance?.QuitGamePanel?.ActiveSelf);
        game.Key(Key.Escape);
        game.Backend.ClearFaults();

        Assert.Equal(now, GameClock.Now);
        game.StepUntil(() => !game.Shows("No connection"));
        game.Wait(1);
        Assert.True(GameClock.Now > now);
        Assert.True(game.Shows("Raincoat"));
    }

    [Fact]
    public void After_a_reload_two_copies_look_at_the_network_and_share_one_notice()
    {
        using var play = Playthrough.AtHome(day: 8);
        var (game, before) = (play.Game, ScriptRegistry.Current);
        before.initializationManager.ResetGame();
        // A new registry object shows that the reload has really replaced the scene; before that,
        // ReachHome could be satisfied by the old one.
        play.Player.WaitUntil(() => ScriptRegistry.Instance is { } registry && !ReferenceEquals(registry, before));
        play.Player.ReachHome();
        var copies = Finder.All<NointernetConnection>();
        Assert.Equal(2, copies.Count);

        // The second round shows that the notice can return after it has been taken away.
        for (var times = 0; times < 2; times++)
        {
            game.Backend.Set(LocalBackend.AllRoutes, Fault.Offline);
            game.StepUntil(() => game.Shows("No connection"));
            // Long enough for both copies to have looked, not only the one that raised the notice.
            game.Wait(1.1);
            Assert.All(copies, copy => Assert.True(copy.HasNoInternet));
            Assert.Single(Finder.All<StandsOverTheGame>());

            game.Backend.ClearFaults();
            game.Wait(1.1);
            Assert.All(copies, copy => Assert.False(copy.HasNoInternet));
            // Both copies see the network return, and together they have to leave the clock
            // running.
            Assert.False(game.Shows("No connection") || GameClock.Stands);
        }
    }
}
