/*
 * Lets a caller walk from the main looper to its thread and on to that thread's handler for
 * uncaught exceptions, which reports the crash and ends the game. The looper hands out a new
 * thread and the thread a new handler on each call, so none of them can carry state from one call
 * to the next.
 */
using Engine.Plugins;
using Engine.Runtime;

namespace Simulation.Plugins;

[PluginClass("java.lang.String")]
public sealed class SimulatedString(string text) : Plugin
{
    public string Text => text;
}

[PluginClass("java.lang.Exception")]
public sealed class SimulatedException(SimulatedString message) : Plugin
{
    public string GetMessage() => message.Text;
}

[PluginClass("android.os.Looper")]
public sealed class SimulatedLooper : Plugin
{
    public SimulatedLooper GetMainLooper() => this;

    public SimulatedThread GetThread() => new();
}

[PluginClass("java.lang.Thread")]
public sealed class SimulatedThread : Plugin
{
    public string GetName() => "main";

    public SimulatedCrashHandler GetUncaughtExceptionHandler() => new();
}

/// <summary>The phone ends a game whose exception nobody caught. Here it quits in good order, so that the journal is on disk.</summary>
[PluginClass("java.lang.Thread$UncaughtExceptionHandler")]
public sealed class SimulatedCrashHandler : Plugin
{
    /// <summary>
    /// The message comes out of its string wrapper through GetMessage. Both reports must precede
    /// Quit, or the journal could lack the crash.
    /// </summary>
    public void UncaughtException(SimulatedThread thread, SimulatedException exception)
    {
        var report = $"The game crashes on the thread {thread.GetName()}: {exception.GetMessage()}";
        Journal.Write(report);
        EngineLog.Warning(report);
        GameHost.Quit();
    }
}
