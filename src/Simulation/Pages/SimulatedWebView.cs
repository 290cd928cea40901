using Engine.Plugins;

namespace Simulation.Pages;

/// <summary>What the web views of the publisher's plug-in share: one listener, which hears of everything in a later frame.</summary>
public abstract class SimulatedWebView : Plugin
{
    private PluginListener? _listener;

    /// <summary>A new listener replaces the one before.</summary>
    public void SetAdEventListener(PluginListener listener) => _listener = listener;

    protected void Tell(string adId, string eventId, string data = "") =>
        Answer(() => _listener?.Invoke("OnAdEventReceived", adId, eventId, data));

    protected void Tell(string adId, string eventId, bool result) => Tell(adId, eventId, result ? "true" : "false");
}
