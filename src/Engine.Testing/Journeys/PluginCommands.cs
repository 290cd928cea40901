/*
 * Carries out journey lines that check the game's journal or change how a simulated plugin
 * behaves. Both checks search the journal through Find: one polls until a line turns up, the other
 * looks once. A command that names a plugin looks it up through Switches, inside the action that
 * it hands to Arrange.
 */
using Engine.Plugins;

namespace Engine.Testing.Journeys;

/// <summary>The simulated SDKs: their journal and their switches.</summary>
internal static class PluginCommands
{
    [JourneyCommand("expect journal {text}")]
    private static void Expect(JourneyRun run, string text) =>
        run.Await(() => Find(run, text) is null ? $"No journal line contains \"{text}\"." : null);

    /// <summary>
    /// Looks once, after a single step, so a line that comes later goes unnoticed, while a match
    /// already in the journal fails at once.
    /// </summary>
    [JourneyCommand("expect no journal {text}")]
    private static void ExpectNot(JourneyRun run, string text)
    {
        run.Game.Step();
        if (Find(run, text) is { } line)
        {
            throw new HarnessException($"The journal says: {line}");
        }
    }

    [JourneyCommand("plugin {name} answers {result}")]
    private static void SetResult(JourneyRun run, string name, string result) => run.Arrange(() => Switches(name).NextResult = result);

    [JourneyCommand("plugin {name} delays {seconds}")]
    private static void SetDelay(JourneyRun run, string name, double seconds) => run.Arrange(() => Switches(name).Delay = seconds);

    [JourneyCommand("plugin {name} refuses")]
    private static void Refuse(JourneyRun run, string name) => run.Arrange(() => Switches(name).Refuse = true);

    [JourneyCommand("plugin {name} is silent")]
    private static void Silence(JourneyRun run, string name) => run.Arrange(() => Switches(name).IsSilent = true);

    /// <summary>
    /// Clears only the refusal and the silence; a chosen result, a delay or waiting for the player
    /// stays as it was set.
    /// </summary>
    [JourneyCommand("plugin {name} works")]
    private static void Mend(JourneyRun run, string name) => run.Arrange(() =>
    {
        Switches(name).Refuse = false;
        Switches(name).IsSilent = false;
    });

    [JourneyCommand("plugin {name} waits for the player")]
    private static void WaitForPlayer(JourneyRun run, string name) => run.Arrange(() => Switches(name).WaitsForPlayer = true);

    /// <summary>
    /// Changes the run's setup through Configure, not the switches of any one plugin.
    /// </summary>
    [JourneyCommand("plugins wait for the player")]
    private static void AllWaitForPlayer(JourneyRun run) => run.Configure(setup => setup with { HasPlayer = true });

    /// <summary>
    /// Gives the first line that contains the text, case included, or null.
    /// </summary>
    private static string? Find(JourneyRun run, string text) =>
        run.Game.Journal.FirstOrDefault(line => line.Contains(text, StringComparison.Ordinal));

    /// <summary>
    /// Rethrows an unknown plugin as a harness failure, keeping only its message.
    /// </summary>
    private static PluginSwitches Switches(string name)
    {
        try
        {
            return PluginHost.FindSwitches(name);
        }
        catch (PluginException failure)
        {
            throw new HarnessException(failure.Message);
        }
    }
}
