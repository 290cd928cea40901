namespace Game.Analytics;

// Stand-in
/// <summary>The analytics SDK's object in the boot scene. It sends nothing, and only knows which kind of launch this is.</summary>
public sealed class GameAnalyticsSdk : Component
{
    private const string LastVersionKey = "GA_LAST_VERSION";

    public static bool InitializationCalled => Session.Find<Launch>() is not null;

    internal static AppStateType LaunchKind => Session.State<Launch>().Kind;

    public void Initialize() => GameAnalyticsController.Setup();

    private sealed class Launch
    {
        public Launch()
        {
            var last = Preferences.GetString(LastVersionKey);
            Kind = last is "" ? AppStateType.First_Open : last == AppInfo.Version ? AppStateType.Normal_Open : AppStateType.Version_Update;
            Preferences.SetString(LastVersionKey, AppInfo.Version);
        }

        public AppStateType Kind { get; }
    }
}

public enum AppStateType
{
    Normal_Open = 0,
    First_Open = 1,
    Version_Update = 2,
}
