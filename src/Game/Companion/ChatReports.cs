/*
 * Passes the chat's events to the analytics controller, with the current story and day added to
 * each. The event object is looked up anew for every report. If the app, the controller or the
 * object is missing, the report is dropped without an error and its arguments aren't even
 * evaluated.
 */
using System.Text.RegularExpressions;
using Game.Analytics;
using Game.Base.Saves;
using Game.Companion.Gate;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.Companion;

/// <summary>The chat's analytics events, with the story and the day filled in.</summary>
internal static partial class ChatReports
{
    private static RivirChatBotEvent? Events => App.GetInstance()?.FindController<GAAnalyticsController>()?.rivirChatBotEvent;

    private static Rurav Story => GAAnalyticsController.CurrentRurav;

    private static int Day => ChatBotUIHandler.CurrentDay;

    public static void Opened(DateTime time, int count) => Events?.Chat_bot_Open(Story, Day, time, count);

    /// <summary>
    /// Both times are by the device's clock, so the opening time must be too. Minutes are cut, not
    /// rounded: 119 seconds count as 1.
    /// </summary>
    public static void Closed(DateTime opened) =>
        Events?.Chat_bot_Close(Story, Day, GameClock.DeviceLocal, (int)(GameClock.DeviceLocal - opened).TotalMinutes);

    /// <summary>
    /// The running level's day goes before the gate's. Markup is taken out of the text:
    /// "&lt;b&gt;hi&lt;/b&gt;" is reported as "hi".
    /// </summary>
    public static void Sent(string message) => Events?.ChatBotMessageSent(
        Story, LevelManager.Instance?.CurrentDay() ?? Day, AumiGameBridge.MessagesRemaining(), Tags().Replace(message, ""));

    public static void CoolDownStarted() => Events?.ChatBot_CoolDown_Start(Story, Day, GameClock.DeviceLocal);

    public static void Refilled(int messages) => Events?.ChatBot_CoolDown_Complete(Story, Day, GameClock.DeviceLocal, messages);

    public static void Skipped(int price, int messages, int skips) =>
        Events?.ChatBot_SkipCoolDownTimer_BingPass(Story, Day, price, messages, skips);

    public static void Shortened(int minutes, int skips, int messages) =>
        Events?.ChatBot_SkipCoolDownTimer_RV(Story, Day, minutes, skips, messages);

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}
