/*
 * Covers screens that a story's day brings along with it: the dialogue must wait for them, and
 * they must go when another story takes over. Both tests play day 2 until an invitation can be
 * accepted and then disturb the usual course.
 */
using Engine.Conversations;
using Engine.Objects;
using Game.Base.Back;
using Game.Base.Saves;
using Game.Character.Businesses;
using Game.DayPlay.AutoPlay;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Character.Activities;

public sealed class GuestScreenTests
{
    [Fact]
    public void Auto_play_waits_under_an_invitation()
    {
        using var play = Playthrough.AtHome(2, Rurav.DadOravuz);
        var slate = play.Game.Find("Slate/Dock/Accept");
        play.Player.PlayUntil(() => Player.CanTap(slate));
        var line = Dialogue.CurrentState;

        AutoPlaySettings.SetEnabled(true);
        play.Game.Wait(15);
        // Compares the state object itself, so a step to another line with equal text would be
        // noticed.
        Assert.Same(line, Dialogue.CurrentState);

        play.Tap("Slate/Dock/Accept");
        play.Tap("CloseSlate");
        play.Game.StepUntil(() => Dialogue.CurrentState != line);
    }

    [Fact]
    public void Another_story_closes_a_days_screen_and_gets_the_main_scenes_panels_back()
    {
        using var play = Playthrough.AtHome(2, Rurav.DadOravuz);
        var market = play.Game.Find("Market/Dock/Accept");
        play.Player.PlayUntil(() => Player.CanTap(market));
        play.Tap("Market/Dock/Accept");
        Assert.Equal("MarketScreen", ScriptRegistry.Panel(BusinessPanels.Business).Name);

        play.SwitchTo(Rurav.Marvane);
        play.Player.ReachHome();

        // The same panel key leads to the day's MarketScreen while that is open and to the main
        // scene's own panel after the switch. No entry may stay on the back stack.
        Assert.Equal(("Business", 0), (ScriptRegistry.Panel(BusinessPanels.Business).Name, BackButtonManager.Instance?.OpenCount));
        Assert.Empty(Finder.Named("DressingRoom", inactive: true));
        Assert.Empty(play.Game.Errors);
    }
}
