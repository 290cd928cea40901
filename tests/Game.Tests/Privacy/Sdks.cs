using Engine.Plugins;
using Engine.Testing;
using Simulation;

namespace Game.Tests.Privacy;

/// <summary>The framework with all its simulated SDKs, and no game above it.</summary>
internal static class Sdks
{
    /// <param name="answers">Each like "CoreUsercentrics.showFirstLayerIfNeeded=refuse".</param>
    public static GameHarness Start(params string[] answers) =>
        GameHarness.Start((WholeGame.Setup with { Scene = null }).Then(() => Answer(answers)));

    public static void Answer(params string[] answers)
    {
        foreach (var parts in answers.Select(answer => answer.Split('=')))
        {
            PluginHost.FindSwitches(parts[0]).NextResult = parts[1];
        }
    }

    public static T Service<T>() where T : class =>
        Kestrum.Core.GetService<T>() ?? throw new InvalidOperationException($"No {typeof(T).Name}.");

    /// <summary>Errors that the framework otherwise only reports are thrown from here on, as a diagnostic patch can have it.</summary>
    public static void ThrowFrameworkErrors() =>
        Kestrum.Config.ConfigTools.ApplyPatch("""{"diagnostics":{"throwExceptions":"true"}}""", permanent: false);

    /// <summary>The methods that were called on this class, in order.</summary>
    public static List<string> CallsTo(this GameHarness game, string shortName) =>
        [.. game.Journal
            .Where(line => line.StartsWith(shortName + ".", StringComparison.Ordinal) && line.EndsWith(')'))
            .Select(line => line[(shortName.Length + 1)..])];
}
