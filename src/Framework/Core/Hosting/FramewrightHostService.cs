/*
 * Gives plain services the frame loop by passing their subscriptions and routines to a
 * HostFramewright component, which Initialize creates and Deinitialize destroys. Delayed calls are
 * built on routines: InvokeAfter starts a wait with a callback, and StartCoroutine wraps it so
 * that the callback follows the wait's end. Two maps lead from what the caller holds, a routine or
 * a callback, to what has to be stopped.
 */
using System.Collections;
using Kestrum.Logging;
using Kestrum.Utility;

namespace Kestrum.Vantry;

[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService))]
public sealed class FramewrightHostService : CoreService, IFramewrightHostService
{
    /// <summary>
    /// From the caller's routine to the wrapper that the host runs in its place. StopCoroutine
    /// needs it, since the caller is never given the wrapper.
    /// </summary>
    private readonly Dictionary<IEnumerator, IEnumerator> _callbackCoroutinesMap = [];
    private readonly Dictionary<Action, IEnumerator> _invokeAfterCallbackMap = [];
    private HostFramewright? _behaviour;

    /// <summary>Runs what other threads queued before there was a host.</summary>
    public FramewrightHostService() => ThreadUtility.InvokeAwaitingCallbacks();

    /// <summary>
    /// The handlers live in the component, not here, so they must be added again after a new
    /// Initialize.
    /// </summary>
    public event Action? Update { add => Host()?.UpdateEvent += value; remove => Host()?.UpdateEvent -= value; }

    public event Action? LateUpdate { add => Host()?.LateUpdateEvent += value; remove => Host()?.LateUpdateEvent -= value; }

    public event Action<bool>? ApplicationPause
    {
        add => Host()?.ApplicationPauseEvent += value;
        remove => Host()?.ApplicationPauseEvent -= value;
    }

    public event Action<bool>? ApplicationFocus
    {
        add => Host()?.ApplicationFocusEvent += value;
        remove => Host()?.ApplicationFocusEvent -= value;
    }

    public event Action? ApplicationQuit { add => Host()?.ApplicationQuitEvent += value; remove => Host()?.ApplicationQuitEvent -= value; }

    public event Action? Disable { add => Host()?.DisableEvent += value; remove => Host()?.DisableEvent -= value; }

    public void InvokeAfterRealtime(Action? callback, float time) => InvokeAfter(callback, time, ClockKind.Real);

    public void InvokeAfter(Action? callback, float time) => InvokeAfter(callback, time, ClockKind.Game);

    public void CancelInvokeAfter(Action callback)
    {
        // Stopping the wait also stops its wrapper, which is the only place that would call the
        // callback.
        if (_invokeAfterCallbackMap.Remove(callback, out var waiting))
        {
            StopCoroutine(waiting);
        }
        else
        {
            Log.Warning("Could not find delegate. Impossible to cancel invokation.");
        }
    }

    public Routine? StartCoroutine(IEnumerator routine) => Host()?.StartRoutine(routine);

    public Routine? StartCoroutine(IEnumerator routine, Action<IEnumerator>? callback) =>
        Host()?.StartRoutine(_callbackCoroutinesMap[routine] = RunThenCall(routine, callback));

    public void StopCoroutine(IEnumerator routine)
    {
        if (_callbackCoroutinesMap.Remove(routine, out var wrapper))
        {
            Host()?.StopRoutine(wrapper);
        }

        // A routine started without a callback has no wrapper, so it is stopped directly.
        Host()?.StopRoutine(routine);
    }

    protected override void Initialize()
    {
        _behaviour = new SceneObject("FramewrightHost").Add<HostFramewright>();
        Scenes.KeepAcrossScenes(_behaviour.Owner);
    }

    /// <summary>
    /// The field is cleared last, because the steps before it reach the component through Host().
    /// </summary>
    protected override void Deinitialize()
    {
        Host()?.StopRoutines();
        _callbackCoroutinesMap.Clear();
        Things.Destroy(Host()?.Owner);
        _behaviour = null;
    }

    private static IEnumerator WaitFor(float time, ClockKind clock)
    {
        // A delay of 0 makes the fraction infinite, or not a number while time stands still; both end the wait.
        var fraction = 0f;
        // Adds up each frame's share of the delay: 2 seconds at 0.5 per frame give 0.25, 0.5, 0.75
        // and 1, so the wait ends after four yields. The body runs before the test, so even a tiny
        // delay yields once.
        do
        {
            fraction += GameClock.DeltaOf(clock) / time;
            yield return null;
        }
        while (fraction < 1f || time < 0f);
    }

    private HostFramewright? Host() => _behaviour.Alive();

    private void InvokeAfter(Action? callback, float time, ClockKind clock)
    {
        if (callback is not null)
        {
            StartCoroutine(_invokeAfterCallbackMap[callback] = WaitFor(time, clock), _ =>
            {
                // Removed before the call, so that a callback which schedules itself again keeps
                // its new entry.
                _invokeAfterCallbackMap.Remove(callback);
                callback();
            });
        }
    }

    private IEnumerator RunThenCall(IEnumerator routine, Action<IEnumerator>? callback)
    {
        yield return routine;
        _callbackCoroutinesMap.Remove(routine);
        callback?.Invoke(routine);
    }
}
