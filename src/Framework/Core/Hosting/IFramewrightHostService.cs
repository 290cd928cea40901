using System.Collections;

namespace Kestrum.Vantry;

/// <summary>The frame loop for services, which are plain objects. Events can be subscribed to only while the service runs.</summary>
[ServiceTypeKey("servicesFacade/servicesConfig/framewrightHostServiceType", "Kestrum.Vantry.FramewrightHostService")]
[ServiceInitializationConfiguration(true)]
public interface IFramewrightHostService : ICoreService
{
    event Action? Update;

    event Action? LateUpdate;

    event Action<bool>? ApplicationPause;

    event Action<bool>? ApplicationFocus;

    event Action? ApplicationQuit;

    event Action? Disable;

    /// <summary>As <see cref="InvokeAfter"/>, whatever the game's time scale.</summary>
    void InvokeAfterRealtime(Action? callback, float time);

    /// <summary>Calls back after so many seconds of game time: never inside this call, and never for a negative time.</summary>
    void InvokeAfter(Action? callback, float time);

    /// <summary>Cancels the latest delayed call of this callback.</summary>
    void CancelInvokeAfter(Action callback);

    /// <summary>None while the service doesn't run.</summary>
    Routine? StartCoroutine(IEnumerator routine);

    /// <summary>Calls back with the routine when it has run to its end, but not when it was stopped.</summary>
    Routine? StartCoroutine(IEnumerator routine, Action<IEnumerator>? callback);

    void StopCoroutine(IEnumerator routine);
}
