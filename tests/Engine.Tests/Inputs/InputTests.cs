/*
 * Posts made-up input events and checks what the static Input state shows frame by frame. Post
 * only queues, and a later Step hands the events out; Send also runs the frame that takes them in,
 * so its effects can be asserted at once.
 */
using Engine.Inputs;
using Engine.Runtime;
using Engine.Testing;

namespace Engine.Tests.Inputs;

public sealed class InputTests
{
    [Fact]
    public void Two_taps_within_one_frame_are_both_seen_each_at_its_own_place()
    {
        using var game = GameHarness.Start();
        var seen = new List<string>();
        FrameLoop.Register(FrameStep.Frame, () =>
            seen.Add(
                $"{(Input.PrimaryDown ? "down" : Input.PrimaryUp ? "up" : "-")} {(int)Input.PointerPosition.X} {Input.Touches.Length}"));
        foreach (var x in new[] { 10f, 90f })
        {
            Input.Post(InputEvent.PointerMove(new(x, 5)));
            Input.Post(InputEvent.PointerDown(new(x, 5)));
            Input.Post(InputEvent.PointerUp(new(x + 1, 5)));
        }

        game.Step(5);

        // A press and its release do not share a frame, or the tap would be lost: six events take
        // four frames, each move going with the press after it. The lifted finger still counts as
        // a touch in the frame of its release.
        Assert.Equal(["down 10 1", "up 11 1", "down 90 1", "up 91 1", "- 91 0"], seen);
    }

    [Fact]
    public void A_key_is_down_for_one_frame_and_its_repeats_are_only_events()
    {
        using var game = GameHarness.Start();
        game.Send(InputEvent.KeyDown(Key.Shift), InputEvent.KeyDown(Key.Space));
        Assert.True(Input.ButtonDown("Jump"));

        game.Send(InputEvent.KeyDown(Key.Space, repeat: true));
        Assert.Equal((false, true), (Input.KeyDown(Key.Space), Input.KeyHeld(Key.Space)));
        // Shift is still held from the first Send, so the repeat carries it too.
        Assert.True(Input.Events is [{ Key: Key.Space, IsRepeat: true, Shift: true }]);

        game.Send(InputEvent.KeyUp(Key.Space));
        Assert.True(Input.KeyUp(Key.Space));
        game.Step();
        Assert.False(Input.KeyUp(Key.Space));
    }

    [Fact]
    public void Losing_focus_cancels_presses_and_lets_go_of_keys()
    {
        using var game = GameHarness.Start();
        game.Send(InputEvent.KeyDown(Key.D), InputEvent.PointerDown(new(3, 4)), InputEvent.PointerDown(new(8, 9), finger: 1));

        // Takes effect in the next frame, where three events end the three presses.
        GameHost.ReportFocus(false);
        game.Step();

        Assert.True(Input.Touches is [{ Phase: TouchPhase.Cancelled, Position.X: 3 }, { Phase: TouchPhase.Cancelled, Position.X: 8 }]);
        Assert.Equal((false, false, 3), (Input.PrimaryHeld, Input.KeyHeld(Key.D), Input.Events.Length));
    }

    [Fact]
    public void An_axis_glides_and_turns_round_through_the_middle()
    {
        using var game = GameHarness.Start();
        game.Send(InputEvent.KeyDown(Key.Right));
        game.Step(9);
        // Ten frames, one of them run by Send, at 0.05 each.
        Assert.Equal(0.5f, Input.Axis("Horizontal"), 3);

        game.Send(InputEvent.KeyUp(Key.Right), InputEvent.KeyDown(Key.A));

        // From 0.5 the axis jumps to zero and takes its first step the other way, instead of
        // gliding down through 0.45.
        Assert.Equal(-0.05f, Input.Axis("Horizontal"), 3);
    }
}
