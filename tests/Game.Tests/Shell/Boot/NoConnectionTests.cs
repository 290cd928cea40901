using Engine.Inputs;
using Engine.Runtime;
using Game.Base.Back;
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
        game.Wait(10);
        game.Key(Key.Escape);
        Assert.True(BackButtonManager.Instance?.QuitGamePanel?.ActiveSelf);
        game.Key(Key.Escape);
        game.Backend.ClearFaults();

        Assert.Equal(now, GameClock.Now);
        game.StepUntil(() => !game.Shows("No connection"));
        game.Wait(1);
        Assert.True(GameClock.Now > now);
        Assert.True(game.Shows("Raincoat"));
    }
}
