namespace Kestrum.Advertisements.Events;

public interface IAdEvent;

/// <summary>The service's bus delivers to the ad-unit controllers that implement this, and to nobody else.</summary>
public interface IAdEventHandler<in T> where T : IAdEvent
{
    void OnAdEvent(T adEvent);
}

public sealed class FullscreenAdShownEvent : IAdEvent;

public sealed class FullscreenAdHiddenEvent : IAdEvent;
