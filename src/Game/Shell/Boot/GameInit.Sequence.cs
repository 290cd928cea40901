/*
 * Runs the boot from the wait for a network to the activated main scene. LoadNextScene repeats
 * TryBootAsync until an attempt succeeds, asking the player in between. An attempt awaits its
 * steps in a fixed order, because LoadGameDataAsync yields the App that the remote values need,
 * and those values are needed on entering the main scene. Game data, font and scene preload are
 * started ahead of the steps that wait for them. Fields keep what an attempt has made, so that a
 * later one can reuse it.
 */
using Game.Analytics;
using Game.Base.Back;
using Game.Base.Device;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Runner;
using Game.Localisation;
using Game.Shell.RemoteConfig;
using Kestrum.AppUpdate;
using Kestrum.WebConfigurator;

namespace Game.Shell.Boot;

// The order of the steps. Retry runs them all again, so each leaves alone what an earlier run has already made.
public sealed partial class GameInit
{
    public const float FontDownloadProgressCap = 0.95f;
    public const float FontStepDeadlineSeconds = 1f;

    /// <summary>
    /// The watchdog compares the running step with this and ConsentStep to mark its lines as
    /// routine, so both steps must begin with these constants.
    /// </summary>
    private const string HeroStep = "wait for character selection (FIRST_TIME_KEY)";
    private const string ConsentStep = "consent flow";
    private const string HostName = "MonoHost-Ziv";

    private bool _offlineAtBoot;
    private bool _bootFinished;
    private bool _hasOfferedSetUp;

    /// <summary>
    /// Reads the stored value at each call, so the wait in EnterMainSceneAsync notices when the
    /// hero is set up.
    /// </summary>
    private static bool IsHeroSetUp => PlayerPrefsTracked.GetInt(HeroKeys.HeroIsSetUp) != 0;

    /// <summary>Ends when the main scene is up. A step that fails asks the player to retry.</summary>
    public async Task LoadNextScene()
    {
        var token = LifeToken;
        for (var isRetry = false; !await TryBootAsync(isRetry, token); isRetry = true)
        {
            await AskPlayerToRetryPreloadAsync(token);
        }
    }

    /// <summary>
    /// False means a failure after which the player is asked to retry. Once the token is cancelled
    /// nothing is caught here, so the exception ends LoadNextScene without a question.
    /// </summary>
    private async Task<bool> TryBootAsync(bool isRetry, CancellationToken token)
    {
        // Belongs to this attempt alone: the next one sets _bootFinished back to false, so without
        // the cancel in the finally block an old watchdog could go on beside the new one.
        using var run = new CancellationTokenSource();
        _bootFinished = false;
        BootWatchdogAsync(WatchdogSeconds, run.Token).Forget();
        try
        {
            await StartServicesAsync(isRetry, token);
            var app = await LoadGameDataAsync(token);
            await StartLanguageAsync(token);
            await OfferHeroSetUpAsync(token);
            var remote = await ApplyRemoteValuesAsync(app, token);
            await EnterMainSceneAsync(remote, token);
            return true;
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            _bootFinished = true;
            var now = GameClock.RealNow;
            EngineLog.Error(
                Invariant($"[BOOT] ✖ FAILED during '{_bootStep}' after {now - _bootStepStart:F2}s (t={now:F2}s, bar={BarPercent}%)"));
            EngineLog.Error($"SDK Flow Failed: {failure}");
            return false;
        }
        finally
        {
            run.Cancel();
        }
    }

    private async Task StartServicesAsync(bool isRetry, CancellationToken token)
    {
        BeginStep("wait for internet");
        _offlineAtBoot = !GeneralManager.CheckInternetConnection() || NointernetConnection.IsOffline;
        await WaitForInternetAsync(token);

        HideKeysFromTesters();
        SetRange(new FakeProgress(0.1f, 0.2f));
        BeginStep("Core.IsInitialized");
        EngineLog.Info("[SDK flow] 0");
        // If the framework had already failed before the first attempt, InitializeAsync is not
        // called and the player is asked at once; on a Retry it is called again.
        if ((Kestrum.Core.HasFailed && !isRetry) || !await Kestrum.Core.InitializeAsync())
        {
            throw new InvalidOperationException("The framework's services did not start.");
        }

        if (_offlineAtBoot)
        {
            // The services did not wait for the network.
            Kestrum.Core.GetService<WebConfiguratorService>()?.RepeatFailedDownload();
        }

        onSdkInitializedEvent.Invoke();
        // Started before the consent question, so the data can load while the player reads.
        // LoadGameDataAsync awaits the same task and meets its failure there.
        _gameSoPrefetch = PrefetchAddressablesAndGameSoAsync(token);
        FetchFontEarlyAsync(_gameSoPrefetch).Forget();

        BeginStep(ConsentStep);
        await SdkWaits.WaitForAutomaticConsentAsync(
            SdkWaits.Limit, _offlineAtBoot, Kestrum.Core.GetService<Kestrum.Privacy.IConsentService>());
        AnalyticsConsentGate.Follow();

        BeginStep("GameAnalytics init");
        await SdkWaits.EnsureGameAnalyticsReadyAsync(SdkWaits.Limit);
        FirebaseEventClass.GameFlowFirebaseEvent("core_initialized");
        await WaitForInternetAsync(token);
    }

