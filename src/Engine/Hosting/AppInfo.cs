using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Engine.Hosting;

/// <summary>What the product calls itself. The start-up hands it over in <see cref="GameSetup.Product"/>.</summary>
public sealed record ProductInfo(string Name, string Company, string PackageId, string Version)
{
    /// <summary>The package name of the store that installed the game, if one did.</summary>
    public string? Installer { get; init; }
}

/// <summary>Facts about the product, this installation and the device. Any thread.</summary>
public static class AppInfo
{
    public static string Product => Setup.Product.Name;

    public static string Company => Setup.Product.Company;

    public static string Version => Setup.Product.Version;

    public static string EngineVersion => typeof(AppInfo).Assembly.GetName().Version?.ToString(3) ?? "";

    public static string PackageId => Setup.Product.PackageId;

    public static string? Installer => Setup.Product.Installer;

    /// <summary>When this profile was first used, in UTC.</summary>
    public static DateTime InstallTime => Session.State<Installation>().Time;

    /// <summary>32 hex digits, made by chance for each profile: it tells nothing about the machine.</summary>
    public static string DeviceId => Session.State<Installation>().DeviceId;

    public static string DeviceModel => $"Desktop ({RuntimeInformation.OSArchitecture})";

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public static int ProcessorCount => Environment.ProcessorCount;

    public static string GraphicsName => GraphicsDevice.Current?.Renderer ?? "None";

    public static string GraphicsVersion => GraphicsDevice.Current?.Version ?? "None";

    /// <summary>The player's language and region; the invariant culture, whose name is empty, when the system names none.</summary>
    public static CultureInfo SystemLanguage => Setup.SystemLanguage;

    /// <summary>None without a profile folder.</summary>
    public static string? LogPath => Session.Find<LogFile>()?.Path;

    /// <summary>A build for development: one compiled for debugging, or one that a tester has made so for this run.</summary>
    public static bool IsDebugBuild { get => Session.State<Build>().IsDebug; set => Session.State<Build>().IsDebug = value; }

    private static GameSetup Setup => Session.State<GameSetup>();

    private sealed class Build
    {
        public bool IsDebug { get; set; } =
            typeof(AppInfo).Assembly.GetCustomAttribute<AssemblyConfigurationAttribute>()?.Configuration == "Debug";
    }
}
