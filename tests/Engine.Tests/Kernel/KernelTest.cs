/*
 * Gives kernel tests a session of their own, helpers to mount, load, step and find, and probes
 * that record their hooks. A test usually calls Open and then compares TakeTrace or Log with what
 * it expects. Probes reach the trace through the session's state, so it starts empty with each
 * session.
 */
using Engine.Documents;
using Engine.Loading;
using Engine.Numerics;
using Engine.Objects;
using Engine.Runtime;

namespace Engine.Tests.Kernel;

/// <summary>A bare session, without window or start stages, whose probes write down the hooks that they get.</summary>
public abstract class KernelTest : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so the session is there when the sink
    /// is added. The test assembly is named so that documents can use the probes.
    /// </summary>
    private readonly Session _session = Session.Begin(new() { Assemblies = [typeof(KernelTest).Assembly] });

    protected KernelTest() => EngineLog.AddSink(line => Log.Add($"{line.Kind}: {line.Text}"));

    protected static List<string> Trace => Session.State<HookTrace>();

    protected List<string> Log { get; } = [];

    public void Dispose()
    {
        _session.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            FrameLoop.RunFrame(1.0 / 60);
        }
    }

    protected static void Give(params (string Path, string Text)[] files) => Assets.Mount(AssetSource.FromTexts(files));

    /// <summary>
    /// The one frame wakes and enables the objects; OnFirstFrame comes in the next.
    /// </summary>
    protected static void Open(string objects)
    {
        // The path is the same each time, so a second Open relies on the latest mount winning.
        Give(("scenes/test.xml", $"<scene>{objects}</scene>"));
        Scenes.Load("test");
        Step();
    }

    /// <summary>
    /// Single throws when no object or more than one matches.
    /// </summary>
    protected static SceneObject Find(string path) => Finder.Named(path, inactive: true).Single();

    /// <summary>The hooks since the last call, in one line.</summary>
    protected static string TakeTrace()
    {
        var trace = string.Join(" ", Trace);
        Trace.Clear();
        return trace;
    }
}

internal sealed class HookTrace : List<string>;

/// <summary>
/// Documents set the public fields by name. A new field or event shows up in the sorted lists that
/// DocumentTests compares.
/// </summary>
internal class HookProbe : Component
{
    public SceneObject? hides;
    public HookProbe? partner;
    public List<ProbeRecord> records = [];
    public Colour tint;
    public ClockKind clock;
    public bool throws;

    public BoundEvent Rang { get; } = new();

    public BoundEvent<int> OnCounted { get; set; } = new();

    /// <summary>
    /// Reads Name at the moment of the call, so a renamed object writes its new name.
    /// </summary>
    public void Note(string what) => Session.State<HookTrace>().Add($"{Name}.{what}");

    /// <summary>
    /// Has to stay without ContentHook, since a test expects calls from outside to be refused here.
    /// </summary>
    public void Count(int number) => Note($"count{number}");

    [ContentHook]
    public void Allowed() => Note("allowed");

    protected internal override void OnWake()
    {
        Note("wake");
        hides.Alive()?.SetActive(false);
    }

    protected internal override void OnEnabled() => Note("on");

    protected internal override void OnFirstFrame()
    {
        // Noted before the throw, so the trace shows that the hook ran.
        Note("first");
        if (throws)
        {
            throw new InvalidOperationException("on purpose");
        }
    }

    protected internal override void OnDisabled() => Note("off");

    protected internal override void OnDestroyed() => Note("gone");
}

[RunOrder(-1)]
internal sealed class EarlyProbe : HookProbe;

/// <summary>Does in its hooks what careless game code does.</summary>
internal sealed class MeddlingProbe : HookProbe
{
    public SceneObject? keeps;
    public bool switchesOn;
    public bool leavesSomethingBehind;

    protected internal override void OnWake()
    {
        // Can switch the component on but never off, and does so before the base notes the wake.
        On |= switchesOn;
        if (keeps != null)
        {
            Scenes.KeepAcrossScenes(keeps);
        }

        base.OnWake();
    }

    /// <summary>
    /// Leaves out the base call, so this probe does not note its end.
    /// </summary>
    protected internal override void OnDestroyed()
    {
        if (leavesSomethingBehind)
        {
            _ = new SceneObject("Leftover");
        }
    }
}

internal sealed class NeedyProbe : Component
{
    /// <summary>
    /// The compiler enforces required only where code uses new; for documents the loader has to
    /// report the missing field.
    /// </summary>
    public required SceneObject friend;
}

internal sealed class ProbeRecord
{
    public int amount;
    public SceneObject? target;
}

internal sealed class ProbeData : DataAsset
{
    public List<ProbeRecord> records = [];
    public ProbeData? other;
}