    /// <summary>The consent question comes before the language's step, and should be asked in the player's own script.</summary>
    private async Task FetchFontEarlyAsync(Task catalogue)
    {
        var code = Locales.Selected.Code;
        if (!fontDownloader.IsApplied(code))
        {
            // IsCompleted is also true for a failed task, so a failed catalogue doesn't throw
            // here; LoadGameDataAsync reports it.
            await Frames.Until(() => catalogue.IsCompleted);
            await fontDownloader.DownloadAndApplyFont(code, fontAssetsHolder, showProgressUI: false, waitBudgetSeconds: 0f);
        }
    }

    private async Task<App> LoadGameDataAsync(CancellationToken token)
    {
        EngineLog.Info("[Game So flow]");
        SetRange(new FakeProgress(0.2f, 0.32f));
        BeginStep("Addressables + GameSO (started early)");
        var data = gameSO = await (_gameSoPrefetch ?? PrefetchAddressablesAndGameSoAsync(token));

        SetRange(new FakeProgress(0.32f, 0.45f));
        BeginStep("gameSO.LoadAllSo");
        await data.LoadAllSo(token);
        await WaitForInternetAsync(token);

        if (App.GetInstance() is not { } app)
        {
            app = new App(data);
            App.SetInstance(app);
            Persistent<AppMonoHost>(HostName);
        }

        SetRange(new FakeProgress(0.45f, 0.52f));
        BeginStep("GAAnalyticsController.Init");
        if (app.FindController<GAAnalyticsController>() is null)
        {
            var analytics = new GAAnalyticsController();
            await analytics.Init(token);
            // Added only after Init has succeeded, so a Retry after a failed Init makes a new
            // controller.
            app.AddController(analytics);
        }

        return app;
    }

    private async Task StartLanguageAsync(CancellationToken token)
    {
        BeginStep("LocalizationSettings.InitializationOperation");
        await Locales.Ready;
        EngineLog.Info("==> Language " + Locales.Selected.Code);
        RtlTextFixer.Initialize();
        DevanagariTextFixer.Initialize();
        if (!await fontDownloader.DownloadAndApplyFont(
            Locales.Selected.Code, fontAssetsHolder, showProgressUI: false, waitBudgetSeconds: 0f))
        {
            EngineLog.Warning($"Font download failed{false}");
        }

        await WaitForInternetAsync(token);
    }

    /// <summary>
    /// Puts the set-up on screen but doesn't wait for the player's choice. The next steps go on
    /// behind it, and EnterMainSceneAsync waits for the result.
    /// </summary>
    private async Task OfferHeroSetUpAsync(CancellationToken token)
    {
        if (!IsHeroSetUp && !_hasOfferedSetUp)
        {
            await ContentSystem.Spawn(heroSetUpScreen, charcaterSetup3D.Placement);
            // Set after the spawn, so a failed spawn is tried again, while a Retry after a good
            // one adds no second screen.
            _hasOfferedSetUp = true;
            FirebaseEventClass.GameFlowFirebaseEvent("char_selection_start");
            ShowCharacterselection(true);
        }
    }

    private async Task<RemoteConfigController> ApplyRemoteValuesAsync(App app, CancellationToken token)
    {
        SetRange(new FakeProgress(0.52f, 0.6f));
        BeginStep("RemoteConfigController.Init");
        EngineLog.Info("[SDK flow] 1");
        var remote = await FetchRemoteValuesAsync(app, token);
        await WaitForInternetAsync(token);

        EngineLog.Info("[SDK flow] 3");
        await OfferUpdateAsync(remote, token);

        EngineLog.Info("[SDK flow] 4");
        await WaitForInternetAsync(token);
        RecordContentVersion(remote);

        notificationConfig = Things.Clone(notificationConfig);
        app.OnSdkInitialized();
        app.InitializeNotificationController(notificationConfig);
        return remote;
    }

