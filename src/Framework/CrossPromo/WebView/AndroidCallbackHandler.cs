using Engine.Plugins;

namespace Kestrum.CrossPromo;

/// <summary>What the plug-in's web views call back, on a thread of their choice.</summary>
public sealed class AndroidCallbackHandler(Action<string?, string?, string?> handler)
{
    private const string JavaInterface = "com.ostrel.crosspromotion.WebViewAdEventListener";

    public void OnAdEventReceived(string? adId, string? eventId, string? data) => handler(adId, eventId, data);

    /// <summary>Data that is no boolean counts as false.</summary>
    internal static bool IsTrue(string? data) => bool.TryParse(data, out var flag) && flag;

    internal void ListenTo(string javaClass) =>
        PluginHost.CallStatic(javaClass, "SetAdEventListener", PluginHost.Listener(JavaInterface, this));
}

/// <summary>The controller of a unit that hears the plug-in's events: none while the service is stopped.</summary>
internal sealed class Listening<TController> where TController : class
{
    public TController? Controller { get; set; }
}
