/*
 * Starts the content system and loads the game's data root during the boot. The prefetch starts
 * with the version stored on the device, waits for internet, refreshes the catalogue, sets off a
 * clean-up of old bundles and then loads the data, retrying until it succeeds or is cancelled.
 * RecordContentVersion stores the version that remote config asks for, which the next launch
 * reads. It compares that with the version in use, so the prefetch must have set that one first.
 */
using Game.Shell.RemoteConfig;
using MyAddressableUtilitySystem;

namespace Game.Shell.Boot;

// The content system's start, the game's data root, and the content version for the next launch.
public sealed partial class GameInit
{
    public const string DEFAULT_ADDRESSABLE_VERSION = "AV0";
    public const float GameSoLoadTimeoutSeconds = 20f;
    public const float CatalogTimeoutSeconds = 10f;
    public const string BundleCacheCleanedForKey = "BUNDLE_CACHE_CLEANED_FOR_VERSION";

    private const string ContentVersionKey = "AddressbleVersion";
    private const float RetryPauseSeconds = 2f;
    private const int BundlesClearedInAFrame = 8;

    public string AddessableVersion_rcKey = "addressable_content_version";

    private Task<GameSO>? _gameSoPrefetch;

    private static string StoredContentVersion => Preferences.GetString(ContentVersionKey, DEFAULT_ADDRESSABLE_VERSION);

    private async Task<GameSO> PrefetchAddressablesAndGameSoAsync(CancellationToken token)
    {
        var version = MyAddressableUtility.AddessableVersion = StoredContentVersion;
        EngineLog.Info($"[BOOT] addressable version in use: {version} | remote: {MyAddressableUtility.AddressbleRemoteUrl}");
        EngineLog.Info("[SDK flow] 5");
        var start = ContentSystem.Start(version);
        var catalogue = await start;
        EngineLog.Info($"[BOOT] Addressables init status={start.Status} | locator={catalogue.Hash} | ex={start.Error}");

        await WaitForInternetAsync(token);
        await RefreshCatalogueAsync(token);
        // Not awaited, so clearing the cache doesn't hold up the data. It follows the refresh
        // because it goes through the catalogue's bundles.
        ClearOldBundleVersionsOncePerAppVersionAsync().Forget();

        var began = GameClock.RealNow;
        var data = await LoadGameSoWithRetryAsync(token);
        EngineLog.Info(Invariant($"[BOOT] GameSO ready after {GameClock.RealNow - began:F2}s (ran alongside the consent and SDK steps)."));
        return data;
    }

    /// <summary>
    /// Optional work: the check and the update each get ten seconds, and a failure or timeout only
    /// logs a warning. Cancellation still goes through to the caller, because the filter doesn't
    /// catch once the token is cancelled.
    /// </summary>
    private static async Task RefreshCatalogueAsync(CancellationToken token)
    {
        try
        {
            var isOutdated = await InTime(ContentSystem.CheckForUpdate());
            EngineLog.Info($"[BOOT] catalogs needing update: {(isOutdated ? "1" : "0")}");
            if (isOutdated)
            {
                await InTime(ContentSystem.UpdateCatalogue());
            }
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            EngineLog.Warning($"[BOOT] catalog update skipped ({failure.GetType().Name}) -- continuing on the cached catalog.");
        }

        // Released at the limit too, so that a late answer doesn't swap the catalogue under a running game.
        async Task<T> InTime<T>(ContentHandle<T> handle)
        {
            try
            {
                return await handle.Task.Within(CatalogTimeoutSeconds, token);
            }
            finally
            {
                handle.Release();
            }
        }
    }

    /// <summary>
    /// There is no limit on attempts; only success or cancellation ends the loop. Each attempt
    /// waits for internet again, gets twenty seconds, and is followed by a two-second pause if it
    /// fails.
    /// </summary>
    private async Task<GameSO> LoadGameSoWithRetryAsync(CancellationToken token)
    {
        for (var attempt = 1; ; attempt++)
        {
            await WaitForInternetAsync(token);
            try
            {
                return await add_ref_gameSo.Load().Task.Within(GameSoLoadTimeoutSeconds, token);
            }
            catch (Exception failure) when (!token.IsCancellationRequested)
            {
                EngineLog.Warning(
                    Invariant($"[BOOT] GameSO load failed on attempt {attempt} ({failure.GetType().Name}) -- releasing and retrying."));
                // Lets go of the failed load before the next attempt asks for the same reference.
                ReleaseGameSo();
            }

            await Frames.Delay(RetryPauseSeconds, ClockKind.Real, token);
        }
    }

    private void ReleaseGameSo()
    {
        // An exception here would escape the catch block of the retry loop and end it, so it is
        // only logged.
        try
        {
            add_ref_gameSo.Release();
        }
        catch (Exception failure)
        {
            EngineLog.Warning("[BOOT] GameSO release failed: " + failure.Message);
        }
    }

    private static async Task ClearOldBundleVersionsOncePerAppVersionAsync()
    {
        // The app version serves as the marker: equal means that this version has already cleaned
        // up.
        if (Preferences.GetString(BundleCacheCleanedForKey) == AppInfo.Version)
        {
            return;
        }

        try
        {
            var cleared = 0;
            foreach (var bundle in ContentSystem.Catalogue.Bundles.Where(bundle => !bundle.IsPackaged))
            {
                ContentSystem.ClearOtherVersions(bundle);
                // Gives up the frame after bundles 8, 16, 24 and so on, to spread the work.
                if (++cleared % BundlesClearedInAFrame == 0)
                {
                    await Frames.Next();
                }
            }

            // Written only after the whole loop, so a clean-up that fails or is cut short runs
            // again at the next launch.
            Preferences.SetString(BundleCacheCleanedForKey, AppInfo.Version);
            Preferences.Flush();
            EngineLog.Info(Invariant($"[BOOT] cleared older cached versions of {cleared} bundle(s) for {AppInfo.Version}."));
        }
        catch (Exception failure)
        {
            EngineLog.Warning($"[BOOT] old bundle versions not cleared ({failure.Message}) -- retried next launch.");
        }
    }

    private void RecordContentVersion(RemoteConfigController remote)
    {
        // A remote value that isn't empty wins. Without one, an earlier stored version is kept,
        // and the default is written only where nothing is stored.
        if (remote.GetConfig(AddessableVersion_rcKey) is { Length: > 0 } wanted)
        {
            EngineLog.Info("ADDRESSABLE_VERSION Remote value : " + wanted);
            Preferences.SetString(ContentVersionKey, wanted);
        }
        else if (!Preferences.HasKey(ContentVersionKey))
        {
            Preferences.SetString(ContentVersionKey, DEFAULT_ADDRESSABLE_VERSION);
        }

        Preferences.Flush();
        // Both are read before the last line overwrites the version in use. If the session began
        // with AV0 and remote config says AV1, stored is AV1, inUse is AV0, and the warning is
        // logged.
        var (inUse, stored) = (MyAddressableUtility.AddessableVersion, StoredContentVersion);
        EngineLog.Info("ADDRESSABLE_VERSION Remote Get value : " + stored);
        if (stored != inUse)
        {
            EngineLog.Routine(LogKind.Warning,
                $"[BOOT] addressable version changed: loaded this session with '{inUse}', Remote Config wants '{stored}'. "
                + "The new version takes effect on the next launch. To apply it immediately, Remote Config would have to be initialized "
                + "before Addressables.InitializeAsync.");
        }

        MyAddressableUtility.AddessableVersion = stored;
    }
}
