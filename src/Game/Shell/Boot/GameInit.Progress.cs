/*
 * Moves the loading bar and its percent label, and logs what the boot is doing. The sequence hands
 * in a Range through SetRange; each frame OnFrame calls UpdateBar, which asks that range for a
 * value and lets the fill glide towards it. BeginStep records the running step and its start time,
 * which the slow notice, the watchdog and the failure log read.
 */
using System.Globalization;
using MyAddressableUtilitySystem;

namespace Game.Shell.Boot;

// The loading bar, and the steps as the log tells them.
public sealed partial class GameInit
{
    private const string NotStarted = "not started";
    private const float WatchdogSeconds = 2f;
    private const float SlowStepSeconds = 3f;
    /// <summary>
    /// Counts as full, since float steps may stop just short of 1; Percent(0.999) already gives
    /// 100.
    /// </summary>
    private const float Full = 0.999f;

    public Picture? progressSlider;
    public Label? progressPercentText;
    public string progressPercentFormat = "{0}%";

    /// <summary>Bar lengths per real second.</summary>
    public float progressFillSpeed = 0.8f;

    public float finalProgressSweepSeconds = 0.6f;

    /// <summary>Shown while one step takes so long that the bar seems to stand.</summary>
    public SceneObject? slowNotice;

    private Range? _range;
    /// <summary>
    /// -1 matches no percent of a fill from 0 to 1, so the first update writes the label.
    /// </summary>
    private int _shownProgressPercent = -1;
    private string _bootStep = NotStarted;
    private double _bootStepStart;

    /// <summary>-1 without a bar.</summary>
    public int BarPercent => progressSlider == null ? -1 : Percent(progressSlider.FillAmount);

    /// <summary>The bar glides to the range's value, but never back.</summary>
    public void SetRange(Range range) => _range = range;

    private static int Percent(float fill) => (int)MathF.Round(fill * 100f);

    private void UpdateBar()
    {
        if (progressSlider != null && _range is not null)
        {
            var fill = progressSlider.FillAmount;
            // After a Retry the ranges start low again: with the bar at 0.6 and a range at 0.1 the
            // target stays 0.6, so the bar stands until a range passes it.
            var target = MathF.Max(fill, _range.GetTotalProgress());
            // At 0.8 a second, a frame of 0.02s adds at most 0.016, so a jump in the range is
            // spread over frames.
            progressSlider.FillAmount = MathF.Min(target, fill + (GameClock.RealDelta * progressFillSpeed));
            UpdateProgressPercentText(progressSlider.FillAmount);
        }

        // Waiting for the player or the network is no slow step, so the notice hides then.
        var isAsking = NointernetConnection.IsOffline || popup.Alive()?.IsPopupActive == true;
        slowNotice.Alive()?.SetActive(!isAsking && realLoadingScreen.isOpen && GameClock.RealNow - _bootStepStart > SlowStepSeconds);
    }

    private void UpdateProgressPercentText(float fill)
    {
        if (progressPercentText != null && Percent(fill) != _shownProgressPercent)
        {
            _shownProgressPercent = Percent(fill);
            progressPercentText.Text = string.Format(CultureInfo.InvariantCulture, progressPercentFormat, _shownProgressPercent);
        }
    }

    private async Task WaitForProgressBarFullAsync(float sweepSeconds)
    {
        if (progressSlider == null)
        {
            SetRange(new HoldProgress(1f));
            return;
        }

        // Starts where the bar stands, so the sweep has no jump: from 0.9 it covers 0.1 in 0.6s.
        SetRange(new TimedProgress(progressSlider.FillAmount, 1f, sweepSeconds));
        // A bar destroyed meanwhile ends the wait as well.
        if (!await SdkWaits.UntilOrLimit(() => progressSlider == null || progressSlider.FillAmount >= Full, sweepSeconds))
        {
            EngineLog.Warning(Invariant($"[SDK flow] Progress bar did not reach 100% within {sweepSeconds}s -- continuing anyway."));
        }
    }

    private void BeginStep(string step)
    {
        var now = GameClock.RealNow;
        // A step is logged as done when the next one begins, so the last step of a boot gets no
        // such line.
        if (_bootStep != NotStarted)
        {
            EngineLog.Info(Invariant($"[BOOT] ✔ '{_bootStep}' took {now - _bootStepStart:F2}s"));
        }

        _bootStep = step;
        _bootStepStart = now;
        EngineLog.Info(Invariant($"[BOOT] ▶ {step} | t={now:F2}s | bar={BarPercent}%"));
    }

    private async Task BootWatchdogAsync(float intervalSeconds, CancellationToken token)
    {
        await Frames.Delay(intervalSeconds, ClockKind.Real, token);
        while (!_bootFinished)
        {
            var text = Invariant($"[BOOT] ⏳ still in '{_bootStep}' for {GameClock.RealNow - _bootStepStart:F1}s ")
                + Invariant($"| bar={BarPercent}% | noInternet={NointernetConnection.IsOffline} ")
                + "| addressableVersion=" + MyAddressableUtility.AddessableVersion;

            // A player may take as long as they like over the consents and their hero.
            EngineLog.Write(new LogLine(LogKind.Warning, text, "") { IsRoutine = _bootStep is HeroStep or ConsentStep });
            await Frames.Delay(intervalSeconds, ClockKind.Real, token);
        }
    }
}
