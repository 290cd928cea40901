using Engine.Hosting;
using Engine.Storage;

namespace Kestrum.Vantry;

/// <summary>The application's folders, noted before the core starts. Any thread may read them; they are empty until then.</summary>
public static class Application
{
    public const bool ApplicationIsPlaying = true;
    public const bool IsDevelopmentBuild = false;

    /// <summary>No window is shown.</summary>
    public static bool IsBatchMode { get => Cached.IsBatchMode; set => Cached.IsBatchMode = value; }

    public static string DataPath { get => Cached.Data; set => Cached.Data = value; }

    public static string PersistentDataPath { get => Cached.Persistent; set => Cached.Persistent = value; }

    public static string TemporaryCachePath { get => Cached.Cache; set => Cached.Cache = value; }

    public static string StreamingAssetsPath { get => Cached.Streaming; set => Cached.Streaming = value; }

    private static Values Cached => Session.State<Values>();

    /// <summary>Before all other hooks, since anyone's first log line loads the configuration with its stored patch.</summary>
    [RunAtStart(StartStage.Reset, order: int.MinValue)]
    public static void CacheRuntimeValues()
    {
        DataPath = StreamingAssetsPath = Files.Data ?? "";
        PersistentDataPath = Files.Persistent;
        TemporaryCachePath = Files.Cache;
        IsBatchMode = Session.Find<GameSetup>()?.Display != DisplayMode.Window;
    }

    private sealed class Values
    {
        public bool IsBatchMode;
        public string Data = "";
        public string Persistent = "";
        public string Cache = "";
        public string Streaming = "";
    }
}
