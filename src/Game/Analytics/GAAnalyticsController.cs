using Game.Character.SetUp;
using Game.Shell;

namespace Game.Analytics;

// Stand-in
/// <summary>Its reports go to the log.</summary>
public sealed class GAAnalyticsController : App.IAppController, Kestrum.Notifications.IGameAnalyticsAnalyticsController
{
    public bool IsInitialized { get; private set; }

    public Task Init(CancellationToken token)
    {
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
