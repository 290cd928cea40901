using Engine.Plugins;

namespace Engine.Testing.Journeys;

/// <summary>The simulated SDKs: their journal and their switches.</summary>
internal static class PluginCommands
{
    [JourneyCommand("expect journal {text}")]
    private static void Expect(JourneyRun run, string text) =>
        run.Await(() => Find(run, text) is null ? $"No journal line contains \"{text}\"." : null);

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

    [JourneyCommand("plugin {name} works")]
    private static void Mend(JourneyRun run, string name) => run.Arrange(() => Switches(name).Refuse = false);

    private static string? Find(JourneyRun run, string text) =>
        run.Game.Journal.FirstOrDefault(line => line.Contains(text, StringComparison.Ordinal));

    private static PluginSwitches Switches(string name) =>
        PluginHost.Has(name) ? PluginHost.SwitchesOf(name) : throw new HarnessException($"There is no plug-in class {name}.");
}
