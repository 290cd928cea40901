using Engine.Plugins;

namespace Simulation.Analytics;

/// <summary>
/// Where a simulated SDK keeps what a real one would send to its server. It is closed at every start, and the journal says of each
/// report whether it was recorded or dropped.
/// </summary>
public sealed class Recorder(string sdkName)
{
    private const int MostReports = 1000;

    private readonly Queue<string> _reports = new();

    public bool IsOpen { get; internal set; }

    /// <summary>The latest of this run, oldest first.</summary>
    public IReadOnlyList<string> Reports
    {
        get
        {
            lock (_reports)
            {
                return [.. _reports];
            }
        }
    }

    internal void Take(string report)
    {
        Journal.Write($"{sdkName} {(IsOpen ? "records" : "drops")} {report}");
        if (!IsOpen)
        {
            return;
        }

        lock (_reports)
        {
            _reports.Enqueue(report);
            if (_reports.Count > MostReports)
            {
                _reports.Dequeue();
            }
        }
    }
}
