using Engine.Timelines.Tracks;

namespace Engine.Timelines;

/// <summary>
/// What the tracks of one run share while they are set up: the way from names to things, and to the author when a name is wrong.
/// </summary>
public sealed class Staging
{
    private readonly Action<string> _report;
    private readonly HashSet<string> _reported = [];
    private readonly List<(float From, SceneObject Set)> _sets = [];

    internal Staging(TimelineDirector director, TimelineAsset asset, Action<string> report)
    {
        Director = director;
        Asset = asset;
        _report = report;
    }

    public TimelineDirector Director { get; }

    public TimelineAsset Asset { get; }

    /// <summary>By time.</summary>
    internal List<BoundSignal> Signals { get; } = [];

    internal List<Route> Routes { get; } = [];

    internal Dictionary<Placement, FaceScore> Faces { get; } = [];

    /// <summary>Tells the author, once.</summary>
    public void Report(string sentence)
    {
        if (_reported.Add(sentence))
        {
            _report(sentence);
        }
    }

    /// <summary>As <see cref="TryFind{T}"/>; finding none is reported.</summary>
    public T? Find<T>(string name, float time = 0f) where T : Thing
    {
        var found = TryFind<T>(name, time);
        if (found == null)
        {
            var kind = typeof(T) == typeof(SceneObject) || typeof(T) == typeof(Placement) ? "object" : typeof(T).Name;
            Report(name is "" ? $"A track needs \"of\" to say which {kind} it acts on." : $"There is no {kind} \"{name}\".");
        }

        return found;
    }

    /// <summary>
    /// The object or component that a name or path stands for: a binding; else what lies in the set that is up at that time;
    /// else what lies nearest to the director. A path may leave levels out. An empty name means the nearest such component.
    /// </summary>
    public T? TryFind<T>(string name, float time = 0f) where T : Thing
    {
        if (Director.Bindings.GetValueOrDefault(name) is T bound && bound != null)
        {
            return bound;
        }

        var isObject = typeof(T) == typeof(SceneObject) || typeof(T) == typeof(Placement);
        return name is "" && isObject
            ? null
            : Named(name, time).Select(item => item as T ?? item.Get<T>()).FirstOrDefault(found => found != null);
    }

    /// <summary>The objects that a name fits, the best first; all objects for an empty name.</summary>
    internal IEnumerable<SceneObject> Named(string name, float time)
    {
        var path = name.Split('/', StringSplitOptions.RemoveEmptyEntries);
        var bound = path is [var first, ..] ? Director.Bindings.GetValueOrDefault(first).Alive() : null;
        if (((bound as Component).Alive()?.Owner ?? bound as SceneObject) is { } start)
        {
            return Under(start, path[1..]);
        }

        var set = SetAt(time);
        var around = Surroundings().SelectMany(root => Under(root, path));
        if (set == null || path is [])
        {
            return around;
        }

        // All places have marks of the same names, so one that this set lacks must not be taken from another by accident.
        var sets = set.Placement.Parent;
        return Under(set, path).Concat(around.Where(item => path.Length > 1 || !Chain(item).Skip(2).Any(level => level.Placement == sets)));
    }

    internal void AddSet(float from, SceneObject set) => _sets.Add((from, set));

    internal SceneObject? SetAt(double time)
    {
        SceneObject? current = null;
        foreach (var (from, set) in _sets)
        {
            current = from <= time || current is null ? set : current;
        }

        return current;
    }

    internal int FirstSignalFrom(double time)
    {
        var index = 0;
        while (index < Signals.Count && Signals[index].Time < time)
        {
            index++;
        }

        return index;
    }

    internal TrackMixer?[] CreateMixers()
    {
        var mixers = new List<TrackMixer?>();
        foreach (var track in Asset.AllTracks.OrderBy(track => track.Order))
        {
            Attempt(() => mixers.Add(track.CreateMixer(this)));
        }

        var before = Routes.ConvertAll(route => (route.Placement, route.Placement.LocalPosition, route.Placement.LocalRotation));
        Attempt(() => Route.Rehearse(this));
        foreach (var mixer in mixers.OfType<TrackMixer>())
        {
            Attempt(mixer.Prepare);
        }

        before.ForEach(was => was.Placement.SetLocal(was.LocalPosition, was.LocalRotation, was.Placement.LocalScale));
        return [.. mixers];
    }

    /// <summary>Puts all actors where they will be at a time. Only while setting up, after which they are put back.</summary>
    internal void Preview(float time)
    {
        // Twice, so that a rider finds its vehicle in place whichever is written first.
        Routes.ForEach(route => route.Apply(time));
        Routes.ForEach(route => route.Apply(time));
    }

    /// <summary>The object itself if it is a person, else the one of its bodies that is shown.</summary>
    internal static Placement? PersonOf(Placement item) => item.Children.Where(child => child.Owner.ActiveSelf).Prepend(item)
        .FirstOrDefault(body => body.Owner.Get<Animation.Face>() != null);

    // Of two bodies of one person, only one is switched on; that one is meant.
    private static IEnumerable<SceneObject> Under(SceneObject root, string[] path) => path is []
        ? root.Walk(inactive: true)
        : root.Walk(inactive: true)
            .Where(item => item.Name == path[^1] && LiesUnder(item.Placement.Parent, path.AsSpan(..^1)))
            .OrderBy(item => Chain(item).Skip(1).Count(level => !level.ActiveSelf));

    private static bool LiesUnder(Placement? placement, ReadOnlySpan<string> path) =>
        path.IsEmpty || (placement != null && LiesUnder(placement.Parent, placement.Name == path[^1] ? path[..^1] : path));

    private static IEnumerable<SceneObject> Chain(SceneObject item)
    {
        for (var level = item.Placement; level != null; level = level.Parent)
        {
            yield return level.Owner;
        }
    }

    private IEnumerable<SceneObject> Surroundings() =>
        Chain(Director.Owner)
            .Concat(Scenes.All.SelectMany(scene => scene.Roots).Where(root => root != Director.Placement.Root.Owner && !root.IsMarked));

    private void Attempt(Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            Report(failure.Message);
        }
    }
}
