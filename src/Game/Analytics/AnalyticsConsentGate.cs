namespace Game.Analytics;

// Stand-in
/// <summary>No event is submitted, whatever the consent.</summary>
public static class AnalyticsConsentGate
{
    public static void Follow() => Reports.Note([]);
}
