/*
 * Fetches a language's bundle, with retries, a limit on stalls and the caller's time budget.
 * DownloadAsync runs the attempts, DownloadOnceAsync makes one of them under the download gate,
 * and FollowAsync watches it frame by frame. When the watching ends before the download does, the
 * handle passes to ApplyWhenDownloadLandsAsync, which waits on without a limit and installs the
 * fonts. Whoever holds the handle last releases it.
 */
using Game.Content.Downloads;
using Game.Shell.Boot;

namespace Game.Localisation;

// Getting the bundle onto the device.
public sealed partial class FontDownloader
{
    /// <summary>
    /// Handing over is neither success nor failure: it ends the attempts, because the download is
    /// still running, yet the caller hears false.
    /// </summary>
    private enum DownloadOutcome
    {
        Succeeded,
        Failed,
        HandedToBackground,
    }

    /// <summary>0 to 1, of the attempt that runs or ran last.</summary>
    public float DownloadProgress { get; private set; }

    /// <summary>
    /// Tells whether FollowAsync is watching. A download left to the background no longer counts,
    /// though it still runs.
    /// </summary>
    public bool IsDownloading { get; private set; }

    /// <summary>-1 when the question fails.</summary>
    private static async Task<long> GetDownloadSizeAsync(string label)
    {
        var query = ContentSystem.Size(label);
        try
        {
            await query.Done.Within(SizeCheckTimeoutSeconds);
            EngineLog.Info(Invariant($"== Checking Result: {query.Result} bytes =="));
            return query.Status == ContentStatus.Succeeded ? query.Result : -1;
        }
        catch (TimeoutException failure)
        {
            EngineLog.Warning($"== Font '{label}' size check failed ({failure.GetType().Name}) ==");
            return -1;
        }
        finally
        {
            // Reached on success, failure and time-out alike, so the query's handle is released
            // once in each case.
            query.Release();
        }
    }

    private async Task<bool> DownloadAsync(string label, DownloadScreen? screen, float waitBudgetSeconds)
    {
        // Without a budget the deadline is a time that is not reached, which spares the checks
        // below a special case.
        var deadline = waitBudgetSeconds > 0f ? GameClock.RealNow + waitBudgetSeconds : float.MaxValue;
        for (var attempt = 1; attempt <= MaxDownloadAttempts; attempt++)
        {
            var thisAttempt = Invariant($"[Font] '{label}' attempt {attempt}/{MaxDownloadAttempts}");
            // Being offline uses up an attempt and its pause, just like a failed download.
            if (NointernetConnection.IsOffline)
            {
                EngineLog.Warning($"{thisAttempt}: offline -- waiting.");
            }
            else if (await DownloadOnceAsync(label, screen, deadline, attempt) is not DownloadOutcome.Failed and var outcome)
            {
                return outcome == DownloadOutcome.Succeeded;
            }

            // Checked after the attempt, so even a tiny budget gets one try, and no pause begins
            // once the time is up.
            if (GameClock.RealNow >= deadline)
            {
                EngineLog.Warning(Invariant($"[Font] '{label}' ran out of the caller's budget after {attempt} attempt(s)."));
                return false;
            }

            if (attempt < MaxDownloadAttempts)
            {
                // The pauses grow: 2, 4 and 6 seconds. None follows the fourth attempt.
                var pause = attempt * AttemptRetryDelaySeconds;
                EngineLog.Warning(Invariant($"{thisAttempt} did not land -- retrying in {pause:F0}s."));
                await Frames.Delay(pause, ClockKind.Real);
            }
        }

        EngineLog.Warning(Invariant($"[Font] '{label}' failed {MaxDownloadAttempts} attempts in this call."));
        return false;
    }

    private async Task<DownloadOutcome> DownloadOnceAsync(string label, DownloadScreen? screen, double deadline, int attempt)
    {
        // Held until this method returns. A handed-over download therefore gives up the gate while
        // it is still running.
        using var lease = await AddressableDownloadGate.AcquireAsync(Invariant($"font '{label}' (attempt {attempt})"));
        var download = ContentSystem.Fetch(label);
        var startedAt = GameClock.RealNow;
        DownloadProgress = 0f;
        IsDownloading = true;
        var reasonToCarryOn = await FollowAsync(label, download, screen, deadline);
        IsDownloading = false;
        if (reasonToCarryOn is not null)
        {
            EngineLog.Warning(reasonToCarryOn);
            // The handle now belongs to the background task, so it must not be released here.
            ApplyWhenDownloadLandsAsync(label, download).Forget();
            return DownloadOutcome.HandedToBackground;
        }

        download.Release();
        if (download.Status != ContentStatus.Succeeded)
        {
            EngineLog.Warning(Invariant($"[Font] '{label}' attempt {attempt} FAILED.\n{download.Error}"));
            return DownloadOutcome.Failed;
        }

        DownloadProgress = 1f;
        EngineLog.Info(Invariant($"[Font] '{label}' downloaded in {GameClock.RealNow - startedAt:F1}s (attempt {attempt})."));
        return DownloadOutcome.Succeeded;
    }

    /// <summary>None when the download has ended; else why nobody waits for it any longer.</summary>
    private async Task<string?> FollowAsync(string label, ContentHandle download, DownloadScreen? screen, double deadline)
    {
        // The stall clock starts before the first byte, so a download that never delivers anything
        // counts as stalled after 20 seconds too.
        var lastByteAt = GameClock.RealNow;
        for (var lastBytes = 0L; !download.IsDone; await Frames.Next())
        {
            var bytes = download.Progress;
            DownloadProgress = bytes.Fraction;
            // The screen may be absent or destroyed by now; the download goes on without it.
            screen.Alive()?.SetProgressValue(bytes.Fraction);
            // Only a changed byte count resets the clock. A slow download may go on as long as
            // something arrives within each 20 seconds.
            if (bytes.Downloaded != lastBytes)
            {
                lastBytes = bytes.Downloaded;
                lastByteAt = GameClock.RealNow;
            }
            else if (GameClock.RealNow - lastByteAt >= StallSeconds)
            {
                return Invariant($"[Font] '{label}' stalled: no data for {StallSeconds:F0}s at {bytes.Downloaded}/{bytes.Total} bytes. ")
                    + "Leaving it running in the background and carrying on.";
            }

            if (GameClock.RealNow >= deadline)
            {
                return Invariant($"[Font] '{label}' has not finished within the caller's budget ({bytes.Fraction:P0} done). ")
                    + "Leaving it running in the background and carrying on -- the font is applied as soon as it lands.";
            }
        }

        return null;
    }

    private async Task ApplyWhenDownloadLandsAsync(string label, ContentHandle download)
    {
        await download.Done;
        if (download.Error is { } failure)
        {
            EngineLog.Warning($"[Font] background download of '{label}' ended with {failure.GetType().Name}.");
        }

        download.Release();
        // What is left to fetch decides, not how the handle ended. Only 0 means that the bundle is
        // complete; -1, a failed question, goes the other way.
        var size = await GetDownloadSizeAsync(label);
        if (size == 0)
        {
            EngineLog.Info($"[Font] '{label}' landed in the background -- applying it now.");
            await LoadAndApply(label);
        }
        else
        {
            EngineLog.Warning(Invariant($"[Font] '{label}' still has {size} byte(s) outstanding -- not applying yet."));
        }

        // Does nothing if the label was applied above or its retry loop is running; otherwise it
        // starts that loop.
        EnsureAppliedInBackground(label);
    }
}
