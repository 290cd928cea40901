using Engine.Plugins;
using Game.Analytics;

namespace Simulation.Analytics;

/// <summary>
/// The game-analytics SDK. It records only while submission is on. Its events are many, so each is one line of the journal.
/// </summary>
[PluginClass(GameAnalytics.ClassName)]
public sealed class SimulatedGameAnalytics : Plugin
{
    private bool _isStarted;
    private bool _submits = true;

    public Recorder Recorder { get; } = new("GameAnalytics");

    public void Initialize()
    {
        _isStarted = true;
        Recorder.IsOpen = _submits;
    }

    /// <summary>On unless the game says otherwise, as with the real kind.</summary>
    public void SetEnabledEventSubmission(bool enabled)
    {
        _submits = enabled;
        Recorder.IsOpen = _isStarted && enabled;
    }

    [Quiet]
    public void AddDesignEvent(string path) => Recorder.Take($"design {path}");

    [Quiet]
    public void AddProgressionEvent(string status, string first, string? second) =>
        Recorder.Take($"progression {status} {first} {second}".TrimEnd());

    [Quiet]
    public void SetCustomDimension(int number, string value) => Recorder.Take(FormattableString.Invariant($"dimension {number} {value}"));
}
