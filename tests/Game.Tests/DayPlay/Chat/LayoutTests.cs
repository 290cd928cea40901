/*
 * Measures where the chat stands on screen while lines arrive, the player scrolls, and the text
 * area hides, shrinks or returns. Tests drive the chat, let frames or seconds pass and compare
 * screen rectangles, the scroll distance and the main camera's viewport. The text area and the
 * viewport move together but can be set separately, so several tests look in the middle of a
 * movement or interrupt it. Y grows upwards throughout.
 */
using Engine.Conversations;
using Engine.Hosting;
using Engine.Inputs;
using Engine.Numerics;
using Engine.Objects;
using Engine.Rendering;
using Engine.Ui;
using Game.DayPlay.DayEnd;
using Game.Shell.Boot;

namespace Game.Tests.DayPlay.Chat;

public sealed class LayoutTests : ChatTest
{
    private const string LongText =
        "Nobody on this quay has ever paid for anything on the day it was due, and I will not have you begin now";

    private static float ViewportBottom => Cameras.Main!.Viewport.Y;

    /// <summary>
    /// The upper edge of the chat as a share of the screen's height, comparable with
    /// ViewportBottom; 0 or less means it is out of sight.
    /// </summary>
    private static float SurfaceTop => BoxOf(Chat).Max.Y / Screen.Height;

    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    public void Older_lines_glide_and_never_jump(int lines)
    {
        Talk([.. Chatter(lines), Say("Well?"), Answer("One"), Answer("Two"), Answer("Three"), Answer("Four"), Say("Good.")]);
        Continue(lines - 1);
        Game.Wait(1);
        var first = Chat.textDialogueUIElements[0];
        // In turn these bring the question, its menu, the chosen answer and the line after it;
        // each of them must push the first bubble along.
        Action[] moves =
            [Dialogue.Continue, Dialogue.Continue, () => Dialogue.Choose(Dialogue.CurrentState!.Responses[0]), Dialogue.Continue];
        foreach (var move in moves)
        {
            List<float> heights = [CentreOf(first).Y];
            move();
            for (var frame = 0; frame < 60; frame++)
            {
                Game.Step();
                heights.Add(CentreOf(first).Y);
            }

            // The whole way over 60 frames. No single frame may cover more than a twelfth of it:
            // for 240 pixels, at most 20. The least way of 30 keeps a list that stands still from
            // passing.
            var way = MathF.Abs(heights[^1] - heights[0]);
            Assert.True(way > 30, $"The list moved by {way} pixels.");
            Assert.All(heights.Zip(heights.Skip(1)), step => Assert.InRange(MathF.Abs(step.Second - step.First), 0, way / 12));
        }
    }

    [Theory]
    [InlineData(450, 975)]
    [InlineData(360, 800)]
    [InlineData(1600, 900)]
    public void A_long_question_and_four_long_answers_all_show(int width, int height)
    {
        Game.Resize(width, height);
        var answer = Answer("Call the one locksmith who still owes you one", "PAID_BY_CASH=true", "CASH=-20");
        Talk([.. Chatter(5), Say($"{LongText}. {LongText}"[..190]), answer, answer, answer, answer]);
        // Five steps lead from entry 1 to the question, and the sixth opens its menu.
        Continue(6);
        Game.Wait(1.5);

        var view = Chat.scrollRect.view.Rect.ScreenRect;
        Component[] wanted = [Chat.textDialogueUIElements[^1], .. Chat.responseDialogueRect.Buttons];
        // Both ends count: nothing may sink below the screen or rise above the top of the scroll
        // view.
        Assert.All(wanted.Select(BoxOf), box => Assert.True(box.Y >= 0 && box.Max.Y <= view.Max.Y, $"{box} is not within {view}."));

        Dialogue.Choose(Dialogue.CurrentState!.Responses[0]);
        Game.Wait(1.5);
        // With the answers gone, the area must be back at its usual height, a little over half the
        // screen.
        Assert.InRange(SurfaceTop, 0.51f, 0.53f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_player_scrolls_back_and_the_next_line_brings_the_end_into_view(bool byWheel)
    {
        Talk(Chatter(30));
        Continue(28);
        Game.Wait(1);
        var middle = CentreOf(Chat);
        if (byWheel)
        {
            Game.Send(InputEvent.Scroll(middle, new Vector2(0, 3)));
        }
        else
        {
            // Downwards, which pulls older lines into view.
            Game.Drag(middle, middle - new Vector2(0, 150));
        }

        Game.Wait(2);
        // Still far from the end after two seconds, so the list does not return by itself; only
        // the next line brings it back.
        Assert.True(Chat.scrollRect.DistanceToBottom > 300);
        Game.Tap("Continue");
        Game.Wait(0.35);
        Assert.Equal(0, Chat.scrollRect.DistanceToBottom, 0.1);
    }

    [Fact]
    public void The_view_follows_the_text_area_unless_someone_has_set_it_meanwhile()
    {
        Chat.HideTextArea();
        Game.Wait(0.55);
        // The area is already out of sight while the viewport still begins at half height. It
        // opens to the full screen only after that, by 0.65 s.
        Assert.Equal((true, 0.5f), (SurfaceTop <= 0, ViewportBottom));
        Game.Wait(0.1);
        Assert.Equal(0f, ViewportBottom);

        Chat.ToggleTextArea();
        Game.Wait(0.7);
        Assert.Equal((false, 0.5f), (Chat.isTextAreaHidden, ViewportBottom));
        Assert.InRange(SurfaceTop, 0.51f, 0.53f);

        Chat.HideTextArea();
        // Set while the area is still on its way down; the end of the hiding must not overwrite it
        // with 0.
        Chat.SetHalfScreenCameraRect();
        Game.Wait(0.7);
        Assert.Equal(0.5f, ViewportBottom);
    }

    [Theory]
    [InlineData(false, false, -70f, 0.25f)]
    [InlineData(false, true, 120f, 0.25f)]
    [InlineData(true, true, 660f, 0.5f)]
    public void The_area_shrinks_for_home_unless_the_next_day_has_been_started(
        bool isStarted, bool hasBanner, float position, float viewport)
    {
        // Both flags must be set before MinimizeTextArea. A started day keeps the area at 660 and
        // shown, banner or not being no matter for the -70 and 120 of the home position.
        DayCompleteHandler.isStartButtonClick = isStarted;
        GameInit.instance!.isBannerShow = hasBanner;
        Chat.MinimizeTextArea();
        Game.Wait(0.6);
        Assert.Equal((position, viewport, !isStarted), (Chat.textAreaRect.AnchoredPosition.Y, ViewportBottom, Chat.isTextAreaHidden));
    }

    [Fact]
    public void An_area_that_is_called_back_while_it_shrinks_counts_as_shown()
    {
        Chat.MinimizeTextArea();
        // In the middle of the movement, which the test above gives 0.6 s. Its end must not mark
        // the area as hidden once it has been called back.
        Game.Wait(0.2);
        Chat.ShowTextArea();
        Game.Wait(1);

        Assert.Equal((false, Chat.textAreaStartRectYPOS), (Chat.isTextAreaHidden, Chat.textAreaRect.AnchoredPosition.Y));
    }

    private static Rect BoxOf(Component item) => item.Owner.Require<UiRect>().ScreenRect;
}
