/*
 * Counts overlapping requests to wait: the first enters the activity state and shows the window,
 * the last exit hides the window and leaves the state. Enter and Exit start the work, but the
 * state service may be starting up or switching, so _awaiting holds what is still due and the
 * state events carry on from there. Without a state service the window is shown directly, and
 * without a window success is reported at once. Callers' callbacks gather in two fields, which
 * FinishEntering and FinishExiting call and empty.
 */
using Kestrum.Logging;

namespace Kestrum;

/// <summary>Holds the activity state and shows the activity window, as far as there are services for them.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService), typeof(IStateService), typeof(IUIService))]
public sealed class ActivityService : AsyncCoreService, IActivityService
{
    private ActivityConfig? _config;
    private IState? _activityState;
    private Action<bool>? _enterCallback;
    private Action<bool>? _exitCallback;
    private Semaphore _entered = new();
    private Awaiting _awaiting;
    /// <summary>
    /// Set by the latest Enter and read when the window is shown, so after a wait the last caller
    /// decides.
    /// </summary>
    private bool _enterWithTransition;
    private bool _lastExitStateWithTransition;
    /// <summary>
    /// True from the first entry until FinishEntering; callers that arrive meanwhile share its
    /// result.
    /// </summary>
    private bool _isEntering;

    private enum Awaiting
    {
        Nothing,
        StateMachineStartup,
        /// <summary>
        /// Also set when the activity state is left during an activity, so that the next change of
        /// state enters it again.
        /// </summary>
        StateTransition,
        /// <summary>
        /// The last exit came while the state service was still switching, so hiding and leaving
        /// wait for the switch to end.
        /// </summary>
        StateTransitionDuringExit,
    }

    public bool IsEntered => _entered.IsLocked;

    private static IWindow? Window => Core.GetService<IUIService>()?.ActivityWindow;

    private string? StateKey => _config.Alive()?.activityStateKey;

    public void Enter(Action<bool> callback) => Enter(withTransition: true, callback);

    public void Enter(bool withTransition = true, Action<bool>? callback = null)
    {
        Log.Info("Activity Enter");
        _enterWithTransition = withTransition;
        _entered.Raise();
        // The exit has not hidden anything yet, so this entry cancels it: the exit callbacks get
        // false and the activity goes on.
        if (_awaiting == Awaiting.StateTransitionDuringExit)
        {
            _awaiting = Awaiting.Nothing;
            FinishExiting(false);
            callback?.Invoke(true);
            return;
        }

        _enterCallback += callback;
        if (_entered.Value == 1)
        {
            // Set before EnterState, which can reach FinishEntering before it returns when there
            // is neither a state service nor a window.
            _isEntering = true;
            EnterState();
            return;
        }

        Log.InfoFormat("Activity was already entered. Raising entered state to '{0}'", _entered.Value);
        // Once the first entry has finished there is nothing to wait for, so the callback gets
        // true now; otherwise it stays queued.
        if (!_isEntering)
        {
            CallOnce(ref _enterCallback, true);
        }
    }

    public void Exit(Action<bool> callback) => Exit(withTransition: true, callback);

    public void Exit(bool withTransition = true, Action<bool>? callback = null)
    {
        Log.Info("Activity Exit");
        // Queued before the release, so that an exit without an entry is still answered, with
        // false.
        _exitCallback += callback;
        _lastExitStateWithTransition = withTransition;
        try
        {
            _entered.Release();
        }
        catch (InvalidOperationException failure)
        {
            FinishExiting(false);
            Log.ErrorFormat("Trying to exit Activity when it was not entered.\n {0}", failure);
            return;
        }

        Log.InfoFormat("Activity entered state released. Current entered state is '{0}'", _entered.Value);
        // While entries remain, the callback stays queued until the last exit finishes. Enter,
        // Enter, Exit, Exit counts 1, 2, 1, 0, and only the final Exit gets past this check.
        if (IsEntered)
        {
            return;
        }

        if (_awaiting is Awaiting.StateMachineStartup or Awaiting.StateTransition)
        {
            Log.Info(_awaiting == Awaiting.StateTransition
                ? "Exit Activity during state transition wait"
                : "Exit Activity during state during state machine startup wait");
            // The activity state is not active during these waits, so there is none to leave: the
            // entry is reported as failed and the exit as done.
            _awaiting = Awaiting.Nothing;
            FinishEntering(false);
            FinishExiting(true);
        }
        else if (_activityState is null && Core.States is { IsSwitching: true })
        {
            _awaiting = Awaiting.StateTransitionDuringExit;
        }
        else
        {
            HideWindow();
        }
    }

    protected override void Initialize(Action<bool> callback)
    {
        _config = Core.Config.GetConfigNode<ActivityConfig>(ActivityConfig.ConfigKey);
        // Subscriptions to a missing service are skipped. Deinitialize must mirror this list, or a
        // stopped service would still react.
        Core.States?.ActiveStateChanged += OnActiveStateChanged;
        Core.States?.StartUpFinished += OnStateMachineStarted;
        Core.Plugins?.System.DisableAllTouches += OnTouchesDisabled;
        Core.Plugins?.System.EnableAllTouches += OnTouchesEnabled;
        callback(true);
    }

