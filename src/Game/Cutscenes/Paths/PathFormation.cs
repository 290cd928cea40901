/*
 * Clones a row of prefabs and sets where each stands on a shared path. Regenerate gives every
 * clone a PathFollower that doesn't advance by itself; OnFrame moves the leader's Progress and
 * then hands each follower its own share, set apart by its place in the list. The followers place
 * the objects when they next tick, so positions are not written here.
 */
namespace Dovik.PathFollowing;

/// <summary>A row of figures or vehicles that keep their spacing along one path.</summary>
public sealed class PathFormation : Component
{
    /// <inheritdoc cref="PathFollower.pathSource"/>
    public Component? pathSource;

    public List<SceneObject?> prefabs = [];
    public PrefabSelectionMode prefabSelection = PrefabSelectionMode.Sequential;
    public int randomSeed;
    public int count = 5;

    /// <summary>Path units from each instance to the next.</summary>
    public float spacing = 2f;

    public Placement? container;
    public bool spawnOnAwake = true;

    /// <summary>Of the leader, from 0 to 1.</summary>
    public float Progress;

    public bool autoPlay;
    public float speed = 5f;
    public PlaybackMode mode = PlaybackMode.Loop;
    public bool reverse;

    private readonly List<PathFollower> _spawnedInstances = [];
    private int _pingPongDir = 1;

    /// <summary>The parent of the instances: the formation itself, unless another is named.</summary>
    public Placement Container => container.Alive() ?? Placement;

    public void Regenerate()
    {
        ClearSpawned();
        var dice = new Random(randomSeed);
        for (var i = 0; i < count && prefabs.Count > 0; i++)
        {
            // With three prefabs, five instances in sequence take 0, 1, 2, 0, 1; a random choice
            // repeats for the same seed.
            var template = prefabs[prefabSelection == PrefabSelectionMode.Random ? dice.Next(prefabs.Count) : i % prefabs.Count];
            // An empty slot leaves no gap on the path, since the spacing goes by place in the list
            // and not by this index.
            if (template == null)
            {
                continue;
            }

            var follower = Things.Clone(template, Container).GetOrAdd<PathFollower>();
            follower.Name = Invariant($"{template.Name}_{i}");
            follower.SetPathSource(pathSource);
            // Otherwise the follower would also advance on its own between the shares set in
            // OnFrame.
            follower.autoPlay = false;
            _spawnedInstances.Add(follower);
        }
    }

    public void ClearSpawned()
    {
        for (var i = _spawnedInstances.Count - 1; i >= 0; i--)
        {
            Things.Destroy(_spawnedInstances[i].Owner);
        }

        _spawnedInstances.Clear();
    }

    protected override void OnWake()
    {
        if (spawnOnAwake)
        {
            Regenerate();
        }
    }

    protected override void OnFrame()
    {
        if (pathSource.Alive() is not IPathProvider path)
        {
            return;
        }

        var length = path.GetLength();
        if (autoPlay)
        {
            Advance(speed * GameClock.Delta / Math.Max(length, PathFollower.Tiny));
        }

        for (var i = 0; i < _spawnedInstances.Count && length > 0f; i++)
        {
            // With Progress 0.1, length 20 and spacing 2, the fourth instance is at 0.1 − 0.3 =
            // −0.2: Loop makes it 0.8, PingPong 0.2, and any other mode 0, where it waits.
            var share = Wrap((reverse ? 1f - Progress : Progress) - (spacing * i / length));
            _spawnedInstances[i].SetProgress(reverse ? 1f - share : share);
        }
    }

    private void Advance(float share)
    {
        if (mode != PlaybackMode.PingPong)
        {
            Progress = Wrap(Progress + share);
            return;
        }

        Progress = Maths.Clamp01(Progress + (share * _pingPongDir));
        // Turns only at an end, which the clamp above reaches exactly.
        _pingPongDir = Progress switch { >= 1f => -1, <= 0f => 1, _ => _pingPongDir };
    }

    private float Wrap(float share) => mode switch
    {
        PlaybackMode.PingPong => 1f - MathF.Abs(Maths.Repeat(share, 2f) - 1f),
        PlaybackMode.Loop => Maths.Repeat(share, 1f),
        _ => Maths.Clamp01(share),
    };
}
