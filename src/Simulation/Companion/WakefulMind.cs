namespace Simulation.Companion;

/// <summary>Her mind from the first question to the end of a conversation: it takes a third of the game's memory. Any thread.</summary>
internal sealed class WakefulMind(Func<Mind?> wake)
{
    private volatile Lazy<Mind?> _mind = new(wake);

    public Mind? Value => _mind.Value;

    /// <summary>Whoever is thinking still finishes.</summary>
    public void Rest() => _mind = new(wake);
}
