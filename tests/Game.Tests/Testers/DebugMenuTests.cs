/*
 * Drives the testers' debug controls against a whole running game, each test starting its own
 * Playthrough at a chosen day and disposing of it at the end. The tests act on the scene's
 * components or on device state directly, then read the outcome from stored keys, object positions
 * or what the screen shows. Two also end by requiring that the game logged no errors on the way.
 */
using Engine.Hosting;
using Engine.Objects;
using Engine.Ui;
using Engine.Ui.Painting;
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.Economy.DailyRewards;
using Game.Shell.Home;
using Game.Testers;
using Game.Tests.Support;

namespace Game.Tests.Testers;

public sealed class DebugMenuTests
{
    /// <summary>
    /// Day 3 opens neither activity, day 4 opens costumes alone, and day 7 opens business as well.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 0)]
    [InlineData(4, 1, 0)]
    [InlineData(7, 1, 1)]
    public void A_jump_opens_the_activities_of_its_day_and_marks_its_button(int day, int costumes, int business)
    {
        using var play = Playthrough.AtHome(2);
        var menu = play.Game.Find<DebugBuildLogic>("DebugSpot");

        // The menu counts days from zero, so day 4 is asked for as 3 and CurrentDay later answers
        // 4.
        menu.LoadLevel(day - 1);

        string[] keys = [HomeKeys.CostumesUnlocked, HomeKeys.BusinessUnlocked, HomeKeys.DuesUnlocked];
        // The dues key is expected to follow the business one, which is why one argument stands
        // for both.
        Assert.Equal([costumes, business, business], keys.Select(key => RuravPlayerPrefs.GetInt(key)));
        var marked = menu.content.Children.Where(child => child.Owner.Get<Picture>()?.Colour == menu.highlightButtonColor);
        Assert.Equal($"DayButton_{day}", Assert.Single(marked).Name);
        play.Player.ReachHome();
        Assert.Equal(day, LevelManager.Current.CurrentDay());
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_header_stays_below_a_notch_and_goes_back_without_it()
    {
        using var play = Playthrough.AtHome(3);
        string[] names = ["StatBar", "settings_button", "Home/Heading"];
        float[] Tops() => [.. names.Select(name => play.Game.Find<UiRect>(name).ScreenRect.Max.Y)];
        play.Game.Wait(2);
        var before = Tops();

        Screen.CutSafeArea(0.04f, 0f);
        play.Game.Step();
        // Y grows upwards, so cutting 4% off the top lowers each upper edge by that share of the
        // height: 40 pixels on a screen of 1000.
        Assert.All(Tops().Zip(before), top => Assert.Equal(top.Second - (0.04f * Screen.Height), top.First, 0.1f));

        Screen.CutSafeArea(0f, 0f);
        play.Game.Step();
        Assert.All(Tops().Zip(before), top => Assert.Equal(top.Second, top.First, 0.1f));
    }

    [Fact]
    public void The_last_button_leads_to_the_list_of_stories()
    {
        using var play = Playthrough.AtHome(2);

        play.Game.Find<DebugBuildLogic>("DebugSpot").LoadLevel(LevelManager.Current.levels_SO.GetTotalLevelsCount() - 1);

        play.Game.StepUntil(() => play.Game.Shows("The end"));
        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// A date is written only with both conditions met: reward day 15 or a release build leaves the
    /// key as it was set up.
    /// </summary>
    [Theory]
    [InlineData(true, 14, "2027-02-28")]
    [InlineData(true, 15, "")]
    [InlineData(false, 14, "")]
    public void Tomorrow_comes_early_only_in_a_development_build_with_a_reward_left(bool isDevelopment, int rewardDay, string claimDate)
    {
        using var play = Playthrough.AtHome(2);
        AppInfo.IsDebugBuild = isDevelopment;
        PlayerPrefsTracked.SetInt("RewardDay", rewardDay);
        PlayerPrefsTracked.SetString("LastClaimDate", "");

        // Inactive objects are searched too, because the rewards panel need not be open for this
        // call.
        Finder.First<DailyRewardsUI>(inactive: true)?.TestUnlockNextDay();

        Assert.Equal(claimDate, PlayerPrefsTracked.GetString("LastClaimDate"));
    }
}
