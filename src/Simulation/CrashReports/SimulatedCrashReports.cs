/*
 * Turns each call to the crash-reporting plugin into a line of text for one Recorder, whose IsOpen
 * follows the collection switch.
 */
using Engine.Plugins;
using Kestrum.Firebase;
using Simulation.Analytics;

namespace Simulation.CrashReports;

/// <summary>The crash reporter. It collects nothing until it is told to.</summary>
[PluginClass(AndroidFirebaseCrashlyticsService.JavaClass)]
public sealed class SimulatedCrashReports : Plugin
{
    public Recorder Recorder { get; } = new("CrashReports");

    public void SetCrashlyticsCollectionEnabled(bool enabled) => Recorder.IsOpen = enabled;

    /// <summary>
    /// Invariant formatting keeps numbers alike under each culture: 0.5 is written with a point
    /// even where the decimal sign is a comma.
    /// </summary>
    public void SetCustomKey(string key, object? value) => Recorder.Take(FormattableString.Invariant($"key {key}={value}"));

    public void LogMessage(string? message) => Recorder.Take($"message {message}");

    /// <summary>
    /// The entry is the same for each id, null included, so the id itself stays out of the record.
    /// </summary>
    public void SetUserId([Secret] string? id) => Recorder.Take("the user id");

    public void ReportException(string? message) => Recorder.Take($"failure {message}");
}
