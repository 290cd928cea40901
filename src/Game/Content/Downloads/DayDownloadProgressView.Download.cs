/*
 * Brings a day's content onto the device and keeps the player informed meanwhile. StartDownaload
 * repeats single attempts until one succeeds. An attempt finds the day's bundle, checks the
 * connection, measures what is missing, offers the download and runs it. Failures travel up as
 * exceptions, and DownloadContentAndRetry turns them into a text on the error screen and a false,
 * after which the player is asked to retry. IsRetry, set by that retry screen, makes later
 * attempts skip the offer's button.
 */
using Engine.Net;
using Game.Analytics;
using Game.Base.Saves;
using Game.Content.Environments;
using Game.Shell;
using static Game.Content.Downloads.AddressableHelper;

namespace Game.Content.Downloads;

public sealed partial class DayDownloadProgressView
{
    private enum LevelDownloadState
    {
        None,
        Success,
        /// <summary>
        /// Covers a lost connection and also a failed download that was not a 404.
        /// </summary>
        FailedDueToInternet,
        FailedByUnknown,
        FailedContentMissing,
    }

    /// <summary>Ends, always with true, only when the day's content is on the device. Every failure waits for Retry.</summary>
    /// <exception cref="LeftForLifeChaptersException">With <paramref name="canLeave"/>: the player gave up.</exception>
    public async Task<bool> StartDownaload(int day, bool canLeave)
    {
        // Must be set before the first attempt, because AsyncDownloadButton reads this active
        // state back to learn whether the player may leave.
        downloadingProgress.leave_Button.Owner.SetActive(canLeave && !RuravPlayerPrefs.SelectedRurav.IsMain());
        while (!await DownloadContentAndRetry(day))
        {
            await AsyncShowRetryButton(canLeave);
        }

        ShowLoading();
        return true;
    }

    /// <summary>The labels, then those of their environment packs that the catalogue knows.</summary>
    private static async Task<List<string>> WithEnvironmentLabelsAsync(string[]? packLabels)
    {
        // A copy, so that adding packs leaves the bundle's own array as it is; null gives an empty
        // list.
        List<string> labels = [.. packLabels ?? []];
        foreach (var pack in EnvironmentPrefetch.Labels(packLabels).Select(EnvironmentPrefetch.PackOf))
        {
            // The list is searched first, so the catalogue is asked only about packs not yet in
            // it, and no label is added twice.
            if (!labels.Contains(pack) && await Downloading.IsInCatalogueAsync(pack))
            {
                labels.Add(pack);
            }
        }

        return labels;
    }

    /// <summary>
    /// The day is the saved current one. A failure on day 12 gives a name that ends in
    /// "addressable:failed:day12".
    /// </summary>
    private static void Report(string outcome)
    {
        var currentDay = RuravPlayerPrefs.CurrentDay;
        var story = App.Current.gameSO.RuravID;
        GameAnalyticsController.Miscellaneous.NewDesignEvent(Invariant($"strory:{story}:addressable:{outcome}:day{currentDay}"));
    }

    /// <summary>
    /// Makes one attempt only; the repeating is done by StartDownaload. Leaving and the end of this
    /// view's life pass through as exceptions, and other failures become false.
    /// </summary>
    private async Task<bool> DownloadContentAndRetry(int day)
    {
        try
        {
            // When LifeToken is cancelled this stops the waiting, not DownloadLevel itself, which
            // is why OfferDownload checks the token again.
            await DownloadLevel(day).WaitAsync(LifeToken);
            return true;
        }
        catch (Exception failure) when (failure is not LeftForLifeChaptersException && !LifeToken.IsCancellationRequested)
        {
            // ContentMissingException derives from DownloadFailedException, so its arm has to come
            // first. A missing content map, or a cancellation that is neither a leave nor the end
            // of life, falls to the last arm.
            var (text, state) = failure switch
            {
                NoInternetException => (internetConnectLost_localizedString.Get(), LevelDownloadState.FailedDueToInternet),
                ContentMissingException => (ContentMissingText.InSelectedLanguage, LevelDownloadState.FailedContentMissing),
                DownloadFailedException => (downloadFail_localizedString.Get(), LevelDownloadState.FailedDueToInternet),
                _ => (StringTables.Get("Download", "failed_unknown"), LevelDownloadState.FailedByUnknown),
            };
            errorScreen.UpdateText(text);
            errorScreen.ShowCause(isOffline: failure is NoInternetException);
            EngineLog.Error(failure.ToString());
            Report("failed");
            // Counted in addition to "failed", so the "missing" events are a subset of the
            // "failed" ones.
            if (state == LevelDownloadState.FailedContentMissing)
            {
                Report("missing");
            }

            EngineLog.Warning(Invariant($"[Download] Day {day} failed ({state}) -- showing the retry button. ")
                + "The day is NOT created until the content is actually here.");
            return false;
        }
    }

    /// <summary>
    /// Returning normally means that nothing is left to fetch; every other outcome is an exception.
    /// </summary>
    private async Task DownloadLevel(int day)
    {
        var contentMap = addressableConfigSO ?? throw new InvalidOperationException("The story's content map is not loaded.");
        // A day without a bundle counts as success, and needs no connection since it returns
        // before the check.
        if (contentMap.Config.GetBundleForLevel(day) is not { } bundle)
        {
            EngineLog.Info(Invariant($"Day {day} has no content bundle (e.g. a rurav's end) -- nothing to download."));
            return;
        }

        if (!await InternetUtility.IsInternetAvailable(InternetUtility.UsualTimeoutSeconds))
        {
            throw new NoInternetException();
        }

        // Saves the size query for labels noted earlier. A bundle with no labels also returns
        // here, as All is true for an empty list.
        if (addressableHelper.CheckIsDownloaded(bundle.label))
        {
            return;
        }

        // The connection check stays outside this try; inside, its NoInternetException would be
        // wrapped below and lose its own text.
        try
        {
            // The labels are noted only after the download has ended well, so a failed attempt is
            // measured afresh on the next one.
            addressableHelper.AddDownloadedKey(await DownloadWhatIsMissing(bundle));
            UpdateText(assetLoading_localizedString.Get());
        }
        catch (Exception failure) when (failure is not (ContentMissingException or OperationCanceledException))
        {
            // A 404 keeps its type for its own message, and a cancellation, leaving included, is
            // no failure. The rest is wrapped to get the download-failed text.
            EngineLog.Error(failure.ToString());
            throw new DownloadFailedException(failure);
        }
    }

