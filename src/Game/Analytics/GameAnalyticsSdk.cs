namespace Game.Analytics;

/// <summary>The game-analytics SDK's object in the boot scene. The boot starts it once the framework runs.</summary>
public sealed class GameAnalyticsSdk : Component
{
    public static bool InitializationCalled => GameAnalytics.InitializationCalled;

    public void Initialize() => GameAnalyticsController.Setup();
}
