/*
 * Checks that a story's list of days, when its load times out, is asked for a second time and then
 * given up, leaving LevelsData null.
 */
using Engine.Content;
using Game.Content.Stories;
using Game.DayPlay.Days;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Content;

public sealed class StoryDataTests : ContentHostTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_list_of_days_that_does_not_come_in_time_is_asked_for_once_more(bool comesThen)
    {
        Start();
        Host.Publish("late", ["Late"], ("late/days.xml", """<asset type="Levels_SO"/>"""));
        Announce();
        Game.Backend.Set("bundles", Fault.Parse("stalled"));
        var story = new RuravSo { add_ref_levelsData = new ContentRef<Levels_SO>("late/days") };

        var loading = story.LoadAllRef(CancellationToken.None);
        // Stops half a second short of the 12 second limit; the next wait goes half a second past
        // it, so the first timeout falls between the two.
        Game.Wait(RuravSo.LoadTimeoutSeconds - 0.5);
        Assert.Equal(0, Logged("timed out"));
        Game.Wait(1);
        // Set after the first timeout, so only the second request is affected: it either comes
        // through or times out as well.
        Game.Backend.Set("bundles", Fault.Parse(comesThen ? "none" : "stalled"));
        Game.Finish(loading);

        Assert.Equal((comesThen, comesThen ? 1 : 2), (story.LevelsData != null, Logged("add_ref_levelsData timed out after 12s")));
    }
}
