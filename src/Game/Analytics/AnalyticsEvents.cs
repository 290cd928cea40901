namespace Game.Analytics;

// Stand-in
/// <summary>Its reports go to the log.</summary>
public sealed class AnalyticsEvents
{
    public static AnalyticsEvents instance => Session.State<AnalyticsEvents>();

    public void UniqueEvent(string eventName) => Reports.Note([eventName]);

    public void RuravUniqueEvent(string eventName) => Reports.Note([eventName]);

    public void RuravUniqueEventWithDay(int day, string eventName) => Reports.Note([day, eventName]);

    public void ResetEventCount() => Reports.Note([]);

    public void OnLevelStart() => Reports.Note([]);

    public void OnLevelEndSuccess(int day) => Reports.Note([day]);

    public void OnLevelEndFail(int day) => Reports.Note([day]);
}
