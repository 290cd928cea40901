using Game.Analytics;
using Game.Base.Saves;
using Game.Shell;

namespace Game.Economy.Ads;

/// <summary>What analytics hear of the ads that the game shows.</summary>
internal static class AdReports
{
    /// <summary>None until the boot has made it.</summary>
    public static GAAnalyticsController? Analytics => App.GetInstance()?.FindController<GAAnalyticsController>();

    private static string Story => RuravPlayerPrefs.SelectedRurav.ToString().ToLowerInvariant();

    private static int Day => RuravPlayerPrefs.CurrentDay;

    private static int VideosLeft => RVCountManager.IsEnabled ? RVCountManager.RemainingRVs : 0;

    /// <summary>Counts the video against the limit, and gives the session as it is then.</summary>
    public static (string Id, int Left) CountAndLogRVShown(string placement)
    {
        RVCountManager.RecordRVShown(out var sessionStarted, out var limitReached);
        var session = RVCountManager.SessionId;
        if (sessionStarted)
        {
            Analytics?.RvSessionStart_FirebaseEvent(session);
        }

        LogRVShowEvent(placement);
        if (limitReached)
        {
            Analytics?.RvSessionLimitReached_FirebaseEvent(session);
        }

        return (session, VideosLeft);
    }

    /// <summary>Without a session, the present one is reported.</summary>
    public static void LogRVCompletedEvent(string placement, string? sessionId = null, int videosLeft = 0)
    {
        var (session, left) = string.IsNullOrEmpty(sessionId) ? (RVCountManager.SessionId, VideosLeft) : (sessionId, videosLeft);
        Analytics?.RVCompleted_FirebaseEvent(Story, Day, placement, session, left);
    }

    /// <summary>For the day that has just ended; the counter has moved on by now.</summary>
    public static void LogISEvent(string placement)
    {
        GameAnalyticsController.Miscellaneous.NewDesignEvent("interstitial:" + placement);
        Analytics?.ShowISEvent(Story, Day - 1, placement);
    }

    private static void LogRVShowEvent(string placement)
    {
        GameAnalyticsController.Miscellaneous.NewDesignEvent("rv:" + placement);
        Analytics?.ShowRVEvent(Story, Day, placement, RVCountManager.SessionId, RVCountManager.ShownCount);
    }
}
