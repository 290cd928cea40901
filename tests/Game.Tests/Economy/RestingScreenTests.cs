using Engine.Inputs;
using Engine.Loading;
using Game.Economy.Ads;
using Game.Tests.Support;

namespace Game.Tests.Economy;

public sealed class RestingScreenTests
{
    [Fact]
    public void No_screen_allocates_at_rest_not_even_with_a_video_counted_on_its_button()
    {
        using var play = Playthrough.AtHome(8);
        var game = play.Game;
        RVCountManager.RecordRVShown(out _, out _);
        game.Wait(6);

        foreach (var button in new[] { "StoreButton", "Dues/Press", "RewardsButton", "Closet/Press", "Meals/Press" })
        {
            play.Tap(button);
            game.Wait(3);
            Assert.Equal((button, 0), (button, game.AllocatedPerFrame()));
            game.Key(Key.Escape);
            game.Wait(1);
        }
    }

    [Fact]
    public void The_files_of_an_unopened_page_outlast_the_release_between_two_days()
    {
        using var play = Playthrough.AtHome(8);
        play.Game.Wait(6);

        play.Game.Finish(Packaged.ReleaseUnused());
        GC.Collect();

        Assert.Contains(Assets.Loaded, asset => asset.Address == "ui/rewards/wheel");
    }
}
