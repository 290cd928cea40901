/*
 * Moves the loading bar and rotates the quotes beneath it, each in a routine whose handle is kept
 * so that it can be stopped. StartProgress fills from 0 to a cap, and CancelProgress fills from
 * wherever the bar stands to 1. Both go through Fill, which replaces the running fill. The fills
 * hand over through currentProgress: each takes it as its start and writes it every frame.
 * Reaching 1 sets isProgressComplete and stops the quotes.
 */
using System.Collections;

namespace Game.Content.Downloads;

public sealed partial class DayDownloadProgressView
{
    private const float FullTolerance = 1e-6f;

    private Routine? _fill;
    private Routine? _quotes;
    /// <summary>
    /// -1 lies outside 0 to 100, so the first draw writes the text even at 0%.
    /// </summary>
    private int _shownPercent = -1;

    /// <summary>Lets the bar creep from 0 to its cap, where it waits for <see cref="CancelProgress"/>.</summary>
    public void StartProgress()
    {
        statusScreen.isProgressComplete = false;
        StartCycling();
        // Has to come before Fill, because the new routine takes currentProgress as its start.
        ResetProgress();
        Fill(statusScreen.targetBeforeCancel, statusScreen.duration);
    }

    /// <summary>Runs the bar to its end; <see cref="StatusScreen.isProgressComplete"/> tells when it is there.</summary>
    public void CancelProgress() => Fill(1f, statusScreen.cancelFillSpeed);

    /// <summary>Does not redraw the bar.</summary>
    public void ResetProgress() => statusScreen.currentProgress = 0f;

    /// <summary>Only draws: a running fill goes on from its own value.</summary>
    public void SetProgress(float value)
    {
        statusScreen.fillImage.Alive()?.FillAmount = value;
        // The cast drops the fraction, so 0.999 still shows 99%. The text is set only when the
        // whole percent changes, not every frame.
        var percent = (int)(value * 100f);
        if (percent != _shownPercent)
        {
            _shownPercent = percent;
            statusScreen.progressText.Alive()?.Text = Invariant($"{percent}%");
        }
    }

    private static void OnReachedCap() => EngineLog.Info("Reached 0.85 — waiting for cancel/complete trigger");

    private void OnComplete()
    {
        EngineLog.Info("Filled to 1 — done!");
        statusScreen.isProgressComplete = true;
        StopCycling();
    }

    private void Fill(float target, float seconds)
    {
        // Without this stop, the old and the new routine would both write currentProgress.
        StopRoutine(_fill);
        _fill = StartRoutine(FillToTargetRoutine(target, seconds));
    }

    private IEnumerator FillToTargetRoutine(float target, float seconds)
    {
        var start = statusScreen.currentProgress;
        // From 0 to 0.85 in 30 seconds, the bar stands at 0.425 after 15. The limit of 1 keeps a
        // long last frame from overshooting. With zero or negative seconds the loop is skipped and
        // the bar jumps to the target.
        for (var elapsed = 0f; elapsed < seconds;)
        {
            elapsed += GameClock.RealDelta;
            statusScreen.currentProgress = float.Lerp(start, target, Math.Min(1f, elapsed / seconds));
            SetProgress(statusScreen.currentProgress);
            yield return null;
        }

        statusScreen.currentProgress = target;
        SetProgress(target);
        // The cap of 0.85 takes the other branch, so normally only CancelProgress completes the
        // bar; a cap set to 1 would complete it without that call.
        if (Math.Abs(target - 1f) <= FullTolerance)
        {
            OnComplete();
        }
        else
        {
            OnReachedCap();
        }
    }

    private void StartCycling()
    {
        if (statusScreen.quotes_list.Count == 0)
        {
            EngineLog.Warning("Quotes list is empty!");
            return;
        }

        // StartProgress may come while quotes are still cycling, and a second routine would change
        // them out of step.
        StopCycling();
        ShowQuote(Chance.Range(0, statusScreen.quotes_list.Count));
        _quotes = StartRoutine(CycleQuotesRoutine());
    }

    private void StopCycling() => StopRoutine(_quotes);

    private IEnumerator CycleQuotesRoutine()
    {
        while (true)
        {
            yield return Wait.RealSeconds(statusScreen.interval);
            // The list can be emptied during the wait, and the remainder below would then divide
            // by zero.
            if (statusScreen.quotes_list.Count == 0)
            {
                yield break;
            }

            // Wraps at the end: with three quotes, index 2 is followed by 0.
            ShowQuote((statusScreen.currentIndex + 1) % statusScreen.quotes_list.Count);
        }
    }

    private void ShowQuote(int index)
    {
        statusScreen.currentIndex = index;
        var quote = statusScreen.quotes_list[index];
        statusScreen.q_title_text.Alive()?.Text = "-" + quote.q_title.Get();
        statusScreen.q_description_text.Alive()?.Text = quote.q_description.Get();
    }

    public sealed class StatusScreen
    {
        public Picture? fillImage;
        public Label? progressText;
        public Label? q_title_text;
        public Label? q_description_text;

        /// <summary>Real seconds from 0 to <see cref="targetBeforeCancel"/>.</summary>
        public float duration = 30f;

        public float targetBeforeCancel = 0.85f;

        /// <summary>Real seconds that the last stretch takes, however long it is.</summary>
        public float cancelFillSpeed = 3f;

        /// <summary>Real seconds that a quote stays.</summary>
        public float interval = 3f;

        public List<LoadingQuotes> quotes_list = [];

        /// <summary>
        /// Written by fills and by ResetProgress; SetProgress draws a value without storing it
        /// here.
        /// </summary>
        public float currentProgress { get; internal set; }

        /// <summary>The bar is full. It stays so until the next <see cref="StartProgress"/>.</summary>
        public bool isProgressComplete { get; internal set; }

        public int currentIndex { get; internal set; }
    }

    public sealed class LoadingQuotes
    {
        /// <summary>Who said it.</summary>
        public LocalisedText q_title = LocalisedText.Empty;

        public LocalisedText q_description = LocalisedText.Empty;
    }
}
