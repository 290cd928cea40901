namespace Engine.Runtime;

/// <summary>Keeps account of one session's <see cref="BackgroundWork"/>: what is open, what runs, and what waits for its turn.</summary>
internal sealed class Workers(Session session) : IDisposable
{
    private readonly object _gate = new();
    private readonly int _mainThread = Environment.CurrentManagedThreadId;
    private readonly CancellationTokenSource _ending = new();
    private readonly CancellationTokenSource _ended = new();
    private readonly Queue<Action> _waiting = new();
    private readonly List<Delegate> _open = [];
    private int _running;

    public CancellationToken Ending => _ending.Token;

    /// <summary>Fires when nothing is started any more.</summary>
    public CancellationToken Ended => _ended.Token;

    /// <summary>How long one piece of work may keep a test's frame, or the session's end, waiting. By the machine's clock.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>What the main thread starts is kept for <see cref="WaitUntilIdle"/>, so that no frame races with it. Main thread.</summary>
    public bool TakeTurns
    {
        get;
        set
        {
            field = value;
            while (!value && _waiting.TryDequeue(out var start))
            {
                start();
            }
        }
    }

    /// <summary>Runs a step that does not wait for frames.</summary>
    /// <param name="origin">Names the work when it takes too long.</param>
    /// <param name="step">What it throws is logged.</param>
    /// <param name="dispatch">Brings it to its thread; none: the pool.</param>
    public void Start(Delegate origin, Action step, Action<Action>? dispatch = null)
    {
        if (TakeTurns && Environment.CurrentManagedThreadId == _mainThread)
        {
            _waiting.Enqueue(() => StartNow(origin, step, dispatch));
        }
        else
        {
            StartNow(origin, step, dispatch);
        }
    }

    /// <summary>Binds the calling flow to the session, whose end then waits until the result is disposed.</summary>
    public IDisposable Open(Delegate origin, bool holdsFrames)
    {
        session.Claim();
        return new Entry(this, origin, holdsFrames ? 1 : 0);
    }

    /// <summary>Takes one piece of running work off the count until disposed: it is held up on purpose.</summary>
    public IDisposable Hold() => new Entry(this, origin: null, -1);

    /// <summary>Main thread.</summary>
    public void WaitUntilIdle()
    {
        while (true)
        {
            if (!WaitFor(static crew => crew._running <= 0))
            {
                throw new TimeoutException($"The frame waited in vain for background work: {Describe()}.");
            }

            if (!_waiting.TryDequeue(out var start))
            {
                return;
            }

            start();
        }
    }

    /// <summary>Cancels, starts what still waits for its turn, and waits for everything. False when something outlasts that.</summary>
    public bool Finish()
    {
        TakeTurns = false;
        EngineLog.Guard(_ending.Cancel);
        var isOver = WaitFor(static crew => crew._open.Count == 0);
        if (!isOver)
        {
            EngineLog.Error($"The game ends although background work still runs: {Describe()}.");
        }

        return isOver;
    }

    // The sources stay usable: work that outlasts the session still looks at their tokens.
    public void Dispose() => _ended.Cancel();

    private void StartNow(Delegate origin, Action step, Action<Action>? dispatch)
    {
        if (Ended.IsCancellationRequested)
        {
            return;
        }

        var entry = new Entry(this, origin, 1);
        (dispatch ?? OnPool)(() =>
        {
            using (entry)
            {
                session.Claim();
                EngineLog.Guard(step);
            }
        });

        static void OnPool(Action action) => ThreadPool.QueueUserWorkItem(static queued => queued(), action, preferLocal: false);
    }

    private bool WaitFor(Func<Workers, bool> condition)
    {
        var end = Uptime.Seconds + Patience.TotalSeconds;
        lock (_gate)
        {
            while (!condition(this))
            {
                var left = end - Uptime.Seconds;
                if (left <= 0)
                {
                    return false;
                }

                Monitor.Wait(_gate, TimeSpan.FromSeconds(left));
            }
        }

        return true;
    }

    private string Describe()
    {
        lock (_gate)
        {
            return string.Join(", ", _open.Select(origin => $"{origin.Method.DeclaringType}.{origin.Method.Name}").Distinct());
        }
    }

    private sealed class Entry : IDisposable
    {
        private readonly Workers _crew;
        private Delegate? _origin;
        private int _running;

        public Entry(Workers crew, Delegate? origin, int running)
        {
            _crew = crew;
            _origin = origin;
            _running = running;
            lock (crew._gate)
            {
                crew._running += running;
                if (origin is not null)
                {
                    crew._open.Add(origin);
                }

                Monitor.PulseAll(crew._gate);
            }
        }

        public void Dispose()
        {
            lock (_crew._gate)
            {
                _crew._running -= _running;
                if (_origin is not null)
                {
                    _crew._open.Remove(_origin);
                }

                _running = 0;
                _origin = null;
                Monitor.PulseAll(_crew._gate);
            }
        }
    }
}
