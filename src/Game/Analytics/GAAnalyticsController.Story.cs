/*
 * Reports how a player moves through stories, days and choices. Most events pass through Log or
 * LogAndForward for the general parameters, while choices and markers also send a colon-separated
 * design event. ChapterStart must come before ChapterComplete on the same controller, because the
 * time spent is measured from the field it sets.
 */
using Game.DayPlay.Chat;
using static Game.Analytics.EventTexts;

namespace Game.Analytics;

// Stories, days and choices.
public sealed partial class GAAnalyticsController
{
    /// <summary>Real seconds since the launch.</summary>
    private double _chapterStartTime;

    public void ChapterStart(string ruravName, int day, int skipTokens, int gems)
    {
        // Every start overwrites the time, so a day that is started again is measured from its
        // latest start.
        _chapterStartTime = GameClock.RealNow;
        LogAndForward("chapter_start", new() { ["is_replay"] = Flag(IsChapterReplay(day)) });
    }

    /// <summary>
    /// The time is rounded to whole seconds, so 90.6 is reported as 91. With no start before it,
    /// the field is still 0 and the result is the time since launch.
    /// </summary>
    public void ChapterComplete(string ruravName, int day) => LogAndForward("chapter_complete", new()
    {
        ["time_spent_sec"] = (int)Math.Round(GameClock.RealNow - _chapterStartTime),
        ["is_replay"] = Flag(IsChapterReplay(day)),
    });

    public void RuravStart(string ruravName) => LogAndForward("rurav_started", []);

    public void RuravEnd(string ruravName) => LogAndForward("rurav_completed", []);

    public void RuravSelected_FirebaseEvent(string ruravName, string entrySource, bool isReplay, int chapterResumed)
    {
        var own = new EventParameters { ["entry_source"] = entrySource, ["is_replay"] = Flag(isReplay) };
        if (isReplay)
        {
            own["chapter_resumed"] = Level(chapterResumed);
        }

        Log("rurav_selected", own);
    }

    public void RuravPlay_FirebaseEvent(string trigger, string fromRuravName, string toRuravName, int fromDay)
    {
        // These parameters go to Firebase as they are, without the general ones, and listeners
        // aren't told.
        var parameters = new EventParameters
        {
            ["trigger"] = trigger.ToLowerInvariant(),
            ["from_rurav_id"] = fromRuravName.ToLowerInvariant(),
            ["to_rurav_id"] = toRuravName.ToLowerInvariant(),
            ["from_chapter"] = Level(fromDay),
        };
        Firebase?.LogEvent("rurav_play", parameters);
        EngineLog.Info($"Firebase event rurav_play: Parameters:\n{string.Join('\n', parameters.Describe(": "))}\n");
    }

    public void ChoicesSelectedEvent_Firebase(
        string ruravName, int day, string choiceGroup, string choiceIndex, string currency, int amount)
    {
        // Reporting a choice also changes state outside analytics: the paid-choice flag is lowered
        // here, whatever the choice cost.
        TextGameUIController.isPaidChoice = false;
        Log("choices_selected", new()
        {
            ["choice_index"] = choiceGroup,
            ["selected_option"] = choiceIndex,
            ["currency_type"] = currency,
            ["amount"] = amount,
        });
        TriggerNewDesignEvent($"rurav:{ruravName}:{Level(day)}:choicesgroup_{choiceGroup}_selectedindex_{choiceIndex}");
    }

    public void ChoicesStart_FirebaseEvent(string ruravName, int day, string marker) => LogMarker("choice_start", ruravName, day, marker);

    public void ChoicesEnd_FirebaseEvent(string ruravName, int day, string marker) => LogMarker("choice_end", ruravName, day, marker);

    public void CharacterSelection(string bodyType)
    {
        LogBare(bodyType, "Firebase event character selection :" + bodyType);
        TriggerNewDesignEvent(bodyType);
    }

    /// <summary>
    /// The event name serves three times: "choice_start" with marker "2" on day 7 gives the
    /// parameter "choice_start_index" and a design path ending in "level_007:choice_start_2".
    /// </summary>
    private void LogMarker(string eventName, string ruravName, int day, string marker)
    {
        Log(eventName, new() { [eventName + "_index"] = marker });
        TriggerNewDesignEvent($"rurav:{ruravName}:{Level(day)}:{eventName}_{marker}");
    }
}
