using Engine.Runtime;
using Engine.Serialisation;
using Simulation.Pages.Reading;

namespace Simulation.Pages.Viewing;

/// <summary>What the game asks the plug-in to show: an HTML file, and its content map as JSON.</summary>
internal sealed record PageRequest(string AdId, string? Path, string ContentMap)
{
    /// <summary>None, with a warning, when the page can't be shown.</summary>
    public Task<PageNode?> ReadAsync() => BackgroundWork.Run(() =>
    {
        try
        {
            return PageReader.Read(Path ?? "", Json.Read<Dictionary<string, string>>(ContentMap) ?? []);
        }
        catch (Exception failure) when (failure is PageException or System.Text.Json.JsonException)
        {
            EngineLog.Warning($"The page {System.IO.Path.GetFileName(Path)} is not shown. {failure.Message}");
            return null;
        }
    });
}
