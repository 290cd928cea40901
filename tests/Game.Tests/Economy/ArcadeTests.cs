/*
 * Checks the weighted draw of a match, calls that come after a delay, a button that is held down
 * and a full run of automatic spins. The draw is tested on a bare table, while the other tests
 * start a small scene or a whole playthrough and move the game's time on with Wait, Hold and
 * StepUntil. Their expected counts therefore depend on game time and not on how long the test
 * itself runs.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Testing;
using Game.Economy.Arcade;
using Game.Tests.Support;
using Simulation;

namespace Game.Tests.Economy;

public sealed class ArcadeTests
{
    [Theory]
    [InlineData(49, ArcadeWheelRewardType.Raid)]
    [InlineData(79, ArcadeWheelRewardType.Heist)]
    [InlineData(80, ArcadeWheelRewardType.Shield)]
    [InlineData(100, null)]
    public void A_forced_match_follows_the_weights(int roll, ArcadeWheelRewardType? symbol)
    {
        int[] weights = [50, 30, 20];
        // The weights add up in table order to the limits 50, 80 and 100, and a roll belongs to
        // the first limit above it. So 49 gives the first type, 79 the second and 80 already the
        // third, while 100 lies past the last limit and gives null.
        var table = weights.Select((weight, index) =>
            new ArcadeSpinRewardData { Type = (ArcadeWheelRewardType)index, ChanceOfMatch = weight });

        Assert.Equal(symbol, ArcadeSpinRewardData.MatchReward(table, roll));
    }

    [Theory]
    [InlineData(0f, 1)]
    [InlineData(0.25f, 3)]
    public void A_delayed_call_comes_once_or_again_and_again_until_its_component_goes(float interval, int calls)
    {
        using var game = GameHarness.StartScene("<scene/>");
        var called = 0;
        var host = new SceneObject("Host").Placement;

        // With an interval of 0.25 the calls fall at 0.5, 0.75 and 1.0 seconds, which makes three
        // within the 1.1 seconds waited. An interval of zero means a single call.
        host.wait(() => called++, delay: 0.5f, interval);
        game.Wait(1.1);
        Assert.Equal(calls, called);

        host.Owner.SetActive(false);
        game.Wait(1);
        Assert.Equal(calls, called);
        Assert.Null(host.wait(null, delay: 0f));
    }

    [Fact]
    public void A_held_button_acts_again_and_again_until_it_is_let_go()
    {
        using var game = GameHarness.StartScene("""
            <scene><object name="Canvas"><Canvas/>
              <object name="More">
                <UiRect size="300"/>
                <Picture/>
                <Button/>
                <ButtonTapHandler AllowHolding="true" ActivateOnTap="#Glow"/>
              </object>
              <object name="Glow" active="false"/>
            </object></scene>
            """, WholeGame.Setup);
        var button = game.Find<ButtonTapHandler>("More");
        var glow = button.ActivateOnTap[0];
        var (calls, glowed) = (0, 0);
        button.Events.Add(() => (calls, glowed) = (calls + 1, glow.ActiveSelf ? glowed + 1 : glowed));

        game.Hold("More", 0.67);
        game.Wait(1);

        // The second that passes after the release would push the count out of this range if the
        // button went on repeating.
        Assert.InRange(calls, 4, 5);
        Assert.Equal((calls, false), (glowed, glow.ActiveSelf));

        var (finger, before) = (button.Owner.Require<Engine.Ui.UiRect>().ScreenRect.Centre, calls);
        game.Send(InputEvent.PointerMove(finger), InputEvent.PointerDown(finger));
        game.Wait(0.4);
        // The finger is still down here, so only this call can end the repeats.
        button.StopHoldAction();
        var whenStopped = calls;
        game.Wait(1);
        Assert.Equal((true, whenStopped, false), (whenStopped > before, calls, glow.ActiveSelf));
    }

    [Fact]
    public void Automatic_spinning_uses_up_the_spins_shows_what_it_drew_and_matches_at_least_every_fifth_time()
    {
        using var play = Playthrough.AtHome(2);
        var game = play.Game;
        game.Find<ArcadeCorner>("Arcade").Open();
        var machine = game.Find<ArcadeWheelManager>("SlotMachine");
        game.Wait(2.1);

        game.Hold("Pull", 1.2);
        for (var left = 24; left >= 0; left--)
        {
            game.StepUntil(() => machine.SpinsAvailable == left);
            // A spin asked for while the machine is already spinning must not use one up, which is
            // why the count is compared with left again once the reels have stopped.
            machine.StartSpin(1);
            Assert.InRange(machine.SpinsAfterMatch, 1, 5);

            // With a short way to go, the second reel stops before the first.
            game.StepUntil(() => machine.SpinButton.Interactable && machine.WheelData[0].CurrentReward == machine.WheelData[0].Result);
            Assert.Equal(left, machine.SpinsAvailable);
            Assert.Same(machine.ItemIcons[(int)machine.WheelData[0].Result], machine.WheelData[0].Items[1].Sprite);
        }

        // Automatic spinning has to switch itself off after the last spin, as nothing here lets go
        // of it.
        game.StepUntil(() => !machine.HoldFreAutoSpin);
        play.Tap("LeaveArcade");
        Assert.Equal((0, false), (machine.SpinsAvailable, machine.BoardOpened));
    }
}
