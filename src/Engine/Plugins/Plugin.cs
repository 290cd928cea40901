using System.Reflection;

namespace Engine.Plugins;

/// <summary>The native class that a <see cref="Plugin"/> stands in for.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PluginClassAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>A key, token or identifier: the journal shows that it was passed, never its value.</summary>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.ReturnValue | AttributeTargets.Property)]
public sealed class SecretAttribute : Attribute;

/// <summary>A fact that is asked so often, or a class that is made and called so often, that it would drown the journal.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method | AttributeTargets.Property)]
public sealed class QuietAttribute : Attribute;

public enum AnswerThread
{
    Main,

    /// <summary>For SDKs whose callers bring the answer to the main thread themselves.</summary>
    Worker,
}

/// <summary>
/// A simulated native class. Its public instance members answer to the native names, whatever their case. Facts are returned by
/// the call; everything else goes through <see cref="Answer"/>.
/// </summary>
public abstract class Plugin
{
    internal string ClassName => field ??= ClassNameOf(GetType());

    /// <summary>Inside a call those of the method that was called; later, as in an answer, those of the class.</summary>
    protected PluginSwitches Switches =>
        Session.State<PluginClasses>().Calling.Value is var (target, switches) && target == this
            ? switches
            : PluginHost.SwitchesOf(ClassName);

    internal static string ClassNameOf(Type type) => type.GetCustomAttribute<PluginClassAttribute>()?.Name ?? type.Name;

    /// <summary>
    /// Runs the answer once, after the tester's delay: on a worker, or on the main thread in a later frame. Until then a pause or a
    /// quit waits a little for it.
    /// </summary>
    protected void Answer(Action answer, AnswerThread thread = AnswerThread.Main)
    {
        if (Switches.IsSilent)
        {
            return;
        }

        var given = GameHost.OweAnswer();
        if (thread == AnswerThread.Worker && Switches.Delay <= 0)
        {
            // The way back to the main thread takes a frame already, and the boot waits for four such answers in a row.
            Deliver();
            return;
        }

        GameClock.Provider.CreateTimer(_ => Deliver(), null, TimeSpan.FromSeconds(Switches.Delay), Timeout.InfiniteTimeSpan);

        void Deliver()
        {
            if (thread == AnswerThread.Worker)
            {
                BackgroundWork.Run(Give).Forget();
            }
            else
            {
                Give();
            }
        }

        void Give()
        {
            EngineLog.Guard(answer);
            given();
        }
    }
}
