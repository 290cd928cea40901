using System.Globalization;
using Game.Accounts;
using Game.Base.Saves;
using Game.Content.Downloads;
using Game.Content.Environments;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Chat;
using Game.DayPlay.DayEnd;
using Game.Economy.Ads;
using Game.Shell;
using Game.Shell.Home;
using static Game.Content.Downloads.DayDownloadProgressView;

namespace Game.DayPlay.Runner;

public sealed partial class LevelManager
{
    private const float RestartFadeSeconds = 2f;
    private const float RestartDelaySeconds = 0.5f;

    /// <summary>
    /// Call it after changing the story or its day counter. When the player gives up a download for the list of stories, the list
    /// opens and the task ends with <see cref="LeftForLifeChaptersException"/>.
    /// </summary>
    public Task DownloadNextContentAndCreateDay() => RunLeavableAsync(DownloadAndCreateDayAsync);

    /// <summary>Silently fetches the next day and the environments of both days. Nobody needs to wait for it.</summary>
    public Task AutoDownloadNextContent()
    {
        var bundle = CurrentBundle;
        if (bundle is null)
        {
            EngineLog.Info("AUTO Failed download from addressable bundle");
        }
        else if (!addressableHelper.CheckIsDownloaded([.. bundle.backgroundLabel]))
        {
            downloadingProgressView_auto.addressableConfigSO = addressableConfigSO;
            FetchAheadAsync(bundle).Forget();
        }

        EnvironmentPrefetch.WarmAsync(bundle).Forget();
        return Task.CompletedTask;
    }

    public void EndRunningDayDialogue()
    {
        if (!Dialogue.IsActive)
        {
            return;
        }

        EngineLog.Info("[LevelManager] A day's dialogue was still running -- stopping it before the new day is built.");
        Dialogue.StopAll();
        DayCompleteHandler.isStartButtonClick = false;
        ScriptRegistry.Panel(ChatPanels.ChatContent).Hide();
        ScriptRegistry.Current.textGameController.MinimizeTextArea();
        ScriptRegistry.Current.textGameController.ClearPrevousDayTextUIElements();
    }

    /// <summary>Puts the story back to its first day and starts that at once, without the home screen.</summary>
    public void RestartGame() => RunLeavableAsync(RestartAsync).Forget();

    /// <summary>The cloud save compares stamps to tell which copy is the newer one.</summary>
    internal static void StampAndPushSave()
    {
        var now = new DateTimeOffset(GameClock.DeviceLocal);
        PlayerPrefsTracked.SetString(SaveKey.SaveStamp, now.ToString("o", CultureInfo.InvariantCulture));
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
    }

    private async Task RunLeavableAsync(Func<Task> build)
    {
        try
        {
            await _builds.RunAsync(build, LifeToken);
        }
        catch (LeftForLifeChaptersException)
        {
            var day = CurrentDay();
            EngineLog.Warning(Invariant($"[LevelManager] Day {day} could not be downloaded -- the player chose Ruvo Rodidido."));
            ReportLoad("addressable:leftforlifechapters", day);
            Cover.Hide();
            HideLoadingScreen();
            OpenRuravSelection();
            throw;
        }
    }

    private async Task DownloadAndCreateDayAsync()
    {
        EndRunningDayDialogue();
        var day = CurrentDay();
        EngineLog.Info(Invariant($"===> Will Start daya {day} <==="));
        await DownloadIfMissingAsync(day);
        EngineLog.Info("===> Creating Day <===");
        await BuildUntilItStandsAsync(canLeave: true);
        await FinishLoadingScreenAsync();

        StampAndPushSave();
        AutoDownloadNextContent().Forget();
    }

    private async Task DownloadIfMissingAsync(int day)
    {
        if (CurrentBundle is not { } bundle)
        {
            EngineLog.Info("Failed download from addressable bundle");
            return;
        }

        var isDownloaded = addressableHelper.CheckIsDownloaded([.. bundle.label]);
        EngineLog.Info($"===> isDownloaded {isDownloaded} <===");
        if (!isDownloaded)
        {
            EngineLog.Info("===> Showing Downlaoding screen <===");
            var screen = SpawnScreen();
            screen.StartProgress();
            screen.UpdateText(StringTables.Get("Download", "assets_calculating"));
            await screen.StartDownaload(day, canLeave: true);
        }
    }

    private async Task RestartAsync()
    {
        var registry = ScriptRegistry.Current;
        AutoPlaySettings.SetPaused(false);
        registry.cutSceneManager.FadeIn(RestartFadeSeconds);
        registry.dayCompleteHandler.KeepFinishedDay();
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, 1);
        registry.comingSoonScreen.Alive()?.ShowDailogueElement(false);
        registry.dayCompleteHandler.PutCardAway();
        registry.dayCompleteHandler.nextDayButton.Owner.SetActive(false);
        EndRunningDayDialogue();
        registry.textGameController.ClearPrevousDayTextUIElements();

        // The new start would save what a day that is broken off has brought so far.
        registry.dayCompleteHandler.ReloadStats();
        registry.milestoneManager.ClearAllMilestone();
        registry.homeScreenManager.LockAll();
        RuravPlayerPrefs.DeleteKey(HomeKeys.CostumesUnlocked);

        // Whoever has finished a story gets banners on day 1 too, and one would lie on the button that goes on.
        registry.homeScreenManager.homeScreenOpen = false;
        VXSDKAdsManager.instance.HideBanner();

        // The first day has no wait, so this takes away one that is running.
        registry.dayCompleteHandler.CheckPremiumScreenInit(1);

        await BuildUntilItStandsAsync(canLeave: true);
        await FinishLoadingScreenAsync();
        MainCamera.SetActive(true);

        await Frames.Delay(RestartDelaySeconds, ClockKind.Real, LifeToken);
        registry.cutSceneManager.SetCameraHalfScreen();
        registry.textGameController.ShowTextArea();
        ScriptRegistry.Panel(ChatPanels.ChatContent).Show();
        Today.StartDay();
    }

    /// <summary>A day that can't be fetched ahead is asked for when it is due.</summary>
    private async Task FetchAheadAsync(AddressableBundleData bundle)
    {
        try
        {
            await downloadingProgressView_auto.StartDownaload(bundle);
        }
        catch (Exception failure) when (failure is AddressableHelper.NoInternetException or AddressableHelper.DownloadFailedException)
        {
            EngineLog.Warning($"[LevelManager] The next day was not fetched ahead: {failure.GetType().Name}");
        }
    }
}
