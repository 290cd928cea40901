/*
 * Offers the destructive actions of the overlay. FillContent only wires them up; the work happens
 * in the callbacks, after a confirmation for clearing, crashing and quitting, but straight from
 * the button for restarting Core.
 */
using Engine.Plugins;
using Engine.Storage;

namespace Kestrum.TesterGui;

/// <summary>Deletes what is stored, ends the game, or restarts the framework under it.</summary>
public sealed class CleanupFoldout : ITesterGUIFoldout
{
    public string Name => "Cleanup";

    public void FillContent(IElementFactory factory)
    {
        factory.AddLabel(Files.Persistent);
        factory.AddConfirmation("Clear Persistent Data Path", () =>
        {
            factory.LogResult($"Deleting {Files.Persistent} with everything in it");
            Files.Clear(Files.Persistent);
        });
        factory.AddConfirmation("Clear Player Prefs", () =>
        {
            Preferences.DeleteAll();
            factory.LogResult("All preferences were deleted");
        });
        factory.AddConfirmation("CrashTest", () =>
        {
            factory.LogResult("Starting crash test (Android only)");
            Crash();
        });
        factory.AddConfirmation("Quit", GameHost.Quit);
        factory.AddButton("Core Reinit", () =>
        {
            EngineLog.Info("Re-initializing Core");
            // The start is handed over as a callback instead of being called on the next line, so
            // that Core's Deinitialize decides when it runs.
            Core.Deinitialize(() => Core.Initialize());
        });
    }

    /// <summary>Hands the phone's main thread an exception that nobody caught, which is what crash reporters listen for.</summary>
    internal static void Crash()
    {
        var message = PluginHost.New("java.lang.String", "This is a test crash, ignore.");
        var exception = PluginHost.New("java.lang.Exception", message);
        var thread = PluginHost.CallStatic<PluginObject>("android.os.Looper", "getMainLooper")?.Call<PluginObject>("getThread");
        // The exception is never thrown; it goes straight to the handler of the main looper's
        // thread. If the looper, thread or handler is null, the chain ends and nothing happens.
        thread?.Call<PluginObject>("getUncaughtExceptionHandler")?.Call("uncaughtException", thread, exception);
    }
}
