namespace Game.Shell.Boot;

// The main scene: loaded beside the last steps, activated at the very end.
public sealed partial class GameInit
{
    /// <summary>Its key in the content catalogue, given in content/bundles/main-scene.xml.</summary>
    public const string MainScenePath = "Assets/_game/scenes/MainGameScene.vantry";

    public const int ScenePreloadAttemptsBeforeNotice = 3;

    private const string MainSceneAddress = "scenes/main";
    private const float UnaskedRetrySeconds = 10f;

    /// <summary>Where the bar stands when the main scene is loaded.</summary>
    public float scenePreloadProgressCap = 0.9f;

    private Task<ContentHandle<LoadedScene>>? _preload;
    private ContentHandle<LoadedScene>? _sceneHandle;
    private bool _scenePreloadSucceeded;

    /// <summary>A known player's main scene comes next in any case, so workers begin with it beside the boot scene.</summary>
    [RunAtStart(StartStage.Reset)]
    private static void DecodeForKnownPlayer()
    {
        if (IsHeroSetUp && Session.Find<GameSetup>() is { RealTime: true })
        {
            DecodeAsync(MainSceneAddress).Forget();
        }
    }

    private static async Task DecodeAsync(string address)
    {
        try
        {
            await Assets.PreloadAsync([address]);
        }
        catch (AssetException)
        {
            // The step that needs the file meets this again, and tells the player.
        }
    }

    // Workers are idle while the first steps wait for the server, so the packaged files of what comes next are decoded meanwhile.
    private async Task DecodeAheadAsync()
    {
        if (!IsHeroSetUp)
        {
            await DecodeAsync(heroSetUpScreen.Address);
        }

        await DecodeAsync(MainSceneAddress);
    }

    private Task<ContentHandle<LoadedScene>> StartPreload(CancellationToken token) =>
        _preload = _preload is { IsFaulted: false } started ? started : PreloadMainSceneWithRetryAsync(token);

    private async Task<ContentHandle<LoadedScene>> PreloadMainSceneWithRetryAsync(CancellationToken token)
    {
        for (var attempt = 1; ; attempt++)
        {
            await WaitForInternetAsync(token);
            var handle = _sceneHandle = ContentSystem.LoadScene(MainScenePath, activate: false);
            await handle.Done;
            if (handle.Status == ContentStatus.Succeeded)
            {
                _scenePreloadSucceeded = true;
                EngineLog.Info(Invariant($"[BOOT] scene preloaded at t={GameClock.RealNow:F2}s (attempt {attempt})"));
                return handle;
            }

            EngineLog.Error(Invariant(
                $"[BOOT] ✖ MainGameScene preload failed on attempt {attempt} at t={GameClock.RealNow:F2}s -- retrying. ")
                + "If the message below names a missing bundle, the installed build's local bundles and the remote catalog are from "
                + $"different Addressables builds -- rebuild the player from the same content build that was uploaded.\n{handle.Error}");
            DropMainScene();
            if (handle.Error?.ToString().Contains("already loaded", StringComparison.Ordinal) == true)
            {
                UnloadStrayMainSceneBundles();
            }

            await (attempt % ScenePreloadAttemptsBeforeNotice == 0
                ? AskPlayerToRetryPreloadAsync(token)
                : Frames.Delay(RetryPauseSeconds, ClockKind.Real, token));
        }
    }

    private async Task AskPlayerToRetryPreloadAsync(CancellationToken token)
    {
        if (popup.Alive() is not { } message)
        {
            await Frames.Delay(UnaskedRetrySeconds, ClockKind.Real, token);
            return;
        }

        // The step that failed may be the one that starts the languages.
        message.ShowMessage(
            await Words("problem_title", "Loading problem"),
            await Words(
                "problem_text",
                "The game couldn't finish loading. Tap Retry to try again. If this keeps happening, please restart the app."),
            await Words("retry", "Retry"),
            onButton: null);

        // Only Retry closes it, and one press serves both the sequence and the preload when both are asking.
        await Frames.Until(() => !message.IsPopupActive, token);

        static Task<string> Words(string key, string english) => new LocalisedText("Boot", key).GetOrAsync(english);
    }

    private static void UnloadStrayMainSceneBundles()
    {
        var name = Path.GetFileName(MainScenePath);
        foreach (var bundle in ContentSystem.LoadedBundles.Where(bundle => bundle.ScenePaths.Any()))
        {
            if (bundle.ScenePaths.Concat(bundle.Bundle.Labels).Any(key => key.EndsWith(name, StringComparison.OrdinalIgnoreCase)))
            {
                EngineLog.Warning($"[BOOT] unloading stray copy of the main scene bundle '{bundle.Name}' left by a timed-out load.");
                bundle.Unload();
            }
        }
    }

    private async Task ActivateMainSceneAsync(ContentHandle<LoadedScene> scene)
    {
        try
        {
            await (await scene).ActivateAsync();
        }
        catch
        {
            // A scene is activated once only, so Retry has to load it anew.
            DropMainScene();
            _preload = null;
            throw;
        }
    }

    private void DropMainScene()
    {
        _sceneHandle?.Release();
        _sceneHandle = null;
        _scenePreloadSucceeded = false;
    }
}