    private async Task EnterMainSceneAsync(RemoteConfigController remote, CancellationToken token)
    {
        FirebaseEventClass.GameFlowFirebaseEvent("scene_start");
        // Started before the waits for font and hero, so they overlap with the load. On a Retry
        // StartPreload gives back the running or finished preload unless it faulted.
        var preload = StartPreload(token);
        // The handle is read anew at each call because a failed load replaces it. Half loaded
        // gives 0.7 + 0.2 * 0.5 = 0.8; no valid handle gives 0.7.
        SetRange(new RealProgress(0.7f, scenePreloadProgressCap, () => _sceneHandle is { IsValid: true } handle ? handle.Percent : 0f));
        await WaitForInternetAsync(token);
        await WaitForFontAsync(token);
        ReadSocialLogin(remote);

        BeginStep(HeroStep);
        await Frames.Until(() => IsHeroSetUp, token);

        BeginStep("wait for scene preload");
        // The preload repeats failed loads by itself, so a handle that arrives here has succeeded.
        var scene = await preload;
        EngineLog.Info(Invariant($"[BOOT] scene preload status={scene.Status} | percent={scene.Percent:P0}"));
        if (gameSO?.LevelsData is { } days)
        {
            DayAhead.DecodeAsync(days).Forget();
        }

        await WaitForProgressBarFullAsync(finalProgressSweepSeconds);
        // A frame on either side keeps StartCommunity's work out of the frame that filled the bar
        // and the one that activates the scene.
        await Frames.Next(token);
        StartCommunity(remote);
        await Frames.Next(token);

        BeginStep("scene ActivateAsync");
        await ActivateMainSceneAsync(scene);

        FirebaseEventClass.GameFlowFirebaseEvent("scene_end");
        _bootFinished = true;
        EngineLog.Info(Invariant($"[BOOT] ✔ boot complete in {GameClock.RealNow:F2}s"));
        MemoryReport.Report("boot complete", withBreakdown: true);
    }

    private static async Task<RemoteConfigController> FetchRemoteValuesAsync(App app, CancellationToken token)
    {
        if (app.FindController<RemoteConfigController>() is not { } remote)
        {
            remote = new RemoteConfigController();
            // Added before Init, unlike the analytics controller, so it can be found even when the
            // fetch fails. A Retry then calls Init again unless the values have arrived.
            app.AddController(remote);
        }

        // Only cancellation gets out of here, because the boot can go on without remote values.
        try
        {
            await (remote.IsRemoteConfigUpdated ? Task.CompletedTask : remote.Init(token));
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            EngineLog.Warning($"[BOOT] remote values not fetched ({failure.Message}) -- continuing on the authored ones.");
        }

        return remote;
    }

    private async Task OfferUpdateAsync(RemoteConfigController remote, CancellationToken token)
    {
        var updates = manager = new AppUpdateManager(
            new FirebaseRemoteConfigService(remote.remoteConfig), new VantryAppInfoProvider(), new PlayerPrefsUpdateStateStore());
        if (popup.Alive() is { } prompt && updates.TryGetUpdate(out var update, out var isForce))
        {
            BeginStep($"update popup (force={isForce})");
            EngineLog.Info($"Showing popup -> Force {isForce}");
            prompt.Show(update, isForce, () => updates.MarkShown(update));
            // Kept in a variable so that UnRegister gets the very delegate that Register got.
            Action close = prompt.closeButton.Click.Invoke;
            // A forced update gets no back button handler, and the wait below holds the boot for
            // as long as its prompt is up.
            if (!isForce)
            {
                BackButtonManager.Instance?.Register(close);
            }

            await Frames.Until(() => !prompt.IsPopupActive, token);
            BackButtonManager.Instance?.UnRegister(close);
        }
    }

    private async Task WaitForFontAsync(CancellationToken token)
    {
        var code = Locales.Selected.Code;
        BeginStep($"font download ({code})");
        // While the scene still loads, the bar keeps following it during the wait; only a finished
        // preload frees the stretch from 0.9 to 0.95 for the font.
        if (_scenePreloadSucceeded)
        {
            SetRange(new FakeProgress(scenePreloadProgressCap, FontDownloadProgressCap));
        }

        await SdkWaits.UntilOrLimit(() => fontDownloader.IsApplied(code), FontStepDeadlineSeconds, token);
        // Stops short of 1 to leave the last sweep to WaitForProgressBarFullAsync. After 6s the
        // range stands at about 0.95 + 0.04 * 0.63 = 0.975.
        SetRange(new FakeProgress(FontDownloadProgressCap, 0.99f));
        if (!fontDownloader.IsApplied(code))
        {
            EngineLog.Info(Invariant($"[BOOT] font '{code}' is not in place yet after a {FontStepDeadlineSeconds:F0}s ")
                + "wait -- going into the game without it rather than holding the loading screen. It keeps downloading and applies itself "
                + "the moment it lands, which marks every text object for regeneration, so text already on screen fills itself in. "
                + "See the [Font] lines for how the attempts are going.");
        }
    }

    private Task WaitForInternetAsync(CancellationToken token) => NointernetConnection.WaitForInternetAsync(token, _bootStep);

    /// <summary>
    /// Makes a new object at each call, so callers first check that theirs doesn't exist yet.
    /// </summary>
    private static T Persistent<T>(string name) where T : Component
    {
        var host = new SceneObject(name);
        Scenes.KeepAcrossScenes(host);
        return host.Add<T>();
    }
}
