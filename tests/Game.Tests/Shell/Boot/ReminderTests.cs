/*
 * Checks the reminder that is scheduled when the player leaves during a wait. Ask obtains the
 * permission, a stored WaitEnd makes a wait run, Pause stands for leaving and Resume for coming
 * back. Pending then shows what the simulated notification centre holds. Permission has to be
 * settled before the pause, since nothing is scheduled after a refusal.
 */
using Engine.Plugins;
using Engine.Runtime;
using Game.Base.Clock;
using Game.Base.Saves;
using Game.Economy.Waits;
using Game.Shell;
using Game.Shell.Notifications;
using Game.Tests.Support;
using Kestrum.Notifications;
using Rig.Languages;
using Simulation.Backend;
using Simulation.Plugins;

namespace Game.Tests.Shell.Boot;

public sealed class ReminderTests
{
    private static NotificationController Controller =>
        App.Current.notificationController ?? throw new InvalidOperationException("Reminders are off.");

    private static IReadOnlyList<SimulatedNotificationCenter.Notification> Pending =>
        PluginHost.Simulated<SimulatedNotificationCenter>().Notifications;

    [Fact]
    public void Leaving_during_a_wait_sets_one_reminder_for_its_true_end_and_coming_back_cancels_it()
    {
        using var play = Playthrough.AtHome(day: 1);
        // Sets the device's clock ahead, and the forced sync lets CooldownClock learn the
        // difference. The two clocks have to disagree for the check of the fire time to mean
        // anything.
        TrustedClockTests.RunDeviceFast(play.Game, 600);
        CooldownClock.Sync(force: true);
        Assert.Equal(NTPermissionStates.Granted, Ask(play));
        play.Game.Pause();
        // Permission alone is not enough: without a wait there is nothing to remind of.
        Assert.Empty(Pending);
        play.Game.Resume();

        var titles = new HashSet<string>();
        // The title varies between absences; twenty of them let all three turn up.
        for (var absence = 0; absence < 20; absence++)
        {
            PlayerPrefsTracked.SetString(WaitKeys.WaitEnd, CooldownClock.UtcNow.AddHours(1).ToString("o"));
            play.Game.Pause();
            var reminder = Assert.Single(Pending);
            // The wait ends an hour ahead on CooldownClock, and the reminder has to be an hour
            // ahead on the device's clock. An end passed on unconverted would be early by the
            // device's lead, far outside the tolerance.
            Assert.Equal(3600, (reminder.FireTimeUtc - GameClock.DeviceUtc).TotalSeconds, tolerance: 2);
            titles.Add(reminder.Title);
            play.Game.Resume();
            Assert.Empty(Pending);
        }

        Assert.Equal(3, titles.Count);
    }

    [Theory]
    [InlineData("en", "Level Ready!")]
    [InlineData("de", "Level bereit!")]
    public void Without_texts_the_reminder_is_the_plain_one(string language, string title)
    {
        // An empty object carries no texts, so the title has to come from the game's own language.
        using var play =
            Playthrough.AtHome(day: 1, arrange: () => Session.Find<LocalBackend>()?.RemoteValues.Set("notification_config", "{}"));
        Ask(play);
        play.Game.SwitchLanguage(language);
        PlayerPrefsTracked.SetString(WaitKeys.WaitEnd, GameClock.DeviceUtc.AddHours(1).ToString("o"));

        play.Game.Pause();

        Assert.Equal(title, Assert.Single(Pending).Title);
    }

    [Fact]
    public void After_a_refusal_nothing_is_scheduled_and_asking_again_opens_the_systems_settings()
    {
        using var play = Playthrough.AtHome(day: 1);
        PluginHost.SwitchesOf(NotificationCenter.ClassName).NextResult = "deny";
        Assert.Equal(NTPermissionStates.Denied, Ask(play));

        // No answer arrives this time, as the request leads to the system's settings page instead.
        Assert.Null(Ask(play));
        PlayerPrefsTracked.SetString(WaitKeys.WaitEnd, GameClock.DeviceUtc.AddHours(1).ToString("o"));
        play.Game.Pause();

        Assert.Empty(Pending);
        Assert.Contains(play.Game.Journal, line =>
            line.Contains("APPLICATION_DETAILS_SETTINGS for package:com.kestrum.marvane", StringComparison.Ordinal));
    }

    /// <summary>
    /// Gives null when the callback has not come within half a second, which is how a test sees
    /// that no answer was given.
    /// </summary>
    private static NTPermissionStates? Ask(Playthrough play)
    {
        NTPermissionStates? answer = null;
        Controller.AskPermission(state => answer = state);
        play.Game.Wait(0.5);
        return answer;
    }
}
