/*
 * Lets a journey switch a web configurator experiment on or off for everyone, and check a
 * configuration value by its path. Starting and ending both come down to SetAudience, which acts
 * on the backend, while downloading the diff is a command of its own. DragThrough sends its
 * pointer events straight to the game, so other code can use it without a journey.
 */
using System.Numerics;
using Engine.Hosting;
using Engine.Inputs;
using Engine.Runtime;
using Engine.Testing;
using Engine.Testing.Journeys;
using Kestrum;
using Kestrum.WebConfigurator;
using Rig.Backend;
using Simulation.Backend;
using Simulation.RemoteConfig;

namespace Rig.RemoteConfig;

/// <summary>How journeys run the web configurator's experiments, and look at the configuration in force.</summary>
public static class ExperimentCommands
{
    /// <param name="corners">Such as "TL BR": top or bottom, left or right.</param>
    public static void DragThrough(GameHarness game, string corners)
    {
        var middle = Screen.Size / 2f;
        game.Send(InputEvent.PointerMove(middle), InputEvent.PointerDown(middle));
        // The row comes first, then the column: "TL" gives x 0.1 and y 0.9, so y grows upwards.
        // Corners are parted by exactly one space.
        foreach (var corner in corners.Split(' '))
        {
            game.Send(InputEvent.PointerMove(Screen.Size * new Vector2(corner[1] == 'L' ? 0.1f : 0.9f, corner[0] == 'B' ? 0.1f : 0.9f)));
            // Frames must pass here, or the next move would follow before the game had run with
            // the pointer in this corner.
            game.Step(2);
        }

        game.Send(InputEvent.PointerMove(middle), InputEvent.PointerUp(middle));
    }

    [JourneyCommand("drag through corners {text}")]
    private static void Drag(JourneyRun run, string corners) => DragThrough(run.Game, corners);

    [JourneyCommand("start experiment {name}")]
    private static void Start(JourneyRun run, string name) => SetAudience(run, name, Audience.Everyone);

    [JourneyCommand("end experiment {name}")]
    private static void End(JourneyRun run, string name) => SetAudience(run, name, Audience.Nobody);

    /// <summary>What the testers' panel does; a player's game asks once a start.</summary>
    [JourneyCommand("download the diff")]
    private static void Download(JourneyRun run) => run.Arrange(() => Core.GetService<WebConfiguratorService>()?.DownloadConfigDiff(null));

    /// <summary>
    /// A null ends the wait and a text says why it goes on. A missing property counts as null, so
    /// it does not match and is reported as "".
    /// </summary>
    [JourneyCommand("expect configuration {path} is {text}")]
    private static void Expect(JourneyRun run, string path, string text) =>
        run.Await(() => Core.Config.GetProperty(path)?.Value is var value && value == text ? null : $"{path} is \"{value}\".");

    private static void SetAudience(JourneyRun run, string name, Audience audience) => run.Arrange(() =>
    {
        try
        {
            // A LocalBackend in the session takes precedence over the game's own backend.
            new Configurator(Session.Find<LocalBackend>() ?? run.Game.Backend).SetAudience(name, audience);
        }
        catch (ArgumentException failure)
        {
            throw new HarnessException(failure.Message);
        }
    });
}
