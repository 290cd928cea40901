using System.Reflection;

namespace Engine.Runtime;

/// <summary>What a session is started with.</summary>
public sealed record SessionOptions
{
    /// <summary>The packaged, read-only content. None: nothing is packaged.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Everything the player's device keeps. None: nothing is written to disk.</summary>
    public string? ProfileFolder { get; init; }

    /// <summary>The assemblies besides the engine whose types documents may name and whose start hooks run.</summary>
    public IReadOnlyList<Assembly> Assemblies { get; init; } = [];

    /// <summary>Makes <see cref="Chance"/> repeatable.</summary>
    public int? Seed { get; init; }

    /// <summary>When set, the device clock starts here and moves only with the frames.</summary>
    public DateTimeOffset? DeviceTime { get; init; }
}

/// <summary>
/// One run of the game, from the first log line to the last destroy hook. Static classes are only fronts: what they hold
/// lives here (<see cref="State{T}"/>), so a new session starts clean and a test can run one after another.
/// </summary>
public sealed class Session : IDisposable
{
    private static readonly AsyncLocal<Session?> Owner = new();
    private static Session? _current;
    private static volatile bool _hasStrays;

    private readonly Lock _gate = new();
    private readonly List<(object Value, Action Forget)> _held = [];
    private readonly SynchronizationContext? _outerContext = SynchronizationContext.Current;

    private Session(SessionOptions options)
    {
        Options = options;
        Workers = new Workers(this);
    }

    public static Session Current => (IsStray ? null : _current) ?? throw new InvalidOperationException("No session is running.");

    public static bool IsRunning => _current is not null && !IsStray;

    public SessionOptions Options { get; }

    internal Workers Workers { get; }

    /// <summary>
    /// The caller is work that has outlasted its session, and must not see the next one. The flag spares everybody the slower look at
    /// the owner until a session has left such work behind.
    /// </summary>
    private static bool IsStray => _hasStrays && Owner.Value is { } owner && owner != _current;

    /// <summary>
    /// Starts a session; the calling thread becomes the main thread. One that still runs is ended first, so that a test which
    /// fails before it can end its own takes no other test with it.
    /// </summary>
    public static Session Begin(SessionOptions options)
    {
        var context = SynchronizationContext.Current;
        _current?.Dispose();
        SynchronizationContext.SetSynchronizationContext(context);
        _current = new Session(options);
        SynchronizationContext.SetSynchronizationContext(State<MainThread.Context>());
        FrameLoop.RegisterKernel();
        return _current;
    }

    /// <summary>The session's one <typeparamref name="T"/>, made on first use and disposed at the end. Any thread.</summary>
    public static T State<T>() where T : class, new() => Find<T>() ?? Current.Create<T>();

    /// <summary>Hands the session something that only the start-up can make, such as the window. It is disposed at the end.</summary>
    public static T Provide<T>(T value) where T : class
    {
        var session = Current;
        lock (session._gate)
        {
            Slot<T>.Value = value;
            session._held.Add((value, static () => Slot<T>.Value = null));
        }

        return value;
    }

    /// <summary>What was provided or made under exactly this type, if anything. Any thread.</summary>
    public static T? Find<T>() where T : class => IsStray ? null : Slot<T>.Value;

    /// <summary>
    /// Destroys every scene object, cancels background work and waits for it, then disposes the session's state, newest first.
    /// </summary>
    public void Dispose()
    {
        if (_current != this)
        {
            return;
        }

        Scenes.DestroyEverything();
        var isQuiet = Workers.Finish();
        for (var i = _held.Count - 1; i >= 0; i--)
        {
            if (_held[i].Value is IDisposable disposable)
            {
                EngineLog.Guard(disposable.Dispose);
            }
        }

        // Once more, for what was begun on the way out.
        _hasStrays |= !isQuiet || !Workers.Finish();
        Workers.Dispose();
        lock (_gate)
        {
            _current = null;
            _held.ForEach(held => held.Forget());
        }

        SynchronizationContext.SetSynchronizationContext(_outerContext);
    }

    /// <summary>Marks the calling flow, with all that it starts and awaits, as this session's.</summary>
    internal void Claim() => Owner.Value = this;

    private T Create<T>() where T : class, new()
    {
        lock (_gate)
        {
            ObjectDisposedException.ThrowIf(_current != this, this);
            return Slot<T>.Value ?? Provide(new T());
        }
    }

    private static class Slot<T> where T : class
    {
        public static volatile T? Value;
    }
}
