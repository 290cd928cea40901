using Engine.Plugins;
using Kestrum.Utility;

namespace Game.Shell.Rating;

public enum RatePromptResult
{
    Never,
    NotNow,
    Rate,
}

/// <summary>The store's request for a rating.</summary>
public static class RatePrompt
{
    public const string JavaClass = "com.kestrum.rating.RateGame";

    /// <summary>Calls back in a later frame, when the prompt has closed or could not open.</summary>
    public static void ForceShow(Action<RatePromptResult, string> closed)
    {
        var listener = PluginHost.Listener("RateListener", new Listener(closed));
        if (!new PluginGuard("the rating prompt").Try(() => PluginHost.CallStatic(JavaClass, "forceShowRatePopup", listener)))
        {
            MainThread.Post(() => closed(RatePromptResult.NotNow, "No store"));
        }
    }

    private sealed class Listener(Action<RatePromptResult, string> closed)
    {
        public void OnClosed(string result, string message) =>
            closed(Enum.TryParse<RatePromptResult>(result, out var known) ? known : RatePromptResult.NotNow, message);
    }
}
