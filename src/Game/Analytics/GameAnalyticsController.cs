namespace Game.Analytics;

// Stand-in
/// <summary>Its reports go to the log.</summary>
public static class GameAnalyticsController
{
    public static AppStateType AppState => GameAnalyticsSdk.LaunchKind;

    /// <summary>Any first use starts the SDK.</summary>
    public static void Setup() => Reports.Note([AppState]);

    public static void SetCustomDimension(int number, string value) => Reports.Note([number, value]);

    public static class Miscellaneous
    {
        public static void NewDesignEvent(string eventName) => Reports.Note([eventName]);
    }
}
