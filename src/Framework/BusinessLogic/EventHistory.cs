/*
 * Keeps the newest events of a tracker in a queue and counts all that were ever added.
 * AddToHistory may run on any thread, so it changes both under the lock on _entries and leaves
 * redrawing to the main thread.
 */
using System.Text.RegularExpressions;
using Kestrum.Utility;

namespace Kestrum.BusinessLogic;

/// <summary>The latest events of one tracker, for the testers' panel. Any thread.</summary>
public partial class EventHistory(string name)
{
    public const int HistoryLength = 20;

    private readonly Queue<(DateTime Time, string Text)> _entries = new();
    private int _totalEvents;

    public string Title => _totalEvents == 0 ? $"{FormattedName} Event Log" : $"{FormattedName} Event Log ({_totalEvents})";

    /// <summary>
    /// After 25 events this is 5, while the title still shows 25.
    /// </summary>
    public int EntriesRemoved => Math.Max(0, _totalEvents - HistoryLength);

    /// <summary>Oldest first, in local time.</summary>
    public IReadOnlyList<(DateTime Time, string Text)> Entries
    {
        get
        {
            lock (_entries)
            {
                return [.. _entries];
            }
        }
    }

    /// <summary>
    /// Puts a space before each capital but the first: "IapRevenueTracking" becomes "Iap Revenue
    /// Tracking".
    /// </summary>
    protected virtual string FormattedName { get; } = InnerCapital().Replace(name, " $1");

    public void AddToHistory(string text)
    {
        try
        {
            lock (_entries)
            {
                _entries.Enqueue((GameClock.DeviceLocal, text));
                _totalEvents++;
                // One entry in and at most one out keeps the queue at 20 or fewer.
                if (_entries.Count > HistoryLength)
                {
                    _entries.Dequeue();
                }
            }

            ThreadUtility.ExecuteOnMainThread(_contentsFoldout is null ? null : RebuildVisualElementContents);
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("Error adding event {0} to history: {1}", text, failure);
        }
    }

    [GeneratedRegex("(?<!^)([A-Z])")]
    private static partial Regex InnerCapital();
}
