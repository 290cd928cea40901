/*
 * Turns moments of the companion chat into analytics events. Each public method gives its event
 * name and own values to Log, which puts the story and chapter first, hands the set to Firebase
 * and writes the same set to the log. Only the message event depends on a remote value, read
 * afresh on each call, and only it also goes out as a design event.
 */
using Game.Base.Saves;
using Game.Shell;
using Game.Shell.RemoteConfig;

namespace Game.Analytics;

/// <summary>The chat companion's events. They carry no general parameters, and their times show only in the log.</summary>
public sealed class RivirChatBotEvent
{
    /// <summary>
    /// After trimming, "true" in any case or "1" switches the event on; "0", "yes" or an empty
    /// value leaves it off, and so does a missing app or controller.
    /// </summary>
    private const string MessageEventKey = "chatbot_message_event_enabled";

    /// <summary>The event holds what the player has written, so it is off unless a remote value switches it on.</summary>
    public static bool IsMessageSentEventEnabled() =>
        App.GetInstance()?.FindController<RemoteConfigController>()?.GetConfig(MessageEventKey).Trim() is { } value
        && (bool.TryParse(value, out var isOn) ? isOn : value == "1");

    public void ChatBotMessageSent(Rurav rurav, int day, int remaining, string question)
    {
        // Checked before anything is built, so that while the event is off the question reaches
        // neither Firebase nor the log.
        if (!IsMessageSentEventEnabled())
        {
            EngineLog.Info($"chatbot_message_sent is skipped: {MessageEventKey} is off.");
            return;
        }

        Log("chatbot_message_sent", rurav, day, ("question", question), ("remaining", remaining));
        // The design event has no parameters: story and chapter are part of its name, which for
        // day 3 ends in "chapter:3".
        GameAnalyticsController.Miscellaneous.NewDesignEvent(Invariant($"chatbot_message_sent:{EventTexts.Story(rurav)}: chapter:{day}"));
    }

    public void ChatBot_SkipCoolDownTimer_BingPass(Rurav rurav, int day, int amount, int messagesGranted, int timesSpent) => Log(
        "chatbot_cooldown_timer_skip_token",
        rurav,
        day,
        ("messages_granted", messagesGranted),
        ("bing_spent", amount),
        ("how_many_time_spent", timesSpent));

    public void ChatBot_SkipCoolDownTimer_RV(Rurav rurav, int day, int reduction, int timesReduced, int messagesGranted) =>
        Log("chatbot_cooldown_timer_skip_rv", rurav, day, ("reduce_rv_time", reduction), ("how_many_time_spent", timesReduced));

    public void ChatBot_CoolDown_Start(Rurav rurav, int day, DateTime start) =>
        Log("chatbot_cooldown_start", rurav, day, ("cool_down_start", start));

    public void ChatBot_CoolDown_Complete(Rurav rurav, int day, DateTime completion, int messagesGranted) =>
        Log("chatbot_cooldown_complete", rurav, day, ("messages_granted", messagesGranted), ("cool_down_complete", completion));

    public void Chat_bot_Open(Rurav rurav, int day, DateTime opened, int openCount) =>
        Log("chatbot_open", rurav, day, ("bot_open_time", opened), ("how_many_time_open", openCount));

    public void Chat_bot_Close(Rurav rurav, int day, DateTime closed, int minutes) =>
        Log("chatbot_close", rurav, day, ("bot_close_time", closed), ("session_time_in_minute", minutes));

    private static void Log(string eventName, Rurav rurav, int day, params ReadOnlySpan<(string Key, object Value)> own)
    {
        var parameters = new EventParameters { ["rurav_id"] = EventTexts.Story(rurav), ["chapter"] = day };
        foreach (var (key, value) in own)
        {
            // Own keys must differ from rurav_id and chapter, which are set through the same
            // indexer.
            parameters[key] = value;
        }

        // Without a Firebase controller only the sending is skipped; the log line below is still
        // written.
        GAAnalyticsController.Firebase?.LogEvent(eventName, parameters);
        EngineLog.Info($"Firebase Event {eventName} : {string.Join(", ", parameters.Describe(":"))}");
    }
}
