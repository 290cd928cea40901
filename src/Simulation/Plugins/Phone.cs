using Engine.Runtime;

namespace Simulation.Plugins;

/// <summary>The device that the simulated SDKs believe they run on.</summary>
public static class Phone
{
    private const string Identifiers = "identifiers";

    /// <summary>What they keep over a restart, apart from the game's own preferences and files.</summary>
    public static Shelf Memory => Session.State<State>().Memory;

    /// <summary>A random identifier that is made when it is first asked for, and stays.</summary>
    public static string IdOf(string purpose) => Memory.Read<Dictionary<string, string>>(Identifiers)?.GetValueOrDefault(purpose)
        ?? Memory.Change<Dictionary<string, string>>(Identifiers, ids => ids.TryAdd(purpose, Guid.NewGuid().ToString()))[purpose];

    private sealed class State
    {
        public Shelf Memory { get; } = new("phone");
    }
}
