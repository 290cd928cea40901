/*
 * Checks how single remote values change the game's data. Boot puts the values into the backend
 * before launch and stops once they have been applied. A test can then run an update class again
 * with another key and compare the tables in App.Current.gameSO. The calls within a test share
 * those tables, so their order matters where a rejected value has to leave the earlier one
 * standing.
 */
using Engine.Runtime;
using Engine.Serialisation;
using Game.Base.Saves;
using Game.Shell;
using Game.Shell.RemoteConfig;
using Game.Tests.Support;
using Simulation.Backend;

namespace Game.Tests.Shell.Boot;

public sealed class RemoteValueTests
{
    /// <summary>
    /// The list may be JSON or parted by semicolons. "1.0.01" contains "1.0.0" but must not count
    /// as it, so whole versions are compared.
    /// </summary>
    [Theory]
    [InlineData("""["0.9.0","1.0.0"]""", true)]
    [InlineData("0.9.0; 1.0.0", true)]
    [InlineData("1.0.01", false)]
    [InlineData(null, false)]
    public void Testers_tools_are_allowed_for_exactly_the_listed_versions(string? versions, bool allowed)
    {
        using var play = Boot(("debug_allow_versions", versions));

        Assert.Equal(allowed, App.Current.GetController<RemoteConfigController>()?.IsDebugAllow());
    }

    [Fact]
    public void Every_day_but_the_listed_ones_gets_an_interstitial()
    {
        using var play = Boot(
            ("interstitial_config_for_levels", """{"values":[2]}"""), ("none_listed", "{}"), ("empty", """{"values":[]}"""), ("bad", "{"));
        // Applies the value under the key and returns the days left without an interstitial.
        int[] SparedAfter(string key)
        {
            new UpdateLevelInterstitialsRemoteConfig().Execute(key);
            return [.. (App.Current.gameSO.LevelsData?.levels ?? [])
                .Where(day => !day.Level.showInterstitial)
                .Select(day => day.Level.levelId)];
        }

        // A value without a list spares days 1 to 5, and an unreadable or absent one ends on the
        // same days. An empty list is a valid answer and spares none.
        Assert.Equal([1, 2, 3, 4, 5], SparedAfter("none_listed"));
        Assert.Equal([1, 2, 3, 4, 5], SparedAfter("bad"));
        Assert.Equal([1, 2, 3, 4, 5], SparedAfter("absent"));
        Assert.Empty(SparedAfter("empty"));
        // Here the days come from interstitial_config_for_levels, which lists day 2 only.
        Assert.Equal([2], SparedAfter(""));
    }

    [Fact]
    public void The_table_of_waits_is_replaced_only_by_a_value_with_days_in_it()
    {
        using var play = Boot(
            ("subscription_data", """{"premiumDayData":[{"subscriptionDay":9}]}"""), ("cool_down_config", """{"values":[]}"""),
            ("side", """{"values":[{"cooldownLevel":4,"cooldownTime":2.5}]}"""), ("bad", """{"values":[{"cooldownLevel":5},null]}"""),
            ("late", """{"values":[{"cooldownLevel":6}]}"""));
        (int, float) WaitAfter(string key)
        {
            new UpdateCooldownScreenRemoteConfig().Execute(key);
            var day = Assert.Single(App.Current.gameSO.SubscriptionDataInfo.premiumDayData);
            return (day.subscriptionDay, day.premium_timer_value);
        }

        // Counted before the calls below, so this line comes from the boot itself, which met the
        // empty list.
        Assert.Equal(1, play.Logged("Cooldown config is null"));
        // Day 9 from subscription_data is still there, with no time of its own.
        Assert.Equal((9, 0f), WaitAfter(""));
        Assert.Equal((4, 2.5f), WaitAfter("side"));
        // One null entry rejects the whole value; day 5 is not taken over from it.
        Assert.Equal((4, 2.5f), WaitAfter("bad"));

        // With another story selected, even a good table is left unapplied.
        PlayerPrefsTracked.SetString(SaveKey.SelectedRurav, "ALaterStory");
        Assert.Equal((4, 2.5f), WaitAfter("late"));
    }

    [Fact]
    public void What_authors_have_logged_of_an_asset_can_be_its_remote_value()
    {
        using var play = Boot(("cool_down_config", """{"values":[{"cooldownLevel":4,"cooldownTime":2.5,"cooldownTitleKey":"usual"}]}"""));
        var data = App.Current.gameSO;
        var overwrite = Assert.IsType<RemoteConfigInfoScriptable>(Assert.Single(data.RemoteConfigInfoScriptableList.rcList));
        App.Current.notificationConfig?.DumpJson();
        Assert.Contains("\"title\": \"It's morning in Marvane\"", play.Game.Log[^1].Text, StringComparison.Ordinal);

        // The dump has to come before the table is emptied, and nothing may log in between,
        // because the text is read back from the last log line.
        overwrite.DumpJson();
        data.SubscriptionDataInfo.premiumDayData = [];
        // Written into the target, the text fills the same table that gameSO shows, including the
        // reference to the localised title.
        Json.Overlay(play.Game.Log[^1].Text, overwrite.target);

        var day = Assert.Single(data.SubscriptionDataInfo.premiumDayData);
        Assert.Equal((4, 2.5f, "CoolDown Table/usual"), (day.subscriptionDay, day.premium_timer_value, $"{day.titleText_localized}"));
    }

    [Fact]
    public void An_overwritten_table_of_waits_outlasts_the_main_scenes_start()
    {
        using var play = Playthrough.AtHome(1, arrange: () =>
        {
            // Without a table of waits of its own, the value from subscription_data is the one
            // that has to last.
            Session.Find<LocalBackend>()?.RemoteValues.Set("cool_down_config", null);
            Session.Find<LocalBackend>()?.RemoteValues.Set("subscription_data", """{"premiumDayData":[{"subscriptionDay":77}]}""");
        });

        Assert.Equal(77, Assert.Single(App.Current.gameSO.SubscriptionDataInfo.premiumDayData).subscriptionDay);
    }

    [Fact]
    public void The_analytics_dimension_is_remembered_for_launches_without_one()
    {
        using var play = Boot(("ga_dimension3", "group_b"));
        Assert.Equal("group_b", App.Current.GetController<RemoteConfigController>()?.GetConfigs()?["ga_dimension3"]);
        play.Game.Restart();

        // The second launch has to report that it took the group from the preferences.
        play.Game.StepUntil(() => play.Logged("GA Dim3 loaded from PlayerPrefs: group_b") == 1);

        Assert.Contains("ga_dimension3_cached", PlayerPrefsTracked.Keys);
    }

    // Stops before the main scene, whose story applies keys of its own.
    private static Playthrough Boot(params (string Key, string? Value)[] values)
    {
        var play = Playthrough.Booting(day: 1, arrange: () =>
            Array.ForEach(values, pair => Session.Find<LocalBackend>()?.RemoteValues.Set(pair.Key, pair.Value)));
        // The boot begins the font download after it has applied the remote values, so the tables
        // are ready here.
        play.Game.StepUntil(() => play.Logged("▶ font download") > 0);
        return play;
    }
}
