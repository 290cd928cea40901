/*
 * Loads a set of environments into their folders for a host that may be destroyed midway. RunAsync
 * admits the usable types to _remaining, and each attempt walks them in slices: Begin starts the
 * loads, then CollectAsync waits for each and moves a finished one into the caller's dictionary. A
 * slow load keeps its handle in _handles for the next attempt, while a failed one loses it and is
 * started afresh. Whatever handles are left at the end are abandoned.
 */
using Game.Content.Downloads;
using Game.Shell.Boot;

namespace Game.Content.Environments;

/// <summary>What a spawn asks of its spawner.</summary>
internal interface IEnvironmentHost<in T>
{
    bool IsDestroyed { get; }

    ContentRef<SceneObject>? TemplateOf(T type);

    /// <summary>None for the scene's root.</summary>
    Placement? FolderOf(T type);
}

/// <summary>The two families of spawners differ in how they word the log.</summary>
internal sealed record SpawnWording(string Tag, Func<Enum, string> Duplicate, Func<Enum, string> Invalid)
{
    private const string GenericTag = "[GenericEnviromentManager]";

    public static SpawnWording Main { get; } =
        new("[Env]", type => $"{type} environment already spawned.", type => $"Invalid Addressable reference for {type}");

    public static SpawnWording Generic { get; } =
        new(GenericTag, type => $"{GenericTag} {type} already spawned.", type => $"{GenericTag} Invalid Addressable reference for: {type}");
}

/// <summary>One call to spawn places: two loads at a time, three attempts, and never a failure.</summary>
internal sealed class EnvironmentSpawn<T>(IEnvironmentHost<T> host, Dictionary<T, SceneObject> spawned, SpawnWording wording)
    where T : struct, Enum
{
    private const float EnvLoadTimeoutSeconds = 20f;
    private const int EnvLoadAttempts = 3;
    private const int EnvLoadConcurrency = 2;

    /// <summary>
    /// Types admitted but not yet spawned; whatever is still here after the last attempt is given
    /// up.
    /// </summary>
    private readonly List<T> _remaining = [];
    /// <summary>
    /// Loads begun whose outcome has not been taken yet.
    /// </summary>
    private readonly Dictionary<T, ContentHandle<SceneObject>> _handles = [];

    public async Task RunAsync(T[] types)
    {
        Array.ForEach(types, Admit);
        var start = GameClock.RealNow;
        for (var attempt = 1; attempt <= EnvLoadAttempts && _remaining.Count > 0 && !host.IsDestroyed; attempt++)
        {
            if (attempt > 1)
            {
                var context = Invariant($"environment load (attempt {attempt}/{EnvLoadAttempts})");
                // Only retries wait for a connection. The host's destruction doesn't cancel this
                // wait, but AttemptAsync then starts no slice.
                await NointernetConnection.WaitForInternetAsync(CancellationToken.None, context);
            }

            await AttemptAsync();
        }

        // Stands before the check for a destroyed host, so that pending loads are given up in that
        // case too.
        foreach (var handle in _handles.Values)
        {
            AddressableInstanceCleanup.ReleaseAbandoned(handle);
        }

        if (host.IsDestroyed)
        {
            return;
        }

        if (_remaining.Count > 0)
        {
            EngineLog.Error(Invariant($"{wording.Tag} gave up on {string.Join(", ", _remaining)} after {EnvLoadAttempts} attempts ")
                + "-- the day continues without them.");
        }

        // Counts the caller's whole dictionary, including places from earlier calls.
        EngineLog.Info(Invariant($"{wording.Tag} {spawned.Count} environment(s) ready in {GameClock.RealNow - start:F2}s"));
    }

    private void Admit(T type)
    {
        // The first test catches places from earlier calls, the second a value listed twice in
        // this one.
        if (spawned.ContainsKey(type) || _remaining.Contains(type))
        {
            EngineLog.Warning(wording.Duplicate(type));
        }
        else if (host.TemplateOf(type) is not { HasKey: true })
        {
            EngineLog.Warning(wording.Invalid(type));
        }
        else
        {
            _remaining.Add(type);
        }
    }

    private async Task AttemptAsync()
    {
        // Works on a copy because CollectAsync removes from _remaining meanwhile. Five types make
        // slices of 2, 2 and 1, and the host is checked before each slice.
        foreach (var slice in _remaining.ToArray().Chunk(EnvLoadConcurrency).TakeWhile(_ => !host.IsDestroyed))
        {
            // The whole slice is started before the first wait; that is what makes its loads run
            // side by side.
            Array.ForEach(slice, Begin);
            foreach (var type in slice)
            {
                await CollectAsync(type);
            }
        }
    }

    // A load that was too slow for the last attempt is waited for again, never started twice.
    private void Begin(T type)
    {
        if (!_handles.ContainsKey(type))
        {
            _handles[type] = ContentSystem.Spawn(host.TemplateOf(type)?.Address ?? "", host.FolderOf(type));
        }
    }

    private async Task CollectAsync(T type)
    {
        var handle = _handles[type];
        // Counted from the start of this wait, not of the load. If the first of a slice takes 15
        // seconds, the second may have had 35 when its wait runs out.
        var deadline = GameClock.RealNow + EnvLoadTimeoutSeconds;
        await Frames.Until(() => handle.IsDone || host.IsDestroyed || GameClock.HasReached(ClockKind.Real, deadline));
        if (host.IsDestroyed)
        {
            // Its folder has gone with the day, so nothing would ever destroy what arrives: it is abandoned with the rest.
            return;
        }

        if (!handle.IsDone)
        {
            EngineLog.Warning(Invariant($"{wording.Tag} {type} still loading after {EnvLoadTimeoutSeconds}s -- will keep waiting."));
            return;
        }

        // From here this method answers for the handle: RunAsync won't abandon it, and after a
        // failure Begin finds none and starts a new load.
        _handles.Remove(type);
        if (handle is { Status: ContentStatus.Succeeded, Result: { } instance })
        {
            instance.Name = instance.Name.Replace("(Clone)", "", StringComparison.Ordinal);
            instance.Add<AddressableInstanceReleaseOnDestroy>();
            spawned[type] = instance;
            _remaining.Remove(type);
        }
        else
        {
            EngineLog.Warning($"{wording.Tag} {type} failed to spawn: {handle.Error?.Message}");
            // The type stays in _remaining, so the next attempt, if there is one, tries it again.
            AddressableInstanceCleanup.ReleaseAbandoned(handle);
        }
    }
}