    /// <returns>The labels that are now known to be on the device.</returns>
    private async Task<IReadOnlyList<string>> DownloadWhatIsMissing(AddressableBundleData bundle)
    {
        // Asks about the bundle's own labels alone, so a complete bundle returns without a look at
        // the catalogue.
        if ((await addressableHelper.IsDownloaded(bundle.label)).isDownloaded)
        {
            return bundle.label;
        }

        var labels = await WithEnvironmentLabelsAsync(bundle.label);
        // Measured again with the packs, as this size is what the player is shown. A failed query
        // gives 0 and still leads to the offer.
        var size = await addressableHelper.IsDownloaded(labels);
        if (size.isDownloaded)
        {
            return labels;
        }

        try
        {
            // Comes back once the player has agreed, so "started" is not reported for someone who
            // leaves.
            await OfferDownload(bundle, size.downloadSize);
            Report("started");
            await addressableHelper.DownloadWithProgress(
                labels, bytes => downloadingProgress.ShowProgress(bytes.Downloaded, size.downloadSize));
            return labels;
        }
        catch (Exception failure) when (failure is not (ContentMissingException or OperationCanceledException))
        {
            EngineLog.Error("Download Failed: " + failure.Message);
            throw;
        }
    }

    private async Task OfferDownload(AddressableBundleData bundle, long totalBytes)
    {
        // The caller may have stopped waiting during the queries above; without this the offer
        // would still touch the screens.
        LifeToken.ThrowIfCancellationRequested();

        // Also on a retry: the first attempt may have failed before it knew the title.
        downloadingProgress.SetPosterDetials(bundle.titleTextLocalize.Get(), totalBytes);
        downloadingProgress.ShowProgress(0, totalBytes);
        downloadingProgress.ShowButton(!IsRetry);
        SetActiveStatusView(false);
        SetActiveErrorScreen(false);
        SetActiveProgressView(true);
        // On a retry, the tap on Retry already was the consent, so the download starts at once
        // with the bar showing.
        if (!IsRetry)
        {
            if (bundle.label is [var first, ..])
            {
                EngineLog.Routine(LogKind.Error, "Bundle Info : " + first);
            }

            await AsyncDownloadButton();
        }
    }

    private async Task AsyncDownloadButton()
    {
        var leaveButton = downloadingProgress.leave_Button;
        var leaves = await ChooseAsync(downloadingProgress.download_Button, leaveButton, canLeave: leaveButton.Owner.ActiveSelf);
        Click();
        if (leaves)
        {
            ShowLoading();
            throw new LeftForLifeChaptersException();
        }

        SetActiveProgressView(true);
        downloadingProgress.ShowButton(false);
    }

    public sealed class DownloadingProgressScreen
    {
        public required SceneObject progress_PropNode;
        public required Label titleText_Label;
        public required Label totalDownloadSizeText_Label;
        public required Button download_Button;
        public required SceneObject downloadButton_Obj;

        /// <summary>Back to the list of stories; only a side story has it.</summary>
        public required Button leave_Button;

        public required SceneObject progress_Obj;
        public required Picture progress_Image;
        public required Label progressText_Label;

        /// <summary>Keeps what the template gives it.</summary>
        public Label? descriptionText_Label;

        /// <inheritdoc cref="descriptionText_Label"/>
        public Picture? poster_Image;

        /// <summary>Sizes are whole megabytes, so this stands for those that would read as nothing at all.</summary>
        public LocalisedText underOneMegabyte = LocalisedText.Empty;

        internal void SetPosterDetials(string title, long totalBytes)
        {
            titleText_Label.Text = title;
            totalDownloadSizeText_Label.Text = SizeText(totalBytes);
        }

        /// <summary>The bar stands where the button is not.</summary>
        internal void ShowButton(bool show)
        {
            downloadButton_Obj.SetActive(show);
            progress_Obj.SetActive(!show);
        }

        /// <summary>
        /// Halfway through 8 megabytes the label reads "4.0/8.0 MB". Below one megabyte it shows
        /// the fixed small-size text and only the bar moves.
        /// </summary>
        internal void ShowProgress(long downloadedBytes, long totalBytes)
        {
            progress_Image.FillAmount = new ByteProgress(downloadedBytes, totalBytes).Fraction;
            progressText_Label.Text = IsSmall(totalBytes)
                ? SizeText(totalBytes)
                : Invariant($"{(float)downloadedBytes / Downloading.BytesInMegabyte:F1}/{SizeText(totalBytes)}");
        }

        /// <summary>Not 0, which is what a failed size check reports.</summary>
        private static bool IsSmall(long bytes) => bytes is > 0 and < Downloading.BytesInMegabyte;

        /// <summary>
        /// The division is between integers, so five and a half megabytes read "5.0 MB".
        /// </summary>
        private string SizeText(long bytes) =>
            IsSmall(bytes) ? underOneMegabyte.Get() : Invariant($"{bytes / Downloading.BytesInMegabyte:F1} MB");
    }
}
