using Engine.Hosting;
using Engine.Runtime;
using Engine.Testing;
using Kestrum;
using Kestrum.Config;
using Kestrum.Data.Config;
using Kestrum.Logging;
using Kestrum.Metadata;
using Kestrum.Utility;
using Kestrum.Vantry;

namespace Framework.Tests;

/// <summary>
/// Starts the framework's core alone, on a configuration given as text. The modules' services need their SDKs, so they start only
/// when a test names them; with the simulated SDKs they are tested among the game's tests.
/// </summary>
internal static class FrameworkRun
{
    /// <summary>A configuration that lets every line through, and reports errors instead of throwing them.</summary>
    public const string Talkative =
        """ "logger":{"releaseBuildFilterSettings":{"typeFilter":7}},"diagnostics":{"throwExceptions":false} """;

    private static readonly Type[] CoreServices =
    [
        typeof(IActivityService), typeof(IApplicationMetadataService), typeof(IFramewrightHostService), typeof(IInputService),
        typeof(ILoggerConfiguratorService),
    ];

    /// <param name="nodes">The inside of the configuration's object.</param>
    /// <param name="types">Discovered behind the framework's own.</param>
    public static GameHarness Start(string nodes = Talkative, params Type[] types) => GameHarness.Start(Setup(nodes, types));

    public static GameSetup Setup(string nodes = Talkative, params Type[] types) => new()
    {
        Assemblies = [typeof(Core).Assembly, typeof(FrameworkRun).Assembly],
        DataFolder = Package($"{{{nodes}}}"),
        Prepare = () =>
        {
            Session.State<DiscoveredTypes>().Remove(IsServiceOfModule);
            Array.ForEach(types, Session.State<DiscoveredTypes>().Add);
        },
    };

    /// <summary>What follows the beginning in each line that has it.</summary>
    public static List<string> Lines(this GameHarness game, string beginning) =>
        [.. game.Log
            .Where(line => line.Text.StartsWith(beginning, StringComparison.Ordinal))
            .Select(line => line.Text[beginning.Length..])];

    private static bool IsServiceOfModule(Type type) =>
        !type.IsAbstract && type.IsAssignableTo(typeof(ICoreService)) && !Array.Exists(CoreServices, type.IsAssignableTo);

    /// <summary>A data folder with this configuration, beside the test's own files.</summary>
    private static string Package(string config)
    {
        var hash = ConfigTools.GetChecksum(config);
        var folder = Path.Combine(AppContext.BaseDirectory, "packages", hash);
        Directory.CreateDirectory(Path.Combine(folder, "Core"));
        Publish(Path.Combine(folder, ConfigTools.RelativeConfigPath), config);
        Publish(Path.Combine(folder, ConfigHash.ResourcePath), hash);
        return folder;
    }

    // Whole or not at all: tests in other processes read the same files, and list their folder.
    private static void Publish(string path, string text)
    {
        var draft = Path.Combine(AppContext.BaseDirectory, "packages", $"{Guid.NewGuid():N}.draft");
        File.WriteAllText(draft, text);
        File.Move(draft, path, overwrite: true);
    }
}
