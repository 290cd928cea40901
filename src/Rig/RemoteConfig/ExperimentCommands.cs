using Engine.Runtime;
using Engine.Testing;
using Engine.Testing.Journeys;
using Kestrum;
using Kestrum.WebConfigurator;
using Rig.Backend;
using Simulation.RemoteConfig;

namespace Rig.RemoteConfig;

/// <summary>How journeys run the web configurator's experiments, and look at the configuration in force.</summary>
internal static class ExperimentCommands
{
    [JourneyCommand("start experiment {name}")]
    private static void Start(JourneyRun run, string name) => SetAudience(run, name, Audience.Everyone);

    [JourneyCommand("end experiment {name}")]
    private static void End(JourneyRun run, string name) => SetAudience(run, name, Audience.Nobody);

    /// <summary>What the testers' panel does; a player's game asks once a start.</summary>
    [JourneyCommand("download the diff")]
    private static void Download(JourneyRun run) => run.Arrange(() => Core.GetService<WebConfiguratorService>()?.DownloadConfigDiff(null));

    [JourneyCommand("expect configuration {path} is {text}")]
    private static void Expect(JourneyRun run, string path, string text) =>
        run.Await(() => Core.Config.GetProperty(path)?.Value is var value && value == text ? null : $"{path} is \"{value}\".");

    private static void SetAudience(JourneyRun run, string name, Audience audience) => run.Arrange(() =>
    {
        try
        {
            new Configurator(Session.Find<Simulation.Backend.LocalBackend>() ?? run.Game.Backend).SetAudience(name, audience);
        }
        catch (ArgumentException failure)
        {
            throw new HarnessException(failure.Message);
        }
    });
}
