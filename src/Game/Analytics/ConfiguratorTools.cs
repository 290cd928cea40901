using Kestrum;
using Kestrum.WebConfigurator;

namespace Game.Analytics;

/// <summary>Arms the web configurator's tools for testers. Each stays asleep until its remote switch is on.</summary>
internal static class ConfiguratorTools
{
    // Before the framework starts, so that these hear of the start ahead of the handler that asks for the diff.
    [RunAtStart(StartStage.Framework)]
    private static void Arm()
    {
        var delays = new DiffDownloadDurationTestHandler();
        Core.InitializationSucceeded += () => Core.GetService<WebConfiguratorService>()?.Sending += delays.TrySendDiffDownloadReport;
        new UploadConfig().Initialize();
    }
}