    protected override void Deinitialize(Action callback)
    {
        Core.States?.ActiveStateChanged -= OnActiveStateChanged;
        Core.States?.StartUpFinished -= OnStateMachineStarted;
        Core.Plugins?.System.DisableAllTouches -= OnTouchesDisabled;
        Core.Plugins?.System.EnableAllTouches -= OnTouchesEnabled;
        ForgetState();
        // A fresh count, so that entries which were never exited do not carry over into the next
        // initialization.
        _entered = new();
        _config = null;
        callback();
    }

    /// <summary>
    /// Empties the field before calling, so that a callback which enters or exits again queues into
    /// a fresh list and is not lost or called twice.
    /// </summary>
    private static void CallOnce(ref Action<bool>? callbacks, bool result)
    {
        var called = callbacks;
        callbacks = null;
        called?.Invoke(result);
    }

    /// <summary>
    /// Disabled touches count as an entry like any other, so each disabling needs its enabling
    /// before the activity can end.
    /// </summary>
    private void OnTouchesDisabled() => Enter();

    private void OnTouchesEnabled() => Exit();

    /// <summary>
    /// Serves the first entry and each retry after a wait, so it clears _awaiting and judges the
    /// state service afresh. Startup and switching are tested before the key, because the state is
    /// requested only from a service that is ready.
    /// </summary>
    private void EnterState()
    {
        _awaiting = Awaiting.Nothing;
        switch (Core.States)
        {
            case null:
                ShowWindow();
                break;
            case { IsShuttingDown: true }:
                Log.Warning(
                    "Activity attempting to enter activity state while state machine is shutting down. This is a prohibited action.");
                break;
            case { IsStarted: false }:
                Log.Info("Activity awaiting for state machine startup.");
                _awaiting = Awaiting.StateMachineStartup;
                break;
            case { IsSwitching: true }:
                Log.Info("Activity awaiting for end of state transition.");
                _awaiting = Awaiting.StateTransition;
                break;
            case var states when StateKey is { Length: > 0 } key:
                Log.InfoFormat("Enter ActivityState '{0}'", key);
                // Only requests the state; OnActiveStateChanged shows the window once the state is
                // active.
                states.EnterState(key);
                break;
            default:
                Log.Error("Activity State in activity config is not configured. Check ActivityConfig.");
                break;
        }
    }

    private void OnStateMachineStarted(bool succeeded)
    {
        if (_awaiting == Awaiting.StateMachineStartup)
        {
            EnterState();
        }
    }

    private void OnActiveStateChanged(IState? previous, IState? current)
    {
        var isActivity = current is not null && current.Key == StateKey;
        if (isActivity)
        {
            Log.InfoFormat("ActivityState became active over '{0}'", previous);
            // Drops an earlier subscription first, so that one exit is not handled twice.
            ForgetState();
            _activityState = current;
            _activityState?.Exited += OnActivityStateExited;
        }

        // Tested first because the activity was already given up: waiting entry callbacks get
        // false, and if the activity state did become active, HideWindow leads to LeaveState,
        // which exits it.
        if (_awaiting == Awaiting.StateTransitionDuringExit)
        {
            _awaiting = Awaiting.Nothing;
            FinishEntering(false);
            HideWindow();
        }
        else if (isActivity)
        {
            if (!IsEntered)
            {
                Log.Warning("Activity State became active without use of Core.Activity service. This is not recommended." +
                    "Use 'Core.Activity.Enter' instead of manipulating ActivityState yourself.");
            }

            _awaiting = Awaiting.Nothing;
            ShowWindow();
        }
        else if (_awaiting == Awaiting.StateTransition)
        {
            // Another state became active during the wait, so the entry is tried again; it may end
            // in the same wait once more.
            EnterState();
        }
    }

    /// <summary>
    /// LeaveState unsubscribes before it exits the state, so this hears of exits that came from
    /// elsewhere.
    /// </summary>
    private void OnActivityStateExited()
    {
        ForgetState();
        if (IsEntered)
        {
            Log.Info("ActivityState exited. It will be resumed once next state is loaded.");
            _awaiting = Awaiting.StateTransition;
        }
    }

    private void ForgetState()
    {
        _activityState?.Exited -= OnActivityStateExited;
        _activityState = null;
    }

    private void ShowWindow()
    {
        if (Window is { } window)
        {
            Log.Info("Activity show ActivityWindow");
            window.Show(_enterWithTransition, FinishEntering);
        }
        else
        {
            Log.Info("Activity cannot show ActivityWindow. Reporting successful show anyways.");
            FinishEntering(true);
        }
    }

    private void HideWindow()
    {
        if (Window is { } window)
        {
            Log.Info("Activity hide ActivityWindow");
            window.Hide(_lastExitStateWithTransition, LeaveState);
        }
        else
        {
            Log.Info("Activity cannot hide ActivityWindow. Reporting successful hide anyways.");
            LeaveState(true);
        }
    }

    /// <summary>
    /// With a tracked state, the exit callbacks get true only if the window was hidden and the
    /// state was left; otherwise the window's result decides alone.
    /// </summary>
    private void LeaveState(bool hidden)
    {
        if (_activityState is { } state && Core.States is { } states)
        {
            ForgetState();
            states.ExitState(state, left => FinishExiting(hidden && left));
        }
        else
        {
            FinishExiting(hidden);
        }
    }

    private void FinishEntering(bool result)
    {
        Log.InfoFormat("Activity finish entering with result '{0}'", result);
        _isEntering = false;
        CallOnce(ref _enterCallback, result);
    }

    private void FinishExiting(bool result)
    {
        Log.InfoFormat("Activity call exit callback with result '{0}'", result);
        CallOnce(ref _exitCallback, result);
    }
}
