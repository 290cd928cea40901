/*
 * Declares the state machine that Core starts once the services are up, before it raises its own
 * success event, and that Core.Deinitialize shuts down before it stops them.
 */
using Kestrum.Config;

namespace Kestrum;

public delegate void StateSwitchAction(IState? previousActiveState, IState? currentActiveState);

/// <summary>An optional machine of application states. The game ships none.</summary>
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/stateServiceType", "Kestrum.States.StateService")]
[ServiceInitializationConfiguration(true)]
public interface IStateService : ICoreService, IBackRequestHandler
{
    event StateSwitchAction? ActiveStateChanged;

    /// <summary>Carries whether the machine came up.</summary>
    event Action<bool>? StartUpFinished;

    bool IsStarted { get; }

    bool IsSwitching { get; }

    bool IsShuttingDown { get; }

    void StartUp();

    /// <summary>
    /// Core.Deinitialize stops the services from this callback, so without it they keep running.
    /// </summary>
    void ShutDown(Action callback);

    void EnterState(string key);

    void ExitState(IState state, Action<bool> callback);
}

public interface IState
{
    event Action? Exited;

    string Key { get; }
}
