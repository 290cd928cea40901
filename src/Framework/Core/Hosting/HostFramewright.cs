/*
 * Passes the engine's component hooks on to plain objects as events. HostFramewright does so for
 * the host service and, in each frame, also runs the work that other threads queued for the main
 * thread. FramewrightWatcher does it for the life of a single scene object and has no queue to
 * empty.
 */
using Kestrum.Utility;

namespace Kestrum.Vantry;

/// <summary>The host service's component: turns the engine's hooks into events, and empties the main thread's queue.</summary>
public sealed class HostFramewright : Component
{
    public event Action? UpdateEvent;

    public event Action? LateUpdateEvent;

    public event Action<bool>? ApplicationPauseEvent;

    public event Action<bool>? ApplicationFocusEvent;

    public event Action? ApplicationQuitEvent;

    public event Action? DisableEvent;

    protected override void OnFrame()
    {
        try
        {
            UpdateEvent?.Invoke();
        }
        finally
        {
            // Stands in a finally block so that a throwing handler can't hold up the queue; its
            // exception still goes on afterwards. Work queued while the handlers ran is included
            // in this frame.
            ThreadUtility.InvokeAwaitingCallbacks();
        }
    }

    protected override void OnLateFrame() => LateUpdateEvent?.Invoke();

    protected override void OnPaused(bool paused) => ApplicationPauseEvent?.Invoke(paused);

    protected override void OnFocusChanged(bool focused) => ApplicationFocusEvent?.Invoke(focused);

    protected override void OnQuitting() => ApplicationQuitEvent?.Invoke();

    protected override void OnDisabled() => DisableEvent?.Invoke();
}

/// <summary>Lets a plain object follow the life of a scene object.</summary>
public sealed class FramewrightWatcher : Component
{
    public event Action? Destroyed;

    public event Action? Enabled;

    public event Action? Disabled;

    protected override void OnEnabled() => Enabled?.Invoke();

    protected override void OnDisabled() => Disabled?.Invoke();

    protected override void OnDestroyed() => Destroyed?.Invoke();
}
