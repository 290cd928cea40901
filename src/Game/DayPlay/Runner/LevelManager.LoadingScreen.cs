/*
 * Opens, updates and closes the loading screen for the rest of the class. SpawnScreen is the way
 * to get a view that surely exists, while the other members put up with a missing one.
 */
using Game.Content.Downloads;

namespace Game.DayPlay.Runner;

public sealed partial class LevelManager
{
    public bool IsLoadingScreenUp => downloadingProgressView != null && downloadingProgressView.Owner.ActiveSelf;

    /// <summary>None while the screen is hidden.</summary>
    public DayDownloadProgressView? LoadingView => downloadingProgressView.dayDownloadProgressView;

    /// <summary>A bar that is still on its way goes on from where it is.</summary>
    public void ShowLoadingScreen()
    {
        // Worked out before SpawnScreen, which opens the very view this tests.
        var restartsBar = !IsLoadingScreenUp || LoadingView.Alive() is not { Owner.ActiveSelf: true } || LoadingBarDone();
        var screen = SpawnScreen();
        if (restartsBar)
        {
            screen.StartProgress();
        }

        screen.UpdateText(screen.loadingLevel_localizedString.Get());
    }

    public void HideLoadingScreen() => downloadingProgressView.Hide();

    /// <summary>
    /// No view counts as done, so waiting for the bar can't hang on a closed screen.
    /// </summary>
    public bool LoadingBarDone() => LoadingView.Alive()?.statusScreen.isProgressComplete ?? true;

    private DayDownloadProgressView SpawnScreen()
    {
        LifeToken.ThrowIfCancellationRequested();
        downloadingProgressView.SpawnDownloadScreen(addressableHelper);
        return LoadingView.Alive() ?? throw new InvalidOperationException("The download screen did not open.");
    }

    /// <summary>
    /// Takes a selector, so the text is looked up only when there is a view to show it.
    /// </summary>
    private void SetStatus(Func<DayDownloadProgressView, LocalisedText> text)
    {
        if (LoadingView.Alive() is { } view)
        {
            view.UpdateText(text(view).Get());
        }
    }

    private async Task FinishLoadingScreenAsync()
    {
        LoadingView.Alive()?.CancelProgress();
        // The screen goes only once the bar reports that it is complete.
        await Frames.Until(LoadingBarDone, LifeToken);
        HideLoadingScreen();
    }
}
