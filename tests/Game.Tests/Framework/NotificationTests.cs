/*
 * Runs the notification services against a simulated phone and checks permissions, reminders,
 * reported taps and what reaches the logs. The class is its own analytics controller: it hands
 * itself to the service and collects the reported events in a list that lives on through restarts.
 * The phone keeps its notifications and its permission while the game restarts, but the service
 * does not, so Started has to be called again after each restart.
 */
using Engine.Plugins;
using Engine.Runtime;
using Engine.Testing;
using Kestrum.Notifications;
using Simulation;
using Simulation.Messaging;
using Simulation.Plugins;

namespace Game.Tests.Framework;

public sealed class NotificationTests : IDisposable, IGameAnalyticsAnalyticsController
{
    /// <summary>
    /// Shared by the game's runs within one test, so that what was saved before a restart is found
    /// after it.
    /// </summary>
    private readonly TemporaryFolder _profile = new();
    private readonly List<string> _events = [];
    private readonly GameHarness _game;

    public NotificationTests() => _game = GameHarness.StartScene(
        """<scene><object name="Notifications"><MobileNotificationManager/></object></scene>""", WholeGame.Setup with
        {
            ProfileFolder = _profile.Path
        });

    private static SimulatedNotificationCenter Phone => PluginHost.Simulated<SimulatedNotificationCenter>();

    private static PluginSwitches Switches => PluginHost.SwitchesOf(NotificationCenter.ClassName);

    public void Dispose()
    {
        // The game goes first because it uses the folder until it ends.
        _game.Dispose();
        _profile.Dispose();
    }

    void IGameAnalyticsAnalyticsController.TriggerNewDesignEvent(string eventText) => _events.Add(eventText);

    /// <summary>
    /// A denial by the player is remembered after a restart. A request that the phone refuses to
    /// put is answered with Denied as well, but it is stored as not requested, because the player
    /// was never asked.
    /// </summary>
    [Theory]
    [InlineData(null, false, NTPermissionStates.Granted, NTPermissionStates.Granted)]
    [InlineData("deny", false, NTPermissionStates.Denied, NTPermissionStates.Denied)]
    [InlineData(null, true, NTPermissionStates.Denied, NTPermissionStates.NotRequested)]
    public void A_permission_request_is_answered_once_and_the_phone_remembers(
        string? result, bool refuse, NTPermissionStates answer, NTPermissionStates remembered)
    {
        var service = Started();
        List<NTPermissionStates> answers = [];
        Switches.NextResult = result;
        Switches.Refuse = refuse;
        Switches.Delay = 2;

        service.RequestPermission(answers.Add);
        _game.Wait(1.9);
        // The answer is due after two seconds. Just before that only a refused request has been
        // answered, since it does not wait for the player.
        Assert.Equal(refuse, answers.Count > 0);
        _game.Wait(5);
        // The further five seconds would bring to light a second answer to the same request.
        Assert.Equal([answer], answers);

        _game.Restart();
        service = Started();
        service.CheckPermissionStatus();
        Assert.Equal(remembered, service.GetPermissionState());
    }

    [Fact]
    public void A_reminder_outlasts_the_game_and_a_tap_on_it_is_reported()
    {
        var service = Started();
        service.ScheduleLocalNotification(7, "Day 2", "Wren is waiting.", GameClock.DeviceLocal.AddSeconds(90.7));
        service.ScheduleLocalNotification(8, "Day 2", "Still waiting.", GameClock.DeviceLocal.AddHours(9));
        // Fractions of a second are dropped, so 90.7 seconds become 90.
        Assert.Equal(GameClock.DeviceUtc.AddSeconds(90), Phone.Notifications[0].FireTimeUtc);
        Assert.Contains(_game.Journal, line =>
            line.Contains("sendNotification(\"In Game Notifications\", \"Day 2\"", StringComparison.Ordinal));

        Phone.Tap(Phone.Notifications[0]);
        _game.Restart(afterSeconds: 100);
        // The tapped reminder is gone and the one due in nine hours has outlasted the restart.
        // Starting the service then clears it, as the player is back.
        Assert.Single(Phone.Notifications);
        Started();
        Assert.Empty(Phone.Notifications);

        // A second restart makes sure that the same tap is not reported again.
        _game.Restart();
        Started();
        Assert.Equal(["notification:notification_clicked"], _events);
    }

    [Fact]
    public void One_reminder_can_be_cancelled_by_the_id_that_the_phone_gave_it()
    {
        var service = Started();
        service.ScheduleLocalNotification(7, "Day 2", "Wren is waiting.", GameClock.DeviceLocal.AddHours(1));
        service.ScheduleLocalNotification(8, "Day 2", "Still waiting.", GameClock.DeviceLocal.AddHours(9));

        // The phone gives out its own ids, so the 7 passed when scheduling would not do here.
        MobileNotificationManager.Instance?.CancelNotificationInstant(Phone.Notifications[0].Id);

        Assert.Equal("Still waiting.", Assert.Single(Phone.Notifications).Text);
    }

    [Fact]
    public void A_reminder_that_comes_due_during_the_game_is_logged()
    {
        var service = Started();
        // Scheduling inside the answer makes sure that the permission has been settled first.
        service.RequestPermission(_ => service.ScheduleLocalNotification(
            7, "Day 2", "Wren is waiting.", GameClock.DeviceLocal.AddSeconds(5)));

        _game.Wait(7);

        Assert.Single(_game.Log, line => line.Text.StartsWith("Notification received : 1", StringComparison.Ordinal));
    }

    [Fact]
    public void Neither_journal_nor_log_shows_the_push_token_or_a_mail_address()
    {
        var push = new RealPushNotificationService();
        push.Initialize();
        Assert.Empty(push.Token);
        PluginHost.Simulated<SimulatedMessaging>().Push("""{"data":{"ostrel.day":"3","from":"ann@mail.invalid"}}""");

        // Both the token and the message arrive some time after the calls above, so the checks
        // have to wait for them.
        _game.StepUntil(() => push.Token.Length > 0 && _game.Errors.Count > 0);

        // The message is logged without its sender field, which holds the mail address.
        Assert.Equal("""CloudMessagingService :: OnMessageReceived ::{"ostrel.day":"3"}""", Assert.Single(_game.Errors).Text);
        Assert.Contains("answer JavaNativeProxy.TokenFetchSucceeded(<hidden>)", _game.Journal);
        Assert.DoesNotContain(
            _game.Journal.Concat(_game.Log.Select(line => line.Text)), line =>
                line.Contains(push.Token, StringComparison.Ordinal) || line.Contains('@'));
    }

    /// <summary>
    /// Needs a running scene, because the manager is looked up in it and the assertion fails if
    /// there is none.
    /// </summary>
    private RealLocalNotificationService Started()
    {
        var service = new RealLocalNotificationService(this, Assert.IsType<MobileNotificationManager>(MobileNotificationManager.Instance));
        service.Initialize();
        return service;
    }
}
