namespace TestRunner;

/// <summary>
/// Decides which project the next free core works on, and which test comes next: the longest first, so that none is left for the end.
/// Any thread.
/// </summary>
internal sealed class Schedule(IEnumerable<string> projects, Durations durations)
{
    // A new process spends about so many seconds compiling the game, so it is only worth starting for more work than that.
    private const double WorthAProcess = 6;

    private readonly Dictionary<string, Share> _shares = projects.ToDictionary(project => project, _ => new Share());
    private readonly object _gate = new();

    /// <summary>Waits until a project needs one more process. None when all tests have been run.</summary>
    public string? Join()
    {
        lock (_gate)
        {
            while (_shares.Values.Any(share => share.Waiting is not { Count: 0 } || share.Workers > 0))
            {
                var (project, neediest) = _shares.MaxBy(pair => Need(pair.Value));
                if (Need(neediest) > WorthAProcess)
                {
                    neediest.Workers++;
                    return project;
                }

                Monitor.Wait(_gate);
            }

            return null;
        }
    }

    /// <summary>The first list of a project counts.</summary>
    public void Offer(string project, List<TestCase> cases) =>
        Change(project, share => share.Waiting ??= new(cases.OrderByDescending(test => durations.Of(test) ?? double.MaxValue)));

    public TestCase? Next(string project)
    {
        lock (_gate)
        {
            return _shares[project].Waiting is { } waiting && waiting.TryDequeue(out var test) ? test : null;
        }
    }

    public void Note(string project, TestCase test, double seconds) => Change(project, share =>
    {
        durations.Set(test, seconds);
        share.Seconds += seconds;
        share.Done++;
    });

    /// <summary>For a project whose process can't even list its tests.</summary>
    public void Abandon(string project) => Change(project, share => share.Waiting = []);

    public void Leave(string project) => Change(project, share => share.Workers--);

    // The seconds that one more process would get to work.
    private double Need(Share share) => share switch
    {
        { Workers: 0, Waiting: not { Count: 0 } } => double.MaxValue,
        { Waiting: { } waiting } => waiting.Sum(test => durations.Of(test) ?? share.MeanSeconds) / (share.Workers + 1),
        _ => 0,
    };

    private void Change(string project, Action<Share> change)
    {
        lock (_gate)
        {
            change(_shares[project]);
            Monitor.PulseAll(_gate);
        }
    }

    private sealed class Share
    {
        /// <summary>None until the project's first process has listed its tests.</summary>
        public Queue<TestCase>? Waiting { get; set; }

        public int Workers { get; set; }

        public int Done { get; set; }

        public double Seconds { get; set; }

        // The first test of a process is slow, so it is averaged with a few imagined quick ones.
        public double MeanSeconds => (Seconds + 1) / (Done + 4);
    }
}
