/*
 * Takes a language from its code to installed fonts, and keeps trying when that fails.
 * DownloadAndApplyFont notes the base fonts and the wanted label, then BringAsync checks whether
 * the label is applied, puts the bundle on the device and installs it. If the label is still not
 * completed, a retry loop calls BringAsync again after each delay. The sets of completed and
 * retrying labels tie these paths together: the first ends the work on a label, the second keeps
 * it to one loop.
 */
using Game.Content.Downloads;

namespace Game.Localisation;

/// <summary>
/// Brings a language's fonts onto the device and installs them behind the base fonts. A download that outlasts its caller's patience
/// is never cancelled: the fonts are installed when it lands. One for the whole run; a label is a locale's code.
/// </summary>
public sealed partial class FontDownloader
{
    public const float SizeCheckTimeoutSeconds = 15f;
    public const int MaxDownloadAttempts = 4;
    /// <summary>
    /// Multiplied by the number of the attempt that failed.
    /// </summary>
    public const float AttemptRetryDelaySeconds = 2f;
    public const float StallSeconds = 20f;
    public const float LoadTimeoutSeconds = 30f;
    public const float BackgroundRetryDelaySeconds = 8f;
    /// <summary>
    /// With 8 seconds before each, the pauses alone come to two minutes; the attempts take their
    /// own time on top.
    /// </summary>
    public const int MaxBackgroundAttempts = 15;

    private const string ScreenPath = "PopUp/DownLoading Canvas";

    private readonly Guid guid = Guid.NewGuid();
    /// <summary>
    /// Needs no download. Codes are compared exactly, so "en-US" is not covered by "en".
    /// </summary>
    private readonly HashSet<string> _builtInLanguages = ["en", "fr", "de", "pt", "es", "tr", "id", "it", "pl", "vi", "fil-PH"];
    private readonly HashSet<string> _completedLabels = [];
    /// <summary>
    /// Labels whose retry loop is running now.
    /// </summary>
    private readonly HashSet<string> _retrying = [];
    private FontAssetsHolder? fontAssetsHolder;

    /// <summary>The label that was last asked for from outside.</summary>
    private string _wanted = "";

    /// <summary>False means that the fonts are not in place yet, and that it goes on trying in the background.</summary>
    /// <param name="label">A locale's code.</param>
    /// <param name="holder">The base fonts.</param>
    /// <param name="showProgressUI">Whether the player sees a bar.</param>
    /// <param name="waitBudgetSeconds">0 or less for no limit.</param>
    public Task<bool> DownloadAndApplyFont(string label, FontAssetsHolder holder, bool showProgressUI, float waitBudgetSeconds)
    {
        // Kept because installs in the background, long after this call, still need the base
        // fonts.
        fontAssetsHolder = holder;
        // Set before any waiting, so that an older language that lands late can see it is no
        // longer the wanted one. Retries go straight to BringAsync and leave this alone.
        _wanted = label;
        return BringAsync(label, showProgressUI, waitBudgetSeconds);
    }

    /// <summary>
    /// Null is never applied. A built-in language is, without ever having been loaded.
    /// </summary>
    public bool IsApplied(string? label) => label is not null && (_builtInLanguages.Contains(label) || _completedLabels.Contains(label));

    public void EnsureAppliedInBackground(string label)
    {
        if (!_completedLabels.Contains(label) && !_retrying.Contains(label))
        {
            RetryUntilAppliedAsync(label).Forget();
        }
    }

    public override string ToString() => guid.ToString();

    private async Task<bool> BringAsync(string label, bool showProgressUI, float waitBudgetSeconds)
    {
        EngineLog.Info($"== Checking for {label} ==");
        if (IsApplied(label))
        {
            EngineLog.Info($"== Skipping download for: {label} (Built-in or already loaded) ==");
            // Another language may have replaced the fallbacks since, so a completed one is
            // installed again. A built-in one has nothing to load.
            if (_completedLabels.Contains(label))
            {
                await LoadAndApply(label);
            }

            return true;
        }

        if (await PutOnDeviceAsync(label, showProgressUI, waitBudgetSeconds))
        {
            EngineLog.Info($"== Applying {label} ==");
            await LoadAndApply(label);
        }

        // Needed after a failed size check, download or install alike; after success it does
        // nothing. Within a retry the label is already in the set, so no second loop starts.
        EnsureAppliedInBackground(label);
        // The set is asked, not the download's result, because a bundle on the device may still
        // have failed to install.
        return _completedLabels.Contains(label);
    }

    private async Task<bool> PutOnDeviceAsync(string label, bool showProgressUI, float waitBudgetSeconds)
    {
        EngineLog.Info("== Checking Size ==");
        // Comes before the size check, so the label is registered even when that check fails.
        PendingDownloads.Track(label);
        var size = await GetDownloadSizeAsync(label);
        if (size < 0)
        {
            EngineLog.Warning($"== Font '{label}': size check failed -- not downloading. ==");
            return false;
        }

        // Without a wish for a bar, or without its template, this stays null and the download runs
        // unseen.
        var screen = showProgressUI && Packaged.Load<SceneObject>(ScreenPath) is { } template ? Things.Clone(template) : null;
        try
        {
            if (size == 0)
            {
                EngineLog.Info($"== All ready Download Font: {label}  ==");
                return true;
            }

            var patience = waitBudgetSeconds > 0f ? Invariant($"waiting at most {waitBudgetSeconds:F0}s") : "waiting as long as it takes";
            EngineLog.Info(Invariant($"Downloading Remote Font: {label}. Size: {size} bytes ({patience})"));
            return await DownloadAsync(label, screen?.InChildren<DownloadScreen>(), waitBudgetSeconds);
        }
        finally
        {
            // Takes the screen away on each way out, also when the download goes on in the
            // background.
            Things.Destroy(screen);
        }
    }

    private async Task RetryUntilAppliedAsync(string label)
    {
        // Add is false when the label is there already, which keeps two loops from working on one
        // label.
        if (!_retrying.Add(label))
        {
            return;
        }

        try
        {
            for (var attempt = 1; attempt <= MaxBackgroundAttempts; attempt++)
            {
                await Frames.Delay(BackgroundRetryDelaySeconds, ClockKind.Real);
                // Asked again after the delay, since a download left in the background may have
                // landed meanwhile.
                if (_completedLabels.Contains(label))
                {
                    return;
                }

                EngineLog.Info(Invariant(
                    $"[Font] '{label}' is still not applied -- retrying in the background (attempt {attempt}/{MaxBackgroundAttempts})."));
                // 0 means no time budget, so only success, a stall or the last failed attempt ends
                // the download's wait.
                if (await BringAsync(label, showProgressUI: false, waitBudgetSeconds: 0f))
                {
                    EngineLog.Info(Invariant($"[Font] '{label}' applied on background attempt {attempt}. Text already ")
                        + "on screen has been marked for regeneration.");
                    return;
                }
            }

            EngineLog.Error(Invariant($"[Font] '{label}' could not be applied after {MaxBackgroundAttempts} ")
                + "background attempts. Text in this language stays on the built-in glyphs for the rest of the session. "
                + "The label is still registered with PendingDownloads, so the bytes may still arrive; a relaunch will apply it.");
        }
        finally
        {
            // Clears the way for a later request to start a new loop, even after all 15 attempts
            // have failed.
            _retrying.Remove(label);
        }
    }
}
