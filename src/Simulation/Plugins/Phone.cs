using Engine.Runtime;

namespace Simulation.Plugins;

/// <summary>The device that the simulated SDKs believe they run on.</summary>
public static class Phone
{
    /// <summary>What they keep over a restart, apart from the game's own preferences and files.</summary>
    public static Shelf Memory => Session.State<State>().Memory;

    private sealed class State
    {
        public Shelf Memory { get; } = new("phone");
    }
}
