/*
 * Keeps the faults by route and optional narrowing in one dictionary, whose lock also guards the
 * current cancellation source. Set and Clear go through Change, which swaps that source and
 * cancels the old one, so whoever holds a token from For knows to ask again.
 */
namespace Simulation.Backend;

/// <summary>The faults that are set. The narrowest one that fits a request holds, except that all offline beats everything.</summary>
internal sealed class FaultBoard
{
    private readonly Dictionary<(string Route, string? Only), Fault> _faults = [];
    private CancellationTokenSource _unchanged = new();

    public bool IsOffline => For(LocalBackend.AllRoutes, "", out _).Kind == FaultKind.Offline;

    public void Set(string route, string? only, Fault fault) => Change(() =>
    {
        _faults.Remove((route, only));
        if (fault != Fault.None)
        {
            _faults.Add((route, only), fault);
        }
    });

    public void Clear() => Change(_faults.Clear);

    public List<string> Describe()
    {
        lock (_faults)
        {
            return [.. _faults.Select(each => $"{each.Key.Route}: {each.Value}{(each.Key.Only is { } file ? $" for {file}" : "")}")];
        }
    }

    /// <summary>The token fires when the answer may have changed.</summary>
    public Fault For(string route, string path, out CancellationToken changed)
    {
        lock (_faults)
        {
            // Taken under the same lock as the answer, so a change that follows is sure to fire
            // it.
            changed = _unchanged.Token;
            var general = _faults.GetValueOrDefault((LocalBackend.AllRoutes, null));
            if (_faults.Count == 0 || general.Kind == FaultKind.Offline)
            {
                return general;
            }

            var file = Path.GetFileName(path);
            // For "/a/day02.v1.zip" it tries the whole path, "day02.v1.zip", "day02", then no
            // narrowing. At each step the route goes before all routes, so a file's fault on all
            // routes beats the route's general one.
            foreach (var only in new[] { path, file, file.Split('.')[0], null })
            {
                if (_faults.TryGetValue((route, only), out var fault) || _faults.TryGetValue((LocalBackend.AllRoutes, only), out fault))
                {
                    return fault;
                }
            }

            return Fault.None;
        }
    }

    private void Change(Action change)
    {
        CancellationTokenSource ended;
        lock (_faults)
        {
            change();
            ended = _unchanged;
            _unchanged = new CancellationTokenSource();
        }

        // Outside the lock, so that callbacks run by Cancel don't keep others waiting for it.
        ended.Cancel();
    }
}
