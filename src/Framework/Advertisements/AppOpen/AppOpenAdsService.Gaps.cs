/*
 * Keeps the times by which app-open ads are held back: the first launch, the end of the last
 * app-open ad and the end of the last other fullscreen ad. The first two are stored on the device
 * and cached here, while the third lasts only for the run. IsCooldownOver decides whether ads are
 * loaded at all, and Objection whether a loaded one may be shown now.
 */
using Engine.Storage;

namespace Kestrum.Advertisements.AppOpen;

// The times that must pass before an ad, by the device's local clock.
public sealed partial class AppOpenAdsService
{
    /// <summary>
    /// Changing a key loses the stored value: a known install would count as new and begin its
    /// cool-down again.
    /// </summary>
    public const string AppOpenInitialLaunchDatePrefsKey = "AppOpenInitialLaunchDate";
    public const string AppOpenLastShowTimePrefsKey = "LastAppOpenAdShowTime";

    private DateTime? _initialLaunchDate;
    private DateTime? _lastSuccessfulShowTime;
    private DateTime? _lastFullscreenAdHiddenTime;

    public int MinimumTimeBetweenAds => Settings?.minimumTimeBetweenAdsInSeconds ?? 20;

    public int MinimumTimeAfterFullscreenAd => Settings?.minimumTimeAfterFullscreenAdInSeconds ?? 0;

    public int CooldownPeriodInDays => Settings?.coolDownPeriodInDays ?? 0;

    /// <summary>
    /// Counts full 24-hour spans, not calendar days: 47 hours give 1. It is 0 until NoteFirstLaunch
    /// has run.
    /// </summary>
    public int DaysSinceInitialLaunch => (GameClock.DeviceLocal - _initialLaunchDate)?.Days ?? 0;

    /// <summary>The largest number when there was none.</summary>
    public int TimeSinceLastShowInSeconds => int.CreateSaturating(SecondsSince(LastShowTime));

    /// <inheritdoc cref="TimeSinceLastShowInSeconds"/>
    public int TimeSinceLastFullscreenAdHiddenInSeconds => int.CreateSaturating(SecondsSince(_lastFullscreenAdHiddenTime));

    private bool IsCooldownOver => DaysSinceInitialLaunch >= CooldownPeriodInDays;

    /// <summary>
    /// DateTime.MinValue stands for no show yet; its distance from now exceeds an int, so the
    /// public number saturates at 2147483647.
    /// </summary>
    private DateTime LastShowTime => _lastSuccessfulShowTime ??= Stored(AppOpenLastShowTimePrefsKey) ?? DateTime.MinValue;

    public void ResetConditions()
    {
        Preferences.DeleteKey(AppOpenInitialLaunchDatePrefsKey);
        Preferences.DeleteKey(AppOpenLastShowTimePrefsKey);
        Preferences.Flush();
        // One second past the gap: with 20 seconds, the last show appears 21 seconds ago and
        // Objection lets the next ad through.
        _lastSuccessfulShowTime = GameClock.DeviceLocal.AddSeconds(-(MinimumTimeBetweenAds + 1.0));
        _lastFullscreenAdHiddenTime = null;
    }

    private static double SecondsSince(DateTime? moment) => (GameClock.DeviceLocal - moment)?.TotalSeconds ?? double.MaxValue;

    /// <summary>A text that can't be read counts as missing.</summary>
    private static DateTime? Stored(string key) =>
        DateTime.TryParse(Preferences.GetString(key), CultureInfo.InvariantCulture, out var moment) ? moment : null;

    private static DateTime StoreNow(string key)
    {
        var now = GameClock.DeviceLocal;
        // Written and read with the same culture, so day and month can't swap. Fractions of a
        // second are lost in the stored text, not in the returned value.
        Preferences.SetString(key, now.ToString(CultureInfo.InvariantCulture));
        Preferences.Flush();
        return now;
    }

    /// <summary>
    /// Writes only if no readable date is stored, so later launches keep the first one.
    /// </summary>
    private void NoteFirstLaunch() =>
        _initialLaunchDate ??= Stored(AppOpenInitialLaunchDatePrefsKey) ?? StoreNow(AppOpenInitialLaunchDatePrefsKey);

    /// <summary>Why a loaded ad may not be shown now; none when it may.</summary>
    private string? Objection()
    {
        if (_isFullScreenAdShown)
        {
            return "Another fullscreen ad is already shown.";
        }

        // A setting of 0 switches this rule off.
        if (MinimumTimeAfterFullscreenAd >= 1 && SecondsSince(_lastFullscreenAdHiddenTime) <= MinimumTimeAfterFullscreenAd)
        {
            return $"Fullscreen ad cooldown active. Time since last fullscreen ad: {TimeSinceLastFullscreenAdHiddenInSeconds}";
        }

        // Compares fractions: exactly 20 seconds still blocks, 20.4 passes, though the log would
        // show both as 20.
        return SecondsSince(LastShowTime) <= MinimumTimeBetweenAds
            ? $"Time between ads not over. Time since last show: {TimeSinceLastShowInSeconds}"
            : null;
    }
}
