/*
 * Turns the game's analytics calls into log lines, which all pass through Reports.Note. The
 * classes differ in how callers reach them: one is an app controller, two come from the session
 * and the others are static. A method hands over its values in order and the compiler adds the
 * method's name, so renaming a method also changes its log line.
 */
using System.Runtime.CompilerServices;

namespace Game.StandIns;

/// <summary>Nothing is sent anywhere: each report becomes one log line, with its operation and arguments.</summary>
internal static class Reports
{
    /// <summary>
    /// The operation is the calling member's name, filled in at compile time: ChapterComplete("X",
    /// 3) logs "[Analytics] ChapterComplete(X, 3)". The class is not named, and a null argument
    /// leaves an empty place. Callers wrap their values in brackets because a params array could
    /// not stand before the optional name.
    /// </summary>
    public static void Note(object?[] arguments, [CallerMemberName] string operation = "") =>
        EngineLog.Info($"[Analytics] {operation}({string.Join(", ", arguments)})");
}

public sealed class GAAnalyticsController : App.IAppController, Kestrum.Notifications.IGameAnalyticsAnalyticsController
{
    public bool IsInitialized { get; private set; }

    public Task Init(CancellationToken token)
    {
        // A cancelled token throws here, straight at the caller and not through the task, and
        // IsInitialized stays false.
        token.ThrowIfCancellationRequested();
        IsInitialized = true;
        return Task.CompletedTask;
    }

    public void TriggerNewDesignEvent(string eventText) => Reports.Note([eventText]);

    public void CharacterSelection(string bodyType) => Reports.Note([bodyType]);

    public void RuravStart(string ruravName) => Reports.Note([ruravName]);

    public void RuravEnd(string ruravName) => Reports.Note([ruravName]);

    public void ChapterStart(string ruravName, int day, int skipTokens, int gems) => Reports.Note([ruravName, day, skipTokens, gems]);

    public void ChapterComplete(string ruravName, int day) => Reports.Note([ruravName, day]);

    public void AppsFlyerEvent(int day) => Reports.Note([day]);

    public void RuravPlay_FirebaseEvent(string trigger, string fromRuravName, string toRuravName, int fromDay) =>
        Reports.Note([trigger, fromRuravName, toRuravName, fromDay]);

    public void RuravSelected_FirebaseEvent(string ruravName, string entrySource, bool isReplay, int chapterResumed) =>
        Reports.Note([ruravName, entrySource, isReplay, chapterResumed]);
}

public static class GameAnalyticsController
{
    /// <summary>
    /// Asked of GameAnalyticsSdk at each use, not kept. Setup reads it too, for its log line.
    /// </summary>
    public static AppStateType AppState => GameAnalyticsSdk.LaunchKind;

    /// <summary>Any first use starts the SDK.</summary>
    public static void Setup() => Reports.Note([AppState]);

    public static void SetCustomDimension(int number, string value) => Reports.Note([number, value]);

    public static class Miscellaneous
    {
        public static void NewDesignEvent(string eventName) => Reports.Note([eventName]);
    }
}

public sealed class AnalyticsEvents
{
    public static AnalyticsEvents instance => Session.State<AnalyticsEvents>();

    /// <summary>
    /// No repeat is held back here or in the methods below: the same name sent twice gives two log
    /// lines.
    /// </summary>
    public void UniqueEvent(string eventName) => Reports.Note([eventName]);

    public void RuravUniqueEvent(string eventName) => Reports.Note([eventName]);

    public void RuravUniqueEventWithDay(int day, string eventName) => Reports.Note([day, eventName]);

    public void ResetEventCount() => Reports.Note([]);

    public void OnLevelStart() => Reports.Note([]);

    public void OnLevelEndSuccess(int day) => Reports.Note([day]);

    public void OnLevelEndFail(int day) => Reports.Note([day]);
}

public static class MvnUAEvents
{
    public static void OnPremiumChoice() => Reports.Note([]);

    public static void OnDiamondsSpent(int amount) => Reports.Note([amount]);

    /// <summary>
    /// The rurav appears in the log as whatever its ToString gives.
    /// </summary>
    public static void OnDayStarted(Rurav rurav, int day) => Reports.Note([rurav, day]);

    public static void OnDayCompleted(Rurav rurav, int day, bool ruravEnded) => Reports.Note([rurav, day, ruravEnded]);
}

public static class FirebaseEventClass
{
    public static void GameFlowFirebaseEvent(string stepName) => Reports.Note([stepName]);
}

public sealed class ChoiceFieldEventDispatcher
{
    public static ChoiceFieldEventDispatcher Instance => Session.State<ChoiceFieldEventDispatcher>();

    public void OnConversationLine(DialogueLine line)
    {
        // A line without the choice field is passed over and leaves no log line.
        if (line.Entry.Fields.Find(EntryFields.ChoiceIndex) is { } index)
        {
            // The operation is given by hand, or the log would say OnConversationLine. Currency
            // name and amount are read from TextGameUIController at this moment, so they must be
            // set before the line is reported.
            Reports.Note([index.Value, TextGameUIController.currencyName, TextGameUIController.currencyAmount], "ChoiceSelected");
        }
    }
}
