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

    protected PluginSwitches Switches => PluginHost.SwitchesOf(ClassName);

    internal static string ClassNameOf(Type type) => type.GetCustomAttribute<PluginClassAttribute>()?.Name ?? type.Name;

    /// <summary>
    /// Runs the answer once, in a later frame, after the tester's delay. Until then a pause or a quit waits a little for it.
    /// </summary>
    protected void Answer(Action answer, AnswerThread thread = AnswerThread.Main)
    {
        var given = GameHost.OweAnswer();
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

/// <summary>What a tester can change about one plug-in class.</summary>
public sealed class PluginSwitches
{
    private string? _nextResult;

    /// <summary>How the next request ends, in the plug-in's own words ("deny"). It counts once.</summary>
    public string? NextResult { get => _nextResult; set => _nextResult = value; }

    /// <summary>Real seconds before each answer.</summary>
    public double Delay { get; set; }

    /// <summary>Every call throws, as when the SDK is missing.</summary>
    public bool Refuse { get; set; }

    public string? TakeNextResult() => Interlocked.Exchange(ref _nextResult, null);

    internal void ThrowIfRefusing(string className)
    {
        if (Refuse)
        {
            Journal.Write($"{PluginObject.ShortName(className)} refuses");
            throw new PluginException($"{className} refuses the call.");
        }
    }
}
