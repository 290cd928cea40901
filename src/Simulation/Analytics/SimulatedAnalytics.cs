/*
 * Turns analytics calls into short text reports for a Recorder, which keeps them only while
 * consent has opened it. The instance id takes another path: it is made once, kept in the phone's
 * memory and sent to the listener from a worker thread.
 */
using Engine.Plugins;
using Kestrum.Firebase;
using Simulation.Plugins;

namespace Simulation.Analytics;

/// <summary>The analytics SDK. It records only while it has consent. Next result "none": it answers without an instance id.</summary>
[PluginClass(AndroidFirebase.FirebaseAnalyticsJavaClass)]
public sealed class SimulatedAnalytics : Plugin
{
    private const string MemoryName = "analytics";

    private PluginListener? _listener;

    public Recorder Recorder { get; } = new("Analytics");

    public SimulatedAnalytics GetInstance() => this;

    public void SetVantryProxyListener(PluginListener listener) => _listener = listener;

    public void GetAppInstanceId()
    {
        // Taken before the answer is queued, so it belongs to this call. With "none" no id is
        // created either.
        var hasNone = Switches.TakeNextResult() == "none";
        Answer(() => _listener?.Invoke("AppInstanceIdReceived", hasNone ? null : InstanceId()), AnswerThread.Worker);
    }

    /// <summary>
    /// Reports made before consent are dropped, not held back for later.
    /// </summary>
    public void SetConsent(bool consent) => Recorder.IsOpen = consent;

    public void LogEvent(string name) => Recorder.Take($"event {name}");

    /// <summary>
    /// Only the name is reported; the bundle's contents are not.
    /// </summary>
    public void LogEvent(string name, SimulatedBundle bundle) => Recorder.Take($"event {name}");

    /// <summary>
    /// A fixed text, so that the id itself reaches neither the reports nor the journal.
    /// </summary>
    public void SetUserId([Secret] string? id) => Recorder.Take("the user id");

    public void SetUserProperty(string name, string? value) => Recorder.Take($"property {name}={value}");

    /// <summary>Sessions are the server's business, and there is none.</summary>
    public void SetSessionTimeoutDuration(long milliseconds)
    {
    }

    /// <summary>
    /// The first call stores a new id of 32 hex digits, and later ones read it back.
    /// </summary>
    private static string InstanceId() => Phone.Memory.Read<Memory>(MemoryName)?.InstanceId
        ?? Phone.Memory.Change<Memory>(MemoryName, memory => memory.InstanceId = Guid.NewGuid().ToString("N")).InstanceId
        ?? "";

    private sealed class Memory
    {
        public string? InstanceId { get; set; }
    }
}
