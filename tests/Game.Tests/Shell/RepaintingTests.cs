/*
 * Checks that repainting only the changed parts of the screen leaves no outdated pixels, both
 * while a day is played and while screens open and close. AssertFresh asks LeftStale for the area
 * that should have been painted again and was not, and fails unless it is empty.
 */
using Engine.Inputs;
using Game.Tests.Support;

namespace Game.Tests.Shell;

public sealed class RepaintingTests
{
    [Fact]
    public void Painting_only_what_changed_leaves_nothing_stale_in_a_day()
    {
        using var play = Playthrough.AtHome(2);
        play.Game.Resize(270, 585);
        var frames = 0;

        play.Player.PlayUntil(() =>
        {
            // Looks at every 17th call, which makes 88 checks before the condition ends the play
            // at 1501.
            if (++frames % 17 == 0)
            {
                AssertFresh(play, $"frame {frames}");
            }

            return frames > 1500;
        });
    }

    [Theory]
    [InlineData("settings_button")]
    [InlineData("Closet/Press")]
    [InlineData("Meals/Press")]
    [InlineData("RewardsButton")]
    public void Nor_when_a_screen_comes_and_goes(string button)
    {
        using var play = Playthrough.AtHome(8);
        play.Game.Resize(270, 585);
        play.AwaitTappable(button);
        AssertFresh(play, "home");

        // The second act undoes the first: the tap opens the screen and Escape leaves it. Five
        // looks nine frames apart follow each, so that fades are caught midway and not just at
        // their end.
        foreach (var act in new Action[] { () => play.Game.Tap(button), () => play.Game.Key(Key.Escape) })
        {
            act();
            for (var look = 0; look < 5; look++)
            {
                play.Game.Step(9);
                AssertFresh(play, $"look {look}");
            }
        }
    }

    private static void AssertFresh(Playthrough play, string moment)
    {
        var stale = play.Game.LeftStale();
        Assert.True(stale.IsEmpty, $"At {moment}, {stale} was not painted again.");
    }
}
