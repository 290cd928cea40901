using System.Globalization;
using System.Reflection;

namespace Engine.Hosting;

public enum DisplayMode
{
    /// <summary>No GL and no drawing, until somebody asks for a picture.</summary>
    None,

    /// <summary>Every frame is drawn, but not on any desktop.</summary>
    Offscreen,

    Window,
}

/// <summary>
/// Everything that one run is started with. The defaults are a test's: nothing on disk, no window, a clock moved by hand.
/// </summary>
public sealed record GameSetup
{
    public ProductInfo Product { get; init; } = new("Test", "Test", "com.example.test", "1.0.0");

    /// <summary>The scene to begin with, by name, address, or the path of a <see cref="LooseScene"/>. None: an empty one.</summary>
    public string? Scene { get; init; }

    /// <summary>None: 450 x 975, or less on a monitor that is too low for it.</summary>
    public (int Width, int Height)? Window { get; init; }

    public DisplayMode Display { get; init; }

    /// <summary>False: every frame lasts a sixtieth of a second, and begins only when no background work is running.</summary>
    public bool RealTime { get; init; }

    /// <summary>
    /// How long one piece of background work may keep a test's frame, or the end of the run, waiting before that is a fault.
    /// </summary>
    public TimeSpan BackgroundPatience { get; init; } = TimeSpan.FromSeconds(60);

    /// <inheritdoc cref="SessionOptions.DataFolder"/>
    public string? DataFolder { get; init; }

    /// <inheritdoc cref="SessionOptions.ProfileFolder"/>
    public string? ProfileFolder { get; init; }

    /// <inheritdoc cref="SessionOptions.Assemblies"/>
    public IReadOnlyList<Assembly> Assemblies { get; init; } = [];

    /// <inheritdoc cref="SessionOptions.Seed"/>
    public int? Seed { get; init; } = 1;

    /// <inheritdoc cref="SessionOptions.DeviceTime"/>
    public DateTimeOffset? DeviceTime { get; init; } = new DateTimeOffset(2027, 3, 1, 12, 0, 0, TimeSpan.Zero);

    public CultureInfo SystemLanguage { get; init; } = CultureInfo.GetCultureInfo("en-US");

    /// <summary>False: <see cref="Opener"/> only records.</summary>
    public bool OpensAddresses { get; init; }

    /// <summary>False: no request leaves loopback.</summary>
    public bool ReachesNetwork { get; init; }

    /// <summary>False: the screens of simulated SDKs wait for nobody. See <see cref="Plugins.PluginSwitches.WaitsForPlayer"/>.</summary>
    public bool HasPlayer { get; init; }

    public bool RunsStartStages { get; init; } = true;

    /// <summary>Gets every log line from the first on, on the writer's thread.</summary>
    public Action<LogLine>? LogSink { get; init; }

    /// <summary>
    /// Runs in the new session before the start stages: the place to provide services, mount assets and write preferences.
    /// </summary>
    public Action? Prepare { get; init; }

    /// <summary>Runs once, when the first loading screen no longer hurries.</summary>
    public Action? Loaded { get; init; }

    /// <summary>This setup with one more step behind those of <see cref="Prepare"/>.</summary>
    public GameSetup Then(Action prepare) => this with { Prepare = Prepare + prepare };
}
