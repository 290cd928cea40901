namespace Game.Analytics;

// Stand-in
/// <summary>Its reports go to the log.</summary>
public static class FirebaseEventClass
{
    public static void GameFlowFirebaseEvent(string stepName) => Reports.Note([stepName]);
}
