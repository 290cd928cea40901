namespace Kestrum.CrossPromo;

/// <summary>One of the publisher's own ads, ready to be shown.</summary>
public interface IAd
{
    event Action? Shown;

    event Action? Hidden;

    event Action? ShowFailed;

    event Action? Clicked;

    IAdInfo DisplayedAdInfo { get; }

    void Show();

    /// <summary>Tracks a click and opens the store.</summary>
    void Click();

    void Hide();

    /// <summary>A destroyed ad is never shown again.</summary>
    void Destroy();

    void Impress();

    /// <summary>Adds a query parameter to the ad's tracking links.</summary>
    void AddTrackingParam(string key, string value);
}

/// <summary>The controller of a unit whose ads cover the screen, and so keep banners away.</summary>
public interface IFullscreenAdController
{
    bool IsCurrentlyDisplayingFullscreenAd { get; }
}
